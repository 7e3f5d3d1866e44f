/*
 * Checks how properties are written, how looks of equipment are matched to a class, and how
 * floating changes come and go. The cases run against the game's own tables after a fresh entry
 * into the game, and pick their rows by type instead of by fixed ids.
 */
import { beforeEach, expect, test } from "vitest";
import { enterGame, isShown, step, text } from "../../../../sandbox/testkit/windows.ts";
import { DataCache } from "../../../config/DataCache.ts";
import { BattlePropertyType as Property } from "../../../config/enums.ts";
import { BattlePropertyDataType as DataType, EquipPartEnum, WeaponType } from "../../../config/openEnums.ts";
import { BattlePower } from "../../../config/records/properties.ts";
import { vemo } from "../../../framework/vemo.ts";
import { EquipHelper } from "./EquipHelper.ts";

/**
 * An id that no table has a row for; it stands in for a property, a class and a look.
 */
const UNKNOWN = 987_654;

// `void` drops the result, since Vitest would take a returned function for a cleanup.
beforeEach(async () => void (await enterGame()));

test("values are cut, not rounded, and written as their row says", () => {
  const written = (dataType: number, values: number[]): string[] =>
    values.map((value) =>
      EquipHelper.getProperty(Object.assign(new BattlePower(), { dataType, dataFactor: 10_000 }), value),
    );
  expect(written(DataType.NUMBER_TYPE, [9999.9, 12_399, 5e6])).toEqual(["9999", "12.3K", "5000K"]);
  // With a factor of 10,000, 1250 becomes 100 * 1250 / 10,000 = 12.5. Zero and losses both read
  // "0%".
  expect(written(DataType.PERCENTAGE_TYPE, [1250, 3, 0, -5])).toEqual(["12.5%", "0.03%", "0%", "0%"]);
  expect(written(DataType.FRACTION_TYPE, [12_399, 15_000])).toEqual(["1.23", "1.5"]);
  expect([...written(0, [1]), EquipHelper.getPropertyFormat(UNKNOWN, 1)]).toEqual(["", ""]);
});

test("only the first formula counts, and only for a known property", () => {
  const attack = { type: Property.ATK, formula: "LV*2.5" };
  // The first list gives 3 * 2.5 = 7.5 and not 15. In the second, the unknown type in front gives
  // 0, and the known one behind it isn't tried.
  const lists = [[attack, attack], [{ ...attack, type: UNKNOWN }, attack], []];
  expect(lists.map((formulas) => EquipHelper.getBasePropertyAddition(formulas, 3))).toEqual([7.5, 0, 0]);
});

test("a weapon turns into its counterpart for another class; other looks stay", () => {
  const { TbFaction, TbEquipHandbook } = DataCache.tables;
  const archer = TbFaction.getDataList().find(({ weaponType }) => weaponType === WeaponType.BOW)!.id;
  const swords = EquipHelper.getEquipHandbookListByType(EquipPartEnum.WEAPON, WeaponType.SWORD);
  // Only a look that lists counterparts can turn into another; without a matching one the helper
  // answers null.
  const sword = swords.find(({ unLockId }) => unLockId.length > 0)!;
  const bow = EquipHelper.getEquipConfig(sword.id, archer)!;
  expect([bow.weaponType, swords.includes(bow)]).toEqual([WeaponType.BOW, false]);
  // `toBe` asks for the same row: a weapon that already suits the class is returned as it is.
  expect(EquipHelper.getEquipConfig(bow.id, archer)).toBe(bow);
  expect(EquipHelper.getEquipConfig(sword.id, UNKNOWN)).toBe(sword);

  const cap = TbEquipHandbook.getDataList().find(({ equipPartEnum }) => equipPartEnum === EquipPartEnum.HEAD)!;
  expect([EquipHelper.getEquipConfig(cap.id, archer), EquipHelper.getEquipConfig(UNKNOWN)]).toEqual([cap, null]);
});

test("a float shows a gain, a loss or nothing, and its node serves the next", async () => {
  EquipHelper.addPropTipPool();
  const nodes = new Set<unknown>();
  for (const [type, value, up, down] of [
    [Property.ATK, 12_345, "攻+12.3K", undefined],
    [Property.DEF, -7, undefined, "防-7"],
    [Property.HP, 0, undefined, "命-0"],
    [UNKNOWN, 5, undefined, undefined],
  ] as const) {
    EquipHelper.addPropertyTips(type, value);
    await step(0.3);
    // Zero takes the side of the losses, hence "-0". An unknown property shows neither label, yet
    // its node still runs its course and must leave the screen.
    expect(["upLabel", "downLabel"].map((name) => (isShown(name) ? text(name) : undefined))).toEqual([up, down]);
    // Noted in mid-float, because the node is gone from the layer after the next step.
    nodes.add(vemo.gui.notify.children[0]);
    await step(1.2);
    expect(vemo.gui.notify.children).toEqual([]);
  }
  expect(nodes.size).toBe(1);
});
