/*
 * Stocks the four grocery shelves, one of which sells diamonds for money while the others sell
 * goods for diamonds. The tuples pass through sell, which numbers them from a first id by position
 * and lets goods turn them into ShopGoods rows. New entries belong at the end of a shelf, since
 * inserting one gives all that follow it another id.
 */
import { GeneralItemId as Id, ShopEnum } from "../../../../src/config/enums.ts";
import { ItemPreConditionEnum as Kind, BuyLimitEnum as Limit } from "../../../../src/config/openEnums.ts";
import { item, rows, text } from "../../../tables/rows.ts";
import type { Words } from "../../../tables/world/words.ts";
import { SOUL_CANDLE } from "../../summon/rows.ts";
import { firstPay, forItem, forMoney, Goods, goods, limited, needs, type Terms } from "./goods.ts";

/**
 * The price is for one purchase of the whole count, not for a single item. The optional terms are
 * merged last, so they win over the diamond price where both set the same field.
 */
type Grocery = readonly [name: Words, itemId: number, count: number, diamonds: number, terms?: Terms];

/** The page tells of a limit only where there is a precondition too, and takes the first for a level. */
const rationed = (period: Limit, count: number, level = 1): Terms => ({
  ...limited(period, count),
  ...needs(Kind.PLAYER_LEVEL, level),
});

/** What was bought is counted by the goods' ids, so they stay when a shelf moves. */
const sell = (shopId: number, firstId: number, groceries: readonly Grocery[]): void =>
  rows(
    "ShopGoods",
    groceries.map(([name, itemId, count, diamonds, terms = {}], index) =>
      goods(shopId, firstId + index, name, [item(itemId, count)], forItem(Id.DIAMOND, diamonds), terms),
    ),
  );

// Carrots and their cart must stay first and second, because the Goods enum names them as 1021001
// and 1021002. The seventh row, 1021007, is the one that the sale test expects to be refused for
// its level.
sell(ShopEnum.SHOP_1022, Goods.CARROTS, [
  [["一捆胡萝卜", "一捆胡蘿蔔", "A bunch of carrots"], Id.RADISH, 20, 60, rationed(Limit.DAILY, 20)],
  [
    ["一车胡萝卜", "一車胡蘿蔔", "A cart of carrots"],
    Id.RADISH,
    500,
    900,
    { ...rationed(Limit.FOREVER, 1), goodsView: "heap_food_5" },
  ],
  [["沙漏", "沙漏", "Hurry glasses"], Id.SPEED_UP_TICKET, 5, 50, rationed(Limit.DAILY, 10)],
  [["一袋橡果币", "一袋橡果幣", "A bag of coins"], Id.COIN, 20_000, 100, { goodsView: "heap_coin_3" }],
  [["一摞卷轴", "一疊卷軸", "A pile of scrolls"], Id.SKILL_TICKET, 10, 160, rationed(Limit.WEEK, 5, 3)],
  [["一串铃铛", "一串鈴鐺", "A string of bells"], Id.PEER_TICKET, 10, 160, rationed(Limit.WEEK, 5, 5)],
  [
    ["金币山", "金幣山", "A hill of coins"],
    Id.COIN,
    900_000,
    2000,
    { ...rationed(Limit.MONTH, 2, 99), goodsView: "heap_coin_7" },
  ],
]);

const DOUBLED = text("首购双倍", "首購雙倍", "First buy ×2");
const diamondPacks: readonly (readonly [yuan: number, name: Words])[] = [
  [6, ["一撮钻石", "一撮鑽石", "A pinch of diamonds"]],
  [30, ["一把钻石", "一把鑽石", "A handful"]],
  [68, ["一袋钻石", "一袋鑽石", "A pouch"]],
  [128, ["一篮钻石", "一籃鑽石", "A basket"]],
  [328, ["一箱钻石", "一箱鑽石", "A chest"]],
  [648, ["一座钻石矿", "一座鑽石礦", "A whole mine"]],
];
// The price of 0 diamonds is only a filler: forMoney switches the row to payment, and for 6 yuan
// sets a payPrice of 600 and 60 points of VIP experience.
sell(
  ShopEnum.SHOP_1021,
  1022001,
  diamondPacks.map(([yuan, name], index): Grocery => {
    // The extra equals the pack itself, which is what the tag of +100% promises: 6 yuan buy 180
    // diamonds, and the first payment for this pack brings 180 more. Change the factor of 30 here
    // and in the next line together.
    const doubled = firstPay([item(Id.DIAMOND, yuan * 30)], "des:+100%", DOUBLED);
    return [name, Id.DIAMOND, yuan * 30, 0, { ...forMoney(yuan), ...doubled, goodsView: `heap_diamond_${index + 1}` }];
  }),
);

// In rationed the count comes before the level: soul candles are sold five times a day from level
// 30.
sell(ShopEnum.SHOP_1023, 1023001, [
  [["一把引魂烛", "一把引魂燭", "Soul candles"], SOUL_CANDLE, 5, 250, rationed(Limit.DAILY, 5, 30)],
  [["坐骑零钱", "坐騎零錢", "Bird coins"], Id.BIRD_COIN, 20, 100, rationed(Limit.DAILY, 5, 14)],
  [["改装图纸", "改裝圖紙", "Refit manuals"], Id.MOUNT_REFIT_GUIDE, 2, 200, rationed(Limit.WEEK, 3, 24)],
  [["魂环钥匙", "魂環鑰匙", "Soul tower keys"], Id.SOUL_KEY, 5, 250, rationed(Limit.WEEK, 3, 30)],
  [["挑战书", "挑戰書", "A challenge"], Id.CHALLENGE, 1, 25],
]);

sell(ShopEnum.SHOP_1024, 1024001, [
  [["普通种子", "普通種子", "Plain seeds"], Id.LOW_SEED, 5, 20],
  [["饱满种子", "飽滿種子", "Good seeds"], Id.MID_SEED, 5, 60, rationed(Limit.DAILY, 10, 18)],
  [["金色种子", "金色種子", "Rare seeds"], Id.HIGH_SEED, 2, 120, rationed(Limit.DAILY, 3, 18)],
  [["农家肥", "農家肥", "Plain fertiliser"], Id.LOW_FERTILIZER, 5, 30],
  [["闪亮肥料", "閃亮肥料", "Fine fertiliser"], Id.HIGH_FERTILIZER, 3, 90, rationed(Limit.WEEK, 6, 18)],
]);
