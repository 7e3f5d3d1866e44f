/*
 * Declares the bodies for souls: the overall state, drawing, wearing and composing. The state
 * carries full soul records in a list, and wearMap pairs int32 keys with int64 values. A compose
 * result returns one soul record of the same type as those in the list.
 */
import { bool, int32, int64, list, map, one } from "../schema/field.ts";
import { message, provisional, type TypeOf } from "../schema/message.ts";

export const SoulInfoResult = message("SoulInfoResult", {
  towerId: int32(1),
  dayTime: int64(2),
  dailyReward: bool(3),
  wishExp: int32(4),
  position: int32(5),
  wearMap: map(6, int32, int64),
  hasList: list(7, () => SoulElementResult),
  soulShowId: int64(8),
});
export type SoulInfoResult = TypeOf<typeof SoulInfoResult>;

/**
 * Number 2 is level and 3 is cfgId, the reverse of SkillElementResult, so the two can't stand in
 * for each other.
 */
export const SoulElementResult = message("SoulElementResult", {
  id: int64(1),
  level: int32(2),
  cfgId: int32(3),
  extProperty: list(4, int32),
  tempProperty: list(5, int32),
});
export type SoulElementResult = TypeOf<typeof SoulElementResult>;

export const SoulDrawResult = message("SoulDrawResult", {
  wishExp: int32(1),
  rewards: list(2, int32),
});
export type SoulDrawResult = TypeOf<typeof SoulDrawResult>;

export const SoulPutOnParam = message("SoulPutOnParam", {
  position: int32(1),
  soulId: int64(2),
});
export type SoulPutOnParam = TypeOf<typeof SoulPutOnParam>;

/**
 * A replace of false does travel, as 16, 0, so the receiver can tell it from a missing answer.
 */
export const SoulComposeAckParam = provisional("SoulComposeAckParam", {
  soulId: int64(1),
  replace: bool(2),
});
export type SoulComposeAckParam = TypeOf<typeof SoulComposeAckParam>;

export const SoulComposeParam = provisional("SoulComposeParam", {
  soulId1: int64(1),
  soulId2: int64(2),
  soulConfigId: int32(3),
});
export type SoulComposeParam = TypeOf<typeof SoulComposeParam>;

export const SoulComposeResult = provisional("SoulComposeResult", {
  elementResult: one(1, () => SoulElementResult),
});
export type SoulComposeResult = TypeOf<typeof SoulComposeResult>;
