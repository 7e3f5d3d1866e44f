/*
 * Declares the shops themselves, with the feature that gates each, and the three free daily gifts.
 * A shop row holds no goods: goods point to their shop by its id, so a shop listed here stays
 * empty until some ShopGoods row names it.
 */
import { FunctionOpenEnum as Feature, GeneralItemId as Id, ShopEnum } from "../../../../src/config/enums.ts";
import { BuyLimitEnum } from "../../../../src/config/openEnums.ts";
import { Shops } from "../../../../src/features/shop/shopIds.ts";
import { item, rows, text } from "../../../tables/rows.ts";
import type { Words } from "../../../tables/world/words.ts";
import { goods, limited } from "./goods.ts";

const dailyGift: Words = ["每日礼物", "每日禮物", "Daily gift"];

/**
 * The position becomes the order field, so moving a line moves the shop. Shops that share a gate
 * open together, as the four grocery shelves do with their daily gift.
 */
const shops: readonly (readonly [id: number, gate: Feature, name: Words])[] = [
  [Shops.gifts, Feature.GIFT_BAG_SHOP, ["礼包", "禮包", "Packs"]],
  [Shops.stars, Feature.STAR_DIAMOND_SHOP, ["星钻", "星鑽", "Stars"]],
  [Shops.groceriesDailyGift, Feature.GROCERY_SHOP, dailyGift],
  [Shops.giftsDailyGift, Feature.GIFT_BAG_SHOP, dailyGift],
  [Shops.starsDailyGift, Feature.STAR_DIAMOND_SHOP, dailyGift],
  [ShopEnum.SHOP_108, Feature.VIP, ["VIP", "VIP", "VIP"]],
  [Shops.ads, Feature.SHOP_AD, ["广告", "廣告", "Ads"]],
  [Shops.daily, Feature.TIME_LIMIT_SHOP, ["每日限时", "每日限時", "Daily"]],
  [Shops.weekly, Feature.TIME_LIMIT_SHOP, ["每周限时", "每週限時", "Weekly"]],
  [ShopEnum.SHOP_1021, Feature.GROCERY_SHOP, ["钻石", "鑽石", "Diamonds"]],
  [ShopEnum.SHOP_1022, Feature.GROCERY_SHOP, ["补给", "補給", "Supplies"]],
  [ShopEnum.SHOP_1023, Feature.GROCERY_SHOP, ["材料", "材料", "Materials"]],
  [ShopEnum.SHOP_1024, Feature.GROCERY_SHOP, ["园艺", "園藝", "Garden"]],
];

rows(
  "Shop",
  shops.map(([id, functionOpen, name], order) => ({ id, functionOpen, name: text(...name), order })),
);

/**
 * The three gifts can share this object, because goods only copies its fields into a new row.
 * Without terms of payment they cost nothing, and the limit of one a day is all that holds them
 * back.
 */
const once = limited(BuyLimitEnum.DAILY);
rows("ShopGoods", [
  goods(Shops.groceriesDailyGift, 105001, dailyGift, [item(Id.RADISH, 15)], once),
  goods(Shops.giftsDailyGift, 106001, dailyGift, [item(Id.COIN, 5000)], once),
  goods(Shops.starsDailyGift, 107001, dailyGift, [item(Id.DIAMOND, 20)], once),
]);
