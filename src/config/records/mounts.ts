/*
 * Describes mounts and the separate tables for their upgrades, empowerment and refits. Mount
 * embeds MountAsset by passing the class itself to list, so MountAsset has to be declared first.
 * The upgrade tables carry no typed reference to Mount, only an int id.
 */
import { record } from "../record.ts";
import { bool, int, keyOf, list, map, optional, ref, string } from "../schema.ts";
import { BattleProperty, BattlePropertyFormula, HookFallReward, HookRewardData, ItemData } from "./beans.ts";

export class MountAsset extends record({ modelId: ref("Model"), pos: int }) {}

/**
 * parkRateReward may be absent while parkRateInterval is required, so a present interval does not
 * imply that there is a reward.
 */
export class Mount extends record({
  id: int,
  nameId: ref("Language"),
  descId: ref("Language"),
  icon: string,
  mainIcon: string,
  foundationId: ref("Foundation"),
  model: string,
  dress: list(MountAsset),
  quality: int,
  type: int,
  unlockStage: int,
  itemId: ref("GeneralItem"),
  holdProperties: list(BattlePropertyFormula),
  fightPowerFormula: string,
  equipPassives: list(keyOf("PassiveSkill")),
  parkReward: list(HookRewardData),
  parkRateInterval: int,
  parkRateReward: optional(HookFallReward),
  disable: bool,
}) {}

export class MountUpgrade extends record({
  id: int,
  stage: int,
  star: int,
  upgradeItem: optional(ItemData),
  properties: list(BattleProperty),
  stageProperties: list(BattleProperty),
  fightPower: int,
}) {}

export class MountUpgradeSenior extends record({ id: int, count: int }) {}

/**
 * The two maps are independent: an int key found in propertyMap is not guaranteed by this schema
 * to exist in fightPowers, so look up each one separately.
 */
export class MountEmpower extends record({
  id: int,
  propertyMap: map(int, BattleProperty),
  upgradeItem: optional(ItemData),
  fightPowers: map(int, int),
}) {}

export class MountEmpowerRate extends record({ id: int, successRate: int, failAddRate: int }) {}

export class MountRefitUpdate extends record({
  id: int,
  count: int,
  properties: list(BattleProperty),
  fightPower: int,
}) {}
