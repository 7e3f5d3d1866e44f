/*
 * Declares the bodies for halidoms: the plans and elements held, and the requests to put one on or
 * raise its level. The main answer keeps both plans and elements in maps, which travel as one
 * tagged part for each entry.
 */
import { int32, list, map, one, string } from "../schema/field.ts";
import { message, provisional, type TypeOf } from "../schema/message.ts";
import { PropParam } from "./common.ts";

export const HalidomInfoResult = message("HalidomInfoResult", {
  curPlan: int32(1),
  indexMax: int32(2),
  planMap: map(3, int32, () => HalidomPlanInfoResult),
  hasHalidomMap: map(4, int32, () => HalidomElementResult),
});
export type HalidomInfoResult = TypeOf<typeof HalidomInfoResult>;

/**
 * The planId here and the key in planMap travel separately, and the codec doesn't check that they
 * agree. The halidomConfigId list keeps its order and duplicates.
 */
export const HalidomPlanInfoResult = provisional("HalidomPlanInfoResult", {
  planId: int32(1),
  planName: string(2),
  halidomConfigId: list(3, int32),
});
export type HalidomPlanInfoResult = TypeOf<typeof HalidomPlanInfoResult>;

export const HalidomElementResult = provisional("HalidomElementResult", {
  cfgId: int32(1),
  level: int32(2),
});
export type HalidomElementResult = TypeOf<typeof HalidomElementResult>;

export const HalidomPutOnParam = provisional("HalidomPutOnParam", {
  id: int32(1),
  planId: int32(2),
});
export type HalidomPutOnParam = TypeOf<typeof HalidomPutOnParam>;

export const HalidomUpLevelParam = provisional("HalidomUpLevelParam", {
  id: int32(1),
  prop: one(2, () => PropParam),
});
export type HalidomUpLevelParam = TypeOf<typeof HalidomUpLevelParam>;
