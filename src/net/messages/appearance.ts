/*
 * Declares the messages about titles, garment plans, appearance items and runes, each as a schema
 * with a type derived from it under the same name. Larger messages hold smaller ones in lists or
 * in maps with int32 keys. They name them through arrow functions, since the smaller ones are
 * declared further down and don't exist yet when the larger one is built.
 */
import { bool, int32, int64, list, map, string } from "../schema/field.ts";
import { message, provisional, type TypeOf } from "../schema/message.ts";

/**
 * `received` exists for the title and again for each of its missions, so the two have to be read
 * apart.
 */
export const TitleInfo = message("TitleInfo", {
  titleId: int32(1),
  received: bool(2),
  missionInfos: list(3, () => TitleMissionInfo),
  levelMap: map(4, int32, int32),
});
export type TitleInfo = TypeOf<typeof TitleInfo>;

export const TitleMissionInfo = message("TitleMissionInfo", {
  missionId: int32(1),
  received: bool(2),
  count: int64(3),
  canReceive: bool(4),
});
export type TitleMissionInfo = TypeOf<typeof TitleMissionInfo>;

/**
 * Each value of `planMap` repeats a `planId` of its own. `presetMap` has the same shape as in
 * GarmentPresetParam, but number 3 instead of 1.
 */
export const GarmentInfoResult = message("GarmentInfoResult", {
  curPlan: int32(1),
  planMap: map(2, int32, () => GarmentPlanInfoResult),
  presetMap: map(3, int32, int32),
});
export type GarmentInfoResult = TypeOf<typeof GarmentInfoResult>;

/**
 * The five plans of other kinds are given as bare numbers; their contents aren't part of this
 * message.
 */
export const GarmentPlanInfoResult = message("GarmentPlanInfoResult", {
  planId: int32(1),
  planName: string(2),
  equipPlan: int32(3),
  skillPlan: int32(4),
  partnerPlan: int32(5),
  halidomPlan: int32(6),
  statuePlan: int32(7),
});
export type GarmentPlanInfoResult = TypeOf<typeof GarmentPlanInfoResult>;

export const GarmentPresetParam = message("GarmentPresetParam", {
  presetMap: map(1, int32, int32),
});
export type GarmentPresetParam = TypeOf<typeof GarmentPresetParam>;

/**
 * Fashions and foundations come twice, as a list of numbers and as a map. For fashions the map
 * tells more, namely `lv`; whoever changes one form should keep the other in step.
 */
export const AppearanceResult = message("AppearanceResult", {
  itemMap: map(1, int32, () => AppearanceItemResult),
  hasFashions: list(2, int32),
  hasAppellationMap: map(3, int32, () => AppellationItemResult),
  hasAvatarFrames: list(4, int32),
  hasChatBubbles: list(5, int32),
  hasAvatars: list(6, int32),
  hasFoundations: list(7, int32),
  avatarUrl: string(8),
  hasFashionMap: map(9, int32, () => FashionItemResult),
  hasFoundationMap: map(10, int32, () => FoundationItemResult),
});
export type AppearanceResult = TypeOf<typeof AppearanceResult>;

export const AppearanceItemResult = provisional("AppearanceItemResult", {
  type: int32(1),
  useDefault: bool(2),
  customId: int32(3),
});
export type AppearanceItemResult = TypeOf<typeof AppearanceItemResult>;

export const AppellationItemResult = provisional("AppellationItemResult", {
  id: int32(1),
});
export type AppellationItemResult = TypeOf<typeof AppellationItemResult>;

export const FashionItemResult = provisional("FashionItemResult", {
  id: int32(1),
  lv: int32(2),
});
export type FashionItemResult = TypeOf<typeof FashionItemResult>;

export const FoundationItemResult = provisional("FoundationItemResult", {
  id: int32(1),
});
export type FoundationItemResult = TypeOf<typeof FoundationItemResult>;

/**
 * RuneInfo has both a `part` and a `runeId`, and the schema doesn't tell which of them, if either,
 * the keys of `runeMap` repeat.
 */
export const FactionInfo = message("FactionInfo", {
  factionId: int32(1),
  resetCount: int32(2),
  runeMap: map(3, int32, () => RuneInfo),
});
export type FactionInfo = TypeOf<typeof FactionInfo>;

export const RuneInfo = provisional("RuneInfo", {
  part: int32(1),
  runeId: int32(2),
  level: int32(3),
});
export type RuneInfo = TypeOf<typeof RuneInfo>;

/**
 * Carries missions without a `titleId`, so a receiver can only match them by `missionId`.
 */
export const TitlePushInfo = message("TitlePushInfo", {
  missionInfos: list(1, () => TitleMissionInfo),
});
export type TitlePushInfo = TypeOf<typeof TitlePushInfo>;

/**
 * `type` is a plain int32, not an enum, so the compiler can't catch a wrong one.
 */
export const AppearanceUnlockPush = provisional("AppearanceUnlockPush", {
  type: int32(1),
  id: int32(2),
});
export type AppearanceUnlockPush = TypeOf<typeof AppearanceUnlockPush>;

export const ChangeModulePlanParam = provisional("ChangeModulePlanParam", {});
export type ChangeModulePlanParam = TypeOf<typeof ChangeModulePlanParam>;
