import { bool, int32, int64, list, map } from "../schema/field.ts";
import { message, provisional, type TypeOf } from "../schema/message.ts";
import { MissionItemDto, PropResult } from "./common.ts";

export const FundCrossArenaDto = message("FundCrossArenaDto", {
  plan: int32(1),
  buyIds: list(2, int32),
  statusList: list(3, () => FundCrossArenaStatusDto),
  overflowCount: int32(4),
  overflowProgress: int32(5),
});
export type FundCrossArenaDto = TypeOf<typeof FundCrossArenaDto>;

export const FundCrossArenaStatusDto = provisional("FundCrossArenaStatusDto", {
  configId: int32(1),
  baseStatus: int32(2),
  extraStatus: int32(3),
});
export type FundCrossArenaStatusDto = TypeOf<typeof FundCrossArenaStatusDto>;

export const FundPlayerTollgateResult = message("FundPlayerTollgateResult", {
  buyAndStatus: map(1, int32, () => FundBuyAndStatus),
});
export type FundPlayerTollgateResult = TypeOf<typeof FundPlayerTollgateResult>;

export const FundBuyAndStatus = message("FundBuyAndStatus", {
  buy: bool(1),
  status: map(2, int32, () => FundCrossArenaStatusDto),
});
export type FundBuyAndStatus = TypeOf<typeof FundBuyAndStatus>;

export const PassCardResult = message("PassCardResult", {
  buy: bool(1),
  exp: int32(2),
  grade: int32(3),
  missionMap: map(4, int32, () => MissionItemDto),
  passCardGradeMap: map(5, int32, () => PassCardGradeDto),
  extExp: int32(6),
  boxCount: int32(7),
  rewardedBoxCount: int32(8),
});
export type PassCardResult = TypeOf<typeof PassCardResult>;

export const PassCardGradeDto = provisional("PassCardGradeDto", {
  rewardState: int32(1),
  rewardSpecificState: int32(2),
});
export type PassCardGradeDto = TypeOf<typeof PassCardGradeDto>;

export const PassCardRewardGradeResult = message("PassCardRewardGradeResult", {
  passCardGradeMap: map(1, int32, () => PassCardGradeDto),
  reward: list(2, () => PropResult),
});
export type PassCardRewardGradeResult = TypeOf<typeof PassCardRewardGradeResult>;

export const VipInfoDto = message("VipInfoDto", {
  vipLevel: int32(1),
  vipExp: int32(2),
});
export type VipInfoDto = TypeOf<typeof VipInfoDto>;

export const PrivilegeCardInfoDto = message("PrivilegeCardInfoDto", {
  itemMap: map(1, int32, () => PrivilegeCardItemDto),
  privilegeMap: map(2, int32, int32),
});
export type PrivilegeCardInfoDto = TypeOf<typeof PrivilegeCardInfoDto>;

export const PrivilegeCardItemDto = provisional("PrivilegeCardItemDto", {
  id: int32(1),
  received: bool(2),
  durationDay: int32(3),
  gainTime: int64(4),
});
export type PrivilegeCardItemDto = TypeOf<typeof PrivilegeCardItemDto>;

export const FundArenaOverflowResult = provisional("FundArenaOverflowResult", {
  overflowCount: int32(1),
  overflowProgress: int32(2),
});
export type FundArenaOverflowResult = TypeOf<typeof FundArenaOverflowResult>;

export const FundArenaResult = provisional("FundArenaResult", {
  buy: bool(1),
  overflowCount: int32(2),
  overflowProgress: int32(3),
  itemStatus: list(4, () => FundStepStatus),
});
export type FundArenaResult = TypeOf<typeof FundArenaResult>;

export const FundStepStatus = provisional("FundStepStatus", {
  configId: int32(1),
  baseStatus: int32(2),
  extraStatus: int32(3),
});
export type FundStepStatus = TypeOf<typeof FundStepStatus>;

export const FundCrossArenaOverflowDto = provisional("FundCrossArenaOverflowDto", {
  overflowCount: int32(1),
  overflowProgress: int32(2),
});
export type FundCrossArenaOverflowDto = TypeOf<typeof FundCrossArenaOverflowDto>;

export const FundPlayerGradeResult = provisional("FundPlayerGradeResult", {
  buy: bool(1),
  itemStatus: list(2, () => FundStepStatus),
});
export type FundPlayerGradeResult = TypeOf<typeof FundPlayerGradeResult>;

export const FundTreasureBoxResult = provisional("FundTreasureBoxResult", {
  buy: bool(1),
  itemStatus: list(2, () => FundStepStatus),
});
export type FundTreasureBoxResult = TypeOf<typeof FundTreasureBoxResult>;

export const PassCardRewardBoxResult = provisional("PassCardRewardBoxResult", {
  extExp: int32(1),
  boxCount: int32(2),
  rewardedBoxCount: int32(3),
});
export type PassCardRewardBoxResult = TypeOf<typeof PassCardRewardBoxResult>;
