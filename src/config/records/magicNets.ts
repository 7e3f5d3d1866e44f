/*
 * Describes the config records for magic nets: the balls themselves and two upgrade tables. Each
 * class gets its fields from the object handed to record, and other tables such as Language or
 * PassiveSkill are named by string, so their classes need no import here.
 */
import { record } from "../record.ts";
import { float, int, keyOf, list, optional, ref, string } from "../schema.ts";
import { BattleProperty, BattlePropertyFormula, colliderData, ItemData } from "./beans.ts";

/**
 * Only upgradeItem may be absent; properties and propertiesHigh are two separate required lists.
 */
export class MagicNetUpgrade extends record({
  id: int,
  upgradeItem: optional(ItemData),
  properties: list(BattleProperty),
  propertiesHigh: list(BattleProperty),
  fightPower: int,
}) {}

export class MagicNetBall extends record({
  id: int,
  nameId: ref("Language"),
  descId: ref("Language"),
  icon: string,
  modelNet: string,
  modelCoil: string,
  quality: int,
  moveRule: int,
  count: int,
  hitPowerFactor: float,
  ballRadius: float,
  ballRealScale: float,
  netNormalizeScale: float,
  ballNormalizeScale: float,
  collider: optional(colliderData),
  rotDur: float,
  hitCycle: int,
  type: int,
  unlockLevel: int,
  itemId: ref("GeneralItem"),
  holdProperties: list(BattlePropertyFormula),
  fightPowerFormula: string,
  equipPassives: list(keyOf("PassiveSkill")),
}) {}

export class MagicNetBallUpgrade extends record({ id: int, count: int }) {}
