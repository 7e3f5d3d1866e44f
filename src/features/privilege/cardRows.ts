/*
 * Reads the cards and their goods from the config tables, and prepares the perk texts for the
 * views.
 */
import type { PrivilegeCard, ShopGoods } from "../../config/records/shop.ts";
import { outlined } from "../../framework/text/markup.ts";
import { DataCache, FunctionOpenEnum, texts } from "../../game/kit.ts";

export const cardRows = (): readonly PrivilegeCard[] => DataCache.tables.TbPrivilegeCard.getDataList();
export const cardRow = (cardId: number): PrivilegeCard | undefined => DataCache.tables.TbPrivilegeCard.get(cardId);

/**
 * An unknown card is looked up as goods 0, so callers must be ready for undefined.
 */
export const goodsOfCard = (cardId: number): ShopGoods | undefined =>
  DataCache.tables.TbShopGoods.get(cardRow(cardId)?.shopGoodsId ?? 0);

export const isTribalLevel = (row: PrivilegeCard): boolean => row.functionOpenId === FunctionOpenEnum.TRIBAL_PRIVILEGE;

/** The elements of a text that lists perks. */
export function perksOf(textId: number | undefined): string[] {
  // `split` would turn an empty text into one empty perk, hence the check below; "a;b" gives two.
  const list = textId ? texts.get(textId) : "";
  return list ? list.split(";") : [];
}

export const perkMarkup = (words: string): string => outlined(`<b>${words}</b>`);
