import { AppearanceEnum } from "../../config/openEnums.ts";
import type { Fashion } from "../../config/records/looks.ts";
import { EquipHelper } from "../../game/common/properties/EquipHelper.ts";
import { models } from "../../game/kit.ts";

/** 0 while it is locked. */
export const levelOf = ({ id }: Fashion): number =>
  models.AppearanceModel.getInfoById(AppearanceEnum.FASHION, id)?.lv ?? 0;

/** Of the fashion's first property, in hundredths of a percent. */
export const valueAt = ({ holdProperties }: Fashion, level: number): number =>
  EquipHelper.getBasePropertyAddition(holdProperties, level);

/** What the unlocked fashions give, for each property of the listed ones, in the order of the properties. */
export function fashionTotals(): [type: number, total: number][] {
  const totals = new Map<number, number>();
  for (const fashion of models.AppearanceModel.listedFashions) {
    const [held] = fashion.holdProperties;
    const level = levelOf(fashion);
    if (held) totals.set(held.type, (totals.get(held.type) ?? 0) + (level > 0 ? valueAt(fashion, level) : 0));
  }
  return [...totals].sort(([a], [b]) => a - b);
}
