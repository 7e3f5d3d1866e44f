/*
 * Declares the record classes for backs, their upgrades and their skill tree. Single links to
 * other records use ref, and lists of links use keyOf. Tree nodes link to later nodes by key.
 */
import { record } from "../record.ts";
import { int, keyOf, list, map, optional, ref, string } from "../schema.ts";
import { BattleProperty, BattlePropertyFormula, ItemData } from "./beans.ts";

export class Back extends record({
  id: int,
  nameId: ref("Language"),
  descId: ref("Language"),
  icon: string,
  modelId: ref("Character"),
  quality: int,
  type: int,
  unlockLevel: int,
  itemId: ref("GeneralItem"),
  holdProperties: list(BattlePropertyFormula),
  fightPowerFormula: string,
  equipPassives: list(keyOf("PassiveSkill")),
}) {}

/**
 * Must stay above BackUpgrade, which reads this class as soon as its own schema is built.
 * upgradeItem may be absent, so check it before reading a cost.
 */
export class BackUpgradeItem extends record({
  property: BattleProperty,
  upgradeItem: optional(ItemData),
  fightPower: int,
}) {}

export class BackUpgrade extends record({ id: int, item: map(int, BackUpgradeItem) }) {}

export class BackTreeLevel extends record({}) {}

/**
 * The two directions differ in shape: nexts holds keys of other nodes, froms holds embedded
 * BackTreeLevel values.
 */
export class BackTree extends record({
  id: int,
  nameId: ref("Language"),
  icon: string,
  iconBg: string,
  type: int,
  layer: int,
  froms: list(BackTreeLevel),
  nexts: list(keyOf("BackTree")),
  levelLimit: int,
  passiveSkill: ref("PassiveSkill"),
  property: optional(BattlePropertyFormula),
  fightPower: string,
}) {}

export class BackTreeUpgrade extends record({ id: int }) {}

export class BackSeniorUpgrade extends record({ id: int, count: int }) {}

export class BackHandbook extends record({ id: int }) {}
