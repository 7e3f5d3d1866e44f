// How the windows of all gear write properties.
import type { BattleProperty } from "../../../config/records/beans.ts";
import { StringUtil } from "../../../framework/text/StringUtil.ts";
import { DataCache, texts } from "../../../game/kit.ts";

export const MAX_LEVEL = 900010016;
const EXTRA = 900020092;

export type Property = Pick<BattleProperty, "t" | "v">;

/** The tables give hundredths of a percent; what is beyond the decimals is cut off. */
export const percent = (value: number, decimals = 1): string =>
  `${StringUtil.numberToThousand(value / 100, decimals)}%`;

export const propertyName = (type: number): string => texts.get(DataCache.tables.TbBattlePower.get(type)?.nameId ?? 0);

/** The bonus of a stage or a milestone: "Extra 2% Damage". Chinese needs no space before the name. */
export function bonusText(bonus: Property | undefined): string {
  if (!bonus) return "";
  return texts.get(EXTRA) + percent(bonus.v) + propertyName(bonus.t).replace(/^[A-Za-z]/, " $&");
}
