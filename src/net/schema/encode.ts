/*
 * Writes a record as bytes. `writerOf` turns a declaration into closures sorted by field number,
 * each with its tag worked out beforehand; `encode` runs them over the record, and they append to
 * one shared `writer`. A nested message goes through `writeMessage` on that same writer, between
 * `open` and `close`, never through `encode`, which would reset what is already written.
 */
import type { Enum, Field, Fields, Kind, ScalarKind } from "./field.ts";
import { Writer } from "./Writer.ts";

/** Writes a message, a field of it, or one value. */
type Write = (value: unknown) => void;
type FieldWriter = { readonly name: string; readonly write: Write };
/** A declaration made ready for writing: its fields in the order of their numbers. */
export type MessageWriter = readonly FieldWriter[];

interface ValueWriter {
  readonly wireType: number;
  readonly write: Write;
}

const writer = new Writer();

export function encode(record: object, fields: MessageWriter): Uint8Array {
  writer.reset();
  writeMessage(record, fields);
  return writer.finish();
}

function writeMessage(record: object, fields: MessageWriter): void {
  for (const { name, write } of fields) {
    const value = (record as Record<string, unknown>)[name];
    // Only absent values are left out: 0, false and an empty text are written and read back as
    // such.
    if (value !== undefined && value !== null) write(value);
  }
}

const scalars: Record<ScalarKind, ValueWriter> = {
  int32: { wireType: 0, write: (value) => writer.int32(value as number) },
  int64: { wireType: 0, write: (value) => writer.int64(value as bigint) },
  bool: { wireType: 0, write: (value) => writer.bool(value as boolean) },
  float: { wireType: 5, write: (value) => writer.float(value as number) },
  string: { wireType: 2, write: (value) => writer.string(value as string) },
  bytes: { wireType: 2, write: (value) => writer.blob(value as Uint8Array) },
};

export const writerOf = (fields: Fields): MessageWriter =>
  Object.entries(fields)
    .sort(([, a], [, b]) => a.number - b.number)
    .map(([name, field]) => ({ name, write: fieldWriter(field) }));

function fieldWriter({ number, label, kind, key }: Field<unknown>): Write {
  const value = valueWriter(kind);
  // Field 4 as a float gives 4 << 3 | 5 = 37, or 0x25. A map's tag has wire type 2 whatever its
  // values are.
  const tag = (number << 3) | (label === "map" ? 2 : value.wireType);
  if (label === "map") return mapWriter(tag, scalars[key!], value);
  if (label === "single")
    return (content) => {
      writer.uint32(tag);
      value.write(content);
    };
  if (value.wireType !== 2) return packedWriter((number << 3) | 2, value);
  return (list) => {
    // An empty list of texts or messages writes nothing, so it reads back as absent.
    for (const element of list as unknown[]) {
      writer.uint32(tag);
      value.write(element);
    }
  };
}

/** Lists of numbers travel as one part, which an empty list has too. */
const packedWriter =
  (tag: number, value: ValueWriter): Write =>
  (list) => {
    writer.uint32(tag);
    // The length stands before the content but is known only after it, so `close` gets the place
    // that `open` gave.
    const start = writer.open();
    for (const element of list as unknown[]) value.write(element);
    writer.close(start);
  };

function mapWriter(tag: number, key: ValueWriter, value: ValueWriter): Write {
  const keyTag = 8 | key.wireType;
  const valueTag = 16 | value.wireType;
  return (map) => {
    for (const [entryKey, content] of map as Map<unknown, unknown>) {
      writer.uint32(tag);
      const start = writer.open();
      writer.uint32(keyTag);
      key.write(entryKey);
      // Written even for 0, since `readEntry` refuses an entry without a value.
      writer.uint32(valueTag);
      value.write(content);
      writer.close(start);
    }
  };
}

function valueWriter(kind: Kind): ValueWriter {
  if (typeof kind === "string") return scalars[kind];
  if (typeof kind !== "function") return enumWriter(kind);
  return {
    wireType: 2,
    write(record) {
      const start = writer.open();
      // `kind` is called only when a record is written, so a message can contain itself or one
      // declared further down.
      writeMessage(record as object, kind().writer);
      writer.close(start);
    },
  };
}

function enumWriter(members: Enum<string>): ValueWriter {
  const numbers = new Map(Object.keys(members).map((member, number) => [member, number]));
  return {
    wireType: 0,
    write(member) {
      // Unlike reading, which drops an unknown member from a field or list, writing stops at one.
      const number = numbers.get(member as string);
      if (number === undefined) throw new Error(`Unknown member of an enum: ${member}`);
      writer.int32(number);
    },
  };
}
