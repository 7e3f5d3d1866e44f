/*
 * Checks that what the player pays for reaches him once and goes off sale, whatever happens
 * between tap and delivery. The first test has several payments under way together, the second
 * opens or closes windows while a pass is being paid for, and the third loses the connection
 * during the payment. They compare the models, and in the later two also the visible buttons,
 * since either could lag behind.
 */
import { expect, test } from "vitest";
import { AT_THE_TILL, pay } from "../../sandbox/server/index.ts";
import { play } from "../../sandbox/testkit/journeys.ts";
import { shows } from "../../sandbox/testkit/wholeGame.ts";
import { toPass } from "../../sandbox/tour/passList.ts";
import { PrivilegeCardEnum } from "../config/openEnums.ts";
import { ClaimState } from "../game/common/tracks/ClaimState.ts";
import { DataCache, models, ProxyRewards } from "../game/kit.ts";
import { rowOf } from "./offers/limitGift/LimitGiftEntry.ts";
import { PassCardEnum } from "./passcard/PassCardEnum.ts";
import { FREE_DAILY_GOODS } from "./shop/shopIds.ts";

/** From the tap to the delivery, with what the client asks for then. */
const DELIVERY = 3;

/**
 * The first shown yuan row and the number of gifts move with a purchase: one up, one down.
 */
const owned = () => ({
  month: models.PrivilegeCardModel.itemMap.has(PrivilegeCardEnum.MONTH),
  tribe: models.ChickPrivilegeModel.ownsLevel,
  yuanRow: models.OneRMBChargeModel.shownRows[0]!.id,
  gifts: models.LimitGiftModel.GetlimitGiftItems().length,
});

/** One goods of each of these. */
function wares(): number[] {
  const cards = [PrivilegeCardEnum.MONTH, models.ChickPrivilegeModel.curPrivilegeId];
  const [gift] = models.LimitGiftModel.GetlimitGiftItems();
  return [
    ...cards.map((id) => DataCache.tables.TbPrivilegeCard.get(id)!.shopGoodsId),
    models.OneRMBChargeModel.shownRows[0]!.shopGoodsId,
    rowOf(gift!)!.shopGoodsId,
  ];
}

test.each([
  ["all that is paid for at once", false],
  ["what was paid for before a restart", true],
])("%s is the player's, whatever else he takes meanwhile", async (_what, isOld) => {
  const { wait, player, logInAgain } = await play({
    player({ privileges, idle }) {
      // Without cards at the start, owning one later proves the delivery.
      privileges.cards.clear();
      idle.standAt(120);
    },
  });
  const before = owned();
  const buy = (id: number): void => models.ShopModel.buy(DataCache.tables.TbShopGoods.get(id)!);
  // `wares` is read once, before a purchase changes which goods are shown. Its four goods are 0.3
  // seconds apart, 1.2 in sum, so the payments overlap within DELIVERY.
  for (const goodsId of wares()) {
    if (isOld) pay(player, { goodsId, count: 1 });
    else buy(goodsId);
    await wait(0.3);
  }
  // Free goods taken in between must not disturb the payments still on their way.
  buy(FREE_DAILY_GOODS);
  if (!isOld) expect(owned()).toEqual(before);
  await wait(DELIVERY);
  const after = { month: true, tribe: true, yuanRow: before.yuanRow + 1, gifts: before.gifts - 1 };
  expect(owned()).toEqual(after);
  // Another login must not deliver a second time.
  await logInAgain();
  expect(owned()).toEqual(after);
});

test.each([
  [
    "closed the offer",
    ["PassCardDetailRewardView/propItem[1]", "ActivateExtraRewardView/buyBtn", "ActivateExtraRewardView/blockBg"],
    true,
  ],
  ["closed the page", ["PassCardDetailRewardView/BuyBtn", "PassCardDetailView/taskToggle"], false],
  ["opened the offer", ["PassCardDetailRewardView/BuyBtn", "PassCardDetailRewardView/propItem[1]"], false],
])(
  "a pass is the player's, and isn't on sale any more, although he has %s while he paid",
  async (_what, way, waitsToBeClaimed) => {
    const { tap, wait, visitor } = await play();
    await toPass(PassCardEnum.PASS_CARD_ACTIVE)(visitor);
    const pass = models.PassCardDetailModel.passOf(PassCardEnum.PASS_CARD_ACTIVE);
    for (const name of ["PassCardDetailView/rewardToggle", ...way]) await tap(name);
    // The payment is still on its way: the pass is on sale and not yet bought.
    expect([shows("BuyBtn"), pass.bought]).toEqual([true, false]);
    await wait(DELIVERY);
    ProxyRewards.Close();
    await wait(0.5);
    const states = [...pass.record!.passCardGradeMap!.values()].map(({ rewardSpecificState }) => rewardSpecificState);
    expect(["BuyBtn", "ActivateExtraRewardView"].filter(shows)).toEqual([]);
    // After closing the offer the buyers' rewards wait to be claimed; in the other two cases none
    // is left waiting by now.
    expect(states.includes(ClaimState.CLAIMABLE)).toBe(waitsToBeClaimed);
  },
);

test.each<[what: string, way: string[], isSold: () => boolean, gone: string[]]>([
  [
    "the arena's fund",
    ["arenaBtn", "fundBtn", "ArenaFundView/buyBtn", "ArenaCrossFundRewardView/buyBtn"],
    () => models.ArenaFundModel.fundBuy,
    ["ArenaFundView/buyBtn", "ArenaCrossFundRewardView"],
  ],
  [
    "the last one-yuan pack",
    ["BtnFunctionOneRmbCharge", "OneRMBChargeView/rewardButton"],
    () => !models.OneRMBChargeModel.IsOpen(),
    ["OneRMBChargeView", "BtnFunctionOneRmbCharge"],
  ],
])("%s is sold once, also when the payment has cost the connection", async (_what, way, isSold, gone) => {
  const { tap, wait, stage } = await play({
    player({ idle, firstSteps }) {
      idle.standAt(198);
      // Leaves a single pack, so that buying it ends the whole offer.
      firstSteps.lastOneYuanRow = 11;
    },
  });
  for (const name of way) await tap(name);
  await wait(0.5);
  // The connection drops first and the time at the till passes afterwards, so the sale is
  // completed while the client is cut off.
  stage.server.drop();
  stage.server.skip(AT_THE_TILL);
  await wait(5);
  // `filter` keeps the names still shown, so a failure tells which window or button stayed.
  expect([isSold(), gone.filter(shows)]).toEqual([true, []]);
});
