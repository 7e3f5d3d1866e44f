/*
 * Describes scripted battles. A PlotTollgate names its BattlePlot records by key, and each
 * BattlePlot holds an optional end condition and a list of tracks, where a track is one timed step
 * such as creating a solider, moving it or showing a dialogue. Every track shares startTime and
 * adds its own fields. BattlePlot embeds both families as values, so it has to come after them,
 * while PlotTollgate can stand at the top because it only uses a table name.
 */
import { family, record } from "../record.ts";
import { bool, float, int, keyOf, list, optional, ref, string, type ValueOf } from "../schema.ts";
import { BattleProperty, Map1, Vector2, WaveData } from "./beans.ts";

/**
 * monsterDatas embeds full WaveData values, whereas plots holds only keys that must be looked up.
 */
export class PlotTollgate extends record({
  id: int,
  name: ref("Language"),
  skip: bool,
  skipShowdelay: float,
  sceneMapId: ref("SceneMap"),
  cameraHeight: int,
  monsterDatas: list(WaveData),
  plots: list(keyOf("BattlePlot")),
}) {}

/**
 * Carries no data; choosing this class is the whole condition. EndConditionSoliderDie needs a flag
 * because it concerns one particular solider.
 */
export class EndConditionEnemyClear extends record({}) {}

export class EndConditionSoliderDie extends record({ flag: int }) {}

/**
 * Shares the "bp" tag with BaseTrack, so the tag alone does not tell an end condition from a
 * track. BattlePlot.endCon accepts what is listed here.
 */
export const BaseEndCondition = family("bp", {
  EndConditionEnemyClear,
  EndConditionSoliderDie,
});
export type BaseEndCondition = ValueOf<typeof BaseEndCondition>;

/**
 * Spread first into each track class, which gives all of them startTime as their leading field.
 * Keep new tracks on this pattern, since code handling a BaseTrack can only rely on fields that
 * every member has.
 */
const baseTrack = { startTime: float };

/**
 * Has two separate floats: startTime from the shared fields and time of its own. With startTime
 * 1.5 and time 2, the values stay side by side; neither replaces the other.
 */
export class TrackWaitting extends record({ ...baseTrack, time: float }) {}

/**
 * flag is a plain int that other tracks also carry to name a solider. The schema does not check
 * that it is unique, or that a track using flag 3 comes after one creating flag 3, so plot data
 * must keep that consistent. The ids from fashionId to magicNetId are plain ints too, while
 * propsId is a typed key.
 */
export class TrackCreateSoliderHero extends record({
  ...baseTrack,
  flag: int,
  pos: Vector2,
  initActive: bool,
  team: int,
  factionId: int,
  level: int,
  gender: int,
  propsId: keyOf("MonsterProperty"),
  activeSkills: list(Map1),
  passiveSkills: list(Map1),
  fashionId: int,
  weaponId: int,
  headId: int,
  faceId: int,
  mountId: int,
  artifactId: int,
  foundationId: int,
  magicNetId: int,
}) {}

/**
 * Carries two flags: flag for the partner itself and belongFlag for another solider. Swapping them
 * still fits the schema, since both are ints.
 */
export class TrackCreateSoliderPartner extends record({
  ...baseTrack,
  flag: int,
  belongFlag: int,
  partnerId: ref("Partner"),
  modelId: ref("Model"),
  level: int,
  scale: float,
  pos: Vector2,
  initActive: bool,
}) {}

export class TrackCreateSoliderMonster extends record({ ...baseTrack, flag: int, monsterId: ref("Monster") }) {}

/**
 * Embeds the complete wave, so the track needs no outside wave data.
 */
export class TrackCreateWaveMonster extends record({ ...baseTrack, followFlag: int, wave: WaveData }) {}

/**
 * Holds only waveIndex, so the code running it must find the matching WaveData elsewhere, unlike
 * TrackCreateWaveMonster.
 */
export class TrackCreateIndexWaveMonster extends record({ ...baseTrack, followFlag: int, waveIndex: int }) {}

export class TrackDeleteSolider extends record({ ...baseTrack, flag: int }) {}

export class TrackDieSolider extends record({ ...baseTrack, flag: int }) {}

/**
 * Takes no level, skills or figure ids, in contrast to TrackCreateSoliderHero, so those values
 * have to come from outside the track.
 */
export class TrackCreateSoliderHeroSelf extends record({ ...baseTrack, flag: int, pos: Vector2, initActive: bool }) {}

export class TrackCreateSoliderPartnerSelf extends record({
  ...baseTrack,
  flag: int,
  index: int,
  pos: Vector2,
  initActive: bool,
}) {}

export class TrackActiveSolider extends record({ ...baseTrack, flag: int, active: bool }) {}

/**
 * Repeats the eight figure ids of TrackCreateSoliderHero. A new figure slot has to be added to
 * both classes if it should be settable at creation and on refresh.
 */
export class TrackRefreshHeroFigure extends record({
  ...baseTrack,
  flag: int,
  fashionId: int,
  weaponId: int,
  headId: int,
  faceId: int,
  mountId: int,
  artifactId: int,
  foundationId: int,
  magicNetId: int,
}) {}

export class TrackRefreshProps extends record({ ...baseTrack, flag: int, props: list(BattleProperty) }) {}

/**
 * startCd exists only on the active skill refresh; the passive counterpart below takes just the
 * skill list.
 */
export class TrackRefreshActiveSkill extends record({
  ...baseTrack,
  flag: int,
  activeSkills: list(Map1),
  startCd: bool,
}) {}

