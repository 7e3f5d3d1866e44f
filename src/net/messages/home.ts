import { bool, int32, int64, list, map, one, string } from "../schema/field.ts";
import { message, provisional, type TypeOf } from "../schema/message.ts";

export const HomeAltarInfoDto = message("HomeAltarInfoDto", {
  level: int32(1),
  exp: int32(2),
  planInfoMap: map(3, int32, () => HomeAltarPlanDto),
  curPlan: int32(4),
});
export type HomeAltarInfoDto = TypeOf<typeof HomeAltarInfoDto>;

export const HomeAltarPlanDto = provisional("HomeAltarPlanDto", {
  planName: string(1),
  unlockItems: list(2, () => HomeAltarItemDto),
});
export type HomeAltarPlanDto = TypeOf<typeof HomeAltarPlanDto>;

export const HomeAltarItemDto = provisional("HomeAltarItemDto", {
  type: int32(1),
  locked: bool(2),
  quality: int32(3),
  value: int32(4),
  percent: int32(5),
});
export type HomeAltarItemDto = TypeOf<typeof HomeAltarItemDto>;

export const HomeInstituteUpgradeResult = message("HomeInstituteUpgradeResult", {
  id: int32(1),
  level: int32(2),
  logicAddition: int32(3),
  upgradeBeginTime: int64(4),
  upgradeCfgId: int32(5),
  skipTime: int64(6),
});
export type HomeInstituteUpgradeResult = TypeOf<typeof HomeInstituteUpgradeResult>;

export const HomeMiningOperateResult = message("HomeMiningOperateResult", {
  beginRow: int32(1),
  endRow: int32(2),
  endRowDepth: int32(3),
  connCols: list(4, int32),
  appendData: list(5, () => HomeMiningRowDto),
  rewardList: list(6, () => HomeMiningOperateRewardDto),
});
export type HomeMiningOperateResult = TypeOf<typeof HomeMiningOperateResult>;

export const HomeMiningRowDto = provisional("HomeMiningRowDto", {
  rowData: list(1, () => HomeMiningCellDto),
});
export type HomeMiningRowDto = TypeOf<typeof HomeMiningRowDto>;

export const HomeMiningCellDto = provisional("HomeMiningCellDto", {
  id: int32(1),
  digCount: int32(2),
});
export type HomeMiningCellDto = TypeOf<typeof HomeMiningCellDto>;

export const HomeMiningOperateRewardDto = message("HomeMiningOperateRewardDto", {
  row: int32(1),
  col: int32(2),
  itemMap: map(3, int32, int64),
});
export type HomeMiningOperateRewardDto = TypeOf<typeof HomeMiningOperateRewardDto>;

export const HomeMiningAutoResult = message("HomeMiningAutoResult", {
  beforeEndRowDepth: int32(1),
  homeMiningResult: one(2, () => HomeMiningResult),
  itemMap: map(3, int32, int64),
});
export type HomeMiningAutoResult = TypeOf<typeof HomeMiningAutoResult>;

export const HomeMiningResult = message("HomeMiningResult", {
  data: list(1, () => HomeMiningRowDto),
  beginRow: int32(2),
  endRow: int32(3),
  endRowDepth: int32(4),
  connCols: list(5, int32),
  lastRecoverTime: int64(6),
  accumId: int32(7),
  addStatus: one(8, () => HomeMiningAddStatusResult),
});
export type HomeMiningResult = TypeOf<typeof HomeMiningResult>;

export const HomeMiningAddStatusResult = provisional("HomeMiningAddStatusResult", {
  count: int32(1),
  limit: int32(2),
  beginTime: int64(3),
  durationMills: int64(4),
});
export type HomeMiningAddStatusResult = TypeOf<typeof HomeMiningAddStatusResult>;

export const HomeInstituteResult = message("HomeInstituteResult", {
  itemMap: map(1, int32, () => HomeInstituteItemDto),
  upgradeId: int32(2),
  upgradeBeginTime: int64(3),
  upgradeCfgId: int32(4),
  skipTime: int64(5),
  adCount: int32(6),
  additionMap: map(7, int32, int32),
  familyAssistId: string(8),
});
export type HomeInstituteResult = TypeOf<typeof HomeInstituteResult>;

export const HomeInstituteItemDto = provisional("HomeInstituteItemDto", {
  id: int32(1),
  level: int32(2),
});
export type HomeInstituteItemDto = TypeOf<typeof HomeInstituteItemDto>;

export const HomeAltarLockItemVo = provisional("HomeAltarLockItemVo", {
  planId: int32(1),
  index: int32(2),
  locked: bool(3),
});
export type HomeAltarLockItemVo = TypeOf<typeof HomeAltarLockItemVo>;

export const HomeAltarPlanNameVo = provisional("HomeAltarPlanNameVo", {
  planId: int32(1),
  planName: string(2),
});
export type HomeAltarPlanNameVo = TypeOf<typeof HomeAltarPlanNameVo>;
