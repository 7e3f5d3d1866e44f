/*
 * Checks a prize cell inside an opened window: its remaining count, amount, light and details.
 */
import { expect, test } from "vitest";
import { isShown, openWindow, step, tap, text } from "../../../sandbox/testkit/windows.ts";
import { GeneralItemId as Id } from "../../config/enums.ts";
import { ProxyCommonReward } from "./CommonReward.ts";
import { PropItemTreasureItemController } from "./PropItemTreasureItem.ts";

// What remains is the limit less the wins, so 5 and 2 leave 3. A limit of 0 means unlimited,
// however often the prize was won.
test.each([
  [5, 2, "剩余:3"],
  [5, 5, "剩余:0"],
  [0, 9, "不限"],
])("a prize with a limit of %i, won %i times, says %s and explains itself", async (limit, won, remaining) => {
  const host = await openWindow(ProxyCommonReward);
  host.putChild(host.node, PropItemTreasureItemController, (cell) => {
    cell.onSetData({ itemId: Id.DIAMOND, itemCount: 12_345 }, limit, won, null, null);
    cell.setLightActive(limit === 0);
  });
  await step();
  expect([text("remainLabel"), text("countLabel"), isShown("lightNode")]).toEqual([remaining, "12.3K", limit === 0]);
  tap("PropItemTreasureItem");
  // Gives the details window time to open and fill before its title is read.
  await step(0.5);
  expect(text("ItemDataDetailsView/titleLabel")).toBe("钻石");
});
