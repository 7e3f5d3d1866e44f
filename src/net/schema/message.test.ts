/*
 * Pins the wire format byte by byte and checks that encoding and decoding agree. Three tables run
 * against one declaration, `Sample`: records that must survive both directions, bytes that
 * `encode` wouldn't write but `decode` accepts, and bytes that must be refused. A last test nests
 * messages deeply enough to need lengths of more than one byte.
 */
import { expect, test } from "vitest";
import { bool, enumOf, type Field, type Fields, float, int32, int64, list, map, one, string } from "./field.ts";
import { type Message, message } from "./message.ts";

const Colour = enumOf("RED", "GREEN");
const Inner = message("Inner", { id: int32(1) });
/**
 * Field 15 is the last whose tag fits one byte: 15 << 3 | 2 = 122, while 16 << 3 | 2 = 130 needs
 * two. `names` and `far` stand on either side of that border.
 */
const Sample = message("Sample", {
  count: int32(1),
  amount: int64(2),
  open: bool(3),
  rate: float(4),
  name: string(5),
  colour: one(6, Colour),
  inner: one(7, () => Inner),
  inners: list(8, () => Inner),
  numbers: list(9, int32),
  ids: list(10, int64),
  itemMap: map(11, int32, int32),
  byId: map(12, int64, () => Inner),
  byName: map(13, string, float),
  colours: map(14, int32, Colour),
  names: list(15, string),
  far: string(16),
  farNames: list(17, string),
});

const hex = (bytes: Uint8Array): string => Buffer.from(bytes).toString("hex");
const unhex = (text: string): Uint8Array => new Uint8Array(Buffer.from(text.replaceAll(" ", ""), "hex"));

// In `map by id`, 62 is field 12 with wire type 2 and 0f the length 15: 11 bytes for the key -2
// with its tag, 4 for the value.
test.each<[string, Parameters<typeof Sample.encode>[0], string]>([
  ["nothing", {}, ""],
  ["a negative int32 takes ten bytes", { count: -1 }, "08 ffffffffffffffffff01"],
  ["a zero that is there is written", { count: 0 }, "08 00"],
  ["int32, largest", { count: 2147483647 }, "08 ffffffff07"],
  ["int64 above 2^53", { amount: 9007199254740993n }, "10 8180808080808010"],
  ["int64, smallest", { amount: -(2n ** 63n) }, "10 80808080808080808001"],
  ["bool", { open: true }, "18 01"],
  ["float", { rate: 1.5 }, "25 0000c03f"],
  ["text beyond ASCII", { name: "远征é🙂" }, "2a 0c e8bf9c e5be81 c3a9 f09f9982"],
  ["enum", { colour: "GREEN" }, "30 01"],
  ["message", { inner: { id: 5 } }, "3a 02 0805"],
  ["messages", { inners: [{ id: 1 }, {}] }, "42 02 0801 42 00"],
  ["packed numbers", { numbers: [1, 300, -1] }, "4a 0d 01 ac02 ffffffffffffffffff01"],
  ["an empty list of numbers is there", { numbers: [] }, "4a 00"],
  ["packed ids", { ids: [-1n, 2n ** 40n] }, "52 10 ffffffffffffffffff01 808080808020"],
  ["map", { itemMap: new Map([[3, 0]]) }, "5a 04 0803 1000"],
  ["map by id", { byId: new Map([[-2n, { id: 1 }]]) }, "62 0f 08feffffffffffffffff01 12020801"],
  ["map by name", { byName: new Map([["__proto__", 1.5]]) }, "6a 10 0a095f5f70726f746f5f5f 150000c03f"],
  ["map of members", { colours: new Map([[1, "RED"]]) }, "72 04 0801 1000"],
  ["texts", { names: ["a", ""] }, "7a 01 61 7a 00"],
  ["field 16 has a tag of two bytes", { far: "x" }, "8201 01 78"],
  ["a list with tags of two bytes", { farNames: ["a", "b"] }, "8a01 01 61 8a01 01 62"],
])("%s", (_, record, bytes) => {
  expect(hex(Sample.encode(record))).toBe(bytes.replaceAll(" ", ""));
  // `toStrictEqual` tells an absent field from one that is undefined, so decoding may not add
  // keys.
  expect(Sample.decode(unhex(bytes))).toStrictEqual(record);
});

// Among the unknown fields, a0 06 is 32 + (6 << 7) = 800, so field 100 with wire type 0; a1, a2
// and a5 give wire types 1, 2 and 5, each skipped by its own length.
test.each<[string, string, object]>([
  ["any byte but 0 is true", "18 02", { open: true }],
  ["numbers one by one and packed", "48 01 4a 02 0203 48 04", { numbers: [1, 2, 3, 4] }],
  ["elements of a list apart from each other", "42 00 08 07 42 02 0801", { inners: [{}, { id: 1 }], count: 7 }],
  ["the later value counts", "08 01 08 02 3a 02 0801 3a 00", { count: 2, inner: {} }],
  ["the later entry counts", "5a 04 0803 1001 5a 04 0803 1002", { itemMap: new Map([[3, 2]]) }],
  ["an entry may hold its value first", "5a 04 1001 0803", { itemMap: new Map([[3, 1]]) }],
  ["unknown fields are skipped", "a006 ac02 a106 0102030405060708 a206 02 ffff a506 01020304 08 07", { count: 7 }],
  ["a known field of another wire type is unknown", "0a 01 05 18 01", { open: true }],
  ["an unknown member is absent", "30 07 08 01", { count: 1 }],
  ["field 0 ends the message it stands in", "3a 04 0801 00ff 18 01 00 ff", { inner: { id: 1 }, open: true }],
])("reads: %s", (_, bytes, record) => {
  expect(Sample.decode(unhex(bytes))).toStrictEqual(record);
});

// In the text longer than the message around it, the inner message has 3 bytes and the text claims
// 5. The bytes are there, but they belong to the outer message, so the inner limit has to stop it.
test.each<[string, string, string]>([
  ["an entry without a value", "5a 02 0803", "Invalid data for map: itemMap"],
  ["an entry without a key", "5a 02 1003", "Invalid data for map: itemMap"],
  ["an unknown member in a map", "72 04 0801 1009", "Invalid data for map: colours"],
  ["a text longer than the message", "2a 05 61", "past the end"],
  ["a text longer than the message around it", "3a 03 0a05 61 6161616161", "past the end"],
  ["a list longer than the message around it", "4a 09 01", "past the end"],
  ["a number cut short", "08 80", "ends within a field"],
  ["a number cut short by the list around it", "4a 01 80 01", "ends within a field"],
  ["a float cut short", "25 0000", "ends within a field"],
  ["a number without end", "08 ffffffffffffffffffffff01", "more than ten bytes"],
  ["a group", "a306", "wire type 3"],
])("refuses: %s", (_, bytes, error) => {
  expect(() => Sample.decode(unhex(bytes))).toThrow(error);
});

test("parts longer than 127 bytes get a longer length, at every depth", () => {
  interface Link {
    text?: string;
    next?: Link;
  }
  // The written type breaks a circle: the type of `Chain` is inferred from `next`, which names
  // `Chain`.
  const next: Field<Link> = one(2, (): Message<Fields> => Chain);
  const Chain = message("Chain", { text: string(1), next });
  let chain: Link = {};
  // Wraps from the inside out, so the text of 128 is outermost. A length takes one byte up to 127
  // and two from 128 on; 20,000 needs three.
  for (const length of [100, 20_000, 3, 127, 128]) chain = { text: "x".repeat(length), next: chain };
  expect(Chain.decode(Chain.encode(chain))).toEqual(chain);
});
