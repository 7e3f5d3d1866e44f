/*
 * Declares the wire shapes for a farm: a root message gathering land, building, upgrade and status
 * data, plus messages for battles, fertilizing, logs and player lists. A declaration gives a field
 * its wire number and kind, and the type of the same name is derived from it, so editing a field
 * changes the TypeScript shape at once. The land message is shared by the farm's map, the battle
 * outcome and the vegeteal result.
 */
import { bool, int32, int64, list, map, one, string } from "../schema/field.ts";
import { message, provisional, type TypeOf } from "../schema/message.ts";
import { BattlePlayerResult } from "./battle.ts";
import { BriefPlayerResult, BriefStatePlayerResult } from "./players.ts";

/**
 * The arrow functions are required here: the four nested constants are still uninitialised when
 * this statement runs, so naming them directly would throw a ReferenceError while the module
 * loads.
 */
export const HomeFarmDto = message("HomeFarmDto", {
  info: one(1, () => HomeFarmInfoDto),
  extInfo: one(2, () => HomeFarmExtInfoDto),
  buildUpgradeInfo: one(3, () => HomeFarmBuildUpgradeInfoDto),
  addStatus: one(4, () => HomeFarmAddStatusDto),
});
export type HomeFarmDto = TypeOf<typeof HomeFarmDto>;

/**
 * Map keys are int32 and decode to numbers, so get("5") misses where get(5) hits. buildPropertyMap
 * yields bare bigints, while the two maps above it yield nested messages.
 */
export const HomeFarmInfoDto = message("HomeFarmInfoDto", {
  level: int32(1),
  landInfoMap: map(2, int32, () => HomeFarmLandInfoDto),
  buildInfoMap: map(3, int32, () => HomeFarmBuildInfoDto),
  buildPropertyMap: map(4, int32, int64),
});
export type HomeFarmInfoDto = TypeOf<typeof HomeFarmInfoDto>;

/**
 * Time fields are int64 and therefore bigints, while reapYield is a number. Mixing them in
 * arithmetic, as in reapYield + skipTime, throws a TypeError until one side is converted.
 */
export const HomeFarmLandInfoDto = message("HomeFarmLandInfoDto", {
  id: int32(1),
  cropId: int32(2),
  plantBeginTime: int64(3),
  skipTime: int64(4),
  reapYield: int32(5),
  reaped: bool(6),
  vegetealInfo: one(7, () => HomeFarmVegetealInfoDto),
  limitDecTime: int64(8),
});
export type HomeFarmLandInfoDto = TypeOf<typeof HomeFarmLandInfoDto>;

export const HomeFarmVegetealInfoDto = message("HomeFarmVegetealInfoDto", {
  playerId: int64(1),
  playerHp: int64(2),
  beginTime: int64(3),
  drivingPlayerId: int64(4),
  driveBeginTime: int64(5),
  attackPlayerIds: list(6, int64),
  successPlayerId: int64(7),
});
export type HomeFarmVegetealInfoDto = TypeOf<typeof HomeFarmVegetealInfoDto>;

export const HomeFarmBuildInfoDto = provisional("HomeFarmBuildInfoDto", {
  id: int32(1),
  level: int32(2),
});
export type HomeFarmBuildInfoDto = TypeOf<typeof HomeFarmBuildInfoDto>;

/**
 * The two maps have different value types: itemRecoverMap gives bigints and buyCountMap gives
 * numbers. Strict comparison across them fails even for equal amounts, since 1n === 1 is false.
 */
export const HomeFarmExtInfoDto = message("HomeFarmExtInfoDto", {
  itemRecoverMap: map(1, int32, int64),
  vegeteals: list(2, () => HomeFarmVegetealDto),
  buyCountMap: map(3, int32, int32),
});
export type HomeFarmExtInfoDto = TypeOf<typeof HomeFarmExtInfoDto>;

/**
 * Unlike HomeFarmVegetealInfoDto, which is reached through its land, this record names its own
 * land and crop, because it travels in a flat list or on its own in HomeFarmVegetealResult.
 */
export const HomeFarmVegetealDto = provisional("HomeFarmVegetealDto", {
  playerId: int64(1),
  landId: int32(2),
  cropId: int32(3),
  beginTime: int64(4),
});
export type HomeFarmVegetealDto = TypeOf<typeof HomeFarmVegetealDto>;

