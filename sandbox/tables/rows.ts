import type { PlainOf } from "../../src/config/schema.ts";
import type { TableName, tableRecords } from "../../src/config/tableRecords.ts";

/** A row as it is written by hand: fields left out have the empty value of their kind. */
export type RowOf<N extends TableName> = PlainOf<(typeof tableRecords)[N]> &
  ((typeof tableRecords)[N] extends new () => { id: number } ? { readonly id: number } : unknown);

/** The rows of a world by table. Many files may add rows to one table; they stand in the order of the files. */
export class Rows {
  private readonly byTable = new Map<TableName, object[]>();
  private readonly texts = new Map<number, string>();
  private readonly sayings = new Map<string, string>();
  private readonly sayingIds = new Set<number>();
  private readonly late: (() => void)[] = [];

  add<N extends TableName>(table: N, rows: readonly RowOf<N>[]): void {
    const present = this.byTable.get(table);
    if (present) present.push(...rows);
    else this.byTable.set(table, [...rows]);
  }

  /**
   * Adds a text to the language table and returns its id, for names and descriptions. The id follows from the text, so it
   * stays when rows are added elsewhere; the same text twice is one row.
   */
  addText(cn: string, tc: string, en: string): number {
    const text = `${cn}|${tc}|${en}`;
    let id = FIRST_TEXT + (hash(text) % TEXTS);
    while (this.texts.has(id) && this.texts.get(id) !== text) id++;
    if (!this.texts.has(id)) this.add("Language", [{ id, cn, tc, en }]);
    this.texts.set(id, text);
    return id;
  }

  /** Adds what the client says of itself; its row comes before all others with the same Chinese, so that it holds. */
  addSaying(cn: string, tc: string, en: string): void {
    const said = this.sayings.get(cn);
    if (said === `${tc}|${en}`) return;
    if (said !== undefined) throw new Error(`"${cn}" is translated as "${said}" and as "${tc}|${en}"`);
    this.sayings.set(cn, `${tc}|${en}`);
    let id = 1 + (hash(cn) % (FIRST_TEXT - 1));
    while (this.sayingIds.has(id)) id = (id % (FIRST_TEXT - 1)) + 1;
    this.sayingIds.add(id);
    this.add("Language", [{ id, cn, tc, en }]);
  }

  /** For rows that cost something to find, such as the texts inside a prefab: they are added before the next export. */
  addLater(add: () => void): void {
    this.late.push(add);
  }

  completed(): this {
    for (const add of this.late.splice(0)) add();
    return this;
  }

  of<N extends TableName>(table: N): readonly RowOf<N>[] {
    return (this.byTable.get(table) ?? []) as RowOf<N>[];
  }
}

/** Below the ids that the client names itself, which begin at 900,000,000. */
const FIRST_TEXT = 100_000_000;
const TEXTS = 700_000_000;

function hash(text: string): number {
  let value = 0x811c9dc5;
  for (let i = 0; i < text.length; i++) value = Math.imul(value ^ text.charCodeAt(i), 0x01000193);
  return value >>> 0;
}

/** The world that the sandbox serves; the files in `world/` fill it. */
export const world = new Rows();

export const rows = <N extends TableName>(table: N, added: readonly RowOf<N>[]): void => world.add(table, added);
export const text = (cn: string, tc: string, en: string): number => world.addText(cn, tc, en);

/** Texts that the client asks for by number. */
export function texts(byId: { readonly [id: number]: readonly [cn: string, tc: string, en: string] }): void {
  rows(
    "Language",
    Object.entries(byId).map(([id, [cn, tc, en]]) => ({ id: Number(id), cn, tc, en })),
  );
}

/** Texts that the client's code says (`say`), by their Chinese. Several features may say the same. */
export function sayings(byChinese: { readonly [cn: string]: readonly [tc: string, en: string] }): void {
  for (const [cn, [tc, en]] of Object.entries(byChinese)) world.addSaying(cn, tc, en);
}

/** Far above the statuses that all features share. */
const FIRST_ERROR = 10_000;
const ERRORS = 1_000_000_000;

/** A feature's own reasons to refuse, with what the player reads. Each number follows from its name and text. */
export function errorCodes<Name extends string>(
  byName: Readonly<Record<Name, readonly [cn: string, tc: string, en: string]>>,
): Readonly<Record<Name, number>> {
  const codes = {} as Record<Name, number>;
  for (const name in byName) {
    const [cn, tc, en] = byName[name];
    const id = FIRST_ERROR + (hash(`${name}|${cn}|${tc}|${en}`) % ERRORS);
    if (!world.of("ErrorCode").some((row) => row.id === id)) rows("ErrorCode", [{ id, cn, tc, en }]);
    codes[name] = id;
  }
  return codes;
}

export const item = (itemId: number, itemCount = 1) => ({ itemId, itemCount });
export const at = (x: number, y: number) => ({ x, y });
