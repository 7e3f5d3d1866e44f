/*
 * Tests the sale rule from the client's side, over a fresh server and player for each case. Buying
 * goes through the shop command and paying through the payment path, so both ways into the rule
 * are covered.
 */
import { beforeEach, expect, test } from "vitest";
import { GeneralItemId as Id } from "../../../../src/config/enums.ts";
import { shopCommands } from "../../../../src/net/commands/shop.ts";
import type { GameServer } from "../../../server/game/GameServer.ts";
import { DAY, Deed, ErrorCode, grant, item, refuse } from "../../../server/index.ts";
import { BareClient, newServer } from "../../../testkit/BareClient.ts";
import "../../../testkit/features.ts";
import { Goods } from "../rows/goods.ts";
import { onSold } from "./sale.ts";

let server: GameServer;
let client: BareClient;
const buy = (shopGoodsId: number, count = 1) => client.ask(shopCommands[2], { shopGoodsId, count });
const pay = (goodsId: number) => client.pay(goodsId);

beforeEach(() => {
  server = newServer();
  client = new BareClient(server);
});

// Twenty carrots are exactly the daily limit, so they pass that check and fail at the purse, at 20
// × 60 = 1200 diamonds. One more is refused as sold out before the price is looked at.
test.each<[what: string, goodsId: number, count: number, refusal: number]>([
  ["none", Goods.CARROTS, 0, ErrorCode.failed],
  ["less than none", Goods.CARROTS, -3, ErrorCode.failed],
  ["more than the limit", Goods.CARROTS, 21, ErrorCode.soldOut],
  ["more than the purse", Goods.CARROTS, 20, ErrorCode.notEnough],
  ["above the level", 1021007, 1, ErrorCode.levelTooLow],
  ["above the VIP level", 108101, 1, ErrorCode.vipTooLow],
  ["a link before its turn", 1011003, 1, ErrorCode.locked],
  ["an ad's goods without the ad", 217001, 1, ErrorCode.notClaimable],
  ["what only money buys", Goods.STAR_PINCH, 1, ErrorCode.paymentFailed],
])("refused: %s", (_what, goodsId, count, refusal) => {
  // The purchase runs before the size is read. No record may be left behind by a refusal.
  expect([buy(goodsId, count), client.player.shop.records.size]).toEqual([refusal, 0]);
});

test("money alone counts as paid, and brings its extra once", () => {
  const { player } = client;
  const diamonds = player.backpack.count(Id.DIAMOND);
  pay(Goods.STAR_PINCH);
  pay(Goods.STAR_PINCH);
  expect(player.backpack.count(Id.DIAMOND) - diamonds).toBe(60n);
  expect(buy(Goods.FIRST_GIFT)).toMatchObject({ goodsRecordResult: { buyCount: 1 } });
  // The gift was bought with 6 of the 12 stars from the two pinches, so it has no payCount. Only
  // the pinches count as money: 2 × 600 fen and 2 × 60 experience.
  expect([player.shop.recordOf(Goods.FIRST_GIFT).payCount, player.shop.paid, player.vip.exp]).toEqual([0, 1200, 120]);
  expect([player.deeds.total(Deed.SHOP_BUY), pay(Goods.CARROTS)]).toEqual([3, ErrorCode.paymentFailed]);
});

test("all that a payment brings is told before its result, and a hook can refuse it", () => {
  // The hook stays registered for the tests that follow, so it must react to these two gifts only.
  onSold((player, { goods }) => {
    if (goods.id === Goods.SECOND_GIFT) refuse(ErrorCode.eventOver);
    if (goods.id === Goods.FIRST_GIFT) grant(player, [item(Id.CHALLENGE)]);
  });
  pay(Goods.FIRST_GIFT);
  const told = client.heard();
  expect(told.slice(0, told.indexOf("21-50"))).toEqual(expect.arrayContaining(["64-1", "6-50", "21-51"]));
  expect(told.slice(told.indexOf("21-50"))).toEqual(["21-50"]);
  // The total is raised before the hooks run, so 600 shows that the refusal also took back the
  // 1800 fen of the second gift.
  expect([pay(Goods.SECOND_GIFT), client.player.shop.paid]).toEqual([ErrorCode.eventOver, 600]);
});

test("limits renew by day, week and month, and their records stay", () => {
  const [daily, weekly, monthly] = [1011001, 1012001, 103005];
  buy(daily);
  buy(weekly);
  pay(monthly);
  const after = (days: number) => {
    server.skip(days * DAY);
    const info = client.ask(shopCommands[1], { values: [1011, 1012, 103] });
    if (typeof info === "number") throw new Error(`Refused with ${info}`);
    const records = [...info.shopElementMap!.values()].flatMap((shop) => [...shop.goodsRecordMap!.values()]);
    return [...records.map(({ buyCount = 0 }) => buyCount), info.shopPayMoneySumDaily ?? 0n];
  };
  // The skips add up, so the rows stand for days 0, 1, 6 and 26. The 6800 fen are the 68 yuan of
  // the monthly pack, and leave the daily sum after one day though its count remains.
  expect([after(0), after(1), after(5), after(20)]).toEqual([
    [1, 1, 1, 6800n],
    [0, 1, 1, 0n],
    [0, 0, 1, 0n],
    [0, 0, 0, 0n],
  ]);
});
