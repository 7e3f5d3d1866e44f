import { bool, int32, int64, list, map, one, string } from "../schema/field.ts";
import { message, provisional, type TypeOf } from "../schema/message.ts";
import { PropListResult, PropResult } from "./common.ts";
import { FamilyMemberLogEnumResult } from "./enums.ts";
import { FamilyMeleeFamilyInfo, FamilyMeleeInfoDto } from "./familyMelee.ts";
import { BriefPlayerResult } from "./players.ts";
import { RankingFamilyResult, RankingPlayerResult, RankingPlayersResult, UserRankingResult } from "./rankings.ts";

export const FamilyUserInfoResult = message("FamilyUserInfoResult", {
  familyId: int64(1),
  applyList: list(2, int64),
  leaveFamilyTime: int64(3),
  contributeCount: int32(4),
  launchAssistCount: int32(5),
  assistCount: int32(6),
  singleBossInfo: one(7, () => FamilyUserSingleBossInfo),
  meleeInfo: one(8, () => FamilyMeleeInfoDto),
  joinFamilyTime: int64(9),
});
export type FamilyUserInfoResult = TypeOf<typeof FamilyUserInfoResult>;

export const FamilyUserSingleBossInfo = message("FamilyUserSingleBossInfo", {
  joinFamilyTime: int64(1),
  singleBossCount: int32(2),
  startRecover: int64(3),
  boxRewardCount: map(4, int32, int32),
  highestDamage: int64(5),
});
export type FamilyUserSingleBossInfo = TypeOf<typeof FamilyUserSingleBossInfo>;

export const FamilyAssistInfoListResult = message("FamilyAssistInfoListResult", {
  assistInfoMap: map(1, string, () => FamilyAssistInfo),
});
export type FamilyAssistInfoListResult = TypeOf<typeof FamilyAssistInfoListResult>;

export const FamilyAssistInfo = message("FamilyAssistInfo", {
  launchPlayer: one(1, () => BriefPlayerResult),
  expireTime: int64(2),
  assistSysEnum: int32(3),
  helpers: list(4, int64),
});
export type FamilyAssistInfo = TypeOf<typeof FamilyAssistInfo>;

export const FamilyAssistPeopleResult = message("FamilyAssistPeopleResult", {
  assistCount: int32(1),
  assistInfoMap: map(2, string, () => FamilyAssistInfo),
  reward: list(3, () => PropResult),
});
export type FamilyAssistPeopleResult = TypeOf<typeof FamilyAssistPeopleResult>;

export const FamilyEnterViewResult = message("FamilyEnterViewResult", {
  boxCountMap: map(1, int32, int32),
  pickupBoxIds: list(2, int32),
});
export type FamilyEnterViewResult = TypeOf<typeof FamilyEnterViewResult>;

export const FamilySingleBossInfoResult = message("FamilySingleBossInfoResult", {
  boxCount: map(1, int32, int32),
  boxLogs: list(2, () => FamilySingleBossBoxLog),
  self: one(3, () => RankingPlayerResult),
  assistPlayer: list(4, int64),
});
export type FamilySingleBossInfoResult = TypeOf<typeof FamilySingleBossInfoResult>;

export const FamilySingleBossBoxLog = message("FamilySingleBossBoxLog", {
  player: int64(1),
  damage: int64(2),
  boxCount: map(3, int32, int32),
});
export type FamilySingleBossBoxLog = TypeOf<typeof FamilySingleBossBoxLog>;

export const FamilySingleBossBoxRewardResult = message("FamilySingleBossBoxRewardResult", {
  boxRewardCount: map(1, int32, int32),
  rewards: list(2, () => PropResult),
});
export type FamilySingleBossBoxRewardResult = TypeOf<typeof FamilySingleBossBoxRewardResult>;

export const FamilyMultiBossInfoResult = message("FamilyMultiBossInfoResult", {
  registerPlayer: list(1, int64),
  level: int32(2),
  consumeHp: int64(3),
  baseReward: bool(4),
  ifBattle: bool(5),
});
export type FamilyMultiBossInfoResult = TypeOf<typeof FamilyMultiBossInfoResult>;

export const FamilyMultiBossEndRewardPush = message("FamilyMultiBossEndRewardPush", {
  lv: int32(1),
  register: one(2, () => PropListResult),
  join: one(3, () => PropListResult),
  damage: one(4, () => PropListResult),
  kill: one(5, () => PropListResult),
  damageRank: int32(6),
});
export type FamilyMultiBossEndRewardPush = TypeOf<typeof FamilyMultiBossEndRewardPush>;

