/*
 * Declares the wire shapes for the master and slave relations between players: the current state,
 * details, battles, rankings, records, rewards and searches. Two player shapes run through it, a
 * small one with name, remark and figure for the state message, and one built around
 * BriefPlayerResult for details and searches. List wrappers let a parent carry several groups of
 * the same kind.
 */
import { bool, float, int32, int64, list, map, one, string } from "../schema/field.ts";
import { message, provisional, type TypeOf } from "../schema/message.ts";
import { BattlePlayerResult } from "./battle.ts";
import { BriefPlayerResult, PlayerFigureInfo } from "./players.ts";

/**
 * slaves and releases are separate lists whose entries both carry a playerId. Neither list is
 * keyed, so relating them means comparing those bigint ids.
 */
export const HomeSlaveDto = message("HomeSlaveDto", {
  masterId: int64(1),
  masterName: string(2),
  slaves: list(3, () => HomeSlavePlayerDto),
  releases: list(4, () => HomeSlaveReleaseDto),
});
export type HomeSlaveDto = TypeOf<typeof HomeSlaveDto>;

export const HomeSlavePlayerDto = provisional("HomeSlavePlayerDto", {
  playerId: int64(1),
  playerName: string(2),
  remark: string(3),
  figureInfo: one(4, () => PlayerFigureInfo),
});
export type HomeSlavePlayerDto = TypeOf<typeof HomeSlavePlayerDto>;

export const HomeSlaveReleaseDto = provisional("HomeSlaveReleaseDto", {
  playerId: int64(1),
  releaseTime: int64(2),
});
export type HomeSlaveReleaseDto = TypeOf<typeof HomeSlaveReleaseDto>;

export const HomeSlaveBattleBeginDto = provisional("HomeSlaveBattleBeginDto", {
  player: one(1, () => BattlePlayerResult),
  canWin: bool(2),
});
export type HomeSlaveBattleBeginDto = TypeOf<typeof HomeSlaveBattleBeginDto>;

export const HomeSlaveBattleVo = provisional("HomeSlaveBattleVo", {
  playerId: int64(1),
  win: bool(2),
});
export type HomeSlaveBattleVo = TypeOf<typeof HomeSlaveBattleVo>;

/**
 * Uses the same player shape for self and master, but a list wrapper for slave: despite its
 * singular name, that field leads to a players array.
 */
export const HomeSlaveDetailDto = provisional("HomeSlaveDetailDto", {
  self: one(1, () => HomeSlaveBriefPlayerDto),
  master: one(2, () => HomeSlaveBriefPlayerDto),
  slave: one(3, () => HomeSlaveBriefPlayerListDto),
});
export type HomeSlaveDetailDto = TypeOf<typeof HomeSlaveDetailDto>;

export const HomeSlaveBriefPlayerDto = provisional("HomeSlaveBriefPlayerDto", {
  briefPlayer: one(1, () => BriefPlayerResult),
  cfgId: int32(2),
  arrestTime: int64(3),
  releaseTime: int64(4),
  tollgateCount: int32(5),
});
export type HomeSlaveBriefPlayerDto = TypeOf<typeof HomeSlaveBriefPlayerDto>;

export const HomeSlaveBriefPlayerListDto = provisional("HomeSlaveBriefPlayerListDto", {
  players: list(1, () => HomeSlaveBriefPlayerDto),
});
export type HomeSlaveBriefPlayerListDto = TypeOf<typeof HomeSlaveBriefPlayerListDto>;

export const HomeSlaveRankDto = provisional("HomeSlaveRankDto", {
  rankingList: list(1, () => HomeSlaveRankItemDto),
});
export type HomeSlaveRankDto = TypeOf<typeof HomeSlaveRankDto>;

/**
 * rank is sent as data of its own, so an entry can show its place without relying on its index in
 * rankingList, which starts at 0.
 */
export const HomeSlaveRankItemDto = provisional("HomeSlaveRankItemDto", {
  player: one(1, () => BriefPlayerResult),
  cfgId: int32(2),
  rank: int32(3),
  releaseTime: int64(4),
});
export type HomeSlaveRankItemDto = TypeOf<typeof HomeSlaveRankItemDto>;

export const HomeSlaveRecordLabelDto = provisional("HomeSlaveRecordLabelDto", {
  recordList: list(1, () => HomeSlaveRecordDto),
});
export type HomeSlaveRecordLabelDto = TypeOf<typeof HomeSlaveRecordLabelDto>;

export const HomeSlaveRecordDto = provisional("HomeSlaveRecordDto", {
  briefPlayer: one(1, () => BriefPlayerResult),
  win: bool(2),
  recordTime: int64(3),
});
export type HomeSlaveRecordDto = TypeOf<typeof HomeSlaveRecordDto>;

/**
 * Carries the same playerId and remark pair as HomeSlavePlayerDto, but remark is number 2 here and
 * 3 there.
 */
export const HomeSlaveRemarkVo = provisional("HomeSlaveRemarkVo", {
  playerId: int64(1),
  remark: string(2),
});
export type HomeSlaveRemarkVo = TypeOf<typeof HomeSlaveRemarkVo>;

export const HomeSlaveRewardLabelDto = provisional("HomeSlaveRewardLabelDto", {
  onlineReward: one(1, () => HomeSlaveRewardDto),
  offlineReward: one(2, () => HomeSlaveRewardDto),
});
export type HomeSlaveRewardLabelDto = TypeOf<typeof HomeSlaveRewardLabelDto>;

/**
 * The maps mix value types: intervalCountMap holds floats, so its counts can be fractional, while
 * the other three hold bigints. Multiplying a count by a reward needs a conversion, because 1.5 *
 * 2n throws a TypeError and BigInt(1.5) throws a RangeError.
 */
export const HomeSlaveRewardDto = message("HomeSlaveRewardDto", {
  openTime: int64(1),
  statMill: int64(2),
  intervalCountMap: map(3, int32, float),
  rewardCalcTimeMap: map(4, int32, int64),
  rewardMap: map(5, int32, int64),
  radomRewardMap: map(6, int32, int64),
});
export type HomeSlaveRewardDto = TypeOf<typeof HomeSlaveRewardDto>;

/**
 * Both groups use HomeSlaveBriefPlayerListDto, the wrapper that HomeSlaveDetailDto uses as well,
 * so a change to it affects both messages.
 */
export const HomeSlaveSearchLabelDto = provisional("HomeSlaveSearchLabelDto", {
  other: one(1, () => HomeSlaveBriefPlayerListDto),
  enemy: one(2, () => HomeSlaveBriefPlayerListDto),
  refreshTime: int64(3),
});
export type HomeSlaveSearchLabelDto = TypeOf<typeof HomeSlaveSearchLabelDto>;
