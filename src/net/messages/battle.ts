/*
 * Describes battles in two forms: the state of a player going into one, and a recorded video with
 * its units and what they did. VideoParam names a video, VideoRecordResult wraps the BattleVideo,
 * and that holds the units of both teams, the monsters and two lists of actions. Actions refer to
 * their targets by int64 ids, the kind of id the units carry. Other message files build on
 * BattlePlayerResult, so a change to its fields reaches them too.
 */
import { bool, type Field, type Fields, int32, int64, list, map, one, type RecordOf } from "../schema/field.ts";
import { type Message, message, provisional, type TypeOf } from "../schema/message.ts";
import { BriefPlayerResult, PlayerFigureInfo } from "./players.ts";

export const BattlePropertySourceResult = message("BattlePropertySourceResult", {
  selfMap: map(1, int32, int64),
  targetMap: map(2, int32, int64),
});
export type BattlePropertySourceResult = TypeOf<typeof BattlePropertySourceResult>;

/**
 * Here masterId is int64, like the ids of the units, while summonerId is int32, like monsterId and
 * partnerId. The two are not interchangeable.
 */
export const BattleVideoSummon = message("BattleVideoSummon", {
  id: int64(1),
  summonerId: int32(2),
  masterId: int64(3),
  propertyMap: map(4, int32, int64),
});
export type BattleVideoSummon = TypeOf<typeof BattleVideoSummon>;

export const VideoParam = message("VideoParam", {
  videoType: int32(1),
  battleId: int64(2),
});
export type VideoParam = TypeOf<typeof VideoParam>;

/**
 * Repeats videoType from VideoParam but not battleId; to match an answer to its request, read
 * battleId from the video inside.
 */
export const VideoRecordResult = message("VideoRecordResult", {
  videoType: int32(1),
  video: one(2, () => BattleVideo),
});
export type VideoRecordResult = TypeOf<typeof VideoRecordResult>;

/**
 * Skill actions and buff actions come in separate lists, so the record by itself gives no order
 * between an entry of one and an entry of the other. Both teams use one unit type, whereas
 * monsters have their own, without level, faction, partners or figure.
 */
export const BattleVideo = message("BattleVideo", {
  battleId: int64(1),
  startTime: int64(2),
  tollgateId: int32(3),
  battleTypeId: int32(4),
  aTeamUnits: list(5, () => BattleVideoPlayerUnit),
  bTeamUnits: list(6, () => BattleVideoPlayerUnit),
  monsterUnits: list(7, () => BattleVideoMonsterUnit),
  winTeam: int32(8),
  skillActions: list(9, () => BattleVideoSkillAction),
  bufEffectActions: list(10, () => BattleVideoBufEffectAction),
});
export type BattleVideo = TypeOf<typeof BattleVideo>;

export const BattleVideoPlayerUnit = message("BattleVideoPlayerUnit", {
  id: int64(1),
  level: int32(2),
  factionId: int32(3),
  propertyMap: map(4, int32, int64),
  activeSkills: list(5, () => BattleVideoActiveSkill),
  passiveSkills: list(6, () => BattleVideoPassiveSkill),
  buffStates: list(7, int32),
  partners: list(8, () => BattleVideoPartner),
  playerFigure: one(9, () => PlayerFigureInfo),
  gender: int32(10),
});
export type BattleVideoPlayerUnit = TypeOf<typeof BattleVideoPlayerUnit>;

export const BattleVideoActiveSkill = provisional("BattleVideoActiveSkill", {
  id: int32(1),
  level: int32(2),
});
export type BattleVideoActiveSkill = TypeOf<typeof BattleVideoActiveSkill>;

export const BattleVideoPassiveSkill = provisional("BattleVideoPassiveSkill", {
  id: int32(1),
  level: int32(2),
});
export type BattleVideoPassiveSkill = TypeOf<typeof BattleVideoPassiveSkill>;

/**
 * The int64 id and the int32 partnerId are separate values, so a lookup has to use the one whose
 * kind it expects.
 */
export const BattleVideoPartner = provisional("BattleVideoPartner", {
  id: int64(1),
  partnerId: int32(2),
  level: int32(3),
  fieldId: int32(4),
});
export type BattleVideoPartner = TypeOf<typeof BattleVideoPartner>;

