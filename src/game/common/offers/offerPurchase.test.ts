import { expect, test, vi } from "vitest";
import { item } from "../../../../sandbox/tables/rows.ts";
import { PassGoods } from "../../../../sandbox/tables/world/items/passGoods.ts";
import { idleGame } from "../../../../sandbox/testkit/idleGame.ts";
import { GeneralItemId } from "../../../config/enums.ts";
import { ProxyActivateExtraReward as Offer } from "./ActivateExtraRewardWindow.ts";

test("the offered card is paid and delivered through the shop", async () => {
  const { visitor, player } = await idleGame({ account: "veteran" });
  const onBought = vi.fn();
  Offer.Open((offer) => offer.initData([item(GeneralItemId.DIAMOND, 200)], PassGoods.GOLDEN_LEAF, onBought));
  await visitor.tap("buyBtn");
  await visitor.until(() => !Offer.IsOpened(), 10);
  expect([onBought.mock.calls.length, player.shop.recordOf(PassGoods.GOLDEN_LEAF).buyCount]).toEqual([1, 1]);
});
