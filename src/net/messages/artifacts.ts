/*
 * Describes the records for artifacts, their stones and an artifact copy, both the results that
 * report state and the params that ask for a change. Owned things arrive as maps rather than
 * lists: stones under int64 keys, artifacts under int32 keys. The element messages stand below the
 * results that hold them, which works because they are looked up through arrow functions.
 */
import { bool, int32, int64, list, map, one } from "../schema/field.ts";
import { message, provisional, type TypeOf } from "../schema/message.ts";
import { PropParam } from "./common.ts";

/**
 * The values of wearStone are int64, the same kind as the keys of hasStone and the id of a stone.
 * Its keys are int32, so the two maps are not keyed alike and can't be looked up with the same
 * value.
 */
export const ArtifactEmbedInfoResult = message("ArtifactEmbedInfoResult", {
  hasStone: map(1, int64, () => ArtifactStoneElementResult),
  wearStone: map(2, int32, int64),
});
export type ArtifactEmbedInfoResult = TypeOf<typeof ArtifactEmbedInfoResult>;

/**
 * A stone has both an int64 id and an int32 cfgId. Two stones may thus share a cfgId and still be
 * told apart, so stones should be tracked by id.
 */
export const ArtifactStoneElementResult = message("ArtifactStoneElementResult", {
  id: int64(1),
  level: int32(2),
  cfgId: int32(3),
  levelExp: int32(4),
  ifLock: bool(5),
  mainPropertyIndex: int32(6),
  subProperty: map(7, int32, int32),
});
export type ArtifactStoneElementResult = TypeOf<typeof ArtifactStoneElementResult>;

/**
 * Carries hasStone under the same number and element type as ArtifactEmbedInfoResult, but no
 * wearStone. A receiver can't learn from this record which stones are worn.
 */
export const ArtifactStoneUpResult = message("ArtifactStoneUpResult", {
  hasStone: map(1, int64, () => ArtifactStoneElementResult),
});
export type ArtifactStoneUpResult = TypeOf<typeof ArtifactStoneUpResult>;

/**
 * The first two buff lists hold messages, while buffPresetList holds bare int32 values, so its
 * entries need a lookup elsewhere before they can be shown.
 */
export const ArtifactCopyInfoResult = message("ArtifactCopyInfoResult", {
  passTime: int64(1),
  dayResetCount: int32(2),
  historyFirst: bool(3),
  tollgateId: int32(4),
  reachId: int32(5),
  quickBattle: bool(6),
  fation: int32(7),
  positionNum: int32(8),
  buffList: list(9, () => ArtifactCopyBuffDto),
  buffPrePoolList: list(10, () => ArtifactCopyBuffPoolDto),
  buffPresetList: list(11, int32),
});
export type ArtifactCopyInfoResult = TypeOf<typeof ArtifactCopyInfoResult>;

export const ArtifactCopyBuffDto = provisional("ArtifactCopyBuffDto", {});
export type ArtifactCopyBuffDto = TypeOf<typeof ArtifactCopyBuffDto>;

export const ArtifactCopyBuffPoolDto = provisional("ArtifactCopyBuffPoolDto", {});
export type ArtifactCopyBuffPoolDto = TypeOf<typeof ArtifactCopyBuffPoolDto>;

export const ArtifactInfoResult = message("ArtifactInfoResult", {
  wearId: int32(1),
  hasArtifact: map(2, int32, () => ArtifactElementResult),
  curIdUseSkill: int32(3),
});
export type ArtifactInfoResult = TypeOf<typeof ArtifactInfoResult>;

/**
 * Unlike a stone, an artifact has no int64 id, just its int32 cfgId, which is of the same kind as
 * wearId and the keys of hasArtifact.
 */
export const ArtifactElementResult = provisional("ArtifactElementResult", {
  cfgId: int32(1),
  level: int32(2),
  levelExp: int32(3),
  star: int32(4),
});
export type ArtifactElementResult = TypeOf<typeof ArtifactElementResult>;

export const ArtifactCopyBuffElementResult = provisional("ArtifactCopyBuffElementResult", {});
export type ArtifactCopyBuffElementResult = TypeOf<typeof ArtifactCopyBuffElementResult>;

export const ArtifactCopyReplaceBuffParam = provisional("ArtifactCopyReplaceBuffParam", {});
export type ArtifactCopyReplaceBuffParam = TypeOf<typeof ArtifactCopyReplaceBuffParam>;

export const ArtifactStoneLockParam = provisional("ArtifactStoneLockParam", {});
export type ArtifactStoneLockParam = TypeOf<typeof ArtifactStoneLockParam>;

export const ArtifactStoneUpParam = provisional("ArtifactStoneUpParam", {});
export type ArtifactStoneUpParam = TypeOf<typeof ArtifactStoneUpParam>;

/**
 * Takes one PropParam, not a list, so a request can name a single prop id with its count.
 */
export const ArtifactUpLevelParam = provisional("ArtifactUpLevelParam", {
  artifactId: int32(1),
  propParam: one(2, () => PropParam),
});
export type ArtifactUpLevelParam = TypeOf<typeof ArtifactUpLevelParam>;
