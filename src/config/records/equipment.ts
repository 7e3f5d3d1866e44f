/*
 * Declares the record classes for treasure boxes, equipment and the equipment handbook. Equipment
 * rows carry level, price and property ranges, and refer to a handbook entry for name, icon and
 * look. Box takes its parameters from a family of its own, which must be declared first.
 */
import { family, record } from "../record.ts";
import { bool, int, keyOf, list, long, optional, ref, string, type ValueOf } from "../schema.ts";
import { BulletAsset, DressAsset, GeneralQualityRate, IntervalData, ItemData } from "./beans.ts";

export class TreasureBox extends record({
  id: int,
  conditionEnum: int, // ConditionEnum
  value: int,
  condition: string,
  descId: ref("Language"),
}) {}

export class AutoTreasureBoxCondi extends record({
  id: int,
  count: int,
  propData: optional(ItemData),
  upTime: int,
  qualityRate: list(GeneralQualityRate),
  equipIntervalLv: IntervalData,
  speedUpId: ref("GeneralItem"),
  lastSpeedUpId: ref("GeneralItem"),
  randomItem: list(int),
  randomItemShow: list(ItemData),
}) {}

/**
 * Uses long bounds, where IntervalData uses int, and adds the property type the range applies to.
 */
export class PropertyInterval extends record({ type: int, low: long, high: long }) {}

export class EquipStatic extends record({
  id: int,
  handbookId: ref("EquipHandbook"),
  level: int,
  price: int,
  exp: int,
  baseProperty: list(PropertyInterval),
  highProperty: list(PropertyInterval),
}) {}

/**
 * Refers to EquipHandbook by name although that record embeds this class. With the classes used
 * directly on both sides, whichever came first would read the other before it was initialised.
 */
export class WeaponBook extends record({ weaponType: int, handbookId: keyOf("EquipHandbook") }) {}

export class EquipHandbook extends record({
  id: int,
  nameId: ref("Language"),
  icon: string,
  quality: int,
  equipPartEnum: int, // EquipPartEnum
  weaponType: int, // WeaponType
  outView: string,
  dress: list(DressAsset),
  atkView: optional(BulletAsset),
  unLockId: list(WeaponBook),
  handbookObtain: int,
}) {}

/**
 * Stands above Box because Box reads it while its schema is being built.
 */
export const BoxParam = family("common", {});
export type BoxParam = ValueOf<typeof BoxParam>;

export class Box extends record({
  id: int,
  nameId: ref("Language"),
  effect: string,
  bgEffect: string,
  uiSrc: string,
  effectOnBg: bool,
  condition: int,
  param: optional(BoxParam),
  invisible: bool,
}) {}
