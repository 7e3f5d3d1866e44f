/*
 * Declares the wire shapes for partners, the plans that arrange them, and the requests and results
 * for changing either. Plans refer to partners by int64 id, while the partner records themselves
 * sit in a separate list.
 */
import { int32, int64, list, map, string } from "../schema/field.ts";
import { message, provisional, type TypeOf } from "../schema/message.ts";

export const PartnerComposeResult = message("PartnerComposeResult", {
  itemMap: map(1, int32, int32),
});
export type PartnerComposeResult = TypeOf<typeof PartnerComposeResult>;

/**
 * planMap is keyed, so curPlan can be looked up directly, but hasPartners is a list. Resolving
 * many plan entries is cheaper after indexing it by id.
 */
export const PartnerInfoResult = message("PartnerInfoResult", {
  curPlan: int32(1),
  indexMax: int32(2),
  planMap: map(3, int32, () => PartnerPlanInfoResult),
  hasPartners: list(4, () => PartnerElementResult),
});
export type PartnerInfoResult = TypeOf<typeof PartnerInfoResult>;

/**
 * planPartners holds int64 values, the type of PartnerElementResult.id and not of its int32 cfgId,
 * so a lookup by cfgId would find nothing.
 */
export const PartnerPlanInfoResult = provisional("PartnerPlanInfoResult", {
  planId: int32(1),
  planName: string(2),
  planPartners: list(3, int64),
});
export type PartnerPlanInfoResult = TypeOf<typeof PartnerPlanInfoResult>;

export const PartnerElementResult = provisional("PartnerElementResult", {
  id: int64(1),
  cfgId: int32(2),
  level: int32(3),
  quality: int32(4),
  type: int32(5),
});
export type PartnerElementResult = TypeOf<typeof PartnerElementResult>;

export const PartnerPlanNameChangeParam = provisional("PartnerPlanNameChangeParam", {
  planId: int32(1),
  name: string(2),
});
export type PartnerPlanNameChangeParam = TypeOf<typeof PartnerPlanNameChangeParam>;

export const PartnerPutOnParam = provisional("PartnerPutOnParam", {
  partnerId: int64(1),
  index: int32(2),
});
export type PartnerPutOnParam = TypeOf<typeof PartnerPutOnParam>;

export const PartnerPutOnResult = provisional("PartnerPutOnResult", {
  partners: list(1, () => PartnerElementResult),
});
export type PartnerPutOnResult = TypeOf<typeof PartnerPutOnResult>;

export const PartnerStrengthenResult = provisional("PartnerStrengthenResult", {
  items: list(1, () => PartnerStrengthenItemResult),
});
export type PartnerStrengthenResult = TypeOf<typeof PartnerStrengthenResult>;

/**
 * Sends both levels, so the gain is their difference: from 3 to 5 is 2. cfgId and quality come
 * along, so an entry can be shown without the partner list.
 */
export const PartnerStrengthenItemResult = provisional("PartnerStrengthenItemResult", {
  id: int64(1),
  cfgId: int32(2),
  beforeLevel: int32(3),
  afterLevel: int32(4),
  quality: int32(5),
});
export type PartnerStrengthenItemResult = TypeOf<typeof PartnerStrengthenItemResult>;
