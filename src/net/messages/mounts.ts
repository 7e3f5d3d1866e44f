/*
 * Declares the wire shapes for backs, mounts and magic nets. The three root messages follow a
 * common pattern: the current id, upgrade progress and int32-keyed maps of owned or levelled
 * entries. The small records below them fill those maps or the single upgrade field. Numeric
 * fields are int32 throughout, so no bigint handling is needed here.
 */
import { int32, list, map, one } from "../schema/field.ts";
import { message, provisional, type TypeOf } from "../schema/message.ts";

/**
 * Upgrade progress is a map here, whereas MountInfoResult and MagicNetInfoResult have one
 * upgradeInfo message, so code written for those doesn't carry over.
 */
export const BackInfoDto = message("BackInfoDto", {
  curId: int32(1),
  upgradeInfoMap: map(2, int32, () => BackUpgradeDto),
  treeMap: map(3, int32, () => BackTreeItemDto),
  itemMap: map(4, int32, () => BackItemDto),
  unlockHandbooks: list(5, int32),
});
export type BackInfoDto = TypeOf<typeof BackInfoDto>;

export const BackUpgradeDto = provisional("BackUpgradeDto", {
  level: int32(1),
  progress: int32(2),
});
export type BackUpgradeDto = TypeOf<typeof BackUpgradeDto>;

/**
 * Without fields, an entry says nothing beyond being there: use has() or the keys of treeMap, not
 * the value.
 */
export const BackTreeItemDto = provisional("BackTreeItemDto", {});
export type BackTreeItemDto = TypeOf<typeof BackTreeItemDto>;

export const BackItemDto = provisional("BackItemDto", {
  star: int32(1),
});
export type BackItemDto = TypeOf<typeof BackItemDto>;

/**
 * curIdUseSkill is an int32 and not a flag, and it is separate from curId, so the two can differ.
 * empowerFailCount likewise stands apart from the failCount in each MountEmpowerResult.
 */
export const MountInfoResult = message("MountInfoResult", {
  curId: int32(1),
  upgradeInfo: one(2, () => MountUpgradeInfoResult),
  hasSeniorMountMap: map(3, int32, () => MountSeniorInfoResult),
  empowerFieldMap: map(4, int32, () => MountEmpowerResult),
  empowerFailCount: int32(5),
  refitItemMap: map(6, int32, () => MountRefitItemResult),
  curIdUseSkill: int32(7),
});
export type MountInfoResult = TypeOf<typeof MountInfoResult>;

export const MountUpgradeInfoResult = provisional("MountUpgradeInfoResult", {
  upgradeCfgId: int32(1),
  stage: int32(2),
  star: int32(3),
  smithCount: int32(4),
});
export type MountUpgradeInfoResult = TypeOf<typeof MountUpgradeInfoResult>;

export const MountSeniorInfoResult = provisional("MountSeniorInfoResult", {
  id: int32(1),
  quality: int32(2),
  star: int32(3),
});
export type MountSeniorInfoResult = TypeOf<typeof MountSeniorInfoResult>;

export const MountEmpowerResult = provisional("MountEmpowerResult", {
  failCount: int32(1),
  fieldId: int32(2),
  level: int32(3),
});
export type MountEmpowerResult = TypeOf<typeof MountEmpowerResult>;

export const MountRefitItemResult = provisional("MountRefitItemResult", {
  id: int32(1),
  level: int32(2),
  exp: int32(3),
});
export type MountRefitItemResult = TypeOf<typeof MountRefitItemResult>;

export const MagicNetInfoResult = message("MagicNetInfoResult", {
  curId: int32(1),
  upgradeInfo: one(2, () => MagicNetUpgradeInfoResult),
  hasSeniorMap: map(3, int32, () => MagicNetSeniorInfoResult),
  curIdUseSkill: int32(4),
});
export type MagicNetInfoResult = TypeOf<typeof MagicNetInfoResult>;

export const MagicNetUpgradeInfoResult = provisional("MagicNetUpgradeInfoResult", {
  level: int32(1),
  smithCount: int32(2),
});
export type MagicNetUpgradeInfoResult = TypeOf<typeof MagicNetUpgradeInfoResult>;

/**
 * Same fields and numbers as MountSeniorInfoResult, but a separate declaration: a field added to
 * one doesn't appear in the other.
 */
export const MagicNetSeniorInfoResult = provisional("MagicNetSeniorInfoResult", {
  id: int32(1),
  quality: int32(2),
  star: int32(3),
});
export type MagicNetSeniorInfoResult = TypeOf<typeof MagicNetSeniorInfoResult>;
