import { type Codec, compile, type Values } from "./codec.ts";
import type { Fields, RecordOf } from "./field.ts";
import { Reader } from "./Reader.ts";
import { Writer } from "./Writer.ts";

export interface Message<F, Sure extends keyof F = never> {
  readonly name: string;
  readonly fields: F;
  /** The field numbers are ours until the server's are known. */
  readonly provisional: boolean;
  readonly codec: Codec;
  encode(record: RecordOf<F>): Uint8Array;
  /** Reads all the bytes as one message; throws when they aren't one. */
  decode(bytes: Uint8Array): RecordOf<F> & Required<Pick<RecordOf<F>, Sure>>;
}

/** The type of a message's records: `type MailPb = TypeOf<typeof MailPb>`. */
export type TypeOf<M> = M extends Message<infer F, infer _> ? RecordOf<F> : never;

const writer = new Writer();

/**
 * Declares a message. Absent fields stay absent when it is read, unless `defaults` names a value for them.
 */
export function message<F extends Fields, Sure extends keyof F = never>(
  name: string,
  fields: F,
  defaults?: Required<Pick<RecordOf<F>, Sure>>,
): Message<F, Sure> {
  let compiled: Codec | undefined;
  const codec = (): Codec => (compiled ??= compile(fields));
  return {
    name,
    fields,
    provisional: false,
    get codec() {
      return codec();
    },
    encode(record) {
      writer.reset();
      codec().write(writer, record);
      return writer.finish();
    },
    decode(bytes) {
      const record: Values = { ...defaults };
      codec().read(new Reader(bytes), record);
      return record as RecordOf<F> & Required<Pick<RecordOf<F>, Sure>>;
    },
  };
}

/** Declares a message whose field numbers are ours until the server's are known: correct them, then make it `message`. */
export function provisional<F extends Fields, Sure extends keyof F = never>(
  name: string,
  fields: F,
  defaults?: Required<Pick<RecordOf<F>, Sure>>,
): Message<F, Sure> {
  return Object.defineProperty(message(name, fields, defaults), "provisional", { value: true });
}