export const BattleVideoMonsterUnit = message("BattleVideoMonsterUnit", {
  id: int64(1),
  monsterId: int32(2),
  propertyMap: map(3, int32, int64),
  activeSkills: list(4, () => BattleVideoActiveSkill),
  passiveSkills: list(5, () => BattleVideoPassiveSkill),
});
export type BattleVideoMonsterUnit = TypeOf<typeof BattleVideoMonsterUnit>;

/**
 * Kept apart from the message so that the interface below can take its types from here. Number 4
 * is left out on purpose: strikeBack fills it, and a new field must not claim it.
 */
const skillActionFields = {
  actionId: int64(1),
  timeShift: int64(2),
  skillId: int32(3),
  targetStates: list(5, () => BattleVideoTargetState),
  comboStates: list(6, () => BattleVideoTargetState),
};
/** The one message that holds another of its kind, so its type must be written out. */
export interface BattleVideoSkillAction extends RecordOf<typeof skillActionFields> {
  /**
   * Absent when nothing struck back, which is what ends the nesting. The type sets no limit on
   * depth, so code that walks the chain has to stop at undefined.
   */
  strikeBack?: BattleVideoSkillAction;
}
/**
 * Both annotations are needed. Without them TypeScript would have to infer strikeBack from
 * BattleVideoSkillAction, whose own type depends on strikeBack, and would report a circular type.
 * The arrow function also puts off reading the const, which isn't set until the next statement.
 */
const strikeBack: Field<BattleVideoSkillAction> = one(4, (): Message<Fields> => BattleVideoSkillAction);
/**
 * A field added to skillActionFields reaches this message and the interface together. A change to
 * strikeBack has to be made by hand in the interface and in the field above.
 */
export const BattleVideoSkillAction = message("BattleVideoSkillAction", { ...skillActionFields, strikeBack });

/**
 * Serves both targetStates and comboStates of a skill action. Buffs are given as changes, added
 * and removed, while buffStates of a player unit lists them outright; a replay has to apply the
 * one to the other.
 */
export const BattleVideoTargetState = message("BattleVideoTargetState", {
  targetId: int64(1),
  hp: int64(2),
  crit: bool(3),
  dodge: bool(4),
  dead: bool(5),
  fly: bool(6),
  addBuff: list(7, int32),
  removeBuff: list(8, int32),
  round: int32(9),
});
export type BattleVideoTargetState = TypeOf<typeof BattleVideoTargetState>;

export const BattleVideoBufEffectAction = message("BattleVideoBufEffectAction", {
  actionId: int64(1),
  effectTi: int64(2),
  removeBuff: list(3, int32),
  buffEffectStates: list(4, () => BattleVideoBuffEffectState),
});
export type BattleVideoBufEffectAction = TypeOf<typeof BattleVideoBufEffectAction>;

export const BattleVideoBuffEffectState = provisional("BattleVideoBuffEffectState", {});
export type BattleVideoBuffEffectState = TypeOf<typeof BattleVideoBuffEffectState>;

export const BattlePlayerResultList = provisional("BattlePlayerResultList", {
  battlePlayerResults: list(1, () => BattlePlayerResult),
});
export type BattlePlayerResultList = TypeOf<typeof BattlePlayerResultList>;

/**
 * Skills are int32 maps here but lists of id and level messages in BattleVideoPlayerUnit, so code
 * written for one form can't read the other. The arena and copy messages nest this record, which
 * makes its field numbers part of theirs.
 */
export const BattlePlayerResult = message("BattlePlayerResult", {
  briefPlayer: one(1, () => BriefPlayerResult),
  factionId: int32(2),
  basicProperty: map(3, int32, int64),
  activeSkill: map(4, int32, int32),
  passiveSkill: map(5, int32, int32),
  partnerMap: map(6, int32, int32),
  figureInfo: one(7, () => PlayerFigureInfo),
});
export type BattlePlayerResult = TypeOf<typeof BattlePlayerResult>;

export const BattlePropertySourceVo = provisional("BattlePropertySourceVo", {});
export type BattlePropertySourceVo = TypeOf<typeof BattlePropertySourceVo>;
