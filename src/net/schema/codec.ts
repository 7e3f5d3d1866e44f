/*
 * Turns the declared fields of a message into functions that write and read protobuf's wire
 * format. `compile` builds one codec for each field, and each of these wraps a value codec for a
 * scalar, an enum or a nested message. Writing goes through the fields in the order of their
 * numbers; reading looks each tag up by number and skips what it doesn't know. Nested parts narrow
 * the reader's limit while they are read and must restore it afterwards, or the enclosing message
 * would end too early.
 */
import type { Enum, Field, Fields, Kind, ScalarKind } from "./field.ts";
import type { Reader } from "./Reader.ts";
import type { Writer } from "./Writer.ts";

/** A message in the making: its fields by name. */
export type Values = Record<string, unknown>;

export interface Codec {
  write(writer: Writer, record: Values): void;
  /** Reads up to the reader's limit. */
  read(reader: Reader, record: Values): void;
}

/**
 * The wire type decides more than the tag: a list of values with wire type 0 is packed, other
 * lists carry a tag for each element.
 */
interface ValueCodec {
  wireType: number;
  write(writer: Writer, value: unknown): void;
  /** Gives undefined for a value that has no meaning here: the number of an unknown member of an enum. */
  read(reader: Reader): unknown;
}

interface FieldCodec {
  name: string;
  write(writer: Writer, value: unknown): void;
  /**
   * Gets the wire type that arrived, so a field whose type differs from the declared one can be
   * skipped rather than misread.
   */
  read(reader: Reader, wireType: number, record: Values): void;
}

/**
 * Bytes are read as a view, so the record shares memory with the buffer it came from.
 */
const scalars: Record<ScalarKind, ValueCodec> = {
  int32: { wireType: 0, write: (writer, value) => writer.int32(value as number), read: (reader) => reader.int32() },
  int64: { wireType: 0, write: (writer, value) => writer.int64(value as bigint), read: (reader) => reader.int64() },
  bool: { wireType: 0, write: (writer, value) => writer.bool(value as boolean), read: (reader) => reader.bool() },
  float: { wireType: 5, write: (writer, value) => writer.float(value as number), read: (reader) => reader.float() },
  string: { wireType: 2, write: (writer, value) => writer.string(value as string), read: (reader) => reader.string() },
  bytes: { wireType: 2, write: (writer, value) => writer.blob(value as Uint8Array), read: (reader) => reader.blob() },
};

/** Turns the declaration of a message into its codec, once. */
export function compile(fields: Fields): Codec {
  const codecs = Object.entries(fields)
    .sort(([, a], [, b]) => a.number - b.number)
    .map(([name, field]) => ({ number: field.number, codec: fieldCodec(name, field) }));
  const inOrder = codecs.map(({ codec }) => codec);
  // Gaps in the numbering leave holes, which read as undefined and send such fields to
  // `skipField`.
  const byNumber: (FieldCodec | undefined)[] = [];
  for (const { number, codec } of codecs) byNumber[number] = codec;

  return {
    write(writer, record) {
      for (const field of inOrder) {
        const value = record[field.name];
        // Zero, false and empty text are written too; only undefined and null count as absent.
        if (value !== undefined && value !== null) field.write(writer, value);
      }
    },
    read(reader, record) {
      while (reader.position < reader.limit) {
        const tag = reader.int32();
        const number = tag >>> 3;
        // No field has number 0, so a zero tag ends the message, and the callers for nested parts
        // move on to the part's end themselves.
        if (number === 0) return;
        const field = byNumber[number];
        if (field) field.read(reader, tag & 7, record);
        else reader.skipField(tag & 7);
      }
    },
  };
}

function fieldCodec(name: string, field: Field<unknown>): FieldCodec {
  if (field.label === "map") return mapCodec(name, field);
  const value = valueCodec(field.kind);
  if (field.label === "list")
    return value.wireType === 0 ? packedCodec(name, field, value) : listCodec(name, field, value);
  // The low three bits hold the wire type: number 3 as a string gives 26.
  const tag = (field.number << 3) | value.wireType;
  return {
    name,
    write(writer, content) {
      writer.uint32(tag);
      value.write(writer, content);
    },
    read(reader, wireType, record) {
      if (wireType !== value.wireType) return reader.skipField(wireType);
      const content = value.read(reader);
      // An unknown enum number leaves the field as it was. If a field comes twice the later value
      // wins, and a nested message is replaced rather than merged.
      if (content !== undefined) record[name] = content;
    },
  };
}

