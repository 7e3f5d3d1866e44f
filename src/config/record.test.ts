/*
 * Tests records, their binary and plain forms, references, type ids and table lookup. The classes
 * below are made up to cover the field kinds and their nestings, and `full` fills them with edge
 * cases. `throughFile` sends plain rows through the writer and the reader, while `tablesWith`
 * supplies loaded tables for references to point into. The later tests need neither real data
 * files nor each other.
 */
import { expect, test } from "vitest";
import { ByteBuf } from "./ByteBuf.ts";
import { fromPlain, toPlain } from "./plain.ts";
import { family, record } from "./record.ts";
import { BuffLogic } from "./records/buffs.ts";
import { PassiveLaunchCon } from "./records/passives.ts";
import { BaseTrack } from "./records/plots.ts";
import { bool, float, int, list, long, map, optional, type PlainOf, ref, string } from "./schema.ts";
import { readRows, Table } from "./Table.ts";
import { Tables, tableOf } from "./Tables.ts";
import { writeRows } from "./write.ts";

class Amount extends record({ itemId: ref("GeneralItem"), count: long }) {}
class Walk extends record({ speed: float }) {}
class Talk extends record({ text: ref("Language") }) {}
/**
 * The namespace is part of what type ids are computed from: `Walk` gets the id of `test.Walk`.
 */
const Deed = family("test", { Walk, Talk });
class Everything extends record({
  id: int,
  name: ref("Language"),
  rival: optional(ref("Language")),
  brave: bool,
  title: string,
  price: Amount,
  gift: optional(Amount),
  numbers: list(int),
  rewards: list(Amount),
  deeds: list(Deed),
  oath: optional(Deed),
  weights: map(float, int),
  byLevel: map(int, Amount),
  groups: map(int, list(Amount)),
}) {}

/**
 * These are the only rows that references can find: language 7 and item 1. The ids 8 and 99 in
 * `full` miss on purpose.
 */
const language = { id: 7, cn: "蜗牛", tc: "蝸牛", en: "Snail" };
const item = { id: 1, icon: "coin" };
/**
 * The count 2 ** 52 needs more than 32 bits, the key 30 stands twice, and two amounts leave out
 * their count. 0.5 is exact as a 32-bit float, so it can be compared after the round trip.
 */
const full: PlainOf<typeof Everything> = {
  id: -5,
  name: 7,
  rival: 7,
  brave: true,
  title: "der Größte 🐌",
  price: { itemId: 1, count: 2 ** 52 },
  gift: { itemId: 99, count: 1 },
  numbers: [3, -1, 3],
  rewards: [{ itemId: 1, count: 2 }],
  deeds: [
    { $type: "Talk", text: 7 },
    { $type: "Walk", speed: 0.5 },
  ],
  oath: { $type: "Talk", text: 8 },
  weights: [
    [30, 1],
    [0.5, 10],
    [30, 2],
  ],
  byLevel: [[2, { itemId: 1 }]],
  groups: [[1, [{ itemId: 1 }]]],
};

/**
 * Goes from plain form to records, to bytes, and back to new records.
 */
function throughFile(...plain: PlainOf<typeof Everything>[]): Everything[] {
  const buffer = new ByteBuf();
  writeRows(
    Everything,
    plain.map((row, i) => fromPlain(Everything, row, `row ${i}`)),
    buffer,
  );
  // The reader must stop at the row count and not run on to the end of the buffer.
  buffer.WriteString("what follows the last row is left alone");
  return readRows<Everything>(Everything, buffer);
}

async function tablesWith(): Promise<Tables> {
  // Arrays take the JSON path into the tables; the rest of the tables load as empty lists.
  const tables = new Tables(async (name) =>
    name === "tblanguage" ? [language] : name === "tbgeneralitem" ? [item] : [],
  );
  await tables.LoadAllAsync();
  return tables;
}

test("a record of every kind comes back from its file, and from its JSON form", () => {
  const [row, blank] = throughFile(full, {});
  // The second 30 replaces the value but keeps the place of the first, as a `Map` does.
  expect([...row!.weights]).toEqual([
    [30, 2],
    [0.5, 10],
  ]);
  expect(row!.deeds[0]).toBeInstanceOf(Talk);
  expect(toPlain(Everything, row!)).toEqual({
    ...full,
    weights: [
      [30, 2],
      [0.5, 10],
    ],
    byLevel: [[2, { itemId: 1, count: 0 }]],
    groups: [[1, [{ itemId: 1, count: 0 }]]],
  });
  expect(blank).toMatchObject({ id: 0, rival: null, title: "", price: { itemId: 0 }, gift: null, oath: null });
  expect([blank!.deeds, blank!.weights]).toEqual([[], new Map()]);
  // Passing through real JSON text shows that the plain form holds nothing JSON would lose, such
  // as a `Map`.
  expect(fromPlain(Everything, JSON.parse(JSON.stringify(toPlain(Everything, row!))), "")).toEqual(row);
});

