/*
 * Describes the records of a contest over parking areas between servers: the state of attack and
 * defence, the areas with their spaces, battles, and rankings. CrossParkRes gathers a player's
 * view, with one CrossParkStateDto for each side and the parked mount. Areas appear in brief form
 * with counts and in full form with a map of spaces. Points in time are int64 fields throughout,
 * while ids, counts and ranks are int32.
 */
import { bool, float, int32, int64, list, map, one } from "../schema/field.ts";
import { message, provisional, type TypeOf } from "../schema/message.ts";
import { BriefPlayerResult, PlayerFigureInfo } from "./players.ts";

/**
 * Kills in defence and attack are counted separately, and no total is sent; a display that wants
 * one has to add the two.
 */
export const CrossParkLabelDto = message("CrossParkLabelDto", {
  serverList: list(1, () => CrossParkServerEntry),
  serverRank: int32(2),
  playerDefenseKill: int32(3),
  playerAttackKill: int32(4),
  robRecordList: list(5, () => CrossParkRobRecord),
});
export type CrossParkLabelDto = TypeOf<typeof CrossParkLabelDto>;

export const CrossParkServerEntry = provisional("CrossParkServerEntry", {});
export type CrossParkServerEntry = TypeOf<typeof CrossParkServerEntry>;

export const CrossParkRobRecord = provisional("CrossParkRobRecord", {});
export type CrossParkRobRecord = TypeOf<typeof CrossParkRobRecord>;

/**
 * The own entry has the same type as those in list but a field to itself, so it can be shown even
 * when list doesn't contain it.
 */
export const CrossParkPlayerRankDto = message("CrossParkPlayerRankDto", {
  list: list(1, () => CrossParkPlayerRankEntry),
  self: one(2, () => CrossParkPlayerRankEntry),
  topFigureList: list(3, () => PlayerFigureInfo),
});
export type CrossParkPlayerRankDto = TypeOf<typeof CrossParkPlayerRankDto>;

export const CrossParkPlayerRankEntry = provisional("CrossParkPlayerRankEntry", {});
export type CrossParkPlayerRankEntry = TypeOf<typeof CrossParkPlayerRankEntry>;

/**
 * Both sides share one message type, so just the numbers 1 and 2 tell defence from attack;
 * swapping them would still decode and type-check.
 */
export const CrossParkRes = message("CrossParkRes", {
  defenseState: one(1, () => CrossParkStateDto),
  attackState: one(2, () => CrossParkStateDto),
  parked: one(3, () => CrossParkedDto),
  lastDefenseTopTime: int64(4),
  lastParkOverTime: int64(5),
});
export type CrossParkRes = TypeOf<typeof CrossParkRes>;

/**
 * Of the fields in this message hpPercent alone is a float, so a comparison with an exact value
 * may fail after the round trip.
 */
export const CrossParkStateDto = message("CrossParkStateDto", {
  serverId: int32(1),
  areaId: int32(2),
  hpPercent: float(3),
  buffLayer: int32(4),
  lastBuffRecoverTime: int64(5),
  nextOptTime: int64(6),
});
export type CrossParkStateDto = TypeOf<typeof CrossParkStateDto>;

/**
 * The three maps have the same key and value kinds and differ just by their numbers, 5, 6 and 7.
 * Exchanging two of them would raise no error and would mix properties with rewards. The place is
 * given by areaId and spaceId together.
 */
export const CrossParkedDto = message("CrossParkedDto", {
  mountId: int32(1),
  areaId: int32(2),
  spaceId: int32(3),
  beginTime: int64(4),
  propertyMap: map(5, int32, int64),
  reward: map(6, int32, int64),
  rateReward: map(7, int32, int64),
});
export type CrossParkedDto = TypeOf<typeof CrossParkedDto>;

/**
 * Keys of spaceMap are int32, the same kind as spaceId in CrossParkedDto. Being a map, it may have
 * gaps, so don't treat it as an array of places.
 */
