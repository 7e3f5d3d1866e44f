import { float, int32, int64, list, map, one, string } from "../schema/field.ts";
import { message, provisional, type TypeOf } from "../schema/message.ts";
import { CrossFamilyMeleeDayResultType } from "./enums.ts";
import { SimplePlayerResult } from "./players.ts";
import { RankingFamilyItemResult, RankingPlayerResult } from "./rankings.ts";

export const CrossFamilyMeleeEntryInfoResult = message("CrossFamilyMeleeEntryInfoResult", {
  state: one(1, () => CrossFamilyMeleeState),
  season: int32(2),
  round: int32(3),
  seasonStartTime: int64(4),
  seasonEndTime: int64(5),
  group: map(6, int32, () => CrossFamilyMeleeGroupDto),
  familyMeleeFamilyResult: one(7, () => CrossFamilyMeleeFamilyResult),
});
export type CrossFamilyMeleeEntryInfoResult = TypeOf<typeof CrossFamilyMeleeEntryInfoResult>;

export const CrossFamilyMeleeState = provisional("CrossFamilyMeleeState", {});
export type CrossFamilyMeleeState = TypeOf<typeof CrossFamilyMeleeState>;

export const CrossFamilyMeleeGroupDto = provisional("CrossFamilyMeleeGroupDto", {});
export type CrossFamilyMeleeGroupDto = TypeOf<typeof CrossFamilyMeleeGroupDto>;

export const CrossFamilyMeleeFamilyResult = message("CrossFamilyMeleeFamilyResult", {
  familyId: int64(1),
  serverId: int32(2),
  name: string(3),
  tFamilyId: int64(4),
  tServerId: int32(5),
  tName: string(6),
  targetFamilyId: int64(7),
  targetPathPlayerMap: map(8, int32, () => CrossFamilyMeleePathResult),
  targetPlayerList: list(9, () => CrossFamilyMeleePlayer),
  pathPlayerMap: map(10, int32, () => CrossFamilyMeleePathResult),
  playerLists: list(11, () => CrossFamilyMeleePlayer),
  dayResult: one(12, CrossFamilyMeleeDayResultType),
});
export type CrossFamilyMeleeFamilyResult = TypeOf<typeof CrossFamilyMeleeFamilyResult>;

export const CrossFamilyMeleePathResult = provisional("CrossFamilyMeleePathResult", {});
export type CrossFamilyMeleePathResult = TypeOf<typeof CrossFamilyMeleePathResult>;

export const CrossFamilyMeleePlayer = provisional("CrossFamilyMeleePlayer", {});
export type CrossFamilyMeleePlayer = TypeOf<typeof CrossFamilyMeleePlayer>;

export const CrossFamilyMeleeSeasonWeekPush = message("CrossFamilyMeleeSeasonWeekPush", {
  state: one(1, () => CrossFamilyMeleeState),
  season: int32(2),
  round: int32(3),
  seasonStartTime: int64(4),
  seasonEndTime: int64(5),
  group: map(6, int32, () => CrossFamilyMeleeGroupDto),
});
export type CrossFamilyMeleeSeasonWeekPush = TypeOf<typeof CrossFamilyMeleeSeasonWeekPush>;

export const CrossFamilyMeleeAdjustPathResult = message("CrossFamilyMeleeAdjustPathResult", {
  pathPlayerMap: map(1, int32, () => CrossFamilyMeleePathResult),
});
export type CrossFamilyMeleeAdjustPathResult = TypeOf<typeof CrossFamilyMeleeAdjustPathResult>;

export const CrossFamilyMeleeRankResult = message("CrossFamilyMeleeRankResult", {
  rankUserList: list(1, () => RankingPlayerResult),
  myUserRank: one(2, () => RankingPlayerResult),
  rankFamilyList: list(3, () => RankingFamilyItemResult),
  myFamilyRank: one(4, () => RankingFamilyItemResult),
});
export type CrossFamilyMeleeRankResult = TypeOf<typeof CrossFamilyMeleeRankResult>;

export const CrossFamilyMeleeSeasonHonorInfoResult = message("CrossFamilyMeleeSeasonHonorInfoResult", {
  seasonFamilyTop: one(1, () => RankingFamilyItemResult),
  seasonUserTop: one(2, () => RankingPlayerResult),
  weekFamilyTop: one(3, () => RankingFamilyItemResult),
  weekUserTop: one(4, () => RankingPlayerResult),
});
export type CrossFamilyMeleeSeasonHonorInfoResult = TypeOf<typeof CrossFamilyMeleeSeasonHonorInfoResult>;

export const FamilyMeleeDayResultPush = message("FamilyMeleeDayResultPush", {
  topPlayer: one(1, () => SimplePlayerResult),
  topKillNum: int32(2),
  myKillNum: int32(3),
  reward: map(4, int32, int32),
  dayUserScore: int32(5),
  dayWinFailScore: int32(6),
  dayOtherScore: int32(7),
});
export type FamilyMeleeDayResultPush = TypeOf<typeof FamilyMeleeDayResultPush>;

export const FamilyMeleeWeekResultPush = message("FamilyMeleeWeekResultPush", {
  seasonFamilyScore: int32(1),
  weekRank: int32(2),
  reward: map(3, int32, int32),
});
export type FamilyMeleeWeekResultPush = TypeOf<typeof FamilyMeleeWeekResultPush>;

export const FamilyMeleeSeasonResultPush = message("FamilyMeleeSeasonResultPush", {
  userScore: int32(1),
  userRank: int32(2),
  reward: map(3, int32, int32),
});
export type FamilyMeleeSeasonResultPush = TypeOf<typeof FamilyMeleeSeasonResultPush>;

export const CrossFamilyMeleeKillRecord = message("CrossFamilyMeleeKillRecord", {
  createTime: int64(1),
  winPlayer: int64(2),
  winName: string(3),
  hpPercent: float(4),
  losePlayer: int64(5),
  loseName: string(6),
  winStreak: int32(7),
  winFamily: int64(8),
});
export type CrossFamilyMeleeKillRecord = TypeOf<typeof CrossFamilyMeleeKillRecord>;

export const CrossFamilyMeleeAdjustPathParam = provisional("CrossFamilyMeleeAdjustPathParam", {});
export type CrossFamilyMeleeAdjustPathParam = TypeOf<typeof CrossFamilyMeleeAdjustPathParam>;

export const CrossFamilyMeleeGroupInfoResult = provisional("CrossFamilyMeleeGroupInfoResult", {});
export type CrossFamilyMeleeGroupInfoResult = TypeOf<typeof CrossFamilyMeleeGroupInfoResult>;

export const FamilyMeleeFamilyInfo = provisional("FamilyMeleeFamilyInfo", {});
export type FamilyMeleeFamilyInfo = TypeOf<typeof FamilyMeleeFamilyInfo>;

export const FamilyMeleeInfoDto = provisional("FamilyMeleeInfoDto", {});
export type FamilyMeleeInfoDto = TypeOf<typeof FamilyMeleeInfoDto>;

export const FamilyMeleeSeasonFamilyResult = provisional("FamilyMeleeSeasonFamilyResult", {});
export type FamilyMeleeSeasonFamilyResult = TypeOf<typeof FamilyMeleeSeasonFamilyResult>;

export const FamilyMeleeSeasonUserResult = provisional("FamilyMeleeSeasonUserResult", {});
export type FamilyMeleeSeasonUserResult = TypeOf<typeof FamilyMeleeSeasonUserResult>;
