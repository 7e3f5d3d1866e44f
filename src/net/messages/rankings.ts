/*
 * Declares the bodies of ranking answers, for players and for families, and of a request for one
 * page. The boards share one shape: short player entries at number 1, the ranked entries at 2, and
 * at 3 a single entry of the same type as the ranked ones. The codec finds a field by its number
 * alone, so renaming a property touches only local code, while changing a number breaks the
 * exchange with the other side.
 */
import { int32, int64, list, one } from "../schema/field.ts";
import { message, provisional, type TypeOf } from "../schema/message.ts";
import { FamilyBriefResult } from "./family.ts";
import { BriefPlayerResult, SimplePlayerResult } from "./players.ts";

/**
 * RankingPlayerResult is a const declared further down. The arrow functions put off the lookup
 * until the codec reads or writes; a bare reference here would throw while the module loads.
 */
export const RankingArenaResult = message("RankingArenaResult", {
  top3Player: list(1, () => SimplePlayerResult),
  rankingList: list(2, () => RankingPlayerResult),
  self: one(3, () => RankingPlayerResult),
});
export type RankingArenaResult = TypeOf<typeof RankingArenaResult>;

/**
 * A rank of 3 travels as the bytes 16 and 3, since the tag is 2 << 3 with wire type 0. The codec
 * reads val as a bigint, so it needs a conversion before arithmetic with rank.
 */
export const RankingPlayerResult = provisional("RankingPlayerResult", {
  player: one(1, () => BriefPlayerResult),
  rank: int32(2),
  val: int64(3),
  cfgId: int32(4),
});
export type RankingPlayerResult = TypeOf<typeof RankingPlayerResult>;

export const RankingFamilyResult = message("RankingFamilyResult", {
  top3Player: list(1, () => SimplePlayerResult),
  rankingList: list(2, () => RankingFamilyItemResult),
  self: one(3, () => RankingFamilyItemResult),
});
export type RankingFamilyResult = TypeOf<typeof RankingFamilyResult>;

export const RankingFamilyItemResult = provisional("RankingFamilyItemResult", {
  family: one(1, () => FamilyBriefResult),
  rank: int32(2),
  val: int64(3),
});
export type RankingFamilyItemResult = TypeOf<typeof RankingFamilyItemResult>;

export const UserRankingResult = message("UserRankingResult", {
  top3Player: list(1, () => SimplePlayerResult),
  rankingList: list(2, () => RankingPlayerResult),
  self: one(3, () => RankingPlayerResult),
});
export type UserRankingResult = TypeOf<typeof UserRankingResult>;

export const RankingPageParam = provisional("RankingPageParam", {
  pageNo: int32(1),
  pageSize: int32(2),
});
export type RankingPageParam = TypeOf<typeof RankingPageParam>;

/**
 * Without fields the body takes no bytes, and whatever fields arrive are skipped.
 */
export const RankingPageResult = provisional("RankingPageResult", {});
export type RankingPageResult = TypeOf<typeof RankingPageResult>;

/**
 * The numbers and types equal those of the other player boards, so the bytes alone don't tell
 * which board they hold.
 */
export const RankingPlayersResult = provisional("RankingPlayersResult", {
  top3Player: list(1, () => SimplePlayerResult),
  rankingList: list(2, () => RankingPlayerResult),
  self: one(3, () => RankingPlayerResult),
});
export type RankingPlayersResult = TypeOf<typeof RankingPlayersResult>;

export const RankingSoulResult = provisional("RankingSoulResult", {
  top3Player: list(1, () => SimplePlayerResult),
  rankingList: list(2, () => RankingPlayerResult),
  self: one(3, () => RankingPlayerResult),
});
export type RankingSoulResult = TypeOf<typeof RankingSoulResult>;

export const RankingTollgateResult = provisional("RankingTollgateResult", {
  top3Player: list(1, () => SimplePlayerResult),
  rankingList: list(2, () => RankingPlayerResult),
  self: one(3, () => RankingPlayerResult),
});
export type RankingTollgateResult = TypeOf<typeof RankingTollgateResult>;
