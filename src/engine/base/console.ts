/** The console as the client uses it. Its functions are fields, since the client silences some of them at run time. */
export interface ConsoleOutput {
  log(...values: unknown[]): void;
  info(...values: unknown[]): void;
  warn(...values: unknown[]): void;
  error(...values: unknown[]): void;
  table(value: unknown): void;
  time(label: string): void;
  timeEnd(label: string): void;
}

/** Takes the place of what players shall not read. Who has a text to put together first can look whether anybody sees it. */
export const unseen = (): void => {};

const native = (globalThis as unknown as { console: ConsoleOutput }).console;

export const output: ConsoleOutput = {
  log: (...values) => native.log(...values),
  info: (...values) => native.info(...values),
  warn: (...values) => native.warn(...values),
  error: (...values) => native.error(...values),
  table: (value) => native.table(value),
  time: (label) => native.time(label),
  timeEnd: (label) => native.timeEnd(label),
};
