/*
 * Checks how a property value is written as text and which pieces the auto-open rule keeps. The
 * second table lays each rule over the same base, quality 3 with no filter, and tries it on one
 * piece that has 100 each of CRIT and DODGE.
 */
import { expect, test } from "vitest";
import { useWorldTables } from "../../../sandbox/testkit/tables.ts";
import { BattlePropertyType as Property } from "../../config/enums.ts";
import { BattlePropertyDataType as DataType } from "../../config/openEnums.ts";
import { getEquipProperty } from "../../game/common/properties/propertyTexts.ts";
import { type AutoOpenCondition, meetsCondition } from "./pieces.ts";

const { ATK, ATK_CRIT_RATE: CRIT, DODGE_RATE: DODGE, STUN_RATE: STUN } = Property;

test.each([
  [DataType.NUMBER_TYPE, 123_456, "123456"],
  [DataType.PERCENTAGE_TYPE, 1250, "12.50%"],
  [DataType.PERCENTAGE_TYPE, 0, "0%"],
  [DataType.FRACTION_TYPE, 12_360, "1.24"],
  [0, 5, ""],
])("a value of type %s, %s, reads %s", (dataType, value, text) => {
  // The value is divided by the factor: 12_360 / 10_000 is 1.236 and reads 1.24, while 1250 /
  // 10_000 is 0.125 and reads 12.50%.
  expect(getEquipProperty({ dataType, dataFactor: 10_000 }, value)).toBe(text);
});

test.each<[string, Partial<AutoOpenCondition>, boolean]>([
  ["no filter", {}, true],
  ["a higher quality, though the pair fits", { quality: 4, filter_prop_1: true, prop1: CRIT }, false],
  ["a pair that is off", { prop1: STUN }, true],
  ["a pair of any", { filter_prop_1: true, prop1: 0, prop2: 0 }, true],
  ["both of a pair", { filter_prop_1: true, prop1: DODGE, prop2: CRIT }, true],
  ["half of a pair", { filter_prop_1: true, prop1: STUN, prop2: CRIT }, false],
  ["the second pair alone", { filter_prop_1: true, prop1: STUN, filter_prop_2: true, prop4: DODGE }, true],
  ["more power", { fightUp: true }, false],
])("a weak piece against %s", async (_name, rule, kept) => {
  // The power comparison takes its weights from the world tables.
  await useWorldTables();
  const piece = {
    quality: 3,
    propertyMap: new Map([
      [CRIT, 100],
      [DODGE, 100],
    ]),
  };
  const worn = { propertyMap: new Map([[ATK, 11]]) };
  expect(meetsCondition(piece, worn, { quality: 3, openCount: 1, ...rule })).toBe(kept);
  // Without a worn piece the power to beat is 0, so the piece that loses to 11 ATK is kept here.
  if (rule.fightUp) expect(meetsCondition(piece, undefined, { quality: 3, openCount: 1, ...rule })).toBe(true);
});
