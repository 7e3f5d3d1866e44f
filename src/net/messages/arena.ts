/*
 * Describes the records exchanged for an arena and a ladder arena as field tables, from which both
 * the runtime message and its static type come. A table gives each field a number, unique within
 * that table, and a kind. Nested messages are named inside arrow functions, so a table may refer
 * to a const declared further down; naming it directly would throw a ReferenceError while the
 * module loads. The declarations hold no changing state and ask for no order of calls.
 */
import { bool, int32, int64, list, one } from "../schema/field.ts";
import { message, provisional, type TypeOf } from "../schema/message.ts";
import { BattlePlayerResult } from "./battle.ts";
import { BriefPlayerResult, SimplePlayerResult } from "./players.ts";

export const ArenaCompleteResult = message("ArenaCompleteResult", {
  win: bool(1),
  score: int32(2),
  change: int32(3),
  targetScore: int32(4),
  targetChange: int32(5),
  player: one(6, () => BriefPlayerResult),
});
/**
 * TypeOf derives the record type from the const, so a field added to the table needs no second
 * edit here. Both can bear one name because TypeScript keeps values and types apart, and a plain
 * import brings in the two together.
 */
export type ArenaCompleteResult = TypeOf<typeof ArenaCompleteResult>;

export const LadderArenaInfoResult = message("LadderArenaInfoResult", {
  openStatus: int32(1),
  decided: bool(2),
  enrolled: bool(3),
  nextEnrolled: bool(4),
  challengeCount: int32(5),
  score: int32(6),
  dan: int32(7),
  lastRank: int32(8),
});
export type LadderArenaInfoResult = TypeOf<typeof LadderArenaInfoResult>;

export const LadderArenaMatchInfoResult = message("LadderArenaMatchInfoResult", {
  matchList: list(1, () => LadderArenaMatchDto),
  selfRank: int32(2),
  challenges: list(3, int64),
});
export type LadderArenaMatchInfoResult = TypeOf<typeof LadderArenaMatchInfoResult>;

/**
 * Has the same numbers and kinds as LadderArenaRankDto, but int32 number 2 is the score here and
 * the rank there. Bytes of one read as the other would show no mismatch, just a wrong meaning.
 */
export const LadderArenaMatchDto = provisional("LadderArenaMatchDto", {
  player: one(1, () => BriefPlayerResult),
  score: int32(2),
  dan: int32(3),
});
export type LadderArenaMatchDto = TypeOf<typeof LadderArenaMatchDto>;

/**
 * Numbers 1 and 2 agree with ArenaChallengeResult, and the scores follow from 3.
 * ArenaCompleteResult has the same score fields one number lower, score at 2 up to targetChange at
 * 5, so one table can't decode the other's bytes.
 */
export const LadderArenaChallengeResult = message("LadderArenaChallengeResult", {
  battlePlayerResult: one(1, () => BattlePlayerResult),
  win: bool(2),
  score: int32(3),
  change: int32(4),
  targetScore: int32(5),
  targetChange: int32(6),
});
export type LadderArenaChallengeResult = TypeOf<typeof LadderArenaChallengeResult>;

export const ArenaChallengeResult = provisional("ArenaChallengeResult", {
  battlePlayerResult: one(1, () => BattlePlayerResult),
  win: bool(2),
});
export type ArenaChallengeResult = TypeOf<typeof ArenaChallengeResult>;

export const ArenaCompleteParam = provisional("ArenaCompleteParam", {
  targetId: int64(1),
  win: bool(2),
  damage: int64(3),
});
export type ArenaCompleteParam = TypeOf<typeof ArenaCompleteParam>;

export const ArenaInfoResult = provisional("ArenaInfoResult", {
  rank: int32(1),
  score: int32(2),
  buyCount: int32(3),
  top: list(4, () => ArenaTopResult),
});
export type ArenaInfoResult = TypeOf<typeof ArenaInfoResult>;

export const ArenaTopResult = provisional("ArenaTopResult", {
  rank: int32(1),
  score: int32(2),
  player: one(3, () => BriefPlayerResult),
});
export type ArenaTopResult = TypeOf<typeof ArenaTopResult>;

export const ArenaMatchInfoResult = provisional("ArenaMatchInfoResult", {
  matchList: list(1, () => ArenaMatchResult),
});
export type ArenaMatchInfoResult = TypeOf<typeof ArenaMatchInfoResult>;

/**
 * The player is number 2 here but 3 in ArenaTopResult, where rank comes first and moves the score
 * to 2.
 */
export const ArenaMatchResult = provisional("ArenaMatchResult", {
  score: int32(1),
  player: one(2, () => BriefPlayerResult),
});
export type ArenaMatchResult = TypeOf<typeof ArenaMatchResult>;

export const ArenaRecordInfoResult = provisional("ArenaRecordInfoResult", {
  infoList: list(1, () => ArenaRecordInfo),
});
export type ArenaRecordInfoResult = TypeOf<typeof ArenaRecordInfoResult>;

export const ArenaRecordInfo = provisional("ArenaRecordInfo", {
  player: one(1, () => BriefPlayerResult),
  changeScore: int32(2),
  createTime: int64(3),
});
export type ArenaRecordInfo = TypeOf<typeof ArenaRecordInfo>;

export const LadderArenaBuyInfo = provisional("LadderArenaBuyInfo", {
  buyCount: int32(1),
});
export type LadderArenaBuyInfo = TypeOf<typeof LadderArenaBuyInfo>;

/**
 * Entries of ranks set rank and dan beside the player, while top3 holds the player records
 * directly, without those two fields around them.
 */
export const LadderArenaRankResult = provisional("LadderArenaRankResult", {
  ranks: list(1, () => LadderArenaRankDto),
  top3: list(2, () => SimplePlayerResult),
});
export type LadderArenaRankResult = TypeOf<typeof LadderArenaRankResult>;

export const LadderArenaRankDto = provisional("LadderArenaRankDto", {
  player: one(1, () => BriefPlayerResult),
  rank: int32(2),
  dan: int32(3),
});
export type LadderArenaRankDto = TypeOf<typeof LadderArenaRankDto>;

export const LadderArenaRecordInfoResult = provisional("LadderArenaRecordInfoResult", {
  infoList: list(1, () => LadderArenaRecordInfo),
});
export type LadderArenaRecordInfoResult = TypeOf<typeof LadderArenaRecordInfoResult>;

/**
 * Records the score change of both sides, where ArenaRecordInfo has a single changeScore. The
 * shared names also sit elsewhere: changeScore is 4 and createTime 6 here, against 2 and 3 there.
 */
export const LadderArenaRecordInfo = message("LadderArenaRecordInfo", {
  target: one(1, () => BriefPlayerResult),
  win: bool(2),
  challengeFlag: bool(3),
  changeScore: int32(4),
  targetChangeScore: int32(5),
  createTime: int64(6),
  dan: int32(7),
});
export type LadderArenaRecordInfo = TypeOf<typeof LadderArenaRecordInfo>;