export const HomeFarmBuildUpgradeInfoDto = provisional("HomeFarmBuildUpgradeInfoDto", {
  buildingId: int32(1),
  beginTime: int64(2),
  skipTime: int64(3),
  familyAssistId: string(4),
});
export type HomeFarmBuildUpgradeInfoDto = TypeOf<typeof HomeFarmBuildUpgradeInfoDto>;

export const HomeFarmAddStatusDto = provisional("HomeFarmAddStatusDto", {
  count: int32(1),
  limit: int32(2),
  beginTime: int64(3),
  durationMills: int64(4),
  addRatio: int32(5),
});
export type HomeFarmAddStatusDto = TypeOf<typeof HomeFarmAddStatusDto>;

/**
 * Field numbers belong to their own message: buildPropertyMap is 3 here but 4 in HomeFarmInfoDto,
 * so these declarations can't be copied across unchanged.
 */
export const HomeFarmBuildUpgradeResultDto = message("HomeFarmBuildUpgradeResultDto", {
  buildUpgradeInfo: one(1, () => HomeFarmBuildUpgradeInfoDto),
  buildInfo: one(2, () => HomeFarmBuildInfoDto),
  buildPropertyMap: map(3, int32, int64),
});
export type HomeFarmBuildUpgradeResultDto = TypeOf<typeof HomeFarmBuildUpgradeResultDto>;

export const HomeFarmBattleBeginDto = provisional("HomeFarmBattleBeginDto", {
  battlePlayerResult: one(1, () => BattlePlayerResult),
  canWin: bool(2),
});
export type HomeFarmBattleBeginDto = TypeOf<typeof HomeFarmBattleBeginDto>;

export const HomeFarmBattleDoneDto = provisional("HomeFarmBattleDoneDto", {
  targetLandInfo: one(1, () => HomeFarmLandInfoDto),
});
export type HomeFarmBattleDoneDto = TypeOf<typeof HomeFarmBattleDoneDto>;

export const HomeFarmBattleParam = provisional("HomeFarmBattleParam", {
  farmPlayerId: int64(1),
  landId: int32(2),
  hp: int64(3),
});
export type HomeFarmBattleParam = TypeOf<typeof HomeFarmBattleParam>;

export const HomeFarmFertilizeParam = provisional("HomeFarmFertilizeParam", {
  farmPlayerId: int64(1),
  landId: int32(2),
  farmItemId: int32(3),
  count: int32(4),
});
export type HomeFarmFertilizeParam = TypeOf<typeof HomeFarmFertilizeParam>;

/**
 * Players travel beside the log items, not inside them. An item's targetPlayerId and
 * BriefPlayerResult.id are both bigints, so they can be matched with strict equality.
 */
export const HomeFarmLogLabelDto = provisional("HomeFarmLogLabelDto", {
  logItems: list(1, () => HomeFarmLogItemDto),
  targetPlayers: list(2, () => BriefPlayerResult),
});
export type HomeFarmLogLabelDto = TypeOf<typeof HomeFarmLogLabelDto>;

export const HomeFarmLogItemDto = provisional("HomeFarmLogItemDto", {
  targetPlayerId: int64(1),
  time: int64(2),
  content: string(3),
});
export type HomeFarmLogItemDto = TypeOf<typeof HomeFarmLogItemDto>;

export const HomeFarmVegetealLabelDto = provisional("HomeFarmVegetealLabelDto", {
  refreshPlayers: one(1, () => HomeFarmPlayersDto),
  emeryPlayers: one(2, () => HomeFarmPlayersDto),
  refreshTime: int64(3),
});
export type HomeFarmVegetealLabelDto = TypeOf<typeof HomeFarmVegetealLabelDto>;

export const HomeFarmPlayersDto = provisional("HomeFarmPlayersDto", {
  players: list(1, () => HomeFarmPlayerDto),
});
export type HomeFarmPlayersDto = TypeOf<typeof HomeFarmPlayersDto>;

export const HomeFarmPlayerDto = provisional("HomeFarmPlayerDto", {
  briefStatePlayerResult: one(1, () => BriefStatePlayerResult),
  vegetealMatureTime: int64(2),
});
export type HomeFarmPlayerDto = TypeOf<typeof HomeFarmPlayerDto>;

export const HomeFarmVegetealResult = provisional("HomeFarmVegetealResult", {
  vegeteal: one(1, () => HomeFarmVegetealDto),
  targetLandInfo: one(2, () => HomeFarmLandInfoDto),
});
export type HomeFarmVegetealResult = TypeOf<typeof HomeFarmVegetealResult>;
