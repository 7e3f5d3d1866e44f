// How the windows of all gear write properties.
import type { BattleProperty } from "../../../config/records/beans.ts";
import { percent, propertyName } from "../../../game/common/properties/wording.ts";
import { texts } from "../../../game/kit.ts";

export const MAX_LEVEL = 900010016;
const EXTRA = 900020092;

export type Property = Pick<BattleProperty, "t" | "v">;

export { percent, propertyName };

/** The bonus of a stage or a milestone: "+2% Damage". Chinese needs no space before the name. */
export function bonusText(bonus: Property | undefined): string {
  if (!bonus) return "";
  return texts.get(EXTRA) + percent(bonus.v) + propertyName(bonus.t).replace(/^[A-Za-z]/, " $&");
}
