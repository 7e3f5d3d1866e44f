/*
 * Declares the fighting units, their looks and the groups in which monsters come. A monster
 * reaches its model in two steps, characterId_ref and then modelId_ref, while a BattleNpc has
 * modelId_ref itself. Skills and shouts are lists of plain keys that readers look up themselves.
 */
import { record } from "../record.ts";
import { bool, float, int, keyOf, list, optional, ref, string } from "../schema.ts";
import { BattleProperty, BulletAsset, colliderData } from "./beans.ts";

export class Character extends record({
  id: int,
  icon: list(string),
  iconBust: list(string),
  modelId: ref("Model"),
}) {}

export class Model extends record({
  id: int,
  animType: int, // AnimEnum
  assetPath: string,
  assetScale: float,
  uiAssetScale: float,
  collider: colliderData,
}) {}

/**
 * skillAssets is null when absent. The names in the trailing comments on monsterType and
 * monsterType2 aren't checked here: the fields accept whatever int the file holds.
 */
export class Monster extends record({
  id: int,
  nameId: ref("Language"),
  characterId: ref("Character"),
  monsterType: int, // MonsterType
  monsterType2: int, // MonsterType2
  scale: float,
  skillAssets: optional(BulletAsset),
  sprintEffectAsset: string,
  propertyFormula: list(BattleProperty),
  activeSkills: list(keyOf("ActiveSkill")),
  passiveSkills: list(keyOf("PassiveSkill")),
  battleShouts: list(keyOf("BattleShout")),
  exp: int,
}) {}

/**
 * Held in place by MonsterGroup.mons and without a table of its own. m is a Monster key without an
 * m_ref.
 */
export class MonsterData extends record({ m: keyOf("Monster"), c: int, p: int }) {}

/**
 * Also the base of the ten numbered groups below, so a field changed here changes the layout of
 * their tables too. It must stay above them, since extends needs the class at once, whereas refs
 * go by name.
 */
export class MonsterGroup extends record({
  id: int,
  war: int, // WarnType
  del: int,
  time: int,
  monsterSpawnPos: ref("SpawnConfig"),
  fomulaBase: ref("MonsterProperty"),
  fomulaId: ref("MonsterFormulaProperty"),
  mons: list(MonsterData),
}) {}

export class MonsterProperty extends record({ id: int, form: string }) {}

/**
 * The formulas are kept as text; nothing is parsed when a row is declared or typed, so a malformed
 * one passes through here.
 */
export class MonsterFormulaProperty extends record({
  id: int,
  formula1Hp: string,
  formula1Atk: string,
  formula1MoveSpeed: string,
  formula2Hp: string,
  formula2Atk: string,
  formula2MoveSpeed: string,
  formula3Hp: string,
  formula3Atk: string,
  formula3MoveSpeed: string,
  formula4Hp: string,
  formula4Atk: string,
  formula4MoveSpeed: string,
}) {}

export class BattleNpc extends record({
  id: int,
  modelId: ref("Model"),
  scale: float,
  bulletAssets: optional(BulletAsset),
  propertyFormula: list(BattleProperty),
  activeSkills: list(keyOf("ActiveSkill")),
  passiveSkills: list(keyOf("PassiveSkill")),
  battleShouts: list(keyOf("BattleShout")),
}) {}

/**
 * modelId is a keyOf here, not a ref as in BattleNpc: there is no modelId_ref, and code shared
 * between the two can't rely on one.
 */
export class BattleSummoner extends record({
  id: int,
  lifeTime: int,
  modelId: keyOf("Model"),
  split: bool,
  scale: float,
  bulletAssets: optional(BulletAsset),
  hpPercAboutbelongFormula: string,
  speedPercAboutbelongFormula: string,
  atkPercAboutbelongFormula: string,
  overwriteHpFormula: string,
  overwriteSpeedFormula: string,
  overwriteAtkFormula: string,
}) {}

/**
 * An empty subclass gives the table a class of its own while the fields stay declared once, in
 * MonsterGroup.
 */
export class MonsterGroup1 extends MonsterGroup {}

export class MonsterGroup2 extends MonsterGroup {}

export class MonsterGroup3 extends MonsterGroup {}

export class MonsterGroup4 extends MonsterGroup {}

export class MonsterGroup5 extends MonsterGroup {}

export class MonsterGroup6 extends MonsterGroup {}

export class MonsterGroup7 extends MonsterGroup {}

export class MonsterGroup8 extends MonsterGroup {}

export class MonsterGroup9 extends MonsterGroup {}

export class MonsterGroup10 extends MonsterGroup {}