test("references are looked up wherever they stand, except in lists inside maps", async () => {
  const tables = await tablesWith();
  const [row, blank] = throughFile(full, {});
  expect(row!.name_ref).toBeUndefined();
  for (const each of [row!, blank!]) each.resolve(tables);
  const snail = tables.TbLanguage.get(7);
  expect(snail!.en).toBe("Snail");
  expect(row!.name_ref).toBe(snail);
  expect(row!.rival_ref).toBe(snail);
  expect((row!.deeds[0] as Talk).text_ref).toBe(snail);
  // Language 8 has no row, so the companion is undefined; null is kept for an optional reference
  // that is itself null.
  expect((row!.oath as Talk).text_ref).toBeUndefined();
  const coin = tables.TbGeneralItem.get(1);
  expect([row!.price.itemId_ref, row!.rewards[0]!.itemId_ref, row!.byLevel.get(2)!.itemId_ref]).toEqual([
    coin,
    coin,
    coin,
  ]);
  // Undefined for two different reasons: item 99 doesn't exist, while item 1 does but stands in a
  // list inside a map.
  expect([row!.gift!.itemId_ref, row!.groups.get(1)![0]!.itemId_ref]).toEqual([undefined, undefined]);
  expect([blank!.name_ref, blank!.rival_ref]).toEqual([undefined, null]);
});

test("a type id comes from the full name", () => {
  const ids = [BuffLogic, PassiveLaunchCon, BaseTrack].map((each) => [...each.typeIds.values()]);
  expect(ids.map((each) => each.length)).toEqual([7, 15, 42]);
  // Pinned numbers: records in binary files are found by these ids, so a changed hash, name or
  // order of subtypes shows up here.
  expect([ids[0]![0], ids[1]![0], ids[1]![9]]).toEqual([2047591862, -204894593, -204894563]);
  expect(BaseTrack.typeIds.get("TrackSoliderBehaviour_MoveTo2")).toBe(1124614871);
});

test("a type id of another family fails", () => {
  const buffer = new ByteBuf();
  buffer.WriteInt(BuffLogic.typeIds.get("BuffLogic01")!);
  expect(() => PassiveLaunchCon.constructorFrom(buffer)).toThrow();
});

test("a table keeps repeated keys in its list, and the last of them in its map", () => {
  const rows = throughFile({ id: 7, title: "first" }, { id: 7, title: "second" });
  const table = tableOf("Language", rows);
  expect(table.getDataList()).toEqual(rows);
  expect(table.get(7)).toBe(rows[1]);
  // `ArtifactSuit` has no key, so the shared id 7 plays no part and 0 gives the first row.
  const positions = tableOf("ArtifactSuit", rows);
  expect([positions.get(0), positions.get(2), positions.get(-1)]).toEqual([rows[0], undefined, undefined]);
});

test("finds every key of a long table, and no other", () => {
  // The keys run 0, -64, 128, -192 and so on. Their low six bits are all zero, so they would crowd
  // into few slots if the hash didn't mix in higher bits. A key plus one is never in the table,
  // which also tests that a search for a missing key ends.
  const keys = Array.from({ length: 5000 }, (_, i) => (i % 2 ? -1 : 1) * i * 64);
  const rows = keys.map((id) => Object.assign(new Everything(), { id }));
  const table = new Table<Everything>(Everything, rows);
  expect(keys.every((key, i) => table.get(key) === rows[i] && table.get(key + 1) === undefined)).toBe(true);
});

test("a count that the file doesn't hold fails; a negative one is no rows", () => {
  const buffer = new ByteBuf();
  // Two rows are promised but the bytes suffice for one, so the second read has to fail.
  buffer.WriteInt(2);
  buffer.WriteFloat(1);
  expect(() => readRows(Walk, buffer)).toThrow();
  const crowd = new ByteBuf();
  crowd.WriteInt(1);
  // Records without fields take no bytes, so reading them would never run out of data; the list's
  // size has to be refused before room is reserved.
  crowd.WriteSize(2 ** 31 - 1);
  expect(() => readRows(record({ people: list(record({})) }), crowd)).toThrow();
  const none = new ByteBuf();
  none.WriteInt(-3);
  expect(readRows(Walk, none)).toEqual([]);
});
