/*
 * Declares the record classes for cosmetic looks such as fashions, avatars, frames, bubbles,
 * appellations and foundations. They share a common core of name, icon, quality, held properties,
 * unlock and repeat items, and a disable flag. Records whose properties are BattlePropertyFormula
 * also carry a fightPowerFormula; those with fixed BattleProperty values do not. Changing which
 * property class a record uses therefore affects how its bonuses are read.
 */
import { record } from "../record.ts";
import { bool, float, int, list, optional, ref, string } from "../schema.ts";
import { BattleProperty, BattlePropertyFormula, ItemData, Position } from "./beans.ts";

export class Appearance extends record({ id: int, notNull: bool }) {}

/**
 * Man and woman models are separate references, so a new look needs both considered. unlockItem
 * and repeatItem are independently optional.
 */
export class Fashion extends record({
  id: int,
  nameId: ref("Language"),
  accessId: ref("Language"),
  icon: string,
  modelManId: ref("Model"),
  modelWomanId: ref("Model"),
  scale: list(float),
  quality: int,
  holdProperties: list(BattlePropertyFormula),
  fightPowerFormula: string,
  unlockItem: optional(ItemData),
  repeatItem: optional(ItemData),
  disable: bool,
}) {}

export class FashionUpgrade extends record({ id: int, count: int }) {}

/**
 * holdProperties has fixed t and v pairs, so no formula is evaluated for this record.
 */
export class AvatarFrameConfig extends record({
  id: int,
  nameId: ref("Language"),
  accessId: ref("Language"),
  icon: string,
  quality: int,
  holdProperties: list(BattleProperty),
  unlockItem: optional(ItemData),
  repeatItem: optional(ItemData),
  titleNextId: int,
  disable: bool,
}) {}

export class ChatBubble extends record({
  id: int,
  nameId: ref("Language"),
  accessId: ref("Language"),
  icon: string,
  chatIcon: string,
  chatColor: string,
  quality: int,
  holdProperties: list(BattleProperty),
  unlockItem: optional(ItemData),
  repeatItem: optional(ItemData),
  disable: bool,
}) {}

/**
 * Referenced by name from the arena records, so renaming this class means updating those strings
 * as well; a plain symbol rename does not reach them.
 */
export class Appellation extends record({
  id: int,
  nameId: ref("Language"),
  accessId: ref("Language"),
  icon: string,
  titleIcon: string,
  quality: int,
  duration: int,
  holdProperties: list(BattlePropertyFormula),
  fightPowerFormula: string,
  unlockItem: optional(ItemData),
  repeatItem: optional(ItemData),
  disable: bool,
}) {}

export class AppellationUpgrade extends record({ id: int }) {}

export class Avatar extends record({
  id: int,
  nameId: ref("Language"),
  accessId: ref("Language"),
  icon: string,
  quality: int,
  holdProperties: list(BattleProperty),
  unlockItem: optional(ItemData),
  repeatItem: optional(ItemData),
  disable: bool,
}) {}

/**
 * offset and size are both Position values, so size keeps its dimensions in x and y.
 */
export class Foundation extends record({
  id: int,
  nameId: ref("Language"),
  accessId: ref("Language"),
  icon: string,
  spineAsset: string,
  runEffectAsset: string,
  offset: Position,
  size: Position,
  quality: int,
  holdProperties: list(BattlePropertyFormula),
  fightPowerFormula: string,
  unlockItem: optional(ItemData),
  repeatItem: optional(ItemData),
  disable: bool,
}) {}

export class FoundationUpgrade extends record({ id: int }) {}

/**
 * conditionEnum selects the condition and param is its single int argument; planType and planIndex
 * are stored apart from the id, so code should not derive them from it.
 */
export class GarmentPlan extends record({
  id: int,
  planType: int, // GarmentPlanType
  planIndex: int,
  planName: ref("Language"),
  conditionEnum: int,
  param: int,
}) {}
