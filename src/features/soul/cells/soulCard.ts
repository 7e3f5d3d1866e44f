/** The card of a soul with its extra property, as the tip and the result of a fusion show it. */

import { propertyName } from "../../../game/common/properties/wording.ts";
import { Color, DataCache, Label, ResHelper, Sprite, texts, type UIController } from "../../../game/kit.ts";
import { type SoulElement, soulPicture, soulRow } from "../souls.ts";
import { valueText } from "./SoulAttrItem.ts";

export const cardFields = {
  soulSprite: Sprite,
  lvLabel: Label,
  nameLabel: Label,
  qualityLabel: Label,
  propTypeLabel: Label,
  descLabel: Label,
};
type Card = { readonly [Field in keyof typeof cardFields]: InstanceType<(typeof cardFields)[Field]> };

/** Answers whether there is such an extra property. */
export function showCard(owner: Pick<UIController, "setPicture">, card: Card, soul: SoulElement, extraId = 0): boolean {
  owner.setPicture(card.soulSprite, soulPicture(soul.cfgId));
  card.nameLabel.string = texts.get(soulRow(soul.cfgId)?.name ?? 0);
  card.lvLabel.string = `Lv.${soul.level}`;
  const extra = DataCache.tables.TbSoulPropertyExt.get(extraId);
  if (!extra) return false;
  const quality = ResHelper.getQualityData(extra.quality);
  const name = propertyName(extra.propertyFormula.type);
  card.qualityLabel.string = `[${quality.name}]`;
  card.qualityLabel.color = Color.hex(quality.color);
  card.propTypeLabel.string = name;
  card.descLabel.string = `${name} +${valueText(extra.propertyFormula, soul.level)}`;
  return true;
}
