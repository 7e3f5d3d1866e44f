/*
 * Describes skills from definition to impact. An ActiveSkill may point to an ActiveSkillConfig,
 * which holds the ready, driving and hit stages and names an ActiveSkillHit for the hitter.
 * GenralSkill wraps an active skill with item, quality and power data. The small delay and tween
 * classes are embedded by value, so they come before the configs. SummonSkill extends a class from
 * partners.ts, which therefore has to load first.
 */
import { record } from "../record.ts";
import { bool, float, int, keyOf, list, optional, ref, string } from "../schema.ts";
import { BattlePropertyFormula, colliderData, DelayEffectAsset, ItemDataRate, Vector2 } from "./beans.ts";
import { SummonPartner } from "./partners.ts";

/**
 * configId is both a reference and optional, so a skill can exist without any config and callers
 * must handle that case.
 */
export class ActiveSkill extends record({
  id: int,
  targetType: int,
  effectiveTimes: int,
  effectFactor: string,
  passiveSkills: list(keyOf("PassiveSkill")),
  playTime: int,
  playCdTime: int,
  configId: optional(ref("ActiveSkillConfig")),
  selTargetRounds: int,
  selTargetCount: int,
  damageRadius: int,
  checkTarget: bool,
  nameId: ref("Language"),
  descId: ref("Language"),
  icon: string,
  quality: int,
}) {}

/**
 * Delays here are floats, while playTime, readyWaittime and similar fields are ints. Check the
 * unit of each before adding them together.
 */
export class DelayAnim extends record({ delayTime: float, animName: string }) {}

export class DelayAsset extends record({ delayTime: float, assetPath: string }) {}

export class TweenData extends record({
  mode: int,
  target: Vector2,
  delay: float,
  duration: float,
  easing: string,
  loop: int,
}) {}

export class FlyfeatureData extends record({ mode: int, time: float, delay: float }) {}

/**
 * The prefixes follow the stages: ready, driving, then hit. Effects, sounds and tweens are
 * optional per stage, but the timing ints are required, so a stage can have a duration with
 * nothing to show or play.
 */
export class ActiveSkillConfig extends record({
  id: int,
  readyWaittime: int,
  readyAnimation: optional(DelayAnim),
  readyEffect: optional(DelayEffectAsset),
  readySound: optional(DelayAsset),
  summonerId: keyOf("BattleSummoner"),
  drivingInterval: int,
  drivingSound: optional(DelayAsset),
  drivingAim: bool,
  drivingAutofilpX: bool,
  drivingTween: optional(TweenData),
  drivingAsset: optional(DelayEffectAsset),
  drivingLifetime: int,
  deadTohit: bool,
  drivingFlytype: int,
  drivingFlyparam: float,
  drivingFlyfeature: optional(FlyfeatureData),
  hitVibrate: bool,
  hitEffectAsset: optional(DelayEffectAsset),
  hitSoundAsset: optional(DelayAsset),
  hitterId: keyOf("ActiveSkillHit"),
  posTypeEnum: int,
}) {}

/**
 * Has its own hitVibrate, hitEffectAsset and hitSoundAsset beside those in ActiveSkillConfig. They
 * are separate values, so changing one does not change the other. collider may be absent.
 */
export class ActiveSkillHit extends record({
  id: int,
  effect: optional(DelayEffectAsset),
  sound: optional(DelayAsset),
  hitterTween: optional(TweenData),
  under: bool,
  collider: optional(colliderData),
  waitToHit: int,
  hitterLifetime: int,
  consecutiveInterval: float,
  consecutiveTimes: int,
  hitVibrate: bool,
  hitEffectAsset: optional(DelayEffectAsset),
  hitSoundAsset: optional(DelayAsset),
}) {}

/**
 * skillEffectId links to the ActiveSkill that supplies the battle behavior, so combat values such
 * as damageRadius are found there and not on this record.
 */
export class GenralSkill extends record({
  id: int,
  nameId: ref("Language"),
  icon: string,
  quality: int,
  upgradeItem: ref("GeneralItem"),
  skillEffectId: ref("ActiveSkill"),
  propertyFormula: list(BattlePropertyFormula),
  fightPowerFormula: string,
  obtainType: int,
  composeConsume: int,
  composeItemRate: list(ItemDataRate),
}) {}

export class GenralSkillUpgrade extends record({ id: int, needCount: int }) {}

export class GenralSkillUnlockField extends record({ id: int, needUnlockTollgate: ref("Tollgate") }) {}

export class HandBookSkill extends record({
  id: int,
  nameId: ref("Language"),
  descId: ref("Language"),
  skillId: list(keyOf("GenralSkill")),
  propertyFormula: list(BattlePropertyFormula),
  fightPowerFormula: string,
}) {}

/**
 * Adds nothing of its own, so the draw levels for skills always have the same fields as those for
 * partners. Give it fields here if the two need to differ.
 */
export class SummonSkill extends SummonPartner {}