export const CrossParkAreaDto = message("CrossParkAreaDto", {
  spaceMap: map(1, int32, () => CrossParkSpaceDto),
  topFigureList: list(2, () => CrossParkAreaTopFigureDto),
});
export type CrossParkAreaDto = TypeOf<typeof CrossParkAreaDto>;

export const CrossParkSpaceDto = provisional("CrossParkSpaceDto", {});
export type CrossParkSpaceDto = TypeOf<typeof CrossParkSpaceDto>;

export const CrossParkAreaTopFigureDto = provisional("CrossParkAreaTopFigureDto", {});
export type CrossParkAreaTopFigureDto = TypeOf<typeof CrossParkAreaTopFigureDto>;

/**
 * Attacker and defender each have a player and a buff layer, in pairs at 1 and 2, then 3 and 4.
 */
export const CrossParkBattleDto = message("CrossParkBattleDto", {
  attackPlayer: one(1, () => BriefPlayerResult),
  attackBuffLayer: int32(2),
  defensePlayer: one(3, () => BriefPlayerResult),
  defenseBuffLayer: int32(4),
  beginTime: int64(5),
});
export type CrossParkBattleDto = TypeOf<typeof CrossParkBattleDto>;

/**
 * Repeats fields 1 to 5 of CrossParkBattleDto exactly and adds the outcome at 6. The tables are
 * written out separately, so a change to the common part has to be made in both.
 */
export const CrossParkBattleRecordDto = message("CrossParkBattleRecordDto", {
  attackPlayer: one(1, () => BriefPlayerResult),
  attackBuffLayer: int32(2),
  defensePlayer: one(3, () => BriefPlayerResult),
  defenseBuffLayer: int32(4),
  beginTime: int64(5),
  attackWin: bool(6),
});
export type CrossParkBattleRecordDto = TypeOf<typeof CrossParkBattleRecordDto>;

/**
 * The area's own number is called id and comes first, while CrossParkStateDto and CrossParkedDto
 * call it areaId and put it at 2.
 */
export const CrossParkBriefAreaDto = message("CrossParkBriefAreaDto", {
  id: int32(1),
  defenseCount: int32(2),
  attackCount: int32(3),
  canAttackTime: int64(4),
  propertyMap: map(5, int32, int64),
});
export type CrossParkBriefAreaDto = TypeOf<typeof CrossParkBriefAreaDto>;

export const CrossParkAttackRes = provisional("CrossParkAttackRes", {});
export type CrossParkAttackRes = TypeOf<typeof CrossParkAttackRes>;

export const CrossParkBattleListDto = provisional("CrossParkBattleListDto", {});
export type CrossParkBattleListDto = TypeOf<typeof CrossParkBattleListDto>;

export const CrossParkBattleRecordListDto = provisional("CrossParkBattleRecordListDto", {});
export type CrossParkBattleRecordListDto = TypeOf<typeof CrossParkBattleRecordListDto>;

export const CrossParkBriefAreaListDto = provisional("CrossParkBriefAreaListDto", {});
export type CrossParkBriefAreaListDto = TypeOf<typeof CrossParkBriefAreaListDto>;

export const CrossParkDefenseRes = provisional("CrossParkDefenseRes", {});
export type CrossParkDefenseRes = TypeOf<typeof CrossParkDefenseRes>;

export const CrossParkDto = provisional("CrossParkDto", {});
export type CrossParkDto = TypeOf<typeof CrossParkDto>;

export const CrossParkQueueListDto = provisional("CrossParkQueueListDto", {});
export type CrossParkQueueListDto = TypeOf<typeof CrossParkQueueListDto>;

export const CrossParkServerRankDto = provisional("CrossParkServerRankDto", {});
export type CrossParkServerRankDto = TypeOf<typeof CrossParkServerRankDto>;