export class TrackRefreshPassiveSkill extends record({ ...baseTrack, flag: int, passiveSkills: list(Map1) }) {}

export class TrackSetHpBar extends record({ ...baseTrack, flag: int, active: bool }) {}

export class TrackSetRangeBar extends record({ ...baseTrack, flag: int, active: bool }) {}

/**
 * allow and auto are independent booleans, so all four combinations fit the schema, including auto
 * without allow. TrackOpenAtk has identical fields, and only the class separates skills from
 * attacks.
 */
export class TrackOpenSkill extends record({ ...baseTrack, flag: int, allow: bool, auto: bool }) {}

export class TrackOpenAtk extends record({ ...baseTrack, flag: int, allow: bool, auto: bool }) {}

export class TrackLookAt extends record({ ...baseTrack, flag: int, left: bool }) {}

/**
 * Includes a duration, which TrackSoliderBehaviour_MoveTo lacks; the two are therefore not
 * interchangeable even though both take a flag and a pos.
 */
export class TrackMoveTo extends record({ ...baseTrack, flag: int, pos: Vector2, duration: float }) {}

export class TrackShout extends record({ ...baseTrack, flag: int, languageId: ref("Language"), stayTime: float }) {}

export class TrackAnim extends record({ ...baseTrack, flag: int, animName: string, loop: bool, speed: float }) {}

export class TrackEffect extends record({ ...baseTrack, assetPath: string }) {}

export class TrackSound extends record({ ...baseTrack, assetPath: string }) {}

export class TrackDialogue extends record({ ...baseTrack, dialogueId: ref("Dialogue") }) {}

export class TrackGuide extends record({ ...baseTrack, guideId: ref("Guide") }) {}

export class TrackCreateItem extends record({ ...baseTrack, type: int, pos: Vector2 }) {}

export class TrackTakeItem extends record({ ...baseTrack, type: int }) {}

export class TrackCommonAtk extends record({ ...baseTrack, flag: int }) {}

/**
 * pos and forceHurtfactor are required even when force is false, so plot data has to supply them
 * in either case.
 */
export class TrackDoSkill extends record({
  ...baseTrack,
  flag: int,
  activeSkillId: ref("ActiveSkill"),
  pos: Vector2,
  force: bool,
  forceHurtfactor: float,
}) {}

export class TrackBattlePause extends record({ ...baseTrack, pause: bool }) {}

export class TrackCantDie extends record({ ...baseTrack, flag: int, god: bool }) {}

export class TrackAllMonsterDie extends record({ ...baseTrack, stopLoadline: bool }) {}

export class TrackWarnningTip extends record({ ...baseTrack, type: int }) {}

export class TrackSkillBoxAutoEnable extends record({ ...baseTrack, allow: bool }) {}

export class TrackSoliderBehaviour_MoveTo extends record({ ...baseTrack, flag: int, pos: Vector2 }) {}

/**
 * Aims at another solider through targetFlag instead of a fixed pos, so it depends on two flags
 * being valid.
 */
export class TrackSoliderBehaviour_MoveTo2 extends record({
  ...baseTrack,
  flag: int,
  targetFlag: int,
  stopWall: bool,
}) {}

export class TrackSoliderBehaviour_None extends record({ ...baseTrack, flag: int }) {}

export class TrackTitleText extends record({ ...baseTrack, languageId: ref("Language"), show: bool }) {}

export class TrackGoupPerc extends record({ ...baseTrack, show: bool }) {}

export class TrackWavePerc extends record({ ...baseTrack, show: bool, curWave: int, totalWave: int }) {}

/**
 * A new track class must be added here as well as declared, otherwise BattlePlot.tracks does not
 * cover it. Several members have the same fields, for example TrackDeleteSolider, TrackDieSolider
 * and TrackCommonAtk, so the class has to be kept with the data to tell them apart.
 */
export const BaseTrack = family("bp", {
  TrackWaitting,
  TrackCreateSoliderHero,
  TrackCreateSoliderPartner,
  TrackCreateSoliderMonster,
  TrackCreateWaveMonster,
  TrackCreateIndexWaveMonster,
  TrackDeleteSolider,
  TrackDieSolider,
  TrackCreateSoliderHeroSelf,
  TrackCreateSoliderPartnerSelf,
  TrackActiveSolider,
  TrackRefreshHeroFigure,
  TrackRefreshProps,
  TrackRefreshActiveSkill,
  TrackRefreshPassiveSkill,
  TrackSetHpBar,
  TrackSetRangeBar,
  TrackOpenSkill,
  TrackOpenAtk,
  TrackLookAt,
  TrackMoveTo,
  TrackShout,
  TrackAnim,
  TrackEffect,
  TrackSound,
  TrackDialogue,
  TrackGuide,
  TrackCreateItem,
  TrackTakeItem,
  TrackCommonAtk,
  TrackDoSkill,
  TrackBattlePause,
  TrackCantDie,
  TrackAllMonsterDie,
  TrackWarnningTip,
  TrackSkillBoxAutoEnable,
  TrackSoliderBehaviour_MoveTo,
  TrackSoliderBehaviour_MoveTo2,
  TrackSoliderBehaviour_None,
  TrackTitleText,
  TrackGoupPerc,
  TrackWavePerc,
});
export type BaseTrack = ValueOf<typeof BaseTrack>;

/**
 * tracks can mix any BaseTrack members. The schema does not require them to be sorted by
 * startTime, so do not take list position as proof of time order. endCon may be absent and needs a
 * check before use.
 */
export class BattlePlot extends record({ id: int, endCon: optional(BaseEndCondition), tracks: list(BaseTrack) }) {}
