/*
 * Declares the record classes for artifacts, their upgrades, and the stones and suits that go with
 * them. Bonuses are lists of BattlePropertyFormula, whose amounts are formula strings rather than
 * numbers. Stones and suits share a suitId, but it is a plain int on both sides, so the schema
 * does not enforce that they match.
 */
import { record } from "../record.ts";
import { int, list, optional, ref, string } from "../schema.ts";
import { BattlePropertyFormula, BulletAsset, DressAsset, IntervalData, ItemData } from "./beans.ts";

/**
 * Despite their plural names, wearPassives is a single reference and atkbulletAssets a single
 * BulletAsset that may be absent.
 */
export class Artifact extends record({
  id: int,
  nameId: ref("Language"),
  icon: string,
  mainIcon: string,
  dress: DressAsset,
  atkbulletAssets: optional(BulletAsset),
  quality: int,
  type: int, // ArtifactType
  unlockCondition: int,
  itemStarCondition: ref("GeneralItem"),
  holdProperties: list(BattlePropertyFormula),
  fightPowerFormula: string,
  wearPassives: ref("PassiveSkill"),
}) {}

export class ArtifactUpGrade extends record({
  id: int,
  itemData: optional(ItemData),
  propertyFormula: list(BattlePropertyFormula),
  propertyFormulaHigh: list(BattlePropertyFormula),
  fightPower: int,
}) {}

export class ArtifactUpStar extends record({ id: int, count: int }) {}

export class ArtifactStone extends record({
  id: int,
  nameId: ref("Language"),
  icon: string,
  suitId: int,
  part: int,
  quality: int,
  item: ref("GeneralItem"),
  properties: list(BattlePropertyFormula),
  fightPowerFormula: string,
}) {}

/**
 * There is no id field here, so code that expects one on every record cannot handle this class; lv
 * and quality are what describe a row.
 */
export class ArtifactStoneGrade extends record({ lv: int, quality: int, needExp: int, convertExp: int }) {}

export class ArtifactStoneSubProperty extends record({ id: int, initProperty: IntervalData, strongValue: int }) {}

export class ArtifactSuit extends record({
  suitId: int,
  suitNum: int,
  nameId: ref("Language"),
  desc: ref("Language"),
  properties: list(BattlePropertyFormula),
}) {}
