import { decode, type MessagePlan, planOf, type Values } from "./decode.ts";
import { encode, type MessageWriter, writerOf } from "./encode.ts";
import type { Fields, RecordOf } from "./field.ts";

export interface Message<F, Sure extends keyof F = never> {
  readonly name: string;
  readonly fields: F;
  /** The field numbers are ours until the server's are known. */
  readonly provisional: boolean;
  /** What the codec makes of the fields, at their first use. */
  readonly writer: MessageWriter;
  readonly plan: MessagePlan;
  encode(record: RecordOf<F>): Uint8Array;
  /** Reads all the bytes as one message; throws when they aren't one. */
  decode(bytes: Uint8Array): RecordOf<F> & Required<Pick<RecordOf<F>, Sure>>;
}

/** The type of a message's records: `type MailPb = TypeOf<typeof MailPb>`. */
export type TypeOf<M> = M extends Message<infer F, infer _> ? RecordOf<F> : never;

class DeclaredMessage<F extends Fields, Sure extends keyof F> implements Message<F, Sure> {
  private _writer?: MessageWriter;
  private _plan?: MessagePlan;
  private readonly defaults: readonly (readonly [name: string, value: unknown])[];

  constructor(
    readonly name: string,
    readonly fields: F,
    readonly provisional: boolean,
    defaults: object = {},
  ) {
    this.defaults = Object.entries(defaults);
  }

  get writer(): MessageWriter {
    return (this._writer ??= writerOf(this.fields));
  }

  get plan(): MessagePlan {
    return (this._plan ??= planOf(this.fields));
  }

  encode(record: RecordOf<F>): Uint8Array {
    return encode(record, this.writer);
  }

  decode(bytes: Uint8Array): RecordOf<F> & Required<Pick<RecordOf<F>, Sure>> {
    const record: Values = {};
    for (const [name, value] of this.defaults) record[name] = value;
    return decode(bytes, this.plan, record) as RecordOf<F> & Required<Pick<RecordOf<F>, Sure>>;
  }
}

/** Declares a message. Absent fields stay absent when it is read, unless `defaults` names a value for them. */
export const message = <F extends Fields, Sure extends keyof F = never>(
  name: string,
  fields: F,
  defaults?: Required<Pick<RecordOf<F>, Sure>>,
): Message<F, Sure> => new DeclaredMessage(name, fields, false, defaults);

/** Declares a message whose field numbers are ours until the server's are known: correct them, then make it `message`. */
export const provisional = <F extends Fields, Sure extends keyof F = never>(
  name: string,
  fields: F,
  defaults?: Required<Pick<RecordOf<F>, Sure>>,
): Message<F, Sure> => new DeclaredMessage(name, fields, true, defaults);
