/** Words for the rows of any shop's goods: `goods(shop, id, name, items, limited(DAILY, 3), forItem(DIAMOND, 20))`. */
import { GeneralItemId as Id } from "../../../../src/config/enums.ts";
import { BuyEnum, type BuyLimitEnum, ItemPreConditionEnum as Kind } from "../../../../src/config/openEnums.ts";
import { type RowOf, text } from "../../../tables/rows.ts";
import type { Words } from "../../../tables/world/words.ts";

/** The goods that rules, tests and stops name. */
export enum Goods {
  STAR_PINCH = 104001,
  STAR_CHEST = 104005,
  FIRST_GIFT = 103001,
  SECOND_GIFT,
  CARROTS = 1021001,
  CARROT_CART,
}

type Row = RowOf<"ShopGoods">;
export type Terms = Partial<Row>;

/** Without terms of payment it is free. */
export function goods(shopId: number, id: number, name: Words, items: Row["items"], ...terms: readonly Terms[]): Row {
  const free = { buyEnum: BuyEnum.ITEM, money: Id.DIAMOND, buyNeedCount: "0" };
  const row = { id, order: id % 1000, name: text(...name), belongShopId: shopId, ifSale: true, items, ...free };
  return Object.assign(row, ...terms);
}

export const forItem = (money: number, price: number): Terms => ({ money, buyNeedCount: String(price) });
export const forAd = (adId: number): Terms => ({ buyEnum: BuyEnum.ADVERT, adId });

/** A yuan brings ten points of VIP experience. */
export const forMoney = (yuan: number): Terms => ({
  buyEnum: BuyEnum.INTER_BUY,
  payId: `yuan_${yuan}`,
  payPrice: yuan * 100,
  vipExp: yuan * 10,
});
export const forMoneyOrStars = (yuan: number): Terms => ({
  ...forMoney(yuan),
  ...forItem(Id.STAR_DIAMOND, yuan),
  ifStarInterBuy: true,
});

export const limited = (buyLimitType: BuyLimitEnum, limitStatusCount = 1): Terms => ({
  buyLimitType,
  limitStatusCount,
});

export const needs = (conditionEnum: Kind, param: number | string): Terms => ({
  preCondition: [{ conditionEnum, param: String(param) }],
});

/** The next link of a chain: hidden until that goods is sold out. */
export const after = (goodsId: number): Terms => ({ ...needs(Kind.GOODS_SELL_OUT, goodsId), ifHide: true });

const FIRST_BUY = text("首购加赠", "首購加贈", "First buy");

/** What the first payment brings on top, and the tag that says so. */
export const firstPay = (extra: NonNullable<Row["firstPayGiveItem"]>, tag: string, title = FIRST_BUY): Terms => ({
  firstPayGiveItem: extra,
  label: `title:${title},${tag}`,
});
