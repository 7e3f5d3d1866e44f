/*
 * Opens the card of the last of the town's folk through the same event that the model listens to,
 * and compares what is shown with the sandbox's data: order and names of the attributes, the first
 * number, and the absence of the dress marks, both on the card and after a press on a piece of
 * gear.
 */
import { expect, test } from "vitest";
import { cardOf } from "../../../sandbox/server/index.ts";
import { useFeatures } from "../../../sandbox/testkit/features.ts";
import { enterGame, isShown, press, step, text } from "../../../sandbox/testkit/windows.ts";
import { BattlePropertyType as Property } from "../../config/enums.ts";
import { EquipHelper } from "../../game/common/properties/EquipHelper.ts";
import { DataCache, GameEvent, vemo } from "../../game/kit.ts";

await useFeatures("battle", "equipment", "friends");

test("a card lists what its player fights with, each value once, and tells nothing of the viewer's own looks", async () => {
  const { town } = await enterGame();
  const other = town.folk.at(-1)!;
  vemo.message.dispatchEvent(GameEvent.OpenVisitPlayerView, BigInt(other.role.id));
  await step(1);
  const health = cardOf(other).basicProperty!.get(Property.LAST_HP)!;
  const rows = Array.from({ length: 6 }, (_, index) => text("listView/nameLabel", index));
  expect(rows.slice(0, 4)).toEqual(["生命", "攻击", "防御", "速度"]);
  // A base value listed beside its final one would repeat a name, and the set would then hold
  // fewer than six.
  expect(new Set(rows).size).toBe(rows.length);
  expect(text("listView/numLabel")).toBe(
    EquipHelper.getProperty(DataCache.tables.TbBattlePower.get(Property.LAST_HP)!, health),
  );
  expect(isShown("equipmentLayout/dressFlagSprite")).toBe(false);
  await press("equipmentLayout/lvLabel");
  expect([isShown("EquipmentInfoView/nameLabel"), isShown("newDressNode")]).toEqual([true, false]);
});
