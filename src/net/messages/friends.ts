import { bool, int32, int64, list, one } from "../schema/field.ts";
import { message, provisional, type TypeOf } from "../schema/message.ts";
import { BriefStatePlayerResult } from "./players.ts";

export const FriendInfoDto = message("FriendInfoDto", {
  friendPlayers: list(1, () => FriendPlayerDto),
  applyIds: list(2, int64),
  blackIds: list(3, int64),
  giveIds: list(4, int64),
  reportRecords: list(5, () => FriendReportRecordDto),
});
export type FriendInfoDto = TypeOf<typeof FriendInfoDto>;

export const FriendPlayerDto = provisional("FriendPlayerDto", {
  statePlayerResult: one(1, () => BriefStatePlayerResult),
  friendship: int32(2),
  tempCoinCount: int32(3),
});
export type FriendPlayerDto = TypeOf<typeof FriendPlayerDto>;

export const FriendReportRecordDto = provisional("FriendReportRecordDto", {});
export type FriendReportRecordDto = TypeOf<typeof FriendReportRecordDto>;

export const FriendCoinOneKeyDto = message("FriendCoinOneKeyDto", {
  receiveIds: list(1, int64),
  giveIds: list(2, int64),
});
export type FriendCoinOneKeyDto = TypeOf<typeof FriendCoinOneKeyDto>;

export const GameIndustryInfo = message("GameIndustryInfo", {
  dailyList: list(1, () => GameIndustryMissionDto),
  dailyReward: list(2, int32),
  foreverList: list(3, () => GameIndustryMissionDto),
  foreverReward: list(4, int32),
});
export type GameIndustryInfo = TypeOf<typeof GameIndustryInfo>;

export const GameIndustryMissionDto = provisional("GameIndustryMissionDto", {
  type: int32(1),
  count: int64(2),
});
export type GameIndustryMissionDto = TypeOf<typeof GameIndustryMissionDto>;

export const FriendApplyDto = provisional("FriendApplyDto", {
  agree: bool(1),
  playerId: int64(2),
  friendPlayer: one(3, () => FriendPlayerDto),
});
export type FriendApplyDto = TypeOf<typeof FriendApplyDto>;

export const FriendHandleApplyVo = provisional("FriendHandleApplyVo", {
  playerId: int64(1),
  agree: bool(2),
});
export type FriendHandleApplyVo = TypeOf<typeof FriendHandleApplyVo>;

export const FriendReportVo = provisional("FriendReportVo", {});
export type FriendReportVo = TypeOf<typeof FriendReportVo>;

export const GameIndustryUpdate = provisional("GameIndustryUpdate", {
  dataList: list(1, () => GameIndustryMissionDto),
});
export type GameIndustryUpdate = TypeOf<typeof GameIndustryUpdate>;

export const InviteFriendResult = provisional("InviteFriendResult", {
  infoList: list(1, () => InviteRewardInfo),
  inviteFriendCount: int32(2),
});
export type InviteFriendResult = TypeOf<typeof InviteFriendResult>;

export const InviteRewardInfo = provisional("InviteRewardInfo", {
  cfgId: int32(1),
  status: int32(2),
});
export type InviteRewardInfo = TypeOf<typeof InviteRewardInfo>;
