/*
 * Describes halidoms, their stat formulas and worn passive skill, along with the draw and upgrade
 * tables.
 */
import { record } from "../record.ts";
import { int, list, optional, ref, string } from "../schema.ts";
import { BattlePropertyFormula, ItemData } from "./beans.ts";

export class Halidom extends record({
  id: int,
  nameId: ref("Language"),
  descId: ref("Language"),
  icon: string,
  quality: int,
  position: int,
  positionName: ref("Language"),
  propertyFormula: list(BattlePropertyFormula),
  fightPowerFormula: string,
  wearPassiveSkill: ref("PassiveSkill"),
  logicParam: string,
}) {}

/**
 * itemData may be absent, so handle a draw record without an item. HalidomUpGrade has the same
 * shape but stays a separate class.
 */
export class HalidomDraw extends record({ id: int, itemData: optional(ItemData) }) {}

export class HalidomUpGrade extends record({ id: int, itemData: optional(ItemData) }) {}
