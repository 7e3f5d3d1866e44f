import { DataCache, models } from "../../game/kit.ts";

/** How a goods stands in a shop that lists the locked and the sold-out ones too, as the family's and the ladder's do. */
export enum FamilyShopGoodsStatus {
  NONE,
  CAN_BUY,
  /** Sold out. */
  SALES,
  NO_OPEN,
}

export function GetShopGoodsStatus(goodsId: number): FamilyShopGoodsStatus {
  const shop = models.ShopModel;
  if (!shop.checkShopGoodsOpen(DataCache.tables.TbShopGoods.get(goodsId))) return FamilyShopGoodsStatus.NO_OPEN;
  return shop.checkSellOut(goodsId) ? FamilyShopGoodsStatus.SALES : FamilyShopGoodsStatus.CAN_BUY;
}

export const GetShopGoodsSortId = (goodsId: number): number =>
  1000 * GetShopGoodsStatus(goodsId) + (DataCache.tables.TbShopGoods.get(goodsId)?.order ?? 0);

/** What can be bought comes first, then what is sold out, then what is locked. */
export const GetShopGoodsIdList = (shopId: number): number[] =>
  DataCache.tables.TbShopGoods.getDataList()
    .filter(({ belongShopId, ifSale }) => belongShopId === shopId && ifSale)
    .map(({ id }) => id)
    .sort((a, b) => GetShopGoodsSortId(a) - GetShopGoodsSortId(b));
