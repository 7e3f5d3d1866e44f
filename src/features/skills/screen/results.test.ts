/*
 * Checks the window of strengthening results with exactly one full row.
 */
import { expect, test } from "vitest";
import { isShown, openWindow, step, tapBeside } from "../../../../sandbox/testkit/windows.ts";
import { middleOf, seen } from "../../../engine/testing.ts";
import { models } from "../../../game/kit.ts";
import { ProxyStrengthenRewards, StrengthenKind } from "./StrengthenRewardsWindow.ts";

test("five results stand in one row in the middle of the box, once, and a tap beside them closes nothing", async () => {
  const window = await openWindow(ProxyStrengthenRewards);
  const entry = { beforeLevel: 1, afterLevel: 2, quality: 3, icon: "emoji_owl", type: StrengthenKind.Partner };
  models.StrengthenRewardsModel.listData = Array.from({ length: 5 }, () => entry);
  window.updateView();
  // The second call must add nothing, because the first has already emptied the model's list.
  window.updateView();
  await step(0.3);
  tapBeside();
  // Indexes count from 0, so 4 is the fifth result and 5 would be a repeated one.
  expect([isShown("afterLabel", 4), isShown("afterLabel", 5)]).toEqual([true, false]);
  // A precision of -1 allows a difference of less than 5 units.
  expect(middleOf(seen("rewardsContentH")!).y).toBeCloseTo(middleOf(seen("ScrollView")!).y, -1);
});
