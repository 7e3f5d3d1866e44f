/*
 * Declares the record classes for the home farm: levels, usable items, land, crops, buildings and
 * the shop. Items can embed weighted crop entries, and the shop embeds its goods, so those helper
 * classes must be declared before the records that use them. Costs are ItemData in the shop but
 * bare ints in building upgrades.
 */
import { record } from "../record.ts";
import { bool, int, keyOf, list, long, map, ref, string } from "../schema.ts";
import { ItemData } from "./beans.ts";

export class HomeFarmUpgrade extends record({ id: int, exp: long, reward: ItemData }) {}

/**
 * cropId is a plain int, so the schema does not verify that it names a HomeFarmCrop.
 */
export class HomeFarmCropRate extends record({ cropId: int, rate: int }) {}

export class HomeFarmItem extends record({
  id: int,
  itemId: ref("GeneralItem"),
  limit: int,
  recoverLogic: int, // HomeFarmItemRecoverLogicEnum
  recoverParam: string,
  adProfitId: keyOf("AdProfit"),
  targetOther: bool,
  type: int, // HomeFarmItemTypeEnum
  seedRate: list(HomeFarmCropRate),
  fertilizerSpeedUp: int,
}) {}

export class HomeFarmLand extends record({ id: int, unlockLevel: int }) {}

export class HomeFarmCrop extends record({
  id: int,
  nameId: ref("Language"),
  icon: string,
  resource: string,
  quality: int,
  groupTime: int,
  baseYield: int,
  yieldTransform: int,
  farmExp: int,
  vegetealTime: int,
}) {}

/**
 * The key is propertyId, not type as in BattlePropertyFormula, so the two need separate handling.
 */
export class HomeFarmBuildPropertyFormula extends record({ propertyId: int, formula: string }) {}

export class HomeFarmBuild extends record({
  id: int,
  nameId: ref("Language"),
  tipId: ref("Language"),
  resource: string,
  properties: list(HomeFarmBuildPropertyFormula),
}) {}

export class HomeFarmBuildUpgrade extends record({ id: int, upgradeConsume: int, timeConsume: int }) {}

export class HomeFarmLog extends record({ id: int }) {}

/**
 * Has no id of its own; a HomeFarmShop row finds it through the int key of itemMap.
 */
export class HomeFarmGoods extends record({ obtain: ItemData, consume: ItemData }) {}

export class HomeFarmShop extends record({ id: int, itemMap: map(int, HomeFarmGoods) }) {}