function listCodec(name: string, field: Field<unknown>, value: ValueCodec): FieldCodec {
  const tag = (field.number << 3) | value.wireType;
  return {
    name,
    write(writer, list) {
      for (const element of list as unknown[]) {
        writer.uint32(tag);
        value.write(writer, element);
      }
    },
    read(reader, wireType, record) {
      if (wireType !== value.wireType) return reader.skipField(wireType);
      const list = (record[name] ??= []) as unknown[];
      // Needs no check for undefined: enums have wire type 0 and so never get here.
      list.push(value.read(reader));
    },
  };
}

/** Lists of numbers travel as one part; the form with a tag for each element is understood as well. */
function packedCodec(name: string, field: Field<unknown>, value: ValueCodec): FieldCodec {
  const tag = (field.number << 3) | 2;
  return {
    name,
    write(writer, list) {
      writer.uint32(tag);
      const start = writer.open();
      for (const element of list as unknown[]) value.write(writer, element);
      writer.close(start);
    },
    read(reader, wireType, record) {
      if (wireType !== 0 && wireType !== 2) return reader.skipField(wireType);
      const list = (record[name] ??= []) as unknown[];
      const outer = reader.limit;
      // A single untagged part ends at `end`; for one element with its own tag, -1 makes the loop
      // below run exactly once.
      const end = wireType === 2 ? reader.end() : -1;
      // With the limit at the end of the part, an element that runs over it throws instead of
      // taking bytes of the next field.
      if (end >= 0) reader.limit = end;
      do {
        // Covers the empty part, from which nothing may be read, though the list itself is already
        // set.
        if (reader.position === end) break;
        const element = value.read(reader);
        if (element !== undefined) list.push(element);
      } while (reader.position < end);
      reader.limit = outer;
    },
  };
}

function mapCodec(name: string, field: Field<unknown>): FieldCodec {
  const key = scalars[field.key!];
  const value = valueCodec(field.kind);
  const tag = (field.number << 3) | 2;
  // A map entry is a small message with the key as number 1 and the value as number 2, hence 8 and
  // 16.
  const keyTag = 8 | key.wireType;
  const valueTag = 16 | value.wireType;
  return {
    name,
    write(writer, map) {
      for (const [mapKey, content] of map as Map<unknown, unknown>) {
        writer.uint32(tag);
        const start = writer.open();
        writer.uint32(keyTag);
        key.write(writer, mapKey);
        writer.uint32(valueTag);
        value.write(writer, content);
        writer.close(start);
      }
    },
    read(reader, wireType, record) {
      if (wireType !== 2) return reader.skipField(wireType);
      const outer = reader.limit;
      // The length is checked against the outer limit, so it must be read before the limit
      // narrows.
      const end = reader.end();
      reader.limit = end;
      let mapKey: unknown;
      let content: unknown;
      while (reader.position < end) {
        const entryTag = reader.int32();
        if (entryTag === keyTag) mapKey = key.read(reader);
        else if (entryTag === valueTag) content = value.read(reader);
        else if (entryTag >>> 3 === 0) break;
        else reader.skipField(entryTag & 7);
      }
      // Keys of 0 or empty text pass. An entry without its key or value, or with an unknown enum
      // member as value, stops the whole reading.
      if (mapKey === undefined || content === undefined) throw new Error(`Invalid data for map: ${name}`);
      reader.position = end;
      reader.limit = outer;
      ((record[name] ??= new Map()) as Map<unknown, unknown>).set(mapKey, content);
    },
  };
}

function valueCodec(kind: Kind): ValueCodec {
  if (typeof kind === "string") return scalars[kind];
  if (typeof kind !== "function") return enumCodec(kind);
  return {
    wireType: 2,
    write(writer, record) {
      const start = writer.open();
      // `kind` is called at each use and not at compile time, so a message may refer to one
      // declared later, or to itself.
      kind().codec.write(writer, record as Values);
      writer.close(start);
    },
    read(reader) {
      const outer = reader.limit;
      const end = reader.end();
      reader.limit = end;
      const record: Values = {};
      kind().codec.read(reader, record);
      // Reading may have stopped at a zero tag, so the position is moved to the end of the part.
      reader.position = end;
      reader.limit = outer;
      return record;
    },
  };
}

function enumCodec(members: Enum<string>): ValueCodec {
  const names = Object.keys(members);
  // A member's number is its place among the keys, not its value. Moving or inserting members
  // therefore changes what is sent.
  const numbers = new Map(names.map((member, number) => [member, number]));
  return {
    wireType: 0,
    write(writer, member) {
      const number = numbers.get(member as string);
      if (number === undefined) throw new Error(`Unknown member of an enum: ${member}`);
      writer.int32(number);
    },
    // With three members, 2 gives the last one and 5 gives undefined, which the field codecs must
    // handle.
    read: (reader) => names[reader.int32()],
  };
}
