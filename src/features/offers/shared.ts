import type { ShopGoods } from "../../config/records/shop.ts";
import { DataCache, type FunctionOpenEnum, GameEvent, models, PlayerHelper, texts, vemo } from "../../game/kit.ts";

const CLEAR = 900003608;

export const clearText = (tollgateId: number): string =>
  texts.get(CLEAR) + PlayerHelper.getTollgateName(DataCache.tables.TbTollgate.get(tollgateId));

/** In the table's order, sold out or not. */
export const goodsOnSale = (shopId: number): ShopGoods[] => models.ShopModel.getGoodsByShopId(shopId, false);

export const isBought = ({ id }: ShopGoods): boolean => models.ShopModel.getbuyCount(id) > 0;

/** For what follows from the purchase of one of these goods, whoever has made it: it may have been paid before a restart. */
export const whenSold =
  (goodsOf: () => readonly ShopGoods[], then: (goods: ShopGoods) => void) =>
  (_event: string, goodsId: number): void => {
    const sold = goodsOf().find(({ id }) => id === goodsId);
    if (sold) then(sold);
  };

/** An offer's label is "<any key>:<id of a text>". */
export function labelText({ label }: ShopGoods): string {
  const textId = Number(label.split(":")[1]);
  return textId ? texts.get(textId) : "";
}

/** Makes the main screen ask again whether the function's entry shows. */
export const refreshEntry = (id: FunctionOpenEnum): void =>
  vemo.message.dispatchEvent(GameEvent.ActivityOpenChanged, id);
