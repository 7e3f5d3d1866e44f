/*
 * Turns a family's level, headcount, join limit and job titles into display text, with a fallback
 * for absent values.
 */
import { DataCache, say, texts } from "../../game/kit.ts";
import type { GameFamilyResult } from "../../net/messages/family.ts";

export function jobName(job: number | undefined): string {
  const row = DataCache.tables.TbFamilyJobTitle.get(job ?? 0);
  return row ? texts.get(row.name) : "";
}

/**
 * A level of 0 or a missing one counts as 1.
 */
export const levelOf = (family: GameFamilyResult): number => family.familyLevel || 1;
export const sizeOf = (family: GameFamilyResult): number => family.baseInfo?.memberInfoList?.length ?? 0;

/**
 * 12 members at a level whose row allows 30 give "12/30".
 */
export const headcountText = (family: GameFamilyResult): string =>
  `${sizeOf(family)}/${DataCache.tables.TbFamilyUpGrade.get(levelOf(family))?.people ?? 0}`;

export const levelLimitText = (level: number | undefined): string => (level ? say("%s级", level) : say("不限"));
