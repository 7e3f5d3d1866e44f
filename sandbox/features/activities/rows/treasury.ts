/*
 * Fills the tables of the treasury: two plans with eight limited prizes each, and a shop that
 * sells the orders both plans name as their item. A plan's number runs through its own row and its
 * rewards' ids, which ties the two tables together. The consolations go into no table here and are
 * exported instead, as is the helper for orders, which the ancient gifts use too.
 */
import {
  FunctionOpenEnum as Feature,
  GeneralItemId as Id,
  ShopEnum,
  UseLogicType as Use,
} from "../../../../src/config/enums.ts";
import { BuyLimitEnum as Limit } from "../../../../src/config/openEnums.ts";
import { acorns, carrots, diamonds, hurry, partnerTickets, skillTickets } from "../../../tables/amounts.ts";
import { item, rows, text } from "../../../tables/rows.ts";
import { Artifact, Mount, Wing } from "../../../tables/world/looks/ids.ts";
import type { Words } from "../../../tables/world/words.ts";
import { forItem, forMoney, goods, limited, type Terms } from "../../shop/rows/goods.ts";
import { shards, wax } from "./prizes.ts";

/**
 * These numbers end up in the tables as plan id and type, and as the hundreds of the reward ids,
 * so a new plan belongs at the end.
 */
export enum TreasuryPlan {
  EPIC = 1,
  SUPREME,
}

export const orders = (count: number) => item(Id.TREASURE_HUNT_ORDER, count);

/** None is a prize in both item and count: the client would take it for one. */
export const consolations = [carrots(25), acorns(15_000), hurry(2), diamonds(15), skillTickets(2), partnerTickets(2)];

/** The prizes, and how often each can be won. */
const pools = [
  [
    TreasuryPlan.EPIC,
    30,
    [
      [shards(Use.MOUNT, Mount.LEAF_CART), 2],
      [shards(Use.ARTIFACT, Artifact.DANDELION, 5), 4],
      [shards(Use.WING, Wing.BAT, 5), 4],
      [diamonds(2000), 8],
      [skillTickets(60), 12],
      [partnerTickets(60), 12],
      [wax(80), 20],
      [carrots(500), 30],
    ],
  ],
  [
    TreasuryPlan.SUPREME,
    50,
    [
      [shards(Use.WING, Wing.FROST), 2],
      [shards(Use.ARTIFACT, Artifact.GLOBE), 3],
      [shards(Use.MOUNT, Mount.FOX), 3],
      [diamonds(5000), 10],
      [skillTickets(150), 20],
      [partnerTickets(150), 20],
      [hurry(200), 30],
      [carrots(1200), 40],
    ],
  ],
] as const;

// The first plan's rewards become 101 to 108 and the second's 201 to 208, in the order listed. The
// limits add up to 92 wins in the first plan and 128 in the second.
for (const [planId, sureWin, prizes] of pools) {
  rows("AncientTreasuryPlan", [{ id: planId, type: planId, plan: 1, itemId: Id.TREASURE_HUNT_ORDER, sureWin }]);
  rows(
    "AncientTreasuryReward",
    prizes.map(([prize, limitCount], index) => ({ id: planId * 100 + index + 1, planId, items: [prize], limitCount })),
  );
}

const shop = ShopEnum.SHOP_803;
/**
 * The number is given by hand rather than taken from the position, so packs can be reordered
 * without changing their ids. Two packs must not share one.
 */
const pack = (n: number, name: Words, items: ReturnType<typeof item>[], ...terms: Terms[]) =>
  goods(shop, shop * 1000 + n, name, items, ...terms);

rows("Shop", [
  { id: shop, functionOpen: Feature.ANCIENT_TREASURY_SHOP, name: text("宝库补给", "寶庫補給", "Supplies") },
]);
// The daily bargain comes to 50 diamonds an order, half of what the single one costs. The last two
// packs carry no limit term, so the single order stays the dearer way to get more for diamonds.
rows("ShopGoods", [
  pack(1, ["今日特价", "今日特價", "Today's bargain"], [orders(3)], forItem(Id.DIAMOND, 150), limited(Limit.DAILY)),
  pack(
    2,
    ["探路补给", "探路補給", "Scout's supplies"],
    [orders(10), diamonds(60)],
    forMoney(6),
    limited(Limit.DAILY, 2),
  ),
  pack(
    3,
    ["挖掘队补给", "挖掘隊補給", "Diggers' supplies"],
    [orders(40), diamonds(300), carrots(150)],
    forMoney(30),
    limited(Limit.WEEK, 3),
  ),
  pack(4, ["一张寻宝令", "一張尋寶令", "A single warrant"], [orders(1)], forItem(Id.DIAMOND, 100)),
  pack(5, ["整箱寻宝令", "整箱尋寶令", "A crate of warrants"], [orders(120), diamonds(980)], forMoney(98)),
]);
