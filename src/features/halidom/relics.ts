// What the tables say of relics.
import { BattlePropertyType } from "../../config/enums.ts";
import { GarmentPlanType } from "../../config/openEnums.ts";
import type { GarmentPlan } from "../../config/records/looks.ts";
import type { Halidom } from "../../config/records/relics.ts";
import { EvalMathHelper } from "../../framework/text/EvalMathHelper.ts";
import { StringUtil } from "../../framework/text/StringUtil.ts";
import { EquipHelper } from "../../game/common/properties/EquipHelper.ts";
import { DataCache, texts } from "../../game/kit.ts";

export const SLOTS = 7;

/**
 * The table also holds plans of other types. After filtering, a row's place in this list needn't
 * match its planIndex.
 */
export const planRows = (): GarmentPlan[] =>
  DataCache.tables.TbGarmentPlan.getDataList().filter(({ planType }) => planType === GarmentPlanType.HALIDOM);

/** A relic's type is the slot that it fits. */
export const relicsOfType = (position: number): Halidom[] =>
  DataCache.tables.TbHalidom.getDataList().filter((relic) => relic.position === position);

/**
 * Without a logicParam the text is used as it is. Otherwise the expression is worked out with LV
 * set to the level, formatted and filled into the text, so the same relic reads differently at
 * each level.
 */
export function describe({ descId, logicParam }: Halidom, level = 1): string {
  if (!logicParam) return texts.get(descId);
  return texts.fill(descId, StringUtil.resultToThousand(EvalMathHelper.expressionCalc(logicParam, { LV: level }), 2));
}

/** What owning it adds to base health, attack and defence alike. */
export const bonusOf = (relic: Halidom, level: number): number =>
  EquipHelper.getBasePropertyAddition(relic.propertyFormula, level);

/**
 * One number stands for health, attack and defence, so formatting it as EXTRA_HP serves for all
 * three.
 */
export const bonusText = (bonus: number): string =>
  `+${EquipHelper.getPropertyFormat(BattlePropertyType.EXTRA_HP, bonus)}`;
