/*
 * Plays the wing windows against the sandbox server: raising normal wings, unlocking and starring
 * a senior one, fragments arriving on an open page, and the preview. The tests press real buttons
 * and compare labels, red dots and the player's state on the server.
 */
import { expect, test, vi } from "vitest";
import { DOWN } from "../../../../sandbox/features/gear/rows/wing.ts";
import { grant, item } from "../../../../sandbox/server/index.ts";
import { Wing } from "../../../../sandbox/tables/world/looks/ids.ts";
import { fragmentItem, UNLOCK_COST } from "../../../../sandbox/tables/world/looks/seniorPieces.ts";
import { dotCount } from "../../../../sandbox/testkit/dots.ts";
import { useFeatures } from "../../../../sandbox/testkit/features.ts";
import { enterGame, isShown, openWindow, press, sent, step, tap, text } from "../../../../sandbox/testkit/windows.ts";
import { UseLogicType } from "../../../config/enums.ts";
import { models, RedDef, TipsManager } from "../../../game/kit.ts";
import { ProxyWingPre } from "./WingPreWindow.ts";
import { ProxyWing } from "./WingWindow.ts";

await useFeatures("battle");

const role = { level: 40 };

test("each property is raised by one and by many, and the lowest unlocks the wing", async () => {
  const player = await enterGame({ role });
  // Three properties go up one level for three items each, so 9 of the 11 are spent and 2 remain.
  grant(player, [item(DOWN, 11)]);
  await openWindow(ProxyWing);
  await step(0.5);
  await press("upgradeBtn");
  // One item paid of three leaves a cost of 2. The left arrow is hidden because the first wing is
  // shown.
  expect([text("lvProgressLabel"), text("costLabel2"), isShown("leftBtn")]).toEqual(["1/3", "2", false]);
  await press("upgradeMoreBtn");
  tap("clickBtn", 1);
  await press("upgradeMoreBtn");
  // The second property has reached level 2 but the third has not, so the wing still waits for its
  // level.
  expect([text("wingLvLabel"), text("unLockLabel"), isShown("wearButton")]).toEqual(["2/30", "2级解锁", false]);
  tap("clickBtn", 2);
  await press("upgradeMoreBtn", "wearButton");
  // Two items are left, and every level costs four now.
  expect([models.WingModel.wornId, text("currAttr1Label"), dotCount(RedDef.Red_Main_Back)]).toEqual([
    Wing.DRAGONFLY,
    "0.4%",
    0,
  ]);
  // A worn id of 0 means that no wing is worn.
  await press("unWearButton");
  expect([player.wings.wornId, isShown("wearButton")]).toEqual([0, true]);
});

test("a senior wing is unlocked, starred and worn, and the arrows wrap around", async () => {
  const player = await enterGame({ role });
  // Covers the unlocking and the first star, after which the dot must be gone.
  grant(player, [item(fragmentItem(UseLogicType.WING, Wing.BAT), 2 * UNLOCK_COST)]);
  await openWindow(ProxyWing);
  await step(0.5);
  // Going left from the first wing lands on the last one.
  await press("seniorToggle", "leftBtn");
  expect([text("nameLabel"), dotCount(RedDef.Red_Back_Senior)]).toEqual(["初霜之翼", 1]);
  const toast = vi.spyOn(TipsManager, "toast").mockImplementation(() => {});
  // Drains what was sent while opening, so that the next call reports only what the unlock button
  // caused.
  sent();
  await press("unlockBtn");
  // Without fragments the button sends nothing and shows one message instead.
  expect([sent(), toast.mock.calls.length]).toEqual([[], 1]);
  toast.mockRestore();
  await press("rightBtn", "unlockBtn", "upgradeBtn", "wearButton");
  expect([player.wings.wornId, player.wings.stars.get(Wing.BAT), dotCount(RedDef.Red_Back_Senior)]).toEqual([
    Wing.BAT,
    1,
    0,
  ]);
  // The passive of a wing is only displayed, so no button to use it appears even on a worn wing.
  expect([isShown("useSkillBtn"), isShown("unWearButton")]).toEqual([false, true]);
});

test("fragments that arrive on the open senior page count there", async () => {
  const player = await enterGame({ role });
  await openWindow(ProxyWing);
  await step(0.5);
  await press("seniorToggle");
  // Read before the grant, since the label is redrawn in place and the old text would be gone.
  const before = text("countLabel");
  grant(player, [item(models.WingModel.stars.sorted()[0]!.itemId, UNLOCK_COST)]);
  await step();
  expect([before, text("countLabel"), isShown("unlockRedNode")]).toEqual(["0/10", "10/10", true]);
});

test("the preview shows what unlocking gives, also to the owner", async () => {
  const preview = await openWindow(ProxyWingPre, { player: { role, wings: { stars: new Map([[Wing.BAT, 3]]) } } });
  preview.onSetData(Wing.BAT);
  // The player owns this wing at three stars, yet the preview starts from 0%, as for someone who
  // has none.
  expect([text("currAttrLabel"), text("nextAttrLabel")]).toEqual(["0%", "1.6%"]);
});
