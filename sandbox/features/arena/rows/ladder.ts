/*
 * Describes the ladder in tables: its dans with their zones and rewards, the weekly season and its
 * letter, the prices of tickets, and a shop that is paid in RUNG. A dan's reward brings the RUNG
 * that the shelves below take in again, so the two sets of amounts should be weighed together.
 */
import { FunctionOpenEnum as Feature, GeneralItemId as Id, ShopEnum } from "../../../../src/config/enums.ts";
import { BuyLimitEnum } from "../../../../src/config/openEnums.ts";
import { item, rows, text } from "../../../tables/rows.ts";
import { RUNG, WAX } from "../../../tables/world/items/currencies.ts";
import type { Words } from "../../../tables/world/words.ts";
import { forItem, goods, limited } from "../../shop/rows/goods.ts";

/** From the ground to the sky. */
const dans: readonly Words[] = [
  ["苔藓", "苔蘚", "Moss"],
  ["三叶草", "三葉草", "Clover"],
  ["蘑菇", "蘑菇", "Toadstool"],
  ["向日葵", "向日葵", "Sunflower"],
  ["枫叶", "楓葉", "Maple"],
  ["松梢", "松梢", "Treetop"],
  ["云端", "雲端", "Cloud"],
  ["星冠", "星冠", "Star crown"],
];
/**
 * Follows the length of the list, so a dan added at the end becomes the top one without another
 * change.
 */
export const TOP_DAN = dans.length;

rows(
  "LadderCrossArena",
  dans.map((name, index) => {
    // A dan's number is its place counted from 1. A name put in the middle would shift the number
    // of every dan above it.
    const id = index + 1;
    // The third dan brings 300 RUNG, 400 diamonds and 150 radishes.
    const rewards = [item(RUNG, 100 * id), item(Id.DIAMOND, 100 + 100 * id), item(Id.RADISH, 50 * id)];
    // Nobody falls off the lowest rung.
    const zones = { upRank: 3, downRank: id === 1 ? 9999 : 7 };
    return {
      id,
      name: text(...name),
      srcType: 1,
      levelSrcName: `dan_${id}`,
      topDan: id === TOP_DAN,
      ...zones,
      rewards,
    };
  }),
);

/** From Monday morning to Sunday evening. Without its seventh field a schedule would end with the year. */
export const SEASON = { begins: "10:00", ends: "22:00" } as const;
// The hours are written out again here, so a change to SEASON doesn't reach this row.
rows("LadderSeason", [{ id: 1, beginCorn: "0 0 10 ? * 1 *", endCorn: "0 0 22 ? * 0 *" }]);

// The nth ticket of the day has the nth price, and a sixth finds no row.
rows(
  "LadderArenaShop",
  [20, 30, 50, 80, 120].map((price, index) => ({
    id: index + 1,
    consume: item(Id.DIAMOND, price),
    obtain: item(Id.LADDER_TOKEN),
  })),
);

export const SEASON_LETTER = 1403;
rows("MailConfig", [
  {
    id: SEASON_LETTER,
    nameId: text("天梯赛季奖励", "天梯賽季獎勵", "The ladder's season reward"),
    descId: text(
      "本赛季你在小组排第 %s 名。下梯子的时候小心点。",
      "本賽季你在小組排第 %s 名。下梯子的時候小心點。",
      "You ended the season at rank %s of your group. Mind the step on your way down.",
    ),
  },
]);

const { SHOP_210, SHOP_2101, SHOP_2102 } = ShopEnum;
const shop = (id: number, name: Words) => ({ id, functionOpen: Feature.LADDER_ARENA, name: text(...name) });
rows("Shop", [
  shop(SHOP_210, ["天梯商店", "天梯商店", "Ladder shop"]),
  shop(SHOP_2101, ["补给", "補給", "Supplies"]),
  shop(SHOP_2102, ["珍品", "珍品", "Rarities"]),
]);

const { DAILY, WEEK, MONTH, NONE } = BuyLimitEnum;
/**
 * Shop, item, count, price in RUNG, then the period and how often one may buy in it.
 */
const shelves = [
  [SHOP_2101, Id.RADISH, 50, 30, DAILY, 3],
  [SHOP_2101, Id.SPEED_UP_TICKET, 10, 40, DAILY, 2],
  [SHOP_2101, Id.SKILL_TICKET, 5, 60, DAILY, 2],
  [SHOP_2101, Id.PEER_TICKET, 5, 60, DAILY, 2],
  [SHOP_2101, Id.CHALLENGE, 1, 20, DAILY, 1],
  [SHOP_2101, Id.COIN, 5000, 10, NONE, 0],
  [SHOP_2102, Id.DIAMOND, 300, 200, WEEK, 2],
  [SHOP_2102, WAX, 20, 150, WEEK, 3],
  [SHOP_2102, Id.MOUNT_REFIT_GUIDE, 5, 150, WEEK, 3],
  [SHOP_2102, Id.SOUL_KEY, 3, 300, MONTH, 1],
] as const;

// The index runs on across both shops, so the first of SHOP_2102 is its number times 1000 plus 7.
// To insert or reorder shelves changes the ids of the goods that follow.
rows(
  "ShopGoods",
  shelves.map(([shopId, itemId, count, price, period, limit], index) =>
    // Without a name of their own, goods go by their item's.
    goods(
      shopId,
      shopId * 1000 + index + 1,
      ["天梯商店", "天梯商店", "Ladder shop"],
      [item(itemId, count)],
      forItem(RUNG, price),
      limited(period, limit),
      { name: 0 },
    ),
  ),
);
