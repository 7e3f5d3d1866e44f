import type { ShopGoods } from "../../config/records/shop.ts";
import { type GoodsLabel, readGoodsLabel, spaced } from "../../game/common/goodsTexts.ts";
import { unitsLeft } from "../../game/common/offers/unitsLeft.ts";
import { models, texts } from "../../game/kit.ts";

/** "2/3": left, of the limit. */
export const leftOfLimit = (goods: ShopGoods): string => `${unitsLeft(goods)}/${goods.limitStatusCount}`;

/** "Breakfast (2/3)". */
export const nameWithLimit = (goods: ShopGoods): string => `${spaced(texts.get(goods.name))}(${leftOfLimit(goods)})`;

/** What the tag on a goods promises for its first payment; nothing once that is made, or without a promise. */
export function firstPurchaseTip({ id, label }: ShopGoods): GoodsLabel | undefined {
  const shop = models.ShopModel;
  return label && shop.isFirstCharge && shop.getPayCount(id) === 0 ? readGoodsLabel(label) : undefined;
}
