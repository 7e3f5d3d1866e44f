/*
 * Turns the bytes of a message back into a record. `planOf` compiles a declaration into an array
 * of fields by number; `readMessage` then reads tag after tag, and the number in a tag picks the
 * plan that says how to read the value. Nested parts share one `reader`, whose `limit` marks the
 * end of the part being read: whoever enters a part sets it and puts the outer one back.
 */
import type { Enum, Field, Fields, Kind, MessageReference } from "./field.ts";
import { Reader } from "./Reader.ts";

export type Values = Record<string, unknown>;

const INT32 = 0;
const INT64 = 1;
const BOOL = 2;
const FLOAT = 3;
const STRING = 4;
const BYTES = 5;
const ENUM = 6;
const MESSAGE = 7;
const codes = { int32: INT32, int64: INT64, bool: BOOL, float: FLOAT, string: STRING, bytes: BYTES };
/**
 * Indexed by the codes above, so the order must match: FLOAT is 3 and `wireTypes[3]` is 5.
 */
const wireTypes = [0, 0, 0, 5, 2, 2, 0, 2];

const NO_NAMES: readonly string[] = [];

/** What one value looks like. All fields exist in all plans: engines read objects of one shape fastest. */
interface ValuePlan {
  readonly code: number;
  readonly wireType: number;
  /** The members of an enum by number. */
  readonly members: readonly string[];
  readonly kind: Kind;
  /** The plan of a message, from its first use on. */
  message: MessagePlan | null;
}

interface FieldPlan {
  readonly name: string;
  readonly label: Field<unknown>["label"];
  readonly wireType: number;
  readonly value: ValuePlan;
  readonly key: ValuePlan;
}

/** A declaration made ready for reading: its fields by number. */
export interface MessagePlan {
  readonly fields: readonly (FieldPlan | null)[];
  /** Makes an empty record. */
  readonly Record: new () => Values;
}

export function planOf(fields: Fields): MessagePlan {
  const plan: (FieldPlan | null)[] = [];
  for (const [name, { number, label, kind, key }] of Object.entries(fields)) {
    // Fills gaps with null, so the array has no holes: a first field with number 3 pushes four
    // nulls, then replaces the last.
    while (plan.length <= number) plan.push(null);
    const value = valuePlan(kind);
    plan[number] = {
      name,
      label,
      wireType: label === "map" ? 2 : value.wireType,
      value,
      key: valuePlan(key ?? "int32"),
    };
  }
  return { fields: plan, Record: recordMaker() };
}

/**
 * Gives each message a constructor of its own: engines learn from it how much room such a record needs, which saves a
 * twentieth of the reading. The records are plain objects all the same.
 */
function recordMaker(): new () => Values {
  function PlainRecord(): void {}
  PlainRecord.prototype = Object.prototype;
  return PlainRecord as unknown as new () => Values;
}

function valuePlan(kind: Kind): ValuePlan {
  const code = typeof kind === "string" ? codes[kind] : typeof kind === "function" ? MESSAGE : ENUM;
  return {
    code,
    wireType: wireTypes[code]!,
    members: code === ENUM ? Object.keys(kind as Enum<string>) : NO_NAMES,
    kind,
    message: null,
  };
}

const reader = new Reader();

/** Reads the bytes into the record. */
export function decode(bytes: Uint8Array, plan: MessagePlan, record: Values): Values {
  reader.open(bytes);
  try {
    return readMessage(plan, bytes.length, record);
  } finally {
    reader.close();
  }
}

function readMessage({ fields }: MessagePlan, end: number, record: Values): Values {
  const outer = reader.limit;
  reader.limit = end;
  while (reader.position < end) {
    const tag = reader.int32();
    // Tag 42 (0x2a) is field 5 with wire type 2. The unsigned shift keeps the number from going
    // negative, which would pass the bounds check below.
    const number = tag >>> 3;
    if (number === 0) break;
    const field = number < fields.length ? fields[number] : null;
    if (field) readField(field, tag, record);
    else reader.skipField(tag & 7);
  }
  // Field 0 leaves the loop early, so the rest of the part has to be jumped over before the outer
  // message goes on.
  reader.position = end;
  reader.limit = outer;
  return record;
}

function readField(field: FieldPlan, tag: number, record: Values): void {
  const { name, label, value } = field;
  const wireType = tag & 7;
  if (wireType !== field.wireType) {
    // Lists of numbers come in either form: field 9 as 0x48 with one number, or as 0x4a packed.
    // Both append to the same array.
    if (label === "list" && wireType === 2) readPacked(value, (record[name] ??= []) as unknown[]);
    else reader.skipField(wireType);
  } else if (label === "single") {
    const content = readValue(value);
    // An unknown enum member reads as undefined and leaves an earlier value or default in place.
    if (content !== undefined) record[name] = content;
  } else if (label === "map") {
    const map = (record[name] ??= new Map()) as Map<unknown, unknown>;
    do readEntry(field, map);
    while (reader.follows(tag));
  } else {
    const list = (record[name] ??= []) as unknown[];
    do add(list, readValue(value));
    while (reader.follows(tag));
  }
}

function readValue(plan: ValuePlan): unknown {
  switch (plan.code) {
    case INT32:
      return reader.int32();
    case INT64:
      return reader.int64();
    case BOOL:
      return reader.bool();
    case FLOAT:
      return reader.float();
    case STRING:
      return reader.string();
    case BYTES:
      return reader.blob();
    case ENUM:
      return plan.members[reader.int32()];
    default:
      // Looked up at the first value, not in `planOf`: a message that contains itself would
      // otherwise be planned without end.
      plan.message ??= (plan.kind as MessageReference)().plan;
      return readMessage(plan.message, reader.end(), new plan.message.Record());
  }
}

/** Numbers back to back in one part. */
function readPacked(value: ValuePlan, list: unknown[]): void {
  const outer = reader.limit;
  // The length is read while the outer limit still holds; then the limit shrinks, so that no
  // number can run past the list.
  const end = reader.end();
  reader.limit = end;
  if (value.code === INT64) while (reader.position < end) list.push(reader.int64());
  else while (reader.position < end) add(list, readValue(value));
  reader.limit = outer;
}

function add(list: unknown[], element: unknown): void {
  if (element !== undefined) list.push(element);
}

function readEntry({ name, key, value }: FieldPlan, map: Map<unknown, unknown>): void {
  const outer = reader.limit;
  const end = reader.end();
  reader.limit = end;
  let entryKey: unknown;
  let content: unknown;
  while (reader.position < end) {
    const tag = reader.int32();
    // In an entry the key is field 1 and the value field 2: an int32 key has tag 8, a message
    // value 18.
    if (tag === (8 | key.wireType)) entryKey = readValue(key);
    else if (tag === (16 | value.wireType)) content = readValue(value);
    else if (tag >>> 3 === 0) break;
    else reader.skipField(tag & 7);
  }
  // A zero must be spelled out too: a missing half and an unknown enum member both end here.
  if (entryKey === undefined || content === undefined) throw new Error(`Invalid data for map: ${name}`);
  reader.position = end;
  reader.limit = outer;
  map.set(entryKey, content);
}
