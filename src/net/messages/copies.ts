/*
 * Describes the records for copies: progress and rewards, missions, a boss fought by several
 * players, layered challenges and guard matches. CopyElementResult holds the progress of one copy
 * and is used both in the full CopyResult and after a single tollgate. Rewards are maps from int32
 * to int64 throughout. Player data is borrowed from the battle, player and ranking messages, so
 * their changes carry over to here.
 */
import { bool, int32, int64, list, map, one } from "../schema/field.ts";
import { message, provisional, type TypeOf } from "../schema/message.ts";
import { BattlePlayerResult } from "./battle.ts";
import { MissionItemMapDto } from "./common.ts";
import { ActivityStatus } from "./enums.ts";
import { PlayerFigureInfo, SimplePlayerResult } from "./players.ts";
import { RankingPlayerResult } from "./rankings.ts";

/**
 * Brings the updated element along with the items, so a receiver can replace its entry from
 * CopyResult without asking for the whole map again.
 */
export const CopyTollgateRewardResult = message("CopyTollgateRewardResult", {
  elementResult: one(1, () => CopyElementResult),
  itemMap: map(2, int32, int64),
});
export type CopyTollgateRewardResult = TypeOf<typeof CopyTollgateRewardResult>;

export const CopyElementResult = provisional("CopyElementResult", {
  typeId: int32(1),
  maxTollgateId: int32(2),
  tollgatePassed: bool(3),
});
export type CopyElementResult = TypeOf<typeof CopyElementResult>;

/**
 * Has no type field, unlike CopyMissionResult, and logicNum is number 1 here but 2 there.
 */
export const CopyMissionPush = message("CopyMissionPush", {
  logicNum: map(1, int32, int32),
  itemMapDto: one(2, () => MissionItemMapDto),
});
export type CopyMissionPush = TypeOf<typeof CopyMissionPush>;

/**
 * The activityStatus is an enum, so it reads as a name such as "OPEN", sent as 2, while stateId
 * beside it stays a bare number.
 */
export const CopyMultiBossDto = message("CopyMultiBossDto", {
  topPlayer: one(1, () => SimplePlayerResult),
  selfInfo: one(2, () => CopyMultiBossPlayerDto),
  stateId: int32(3),
  damage: int64(4),
  battleCount: int32(5),
  activityStatus: one(6, ActivityStatus),
});
export type CopyMultiBossDto = TypeOf<typeof CopyMultiBossDto>;

export const CopyMultiBossPlayerDto = provisional("CopyMultiBossPlayerDto", {});
export type CopyMultiBossPlayerDto = TypeOf<typeof CopyMultiBossPlayerDto>;

/**
 * The own rank is a field apart from ranks, so it can be given even when the player is not among
 * the listed entries.
 */
export const CopyMultiBossRankDto = message("CopyMultiBossRankDto", {
  ranks: list(1, () => RankingPlayerResult),
  topFigures: list(2, () => PlayerFigureInfo),
  selfRank: one(3, () => RankingPlayerResult),
});
export type CopyMultiBossRankDto = TypeOf<typeof CopyMultiBossRankDto>;

/**
 * Its ranks hold CopyMultiBossPlayerDto, not the RankingPlayerResult that CopyMultiBossRankDto
 * uses under the same name and number. Code that shows one list can't take the other.
 */
export const CopyMultiBossBattleBeginDto = message("CopyMultiBossBattleBeginDto", {
  ranks: list(1, () => CopyMultiBossPlayerDto),
  selfInfo: one(2, () => CopyMultiBossPlayerDto),
  memberList: list(3, () => BattlePlayerResult),
  damage: int64(4),
});
export type CopyMultiBossBattleBeginDto = TypeOf<typeof CopyMultiBossBattleBeginDto>;

/**
 * The reward is a single map for the whole span from fromLayer to toLayer; it can't be split up by
 * layer afterwards.
 */
export const CopyBackChallengeFastDto = message("CopyBackChallengeFastDto", {
  info: one(1, () => CopyBackChallengeInfo),
  fromLayer: int32(2),
  toLayer: int32(3),
  rewardMap: map(4, int32, int64),
});
export type CopyBackChallengeFastDto = TypeOf<typeof CopyBackChallengeFastDto>;

export const CopyBackChallengeInfo = provisional("CopyBackChallengeInfo", {});
export type CopyBackChallengeInfo = TypeOf<typeof CopyBackChallengeInfo>;

/**
 * Here guardPartnerId is int64, while CopyGuardMatchPlayerInfo has an int32 field of the same
 * name. Don't compare or copy one to the other directly.
 */
export const CopyResult = message("CopyResult", {
  elementMap: map(1, int32, () => CopyElementResult),
  guardPartnerId: int64(2),
});
export type CopyResult = TypeOf<typeof CopyResult>;

/**
 * Keeps maxId and historyMaxId as separate values, so a change to one must not overwrite the
 * other. The int32 entries of receiveFirsts are a list and not a count, so test for membership.
 */
export const CopyBackDto = message("CopyBackDto", {
  typeId: int32(1),
  recordMap: map(2, int32, () => CopyBackRecordDto),
  maxId: int32(3),
  historyMaxId: int32(4),
  receiveFirsts: list(5, int32),
  resetCount: int32(6),
});
export type CopyBackDto = TypeOf<typeof CopyBackDto>;

export const CopyBackRecordDto = provisional("CopyBackRecordDto", {});
export type CopyBackRecordDto = TypeOf<typeof CopyBackRecordDto>;

export const CopyBackBriefDto = provisional("CopyBackBriefDto", {});
export type CopyBackBriefDto = TypeOf<typeof CopyBackBriefDto>;

export const CopyBackChallengeDoneDto = provisional("CopyBackChallengeDoneDto", {});
export type CopyBackChallengeDoneDto = TypeOf<typeof CopyBackChallengeDoneDto>;

export const CopyBackChallengeParam = provisional("CopyBackChallengeParam", {});
export type CopyBackChallengeParam = TypeOf<typeof CopyBackChallengeParam>;

export const CopyGuardMatchPush = provisional("CopyGuardMatchPush", {
  playerInfos: list(1, () => CopyGuardMatchPlayerInfo),
});
export type CopyGuardMatchPush = TypeOf<typeof CopyGuardMatchPush>;

/**
 * Wraps the battle state instead of extending it; the guard partner stands beside battlePlayer and
 * is not part of its partnerMap field.
 */
export const CopyGuardMatchPlayerInfo = provisional("CopyGuardMatchPlayerInfo", {
  battlePlayer: one(1, () => BattlePlayerResult),
  guardPartnerId: int32(2),
  guardPartnerLevel: int32(3),
});
export type CopyGuardMatchPlayerInfo = TypeOf<typeof CopyGuardMatchPlayerInfo>;

export const CopyMissionListResult = provisional("CopyMissionListResult", {
  resultList: list(1, () => CopyMissionResult),
});
export type CopyMissionListResult = TypeOf<typeof CopyMissionListResult>;

/**
 * Both maps go from int32 to int32, so nothing but their numbers, 2 and 3, keeps them apart on
 * decoding.
 */
export const CopyMissionResult = message("CopyMissionResult", {
  type: int32(1),
  logicNum: map(2, int32, int32),
  receiveMIdMap: map(3, int32, int32),
});
export type CopyMissionResult = TypeOf<typeof CopyMissionResult>;

export const CopyTollgateParam = provisional("CopyTollgateParam", {
  tollgateId: int32(1),
  progress: int32(2),
});
export type CopyTollgateParam = TypeOf<typeof CopyTollgateParam>;
