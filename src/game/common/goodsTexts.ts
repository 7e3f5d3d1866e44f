import type { ShopGoods } from "../../config/records/shop.ts";
import { texts } from "../../framework/text/LocalizationManager.ts";
import { say } from "../../framework/text/say.ts";
import type { ItemAmount } from "./itemAmounts.ts";

/** Prices and paid sums are kept in fen. */
export const inYuan = (fen: number): number => fen / 100;

/** "￥6", "￥6.48". */
export const yuanText = (fen: number): string => say("￥%s", inYuan(fen));

/** Chinese needs no blank before what follows a name; Latin letters would run into it. */
export const spaced = (name: string): string => name.replace(/[a-z]$/i, "$& ");

/** What so many of a goods take of its currency. What is free, or sold for money or an ad alone, takes 0 of it. */
export const currencyPrice = ({ money, buyNeedCount }: ShopGoods, count = 1): ItemAmount => ({
  itemId: money,
  itemCount: Number(buyNeedCount) * count,
});

/** What a goods' `label` says. A piece that it lacks is undefined. */
export interface GoodsLabel {
  readonly title: string | undefined;
  readonly des: string | undefined;
  /** The name of an item's picture. */
  readonly icon: string | undefined;
}

/** Reads "title:<id of a text>,des:<the text itself>,icon:<name>". Other keys count for nothing. */
export function readGoodsLabel(label: string): GoodsLabel {
  const values = new Map<string, string>();
  for (const piece of label.split(",")) {
    const [, key, value = ""] = /^([^:]*):(.*)$/s.exec(piece) ?? [];
    if (key) values.set(key, value);
  }
  const title = values.get("title");
  const des = values.get("des");
  return { title: title && texts.get(Number(title)), des: des && say(des), icon: values.get("icon") };
}