export const FamilyQuestionDataResult = message("FamilyQuestionDataResult", {
  currentQuestion: int32(1),
  questions: map(2, int32, () => FamilyQuestionDto),
  rankingFamilyResult: one(3, () => RankingFamilyResult),
  rankUserList: one(4, () => UserRankingResult),
  answerList: list(5, int32),
  rollDice: int32(6),
});
export type FamilyQuestionDataResult = TypeOf<typeof FamilyQuestionDataResult>;

export const FamilyQuestionDto = provisional("FamilyQuestionDto", {});
export type FamilyQuestionDto = TypeOf<typeof FamilyQuestionDto>;

export const FamilyBriefResult = message("FamilyBriefResult", {
  id: int64(1),
  serverId: int32(2),
  name: string(3),
  familyLevel: int32(4),
  flagId: int32(5),
  badgeId: int32(6),
  flagDye: int32(7),
  badgeDye: int32(8),
});
export type FamilyBriefResult = TypeOf<typeof FamilyBriefResult>;

export const FamilyApplyListResult = provisional("FamilyApplyListResult", {
  applyInfoResultList: list(1, () => FamilyApplyInfoResult),
});
export type FamilyApplyListResult = TypeOf<typeof FamilyApplyListResult>;

export const FamilyApplyInfoResult = provisional("FamilyApplyInfoResult", {
  playerResult: one(1, () => BriefPlayerResult),
});
export type FamilyApplyInfoResult = TypeOf<typeof FamilyApplyInfoResult>;

export const FamilyBoxFreshPush = provisional("FamilyBoxFreshPush", {});
export type FamilyBoxFreshPush = TypeOf<typeof FamilyBoxFreshPush>;

export const FamilyBoxPickupResult = provisional("FamilyBoxPickupResult", {});
export type FamilyBoxPickupResult = TypeOf<typeof FamilyBoxPickupResult>;

export const FamilyContributeResult = provisional("FamilyContributeResult", {
  contributeCount: int32(1),
});
export type FamilyContributeResult = TypeOf<typeof FamilyContributeResult>;

export const FamilyFlagAndBadgeParam = provisional("FamilyFlagAndBadgeParam", {
  flagId: int32(1),
  badgeId: int32(2),
  flagDyeId: int32(3),
  badgeDyeId: int32(4),
});
export type FamilyFlagAndBadgeParam = TypeOf<typeof FamilyFlagAndBadgeParam>;

export const FamilyInviteAssistResult = provisional("FamilyInviteAssistResult", {
  launchAssistId: string(1),
  launchAssistCount: int32(2),
});
export type FamilyInviteAssistResult = TypeOf<typeof FamilyInviteAssistResult>;

export const FamilyJobTitlePush = provisional("FamilyJobTitlePush", {
  target: int64(1),
  jobTitleId: int32(2),
});
export type FamilyJobTitlePush = TypeOf<typeof FamilyJobTitlePush>;

export const FamilyLeaveFamilyPush = provisional("FamilyLeaveFamilyPush", {
  target: int64(1),
});
export type FamilyLeaveFamilyPush = TypeOf<typeof FamilyLeaveFamilyPush>;

export const FamilyLevelPush = provisional("FamilyLevelPush", {
  familyLevel: int32(1),
  exp: int32(2),
});
export type FamilyLevelPush = TypeOf<typeof FamilyLevelPush>;

export const FamilyListParam = provisional("FamilyListParam", {
  startIndex: int32(1),
  size: int32(2),
});
export type FamilyListParam = TypeOf<typeof FamilyListParam>;

export const FamilyListResult = provisional("FamilyListResult", {
  familyResultList: list(1, () => GameFamilyResult),
});
export type FamilyListResult = TypeOf<typeof FamilyListResult>;

export const GameFamilyResult = message("GameFamilyResult", {
  id: int64(1),
  serverId: int32(2),
  name: string(3),
  createTime: int64(4),
  familyLevel: int32(5),
  notice: string(6),
  baseInfo: one(7, () => FamilyBaseInfo),
  familyMeleeInfo: one(8, () => FamilyMeleeFamilyInfo),
});
export type GameFamilyResult = TypeOf<typeof GameFamilyResult>;

export const FamilyBaseInfo = message("FamilyBaseInfo", {
  exp: int32(1),
  dailyExp: int32(2),
  flagId: int32(3),
  badgeId: int32(4),
  flagDye: int32(5),
  badgeDye: int32(6),
  autoAgreeApply: bool(7),
  applyLevel: int32(8),
  memberInfoList: list(9, () => FamilyMemberInfo),
  flagFirstConsume: bool(10),
});
export type FamilyBaseInfo = TypeOf<typeof FamilyBaseInfo>;

