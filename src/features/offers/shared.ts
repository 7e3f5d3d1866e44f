import type { ShopGoods } from "../../config/records/shop.ts";
import { type FunctionOpenEnum, GameEvent, models, RedDotManager, texts, vemo } from "../../game/kit.ts";
import "../shop/ShopModel.ts";

/** "Ended": what a countdown says when its time is over. */
export const ENDED = 900003607;

/** In the table's order, sold out or not. */
export const goodsOnSale = (shopId: number): ShopGoods[] => models.ShopModel.getGoodsByShopId(shopId, false);

export const isBought = ({ id }: ShopGoods): boolean => models.ShopModel.getbuyCount(id) > 0;

/** An offer's label is "<any key>:<id of a text>". */
export function labelText({ label }: ShopGoods): string {
  const textId = Number(label.split(":")[1]);
  return textId ? texts.get(textId) : "";
}

/** Makes the main screen ask again whether the function's entry shows. */
export const refreshEntry = (id: FunctionOpenEnum): void =>
  vemo.message.dispatchEvent(GameEvent.ActivityOpenChanged, id);

export const setDot = (key: string, isLit: boolean): void => RedDotManager.instance.SetRedDotNum(key, isLit ? 1 : 0);
