import { expect, test } from "vitest";
import { type Player, pay } from "../../sandbox/server/index.ts";
import { play } from "../../sandbox/testkit/journeys.ts";
import { shows } from "../../sandbox/testkit/wholeGame.ts";
import { toPass } from "../../sandbox/tour/passList.ts";
import { PrivilegeCardEnum } from "../config/openEnums.ts";
import { ClaimState } from "../game/common/tracks/ClaimState.ts";
import { DataCache, globalParam, models, ProxyRewards } from "../game/kit.ts";
import { rowOf } from "./offers/limitGift/LimitGiftEntry.ts";
import { PassCardEnum } from "./passcard/PassCardEnum.ts";
import { FREE_DAILY_GOODS } from "./shop/shopIds.ts";

type Game = Awaited<ReturnType<typeof play>>;

/** From the tap to the delivery, with what the client asks for then. */
const DELIVERY = 3;
const goods = (id = 0) => DataCache.tables.TbShopGoods.get(id)!;
const withoutCards = ({ privileges, idle }: Player): void => {
  privileges.cards.clear();
  idle.standAt(120);
};

const owned = () => ({
  month: models.PrivilegeCardModel.itemMap.has(PrivilegeCardEnum.MONTH),
  tribe: models.ChickPrivilegeModel.ownsLevel,
  yuanRow: models.OneRMBChargeModel.shownRows[0]?.id,
  gifts: models.LimitGiftModel.GetlimitGiftItems().length,
});

/** One of each kind, as fast as a player can. */
async function payForAll({ wait }: Game): Promise<void> {
  const { PrivilegeCardModel: cards, ChickPrivilegeModel: tribe, OneRMBChargeModel: yuan, ShopModel: shop } = models;
  const [gift] = models.LimitGiftModel.GetlimitGiftItems();
  for (const pay of [
    () => cards.buyCard(PrivilegeCardEnum.MONTH),
    () => tribe.takeLevel(tribe.curPrivilegeId),
    () => yuan.buy(yuan.shownRows[0]!),
    () => shop.buy(goods(rowOf(gift!)?.shopGoodsId)),
  ]) {
    pay();
    await wait(0.3);
  }
}

test("all that is paid at once is the player's, whatever else he takes meanwhile", async () => {
  const game = await play({ player: withoutCards });
  const before = owned();
  await payForAll(game);
  models.ShopModel.buy(goods(FREE_DAILY_GOODS));
  expect(owned()).toEqual(before);
  await game.wait(DELIVERY);
  const after = { month: true, tribe: true, yuanRow: before.yuanRow! + 1, gifts: before.gifts - 1 };
  expect(owned()).toEqual(after);
  await game.logInAgain();
  expect(owned()).toEqual(after);
});

test("a payment that arrives after the next login brings the same", async () => {
  const game = await play({ player: withoutCards });
  const before = owned();
  await payForAll(game);
  await game.logInAgain();
  await game.wait(DELIVERY);
  expect(owned()).toEqual({ month: true, tribe: true, yuanRow: before.yuanRow! + 1, gifts: before.gifts - 1 });
});

test.each([
  [
    "the offer",
    ["PassCardDetailRewardView/propItem[1]", "ActivateExtraRewardView/buyBtn", "ActivateExtraRewardView/blockBg"],
    true,
  ],
  ["the page", ["PassCardDetailRewardView/BuyBtn", "PassCardDetailView/taskToggle"], false],
])("a pass is the player's although he has closed %s while he paid", async (_what, way, waitsToBeClaimed) => {
  const { tap, wait, visitor } = await play();
  await toPass(PassCardEnum.PASS_CARD_ACTIVE)(visitor);
  const pass = models.PassCardDetailModel.passOf(PassCardEnum.PASS_CARD_ACTIVE);
  for (const name of ["PassCardDetailView/rewardToggle", ...way]) await tap(name);
  expect([shows("BuyBtn"), pass.bought]).toEqual([true, false]);
  await wait(DELIVERY);
  ProxyRewards.Close();
  await wait(0.5);
  const states = [...pass.record!.passCardGradeMap!.values()].map(({ rewardSpecificState }) => rewardSpecificState);
  expect([shows("BuyBtn"), states.includes(ClaimState.CLAIMABLE)]).toEqual([false, waitsToBeClaimed]);
});

test("the arena's fund is sold once, also when the payment has cost the connection", async () => {
  const { player, cutOff } = await play({ way: ["arenaBtn", "fundBtn"] });
  await cutOff(() => pay(player, { goodsId: globalParam().fundShopGoodArena, count: 1 }));
  expect([models.ArenaFundModel.fundBuy, shows("ArenaFundView/buyBtn")]).toEqual([true, false]);
});
