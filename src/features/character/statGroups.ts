import { BattlePropertyTypeGroup as Group } from "../../config/openEnums.ts";
import type { BattlePower } from "../../config/records/properties.ts";
import { DataCache } from "../../game/kit.ts";

/** The three groups in which both windows list the hero's properties, with their titles. */
export const groupTitles = {
  [Group.BASE_TYPE]: 900001912,
  [Group.SENIOR_TYPE]: 900001915,
  [Group.FINAL_TYPE]: 900000603,
} as const;
export type StatGroup = keyof typeof groupTitles;

export const listedIn = (group: StatGroup): BattlePower[] =>
  DataCache.tables.TbBattlePower.getDataList().filter(({ show, groupType }) => show && groupType === group);
