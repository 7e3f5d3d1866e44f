/*
 * Declares the wire shapes for a park: its full state, a reduced view that adds a player, and
 * messages for parking, battles, adornments, logs and player lists. Both views embed the same area
 * message, whose map holds the individual spaces. Parked records are a separate shape, kept in a
 * map of the full state and also sent singly in results and rewards. Logs and searches group
 * smaller records into lists.
 */
import { bool, int32, int64, list, map, one, string } from "../schema/field.ts";
import { message, provisional, type TypeOf } from "../schema/message.ts";
import { BattlePlayerResult } from "./battle.ts";
import { BriefPlayerResult, PlayerFigureInfo } from "./players.ts";

/**
 * parkedMap and parkTimeMap share a key type but not a value type: one yields messages, the other
 * bare bigints. lastParkTimes is a list, so finding a player's entry takes a scan, and nothing in
 * the shape rules out two entries for one player.
 */
export const HomeParkInfoDto = message("HomeParkInfoDto", {
  area: one(1, () => HomeParkAreaDto),
  parkedMap: map(2, int32, () => HomeParkedDto),
  parkTimeMap: map(3, int32, int64),
  lastParkTimes: list(4, () => HomeParkLastParkDto),
  name: string(5),
  adornMap: map(6, int32, () => HomeParkAdornPosDto),
  hasAdornMap: map(7, int32, () => HomeParkAdornItemDto),
  management: one(8, () => HomeParkManagementDto),
  debuffLayer: int32(9),
  debuffBeginTime: int64(10),
  lastDebuffRecoverTime: int64(11),
  collectIds: list(12, int64),
});
export type HomeParkInfoDto = TypeOf<typeof HomeParkInfoDto>;

/**
 * Embedded in both HomeParkInfoDto and HomeParkBriefInfoDto, so a change here alters the full and
 * the reduced view together.
 */
export const HomeParkAreaDto = message("HomeParkAreaDto", {
  spaceMap: map(1, int32, () => HomeParkSpaceDto),
  propertyMap: map(2, int32, int64),
});
export type HomeParkAreaDto = TypeOf<typeof HomeParkAreaDto>;

/**
 * Player ids are bigints, so comparing one with the number 0 by strict equality is false even for
 * 0n. Note that management is an int32 here, whereas the field of the same name in HomeParkInfoDto
 * is a nested message.
 */
export const HomeParkSpaceDto = message("HomeParkSpaceDto", {
  id: int32(1),
  playerId: int64(2),
  mountId: int32(3),
  parkBeginTime: int64(4),
  defencePlayerId: int64(5),
  maxHp: int64(6),
  hp: int64(7),
  debuffLayer: int32(8),
  lastDebuffRecoverTime: int64(9),
  robProtectMin: int32(10),
  robbingPlayerId: int64(11),
  robbingBeginTime: int64(12),
  robedIds: list(13, int64),
  defencePlayer: one(14, () => BriefPlayerResult),
  defencePlayerFigure: one(15, () => PlayerFigureInfo),
  defenceFamilyName: string(16),
  parkPlayer: one(17, () => BriefPlayerResult),
  management: int32(18),
});
export type HomeParkSpaceDto = TypeOf<typeof HomeParkSpaceDto>;

/**
 * hp and maxHp are bigints, and bigint division drops the fraction: 50n / 100n is 0n. Scale first
 * to get a percentage, as in 50n * 100n / 100n, which is 50n, or convert both to numbers.
 */
export const HomeParkedDto = message("HomeParkedDto", {
  id: int32(1),
  playerId: int64(2),
  publicId: int32(3),
  spaceId: int32(4),
  beginTime: int64(5),
  maxHp: int64(6),
  hp: int64(7),
  reward: map(8, int32, int64),
  rateReward: map(9, int32, int64),
});
export type HomeParkedDto = TypeOf<typeof HomeParkedDto>;

export const HomeParkLastParkDto = provisional("HomeParkLastParkDto", {
  playerId: int64(1),
  publicId: int32(2),
  lastParkTime: int64(3),
});
export type HomeParkLastParkDto = TypeOf<typeof HomeParkLastParkDto>;

/**
 * Coordinates are int32, so a fractional screen position has to be rounded before it is put here
 * or in HomeParkAdornUseVo.
 */
export const HomeParkAdornPosDto = provisional("HomeParkAdornPosDto", {
  id: int32(1),
  posX: int32(2),
  posY: int32(3),
});
export type HomeParkAdornPosDto = TypeOf<typeof HomeParkAdornPosDto>;

/**
 * A message around a single number: hasAdornMap therefore yields objects, and the value is read as
 * get(id)?.star, with undefined for an absent key.
 */
export const HomeParkAdornItemDto = provisional("HomeParkAdornItemDto", {
  star: int32(1),
});
export type HomeParkAdornItemDto = TypeOf<typeof HomeParkAdornItemDto>;

export const HomeParkManagementDto = provisional("HomeParkManagementDto", {
  open: bool(1),
  cond: int32(2),
  percent: int32(3),
});
export type HomeParkManagementDto = TypeOf<typeof HomeParkManagementDto>;

