/*
 * Declares the messages about activities as schemas: each field has a kind and a number, and the
 * numbers run from 1 without gaps within a message. A type of the same name is derived from each
 * schema with `TypeOf`, so a changed field changes the type with it and one import brings both.
 * Messages refer to each other through arrow functions, because many are declared further down and
 * a direct reference would fail while the module loads. Several messages look alike but number
 * their fields differently, so one can't stand in for another.
 */
import { bool, float, int32, int64, list, map, one, string } from "../schema/field.ts";
import { message, provisional, type TypeOf } from "../schema/message.ts";
import { MissionItemMapDto, PropResult } from "./common.ts";
import { ActivityStatus, ActivityType } from "./enums.ts";
import { RankingFamilyResult, RankingPlayersResult } from "./rankings.ts";

/**
 * `signDays` holds entries with a day and a status, while `daysRewards` is a bare list of numbers.
 */
export const SignInfoDto = message("SignInfoDto", {
  signDays: list(1, () => SignDayDto),
  daysRewards: list(2, int32),
  resignTimes: int32(3),
  timesByRecharge: int32(4),
  timesByTask: int32(5),
  usedResignTimes: int32(6),
});
export type SignInfoDto = TypeOf<typeof SignInfoDto>;

export const SignDayDto = provisional("SignDayDto", {
  days: int32(1),
  status: int32(2),
});
export type SignDayDto = TypeOf<typeof SignDayDto>;

/**
 * `cfgId` occurs on three levels: here, in each entry of `infos` and in each of `tips`.
 */
export const AncientTreasuryResult = message("AncientTreasuryResult", {
  cfgId: int32(1),
  drawCount: int32(2),
  infos: list(3, () => AncientTreasuryInfo),
  tips: list(4, () => AncientTreasuryTip),
  winReward: list(5, () => PropResult),
});
export type AncientTreasuryResult = TypeOf<typeof AncientTreasuryResult>;

export const AncientTreasuryInfo = provisional("AncientTreasuryInfo", {
  cfgId: int32(1),
  times: int32(2),
});
export type AncientTreasuryInfo = TypeOf<typeof AncientTreasuryInfo>;

export const AncientTreasuryTip = provisional("AncientTreasuryTip", {
  cfgId: int32(1),
  playerName: string(2),
});
export type AncientTreasuryTip = TypeOf<typeof AncientTreasuryTip>;

/**
 * These seven fields come back in LuckyGachaponDrawDto with the same names, numbers and kinds; a
 * change to one that leaves out the other breaks that match.
 */
export const LuckyGachaponDto = message("LuckyGachaponDto", {
  selectIdxMap: map(1, int32, int32),
  floorCountMap: map(2, int32, int32),
  countMap: map(3, int32, int32),
  accumulateCount: int32(4),
  accumulateReceived: list(5, int32),
  missionItemMapInfo: one(6, () => MissionItemMapDto),
  rollMsgs: list(7, () => LuckyGachaponRollDto),
});
export type LuckyGachaponDto = TypeOf<typeof LuckyGachaponDto>;

/**
 * Has the same fields as FestivalCruiseRollDto but is a message of its own, so the two can change
 * apart.
 */
export const LuckyGachaponRollDto = provisional("LuckyGachaponRollDto", {
  playerName: string(1),
  itemId: int32(2),
});
export type LuckyGachaponRollDto = TypeOf<typeof LuckyGachaponRollDto>;

/**
 * Fields 1 to 5 are those of LuckyGachaponDto. There is no `missionItemMapInfo` here, so
 * `rollMsgs` has number 6 instead of 7.
 */
export const FestivalCruiseDto = message("FestivalCruiseDto", {
  selectIdxMap: map(1, int32, int32),
  floorCountMap: map(2, int32, int32),
  countMap: map(3, int32, int32),
  accumulateCount: int32(4),
  accumulateReceived: list(5, int32),
  rollMsgs: list(6, () => FestivalCruiseRollDto),
});
export type FestivalCruiseDto = TypeOf<typeof FestivalCruiseDto>;

export const FestivalCruiseRollDto = provisional("FestivalCruiseRollDto", {
  playerName: string(1),
  itemId: int32(2),
});
export type FestivalCruiseRollDto = TypeOf<typeof FestivalCruiseRollDto>;

/**
 * Only fields 1 to 4 agree with FestivalCruiseDto. Number 5 is `propResults` here but
 * `accumulateReceived` there, and 6 is `cfgIds` instead of `rollMsgs`. Code that needs those two
 * fields can't get them from a draw.
 */
export const FestivalCruiseDrawDto = message("FestivalCruiseDrawDto", {
  selectIdxMap: map(1, int32, int32),
  floorCountMap: map(2, int32, int32),
  countMap: map(3, int32, int32),
  accumulateCount: int32(4),
  propResults: list(5, () => PropResult),
  cfgIds: list(6, int32),
});
export type FestivalCruiseDrawDto = TypeOf<typeof FestivalCruiseDrawDto>;

export const ReunionNightInfoDto = message("ReunionNightInfoDto", {
  degree: int32(1),
  extraCount: int32(2),
  gear: list(3, int32),
  rewards: list(4, () => ReunionNightRewardDto),
  totalRewards: list(5, int32),
});
export type ReunionNightInfoDto = TypeOf<typeof ReunionNightInfoDto>;

