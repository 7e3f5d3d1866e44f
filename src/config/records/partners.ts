/*
 * Describes partners, their upgrades and unlock fields, the summon levels and the handbook entries
 * that group partners. Links between these records go through table names or plain ints.
 * SummonPartner also serves as the base class of SummonSkill in skills.ts, so its shape matters
 * beyond partners.
 */
import { record } from "../record.ts";
import { bool, int, keyOf, list, long, map, optional, ref, string } from "../schema.ts";
import { BattlePropertyFormula, BulletAsset, GeneralQualityRate, ItemDataRate } from "./beans.ts";

/**
 * Field names do not show which values are lists: damageFactorFormulas and atkSpeedFormulas are
 * single strings, while propertyFormula is a list.
 */
export class Partner extends record({
  id: int,
  nameId: ref("Language"),
  descId: ref("Language"),
  characterId: ref("Character"),
  icon: string,
  quality: int,
  typeId: ref("Language"),
  partnerType: int,
  upgradeItemId: ref("GeneralItem"),
  atkAssets: optional(BulletAsset),
  atkNum: int,
  damageFactorFormulas: string,
  atkSpeedFormulas: string,
  passiveSkills: list(keyOf("PassiveSkill")),
  propertyFormula: list(BattlePropertyFormula),
  fightPowerFormula: string,
  battleShouts: list(keyOf("BattleShout")),
  obtainType: int,
  composeConsume: int,
  composeItemRate: list(ItemDataRate),
  disable: bool,
}) {}

export class PartnerUpgrade extends record({ id: int, needCount: int }) {}

export class PartnerUnlockField extends record({ id: int, needUnlockTollgate: ref("Tollgate") }) {}

/**
 * A field added or retyped here is inherited by SummonSkill too, so check skill summoning before
 * changing it.
 */
export class SummonPartner extends record({
  id: int,
  needExp: long,
  qualityRate: list(GeneralQualityRate),
  qualityTip: int,
  itemId: ref("GeneralItem"),
  outInCount: map(int, int),
  advertDraw: list(int),
  rewardMap: map(int, int),
}) {}

/**
 * partnerId holds a list of Partner keys despite its singular name, so one entry can cover several
 * partners.
 */
export class HandBookPartner extends record({
  id: int,
  nameId: ref("Language"),
  descId: ref("Language"),
  partnerId: list(keyOf("Partner")),
  propertyFormula: list(BattlePropertyFormula),
  fightPowerFormula: string,
}) {}

export class HandBookGrade extends record({ id: int, skillGrade: int }) {}