/**
 * Shares field names with HomeParkInfoDto but not numbers: name is 2 here and 5 there. Bytes of
 * one view can't be decoded with the other's declaration.
 */
export const HomeParkBriefInfoDto = message("HomeParkBriefInfoDto", {
  area: one(1, () => HomeParkAreaDto),
  name: string(2),
  adornMap: map(3, int32, () => HomeParkAdornPosDto),
  managementPercent: int32(4),
  player: one(5, () => BriefPlayerResult),
  publicId: int32(6),
});
export type HomeParkBriefInfoDto = TypeOf<typeof HomeParkBriefInfoDto>;

export const HomeParkVo = message("HomeParkVo", {
  mountId: int32(1),
  targetPlayerId: int64(2),
  publicId: int32(3),
  spaceId: int32(4),
  payManagement: bool(5),
  replaceDefence: bool(6),
});
export type HomeParkVo = TypeOf<typeof HomeParkVo>;

export const HomeParkBattleBeginResult = message("HomeParkBattleBeginResult", {
  debuffLayer: int32(1),
  battlePlayerResult: one(2, () => BattlePlayerResult),
  defenceHp: int64(3),
  defenceDebuffLayer: int32(4),
  canWin: bool(5),
});
export type HomeParkBattleBeginResult = TypeOf<typeof HomeParkBattleBeginResult>;

/**
 * robReward holds int32 values, so numbers, while reward and rateReward in HomeParkedDto hold
 * bigints. Adding amounts from both needs a conversion first.
 */
export const HomeParkBattleDoneResult = message("HomeParkBattleDoneResult", {
  debuffLayer: int32(1),
  debuffBeginTime: int64(2),
  lastDebuffRecoverTime: int64(3),
  robReward: map(4, int32, int32),
});
export type HomeParkBattleDoneResult = TypeOf<typeof HomeParkBattleDoneResult>;

export const HomeParkAdornUseVo = provisional("HomeParkAdornUseVo", {
  adornId: int32(1),
  use: bool(2),
  posX: int32(3),
  posY: int32(4),
});
export type HomeParkAdornUseVo = TypeOf<typeof HomeParkAdornUseVo>;

export const HomeParkBattleParam = provisional("HomeParkBattleParam", {
  parkPlayerId: int64(1),
  publicId: int32(2),
  spaceId: int32(3),
  hp: int64(4),
});
export type HomeParkBattleParam = TypeOf<typeof HomeParkBattleParam>;

export const HomeParkCollectVo = provisional("HomeParkCollectVo", {
  playerId: int64(1),
  collect: bool(2),
});
export type HomeParkCollectVo = TypeOf<typeof HomeParkCollectVo>;

export const HomeParkLogsDto = provisional("HomeParkLogsDto", {
  logItems: list(1, () => HomeParkLogItemDto),
  targetPlayers: list(2, () => BriefPlayerResult),
});
export type HomeParkLogsDto = TypeOf<typeof HomeParkLogsDto>;

/**
 * Holds just the target's id; the display data comes in the targetPlayers list of HomeParkLogsDto,
 * which can be searched by BriefPlayerResult.id.
 */
export const HomeParkLogItemDto = message("HomeParkLogItemDto", {
  type: int32(1),
  time: int64(2),
  targetPlayerId: int64(3),
  rateReward: map(4, int32, int64),
  content: string(5),
});
export type HomeParkLogItemDto = TypeOf<typeof HomeParkLogItemDto>;

export const HomeParkResult = provisional("HomeParkResult", {
  parked: one(1, () => HomeParkedDto),
});
export type HomeParkResult = TypeOf<typeof HomeParkResult>;

export const HomeParkSearchDto = provisional("HomeParkSearchDto", {
  refreshTime: int64(1),
  idle: one(2, () => HomeParkPlayersDto),
  collect: one(3, () => HomeParkPlayersDto),
});
export type HomeParkSearchDto = TypeOf<typeof HomeParkSearchDto>;

/**
 * List wrapper that HomeParkSearchDto uses twice, so its idle and collect groups can be handled by
 * the same code.
 */
export const HomeParkPlayersDto = provisional("HomeParkPlayersDto", {
  players: list(1, () => HomeParkPlayerDto),
});
export type HomeParkPlayersDto = TypeOf<typeof HomeParkPlayersDto>;

export const HomeParkPlayerDto = message("HomeParkPlayerDto", {
  briefPlayerResult: one(1, () => BriefPlayerResult),
  propertyMap: map(2, int32, int64),
  full: bool(3),
});
export type HomeParkPlayerDto = TypeOf<typeof HomeParkPlayerDto>;

export const HomeParkSpaceQuitDto = provisional("HomeParkSpaceQuitDto", {
  belongPlayerId: int64(1),
  publicId: int32(2),
});
export type HomeParkSpaceQuitDto = TypeOf<typeof HomeParkSpaceQuitDto>;

export const HomeParkedRewardDto = provisional("HomeParkedRewardDto", {
  parked: one(1, () => HomeParkedDto),
  parkMill: int64(2),
});
export type HomeParkedRewardDto = TypeOf<typeof HomeParkedRewardDto>;
