/*
 * Feeds VIP experience into a running game and checks the level and the dots that follow from it.
 */
import { expect, test } from "vitest";
import { dotCount } from "../../../sandbox/testkit/dots.ts";
import { enterGame, step } from "../../../sandbox/testkit/windows.ts";
import { models, RedDef } from "../../game/kit.ts";
import "../shop/ShopModel.ts";

test("a rise is marked until it is seen, unless it starts from no level", async () => {
  const { vip } = await enterGame();
  const marks: number[][] = [];
  // The sums are 60, 70 and 300: the first reaches level 1 from none, the second changes nothing,
  // and the third reaches level 2, the one rise that gets a mark.
  for (const exp of [60, 10, 230]) {
    vip.gain(exp);
    await step();
    marks.push([
      models.WelfareModel.vipLevel,
      dotCount(RedDef.Shop_Vip_Upgrade),
      dotCount(RedDef.Shop_Vip_Daily_Reward),
    ]);
  }
  expect(marks).toEqual([
    [1, 0, 1],
    [1, 0, 1],
    [2, 1, 1],
  ]);
  models.WelfareModel.updateVipState();
  expect(dotCount(RedDef.Shop_Vip_Upgrade)).toBe(0);
});

test("a reward that was taken at a lower level leaves no dot at the login", async () => {
  // One purchase on record is enough for the daily reward to count as taken at level 2.
  const records = new Map([[108101, { shopGoodsId: 108101, buyCount: 1, payCount: 0 }]]);
  await enterGame({ vip: { exp: 300 }, shop: { records } });
  const { WelfareModel } = models;
  expect([WelfareModel.vipLevel, WelfareModel.hasVipDailyReward(), dotCount(RedDef.Shop_Vip_Tab)]).toEqual([
    2,
    false,
    0,
  ]);
});