export const ReunionNightRewardDto = provisional("ReunionNightRewardDto", {});
export type ReunionNightRewardDto = TypeOf<typeof ReunionNightRewardDto>;

/**
 * A map field takes its number, the kind of its keys and that of its values. The values are
 * messages here, and each also carries an `id` of its own.
 */
export const AdProfitInfoDto = message("AdProfitInfoDto", {
  itemMap: map(1, int32, () => AdProfitItemDto),
  shareCount: int32(2),
});
export type AdProfitInfoDto = TypeOf<typeof AdProfitInfoDto>;

export const AdProfitItemDto = provisional("AdProfitItemDto", {
  id: int32(1),
  count: int32(2),
  lastTime: int64(3),
});
export type AdProfitItemDto = TypeOf<typeof AdProfitItemDto>;

/**
 * The key `list` doesn't hide the imported function `list`: a property name creates no variable,
 * so the call beside it still reaches the import.
 */
export const WishingTreeResult = message("WishingTreeResult", {
  count: int32(1),
  accumulativeCharge: int32(2),
  list: list(3, () => WishingTreeAwardResult),
});
export type WishingTreeResult = TypeOf<typeof WishingTreeResult>;

/**
 * `rate` is the one field in these activity messages that can hold a fraction.
 */
export const WishingTreeAwardResult = message("WishingTreeAwardResult", {
  time: int64(1),
  playerName: string(2),
  rate: float(3),
});
export type WishingTreeAwardResult = TypeOf<typeof WishingTreeAwardResult>;

/**
 * Its entries are whole ActivityStatusPush messages, so a field added there shows up in this list,
 * too.
 */
export const ActivityInfoListResult = provisional("ActivityInfoListResult", {
  activityList: list(1, () => ActivityStatusPush),
});
export type ActivityInfoListResult = TypeOf<typeof ActivityInfoListResult>;

/**
 * The enums are passed directly, without the arrow function that messages get. Both times are
 * int64, as an int32 ends at 2,147,483,647: seconds since 1970 pass that in 2038, and milliseconds
 * passed it within 25 days.
 */
export const ActivityStatusPush = message("ActivityStatusPush", {
  type: one(1, ActivityType),
  status: one(2, ActivityStatus),
  cfgId: int32(3),
  beginTime: int64(4),
  endTime: int64(5),
  plan: int32(6),
  uid: int64(7),
});
export type ActivityStatusPush = TypeOf<typeof ActivityStatusPush>;

/**
 * Players and families have separate fields, and nothing in the schema says that just one of them
 * is filled.
 */
export const ActivityRankInfoResult = provisional("ActivityRankInfoResult", {
  rankingPlayersResult: one(1, () => RankingPlayersResult),
  rankingFamilyResult: one(2, () => RankingFamilyResult),
});
export type ActivityRankInfoResult = TypeOf<typeof ActivityRankInfoResult>;

/**
 * The three flags are independent as far as the schema goes, so a reader has to expect any
 * combination.
 */
export const AdProfitCloseVo = provisional("AdProfitCloseVo", {
  id: int32(1),
  ended: bool(2),
  share: bool(3),
  consume: bool(4),
});
export type AdProfitCloseVo = TypeOf<typeof AdProfitCloseVo>;

export const CelebrationRescueTeamResult = provisional("CelebrationRescueTeamResult", {});
export type CelebrationRescueTeamResult = TypeOf<typeof CelebrationRescueTeamResult>;

export const FestivalTreasureHuntResult = provisional("FestivalTreasureHuntResult", {});
export type FestivalTreasureHuntResult = TypeOf<typeof FestivalTreasureHuntResult>;

/**
 * Adds `cfgIds` and `propResults` after the seven fields of LuckyGachaponDto.
 * FestivalCruiseDrawDto has the same two the other way round, as 6 and 5.
 */
export const LuckyGachaponDrawDto = provisional("LuckyGachaponDrawDto", {
  selectIdxMap: map(1, int32, int32),
  floorCountMap: map(2, int32, int32),
  countMap: map(3, int32, int32),
  accumulateCount: int32(4),
  accumulateReceived: list(5, int32),
  missionItemMapInfo: one(6, () => MissionItemMapDto),
  rollMsgs: list(7, () => LuckyGachaponRollDto),
  cfgIds: list(8, int32),
  propResults: list(9, () => PropResult),
});
export type LuckyGachaponDrawDto = TypeOf<typeof LuckyGachaponDrawDto>;

export const LuckyTurnDto = provisional("LuckyTurnDto", {
  times: int32(1),
  rewardTimes: int32(2),
  lastTurnTi: int64(3),
  rewardId: int32(4),
});
export type LuckyTurnDto = TypeOf<typeof LuckyTurnDto>;

/**
 * Shaped like SevenDayDto, but the second field is called `receiveIds` here and `rewardDays`
 * there, so code that reads one list by name doesn't fit the other.
 */
export const OperateSignDto = provisional("OperateSignDto", {
  loginDays: int32(1),
  receiveIds: list(2, int32),
});
export type OperateSignDto = TypeOf<typeof OperateSignDto>;

export const SevenDayDto = provisional("SevenDayDto", {
  loginDays: int32(1),
  rewardDays: list(2, int32),
});
export type SevenDayDto = TypeOf<typeof SevenDayDto>;
