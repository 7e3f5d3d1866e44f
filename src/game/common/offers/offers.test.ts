import { expect, test, vi } from "vitest";
import { item, rows } from "../../../../sandbox/tables/rows.ts";
import { PassGoods } from "../../../../sandbox/tables/world/items/passGoods.ts";
import { enterGame, isShown, openWindow, step, tap, tapBeside, text } from "../../../../sandbox/testkit/windows.ts";
import { GeneralItemId as Id } from "../../../config/enums.ts";
import { allSeen } from "../../../engine/testing.ts";
import type { models } from "../../../framework/models/ModelManager.ts";
import { modelForTest } from "../../../framework/slots/testing.ts";
import { ProxyActivateExtraReward as Offer } from "./ActivateExtraRewardWindow.ts";
import { ProxySpeedUpTip } from "./SpeedUpTipWindow.ts";

const { GOLDEN_LEAF } = PassGoods;
const UNTITLED = 990_001;
rows("ShopGoods", [{ id: UNTITLED, label: "hot:1,des:Until 20:00", payPrice: 99 }]);

const rewards = [item(Id.RADISH, 2), item(Id.COIN, 7), item(Id.RADISH, 3)];
const counts = () => allSeen("countLabel").map((_, index) => text("countLabel", index));

test.each([
  [[], [[false]], []],
  [["noPrompt"], [[true]], []],
  [["noPrompt", "cancelButton"], [], [[]]],
])("the speed-up is answered after %j", async (taps, sure, cancelled) => {
  const [onSure, onCancel] = [vi.fn(), vi.fn()];
  (await openWindow(ProxySpeedUpTip)).onData(12_000, "", onSure, onCancel);
  expect([text("consumeLabel"), text("descLabel")]).toEqual(["12000", "立即完成？"]);
  for (const name of taps) tap(name);
  if (isShown("sureButton")) tap("sureButton");
  expect([onSure.mock.calls, onCancel.mock.calls, ProxySpeedUpTip.IsOpened()]).toEqual([sure, cancelled, false]);
});

test("a tap beside the speed-up reaches neither it nor the window below", async () => {
  await openWindow(Offer);
  (await openWindow(ProxySpeedUpTip)).onData(60, "购买3个挑战书");
  tapBeside();
  expect([text("descLabel"), Offer.IsOpened()]).toEqual(["购买3个挑战书", true]);
});

test.each<[number, [string, string] | null, string[]]>([
  [GOLDEN_LEAF, null, ["金叶通行证", "激活后可领取以下全部奖励", "￥12.8"]],
  [GOLDEN_LEAF, ["Mine", "Too"], ["Mine", "Too", "￥12.8"]],
  [UNTITLED, ["Mine", ""], ["额外奖励", "Until 20:00", "￥0.99"]],
])("the offer of goods %i with the words %j", async (goodsId, words, shown) => {
  (await openWindow(Offer)).initData(rewards, goodsId, null, words);
  expect([text("titleLabel"), text("desLabel"), text("priceLabel")]).toEqual(shown);
});

test("rewards are shown as given or merged by item, and unknown goods can't be bought", async () => {
  const offer = await openWindow(Offer);
  offer.initData(rewards, GOLDEN_LEAF);
  expect(counts()).toEqual(["2", "7", "3"]);
  offer.initData(rewards, -1, null, null, true);
  expect([counts(), rewards[0]?.itemCount, isShown("buyBtn")]).toEqual([["7", "5"], 2, false]);
});

test("a delivery closes the offer and tells the caller, unless the player has closed it", async () => {
  await enterGame();
  const buy = vi.fn<typeof models.ShopModel.buy>();
  modelForTest("ShopModel", { buy });
  const told: string[] = [];
  for (const caller of ["first", "second"]) {
    (await openWindow(Offer)).initData(rewards, GOLDEN_LEAF, () => told.push(`${caller} ${Offer.IsOpened()}`));
    await step();
    tap("buyBtn");
    if (caller === "first") tapBeside();
  }
  const [first, second] = buy.mock.calls;
  first![1]!();
  expect([first![0].id, told, Offer.IsOpened()]).toEqual([GOLDEN_LEAF, [], true]);
  second![1]!();
  expect(told).toEqual(["second false"]);
});
