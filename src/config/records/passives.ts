/*
 * Models passive skills as data. A PassiveSkill lists keys of PassiveSkillConfig records, and each
 * config combines a launch timing, a list of launch conditions and an optional logic parameter.
 * Conditions and parameters come in many shapes, so each shape has its own class and the two
 * families gather them. Because the families and the config use those classes as values during
 * module load, the order is shapes first, then families, then PassiveSkillConfig.
 */
import { family, record } from "../record.ts";
import { bool, float, int, keyOf, list, long, optional, ref, string, type ValueOf } from "../schema.ts";
import { Vector2 } from "./beans.ts";

/**
 * configs stores keys, not nested configs, so PassiveSkillConfig can be declared further down and
 * one config can be listed by several skills.
 */
export class PassiveSkill extends record({
  id: int,
  nameId: ref("Language"),
  descId: ref("Language"),
  descParms: list(string),
  icon: string,
  quality: int,
  configs: list(keyOf("PassiveSkillConfig")),
}) {}

/**
 * Plain object of shared fields, not a record of its own. Spreading it puts target first in every
 * launch condition: PassiveLaunchCon04 ends up with target, buffType, buffClassfiyId, buffIds, in
 * that order. A field added here reaches all the conditions.
 */
const passiveLaunchCon = { target: int };

export class PassiveLaunchCon01 extends record({ ...passiveLaunchCon, rate: int }) {}

export class PassiveLaunchCon02 extends record({ ...passiveLaunchCon, skills: list(int) }) {}

/**
 * value is an int here but a long in PassiveLaunchCon15, so the two should not share code that
 * assumes one numeric type.
 */
export class PassiveLaunchCon03 extends record({
  ...passiveLaunchCon,
  compareTarget: int,
  value: int,
  greater: bool,
}) {}

export class PassiveLaunchCon04 extends record({
  ...passiveLaunchCon,
  buffType: int,
  buffClassfiyId: int,
  buffIds: list(int),
}) {}

export class PassiveLaunchCon05 extends record({ ...passiveLaunchCon, type: list(int), count: int }) {}

export class PassiveLaunchCon06 extends record({ ...passiveLaunchCon, time: float }) {}

export class PassiveLaunchCon07 extends record({
  ...passiveLaunchCon,
  checkLinkedPartner: bool,
  type: list(int),
  ids: list(int),
}) {}

export class PassiveLaunchCon08 extends record({ ...passiveLaunchCon, type: list(int) }) {}

export class PassiveLaunchCon09 extends record({ ...passiveLaunchCon, type: list(int) }) {}

/**
 * Buffs to include and buffs to exclude are separate required lists; PassiveLaunchCon11 uses the
 * same pairing for passive ids.
 */
export class PassiveLaunchCon10 extends record({
  ...passiveLaunchCon,
  buffIds: list(int),
  excludeBuffIds: list(int),
}) {}

export class PassiveLaunchCon11 extends record({
  ...passiveLaunchCon,
  passiveIds: list(int),
  excludePassiveIds: list(int),
}) {}

export class PassiveLaunchCon12 extends record({ ...passiveLaunchCon, types: list(int) }) {}

export class PassiveLaunchCon13 extends record({ ...passiveLaunchCon, times: int }) {}

export class PassiveLaunchCon14 extends record({ ...passiveLaunchCon, haveBoss: bool }) {}

export class PassiveLaunchCon15 extends record({
  ...passiveLaunchCon,
  value: long,
  increase: bool,
  isMaxHpPerc: bool,
}) {}

/**
 * The shorthand keys make each class name the key passed to family, so renaming a class also
 * changes its key here. The "battle" tag is used by PassiveLogicParam and EnhanceLogic too, and
 * therefore does not identify this family by itself.
 */
export const PassiveLaunchCon = family("battle", {
  PassiveLaunchCon01,
  PassiveLaunchCon02,
  PassiveLaunchCon03,
  PassiveLaunchCon04,
  PassiveLaunchCon05,
  PassiveLaunchCon06,
  PassiveLaunchCon07,
  PassiveLaunchCon08,
  PassiveLaunchCon09,
  PassiveLaunchCon10,
  PassiveLaunchCon11,
  PassiveLaunchCon12,
  PassiveLaunchCon13,
  PassiveLaunchCon14,
  PassiveLaunchCon15,
});
/**
 * Shares its name with the const on purpose of use: list(PassiveLaunchCon) takes the value,
 * annotations take the type, and one import brings both. Being derived, it needs no second list of
 * members.
 */
export type PassiveLaunchCon = ValueOf<typeof PassiveLaunchCon>;

export class PassiveLogicParam02 extends record({ buffId: ref("BattleBuff"), targetType: int, duration: float }) {}

export class PassiveLogicParam03 extends record({ target: int, type: int, mode: int, valueFormula: string }) {}

export class PassiveLogicParam04 extends record({ randomEquipped: bool, skillId: ref("ActiveSkill") }) {}

export class PassiveLogicParam05 extends record({ formula: string }) {}

/**
 * Has no fields, so the class itself is the only information it carries. The same holds for 16, 17
 * and 18; merging them would lose the distinction.
 */
export class PassiveLogicParam06 extends record({}) {}

export class PassiveLogicParam07 extends record({ target: int, formula: string }) {}

export class PassiveLogicParam08 extends record({ targetType: int, buffType: int, classifyNumber: int }) {}

export class PassiveLogicParam09 extends record({ formula: string }) {}

export class PassiveLogicParam10 extends record({ perc: int }) {}

export class PassiveLogicParam11 extends record({ back: float }) {}

export class PassiveLogicParam12 extends record({ numRange: Vector2, damagePerc: int }) {}

/**
 * numRange reuses Vector2 as a pair of numbers, not as a position.
 */
export class PassiveLogicParam13 extends record({ target: int, type: int, value: long, isPerc: bool }) {}

export class PassiveLogicParam14 extends record({ time: float, mode: int }) {}

/**
 * value is a string here, unlike the long in PassiveLogicParam13, even though both sit beside an
 * isPerc flag.
 */
export class PassiveLogicParam15 extends record({
  team: int,
  partnerType: list(int),
  type: int,
  value: string,
  isPerc: bool,
}) {}

export class PassiveLogicParam16 extends record({}) {}

export class PassiveLogicParam17 extends record({}) {}

export class PassiveLogicParam18 extends record({}) {}

/**
 * Membership runs from 02 to 18. The numbers are part of the keys, so do not renumber the classes
 * to start at 01.
 */
export const PassiveLogicParam = family("battle", {
  PassiveLogicParam02,
  PassiveLogicParam03,
  PassiveLogicParam04,
  PassiveLogicParam05,
  PassiveLogicParam06,
  PassiveLogicParam07,
  PassiveLogicParam08,
  PassiveLogicParam09,
  PassiveLogicParam10,
  PassiveLogicParam11,
  PassiveLogicParam12,
  PassiveLogicParam13,
  PassiveLogicParam14,
  PassiveLogicParam15,
  PassiveLogicParam16,
  PassiveLogicParam17,
  PassiveLogicParam18,
});
export type PassiveLogicParam = ValueOf<typeof PassiveLogicParam>;

/**
 * logicParam may be absent, so check for it before reading its fields. logicId and the parameter's
 * class are stored separately, and nothing in this record forces them to agree. launchConditions
 * is a list, so one config can mix different condition classes.
 */
export class PassiveSkillConfig extends record({
  id: int,
  launchTiming: int, // PassiveLaunchTimingEnum
  launchConditions: list(PassiveLaunchCon),
  logicId: int,
  logicParam: optional(PassiveLogicParam),
}) {}
