import { ShopEnum } from "../../config/enums.ts";

/** The shops behind the pages of the shop window. */
export const Shops = {
  gifts: ShopEnum.SHOP_103,
  stars: ShopEnum.SHOP_104,
  groceriesDailyGift: ShopEnum.SHOP_105,
  giftsDailyGift: ShopEnum.SHOP_106,
  starsDailyGift: ShopEnum.SHOP_107,
  ads: ShopEnum.SHOP_217,
  daily: ShopEnum.SHOP_1011,
  weekly: ShopEnum.SHOP_1012,
  groceries: [ShopEnum.SHOP_1021, ShopEnum.SHOP_1022, ShopEnum.SHOP_1023, ShopEnum.SHOP_1024],
} as const;

/** The two goods of the time-limited page that cost nothing, and have a red dot each. */
export const FREE_DAILY_GOODS = 1011001;
export const FREE_WEEKLY_GOODS = 1012001;
