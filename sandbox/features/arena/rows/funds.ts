/*
 * Sets up the two funds of the arena and the ladder: the goods that unlock them, the grades that
 * points reach, and the order in which the knight fund is bought. The server reads the grades from
 * the reward tables and takes the last row of a fund or plan as its highest, so the rows have to
 * stay in rising order.
 */
import { FunctionOpenEnum as Feature, GeneralItemId as Id, ShopEnum } from "../../../../src/config/enums.ts";
import { item, rows, text } from "../../../tables/rows.ts";
import { upTo } from "../../../tables/world/growth.ts";
import { RUNG } from "../../../tables/world/items/currencies.ts";
import { PassGoods } from "../../../tables/world/items/passGoods.ts";
import type { Words } from "../../../tables/world/words.ts";
import { forMoney, goods } from "../../shop/rows/goods.ts";

/** The `type` of the arena fund's grades. */
export const ARENA_GRADES = 3;
/**
 * A round of the knight fund runs on one of these plans, and each needs its own rows in
 * FundCrossArenaReward.
 */
export const PLANS = [1, 2];

const knights: Words = ["解锁骑士基金", "解鎖騎士基金", "Unlock the knight fund"];
const supplies: Words = ["骑士的补给车", "騎士的補給車", "The knight's supply cart"];

const FUNDS = ShopEnum.SHOP_216;
rows("Shop", [{ id: FUNDS, functionOpen: Feature.FUND_ARENA, name: text("竞技基金", "競技基金", "Warrior fund") }]);

/** No window lists them, and their funds know how often they may be bought. */
rows("ShopGoods", [
  goods(
    FUNDS,
    PassGoods.ARENA_FUND,
    ["勇士基金", "勇士基金", "Warrior fund"],
    [item(Id.DIAMOND, 300), item(Id.CHALLENGE, 5)],
    forMoney(30),
  ),
  goods(FUNDS, PassGoods.CROSS_FUND, knights, [item(Id.DIAMOND, 300), item(Id.LADDER_TOKEN, 5)], forMoney(30)),
  goods(
    FUNDS,
    PassGoods.CROSS_FUND_SUPPLIES,
    supplies,
    [item(Id.DIAMOND, 680), item(Id.KNIGHT_POINTS, 200), item(RUNG, 500)],
    forMoney(68),
  ),
]);

// For n = 3 this gives id 303 at 150 points, with 35 radishes for everyone and 225 diamonds among
// the extras.
rows(
  "FundRewardConfig",
  upTo(12).map((n) => ({
    id: ARENA_GRADES * 100 + n,
    type: ARENA_GRADES,
    grade: 50 * n,
    baseReward: [item(Id.RADISH, 20 + 5 * n)],
    extraReward: [
      item(Id.DIAMOND, 150 + 25 * n),
      item(n % 2 ? Id.SKILL_TICKET : Id.PEER_TICKET, 10),
      item(Id.CHALLENGE),
    ],
  })),
);

// The need is a running total and not a step: grade 204 asks for 240 points, not for 60 more.
rows(
  "FundCrossArenaReward",
  PLANS.flatMap((plan) =>
    upTo(10).map((n) => ({
      id: plan * 100 + n,
      plan,
      need: 60 * n,
      baseReward: [item(RUNG, 20 + 5 * n)],
      extraReward: [
        item(Id.DIAMOND, 200 + 20 * n),
        item(plan === 1 ? Id.SKILL_TICKET : Id.PEER_TICKET, 15),
        item(RUNG, 60),
      ],
    })),
  ),
);

// The order of these rows is the order of purchase, since the server compares a purchase with the
// row at the number already bought.
rows("FundCrossArenaBuy", [
  { id: 1, goodsId: PassGoods.CROSS_FUND, buyDay: 1, nextId: 2, languageId: text(...knights) },
  { id: 2, goodsId: PassGoods.CROSS_FUND_SUPPLIES, buyDay: 2, languageId: text(...supplies) },
]);
