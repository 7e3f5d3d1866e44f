/*
 * Describes home park decorations, public parks and slave rates, plus the settings and rank tables
 * of the cross-server park. HomeParkAdornEffect is the shared piece: decorations, public parks and
 * the global settings all embed lists of it, so changing its fields affects all three. It must
 * stay above them because they read the class while the module loads.
 */
import { record } from "../record.ts";
import { int, list, optional, ref, string } from "../schema.ts";
import { BattlePropertyFormula, HookFallReward, HookRewardData, IntervalData } from "./beans.ts";

/**
 * param is a plain string whatever the type number is, so code that consumes an effect has to look
 * at type before interpreting it.
 */
export class HomeParkAdornEffect extends record({ type: int, param: string }) {}

export class HomeParkAdorn extends record({
  id: int,
  name: ref("Language"),
  desc: ref("Language"),
  icon: string,
  model: string,
  quality: int,
  type: int,
  itemId: ref("GeneralItem"),
  holdProperties: list(BattlePropertyFormula),
  fightPowerFormula: string,
  effects: list(HomeParkAdornEffect),
}) {}

export class HomeParkAdornUpgrade extends record({ id: int, count: int }) {}

export class HomeParkPublic extends record({
  id: int,
  name: ref("Language"),
  icon: string,
  model: string,
  parkCount: int,
  effects: list(HomeParkAdornEffect),
}) {}

export class HomeParkLog extends record({ id: int }) {}

/**
 * Online and offline rewards are required lists, but randomReward can be absent even though
 * randomInterval is always declared.
 */
export class HomeSlaveRate extends record({
  id: int,
  interval: IntervalData,
  onlineReward: list(HookRewardData),
  offlineReward: list(HookRewardData),
  randomReward: optional(HookFallReward),
  randomInterval: int,
}) {}

/**
 * Unlike the park tables around it, this record has no id; its fields are settings, not a numbered
 * entry. The defense and attack cooldowns are each split into a base and a layer value, and the
 * formula joining them is not part of the schema.
 */
export class CrossParkGlobal extends record({
  defaultMapKey: int,
  serverOpenDays: int,
  areaCount: int,
  spaceCount: int,
  areaEffects: list(HomeParkAdornEffect),
  parkCd: int,
  parkLimit: int,
  parkGradeRange: int,
  avoidWarInit: int,
  avoidWarRob: int,
  avoidWarInterval: IntervalData,
  defenseLimit: int,
  defenseCd: int,
  defenseFailCdBase: int,
  defenseFailCdLayer: int,
  defenseLayerDec: int,
  defenseTopCd: int,
  defenseFigureCount: int,
  attackLimit: int,
  attackFailCdBase: int,
  attackFailCdLayer: int,
  attackLayerDec: int,
  battleSettlementMins: int,
  battleGradeRange: int,
  robResultMins: int,
}) {}

export class CrossParkServerRank extends record({ id: int }) {}

export class CrossParkDefenseRank extends record({ id: int }) {}

export class CrossParkAttackRank extends record({ id: int }) {}