export const FamilyMemberInfo = message("FamilyMemberInfo", {
  userId: int64(1),
  playerLevel: int32(2),
  fightPower: int64(3),
  userName: string(4),
  avatarUrl: string(5),
  avatarId: int32(6),
  avatarFrameId: int32(7),
  jobTitleId: int32(8),
  weekActive: int32(9),
  allActive: int32(10),
  x: int32(11),
  y: int32(12),
  offlineTime: int64(13),
  singleBossAssistCount: int32(14),
});
export type FamilyMemberInfo = TypeOf<typeof FamilyMemberInfo>;

export const FamilyLogResult = provisional("FamilyLogResult", {
  memberLogList: list(1, () => FamilyMemberLogResult),
});
export type FamilyLogResult = TypeOf<typeof FamilyLogResult>;

export const FamilyMemberLogResult = provisional("FamilyMemberLogResult", {
  memberLogEnum: one(1, FamilyMemberLogEnumResult),
  targetName: string(2),
  optName: string(3),
  jobTitleId: int32(4),
  time: int64(5),
  ifNew: int32(6),
});
export type FamilyMemberLogResult = TypeOf<typeof FamilyMemberLogResult>;

export const FamilyMemberJoinPush = provisional("FamilyMemberJoinPush", {
  familyId: int64(1),
  memberInfoList: list(2, () => FamilyMemberInfo),
});
export type FamilyMemberJoinPush = TypeOf<typeof FamilyMemberJoinPush>;

export const FamilyMemberListResult = provisional("FamilyMemberListResult", {
  memberInfoList: list(1, () => FamilyMemberInfo),
});
export type FamilyMemberListResult = TypeOf<typeof FamilyMemberListResult>;

export const FamilyMemberPositionPush = provisional("FamilyMemberPositionPush", {
  userId: int64(1),
  x: int32(2),
  y: int32(3),
});
export type FamilyMemberPositionPush = TypeOf<typeof FamilyMemberPositionPush>;

export const FamilyMultiBossBattleResult = provisional("FamilyMultiBossBattleResult", {});
export type FamilyMultiBossBattleResult = TypeOf<typeof FamilyMultiBossBattleResult>;

export const FamilyMultiBossEnterResult = provisional("FamilyMultiBossEnterResult", {
  insidePlayer: list(1, () => FamilyMultiBossViewPush),
});
export type FamilyMultiBossEnterResult = TypeOf<typeof FamilyMultiBossEnterResult>;

export const FamilyMultiBossViewPush = provisional("FamilyMultiBossViewPush", {
  type: int32(1),
  player: int64(2),
  x: int32(3),
  y: int32(4),
});
export type FamilyMultiBossViewPush = TypeOf<typeof FamilyMultiBossViewPush>;

export const FamilyMultiBossFinishParam = provisional("FamilyMultiBossFinishParam", {
  decHp: int64(1),
});
export type FamilyMultiBossFinishParam = TypeOf<typeof FamilyMultiBossFinishParam>;

export const FamilyMultiBossRankResult = provisional("FamilyMultiBossRankResult", {
  lv: int32(1),
  time: int64(2),
  playersResult: one(3, () => RankingPlayersResult),
});
export type FamilyMultiBossRankResult = TypeOf<typeof FamilyMultiBossRankResult>;

export const FamilyPickupBoxPush = provisional("FamilyPickupBoxPush", {});
export type FamilyPickupBoxPush = TypeOf<typeof FamilyPickupBoxPush>;

export const FamilyQuestionFreshPush = provisional("FamilyQuestionFreshPush", {});
export type FamilyQuestionFreshPush = TypeOf<typeof FamilyQuestionFreshPush>;

export const FamilyRefuseAgreeApplyParam = provisional("FamilyRefuseAgreeApplyParam", {
  userId: int64(1),
  agree: bool(2),
});
export type FamilyRefuseAgreeApplyParam = TypeOf<typeof FamilyRefuseAgreeApplyParam>;

export const FamilyRollDiceResult = provisional("FamilyRollDiceResult", {});
export type FamilyRollDiceResult = TypeOf<typeof FamilyRollDiceResult>;

export const FamilySingleBossFinishParam = provisional("FamilySingleBossFinishParam", {
  damage: int64(1),
  startLv: int32(2),
  endLv: int32(3),
  ifRun: bool(4),
});
export type FamilySingleBossFinishParam = TypeOf<typeof FamilySingleBossFinishParam>;

export const FamilySingleBossFinishResult = provisional("FamilySingleBossFinishResult", {
  rewards: list(1, () => PropResult),
  highestDamage: int64(2),
});
export type FamilySingleBossFinishResult = TypeOf<typeof FamilySingleBossFinishResult>;
