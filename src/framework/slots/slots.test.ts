/*
 * Walks slots through declaring, plugging in, reading and lending, then checks the stricter key
 * rules of a table. Both tests leave their groups in the registry that allSlots() reads, so the
 * helper narrows the result to one group by name.
 */
import { expect, test } from "vitest";
import { allSlots, borrow, emptyForGood, slot, slots, slotTable } from "./slots.ts";

enum Kind {
  Short = 1,
  Long = 2,
  Other = 3,
}

const tested = (group: string): [string, boolean][] => [...allSlots()].filter(([name]) => name.startsWith(`${group}.`));

test("a slot answers with its stand-in until its one owner plugs in", () => {
  const parts = slots("parts", {
    level: slot(0),
    name: slot<string>(),
    spare: emptyForGood<string>("Nobody needs it"),
  });
  expect([parts.level, parts.name]).toEqual([0, undefined]);
  parts.level = 7;
  expect([parts.level, tested("parts")]).toEqual([
    7,
    [
      ["parts.level", true],
      ["parts.name", false],
    ],
  ]);
  // The value 7 is already there and 8 differs, so plug() refuses it; the same 7 again would pass.
  expect(() => Object.assign(parts, { level: 8 })).toThrow("parts.level is plugged in twice");
  expect(() => Object.assign(parts, { spare: "x" })).toThrow("Nobody needs it");

  const giveBack = borrow(parts, { level: undefined, name: "lent" });
  expect([parts.level, parts.name]).toEqual([0, "lent"]);
  giveBack();
  expect([parts.level, parts.name]).toEqual([7, undefined]);
});

test("a table is asked for any key, and takes only its own", () => {
  const options = { names: Kind, emptyForGood: { [Kind.Long]: "Never played" } };
  // Kind[1] is "Short", which gives the name "table.Short"; Long has a reason to stay empty, so
  // allSlots() omits it.
  const table = slotTable("table", slot<string>(), [Kind.Short, Kind.Long], options);
  table[Kind.Short] = "short";
  expect([Kind.Short, Kind.Long, Kind.Other].map((kind) => table[kind])).toEqual(["short", undefined, undefined]);
  expect(tested("table")).toEqual([["table.Short", true]]);
  expect(() => {
    // @ts-expect-error: it isn't one of the table's keys.
    table[Kind.Other] = "other";
  }).toThrow();
});
