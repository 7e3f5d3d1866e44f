/*
 * Declares the record classes for the home institute, mining and the altar. Institute entries form
 * a graph and have upgrade rows that refer back to them with a level. Mining rewards are
 * ItemDataFormula, except in the accumulation track, which pays fixed ItemData.
 */
import { record } from "../record.ts";
import { int, keyOf, list, optional, ref, string } from "../schema.ts";
import { GeneralQualityRate, IntervalData, ItemData, ItemDataFormula, Position } from "./beans.ts";

/**
 * Pairs an institute key with a level: id 12 and lv 3 mean institute 12 at level 3. The key is a
 * string target because HomeInstitute is declared below and embeds this class.
 */
export class HomeInstituteLevel extends record({ id: keyOf("HomeInstitute"), lv: int }) {}

/**
 * count is a Position, so it holds x and y floats rather than one number.
 */
export class HomeInstitute extends record({
  id: int,
  nameId: ref("Language"),
  descId: ref("Language"),
  icon: string,
  count: Position,
  nextIds: list(keyOf("HomeInstitute")),
  froms: list(HomeInstituteLevel),
  levelLimit: int,
  logicId: int,
  logicParam: string,
  dataType: int,
  fightPowerFormula: string,
}) {}

/**
 * Has its own id, separate from cfgId, so look rows up by cfgId and lv together when starting from
 * an institute. item may be absent.
 */
export class HomeInstituteUpgrade extends record({
  id: int,
  cfgId: ref("HomeInstitute"),
  lv: int,
  item: optional(ItemData),
  time: int,
}) {}

export class HomeMiningLimitCond extends record({}) {}

export class HomeMining extends record({
  id: int,
  nameId: ref("Language"),
  type: int,
  digCount: int,
  rewards: list(ItemDataFormula),
  rate: int,
  limitCond: list(HomeMiningLimitCond),
  sceneLimit: int,
  border: string,
  icon: string,
}) {}

export class HomeMiningOpt extends record({ id: int, itemId: ref("GeneralItem") }) {}

export class HomeMiningAuto extends record({ id: int }) {}

export class HomeMiningAccum extends record({
  id: int,
  nextId: ref("HomeMiningAccum"),
  need: int,
  rewards: list(ItemData),
}) {}

export class HomeAltarConsume extends record({ id: int, consume: int }) {}

export class HomeAltarGrade extends record({ id: int, upgradeNeed: int, qualityRate: list(GeneralQualityRate) }) {}

export class HomeAltarProperty extends record({
  id: int,
  weight: int,
  min: int,
  qualityInterval: list(IntervalData),
}) {}

export class HomeAltarPropertyUnlock extends record({ id: int, level: int }) {}
