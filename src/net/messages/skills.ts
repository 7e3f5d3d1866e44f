/*
 * Declares the bodies for skills: the state of plans and owned skills, and the requests and
 * results for changing them. Plans sit in a map and list bare int64 numbers, while owned skills
 * come as a list of full records. Delays are maps from int32 to float, both in a plan and in the
 * request that sets them.
 */
import { float, int32, int64, list, map, string } from "../schema/field.ts";
import { message, provisional, type TypeOf } from "../schema/message.ts";

/**
 * Floats travel in 32 bits, so 0.5 returns exactly but 0.1 returns as about 0.100000001; don't
 * compare them for equality. An entry of 3 with 0.5 takes nine bytes: tag, length 7, key tag, key,
 * value tag and four bytes of float.
 */
export const SkillDelaySettingParam = message("SkillDelaySettingParam", {
  planId: int32(1),
  params: map(2, int32, float),
});
export type SkillDelaySettingParam = TypeOf<typeof SkillDelaySettingParam>;

export const SkillInfoResult = message("SkillInfoResult", {
  curPlan: int32(1),
  indexMax: int32(2),
  planMap: map(3, int32, () => SkillPlanInfoResult),
  hasSkills: list(4, () => SkillElementResult),
});
export type SkillInfoResult = TypeOf<typeof SkillInfoResult>;

export const SkillPlanInfoResult = message("SkillPlanInfoResult", {
  planId: int32(1),
  planName: string(2),
  planSkills: list(3, int64),
  delayTime: map(4, int32, float),
});
export type SkillPlanInfoResult = TypeOf<typeof SkillPlanInfoResult>;

export const SkillElementResult = provisional("SkillElementResult", {
  id: int64(1),
  cfgId: int32(2),
  level: int32(3),
  quality: int32(4),
});
export type SkillElementResult = TypeOf<typeof SkillElementResult>;

export const SkillComposeResult = provisional("SkillComposeResult", {
  itemMap: map(1, int32, int32),
});
export type SkillComposeResult = TypeOf<typeof SkillComposeResult>;

export const SkillPlanNameChangeParam = provisional("SkillPlanNameChangeParam", {
  planId: int32(1),
  name: string(2),
});
export type SkillPlanNameChangeParam = TypeOf<typeof SkillPlanNameChangeParam>;

/**
 * An index of 0 is written like any other, as 16, 0, because the codec leaves out only undefined
 * and null.
 */
export const SkillPutOnParam = provisional("SkillPutOnParam", {
  skillId: int64(1),
  index: int32(2),
});
export type SkillPutOnParam = TypeOf<typeof SkillPutOnParam>;

export const SkillPutOnResult = provisional("SkillPutOnResult", {
  skills: list(1, () => SkillElementResult),
});
export type SkillPutOnResult = TypeOf<typeof SkillPutOnResult>;

export const SkillStrengthenResult = provisional("SkillStrengthenResult", {
  items: list(1, () => SkillStrengthenItemResult),
});
export type SkillStrengthenResult = TypeOf<typeof SkillStrengthenResult>;

/**
 * Number 4 is afterLevel here but quality in SkillElementResult. Both are int32, so decoding with
 * the wrong schema would raise no error.
 */
export const SkillStrengthenItemResult = provisional("SkillStrengthenItemResult", {
  id: int64(1),
  cfgId: int32(2),
  beforeLevel: int32(3),
  afterLevel: int32(4),
  quality: int32(5),
});
export type SkillStrengthenItemResult = TypeOf<typeof SkillStrengthenItemResult>;
