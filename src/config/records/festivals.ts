/*
 * Declares the record classes for festival events: treasure hunts, cruises, egg smashing, rankings
 * and similar reward tracks. Many rows carry a plan number beside their id. It is a plain int
 * rather than a ref, so the link to a plan record such as FestivalCruisePlan is a matter of
 * matching values in the data.
 */
import { record } from "../record.ts";
import { bool, int, list, optional, ref, string } from "../schema.ts";
import { ItemData } from "./beans.ts";

export class FestivalTreasureHunt extends record({
  id: int,
  day: int,
  allDone: bool,
  plan: int,
  rewards: list(ItemData),
  cueing: string,
}) {}

/**
 * reward is a single required ItemData, unlike records here whose rewards are lists, so it is read
 * without iterating.
 */
export class FestivalMission extends record({
  id: int,
  descId: ref("Language"),
  logicId: int,
  logicParam: string,
  logicParamLimit: int,
  reward: ItemData,
}) {}

export class FestivalCruisePlan extends record({ id: int, itemId: ref("GeneralItem") }) {}

/**
 * reward and replaceReward may each be absent, so check both before reading an item. selectRewards
 * is a separate list with no marker here saying when it applies.
 */
export class FestivalCruiseReward extends record({
  id: int,
  plan: int,
  type: int,
  limitCount: int,
  weight: int,
  reward: optional(ItemData),
  selectCill: int,
  selectRewards: list(ItemData),
  replaceCill: int,
  replaceReward: optional(ItemData),
  rewardTip: int,
}) {}

export class FestivalCruiseCountReward extends record({ id: int, plan: int, count: int, reward: ItemData }) {}

export class MoonRank extends record({ id: int, rankFrom: int, rankTo: int, rewards: list(ItemData) }) {}

export class ReunionNight extends record({
  id: int,
  degree: int,
  normalReward: list(ItemData),
  specialReward1: list(ItemData),
  specialReward2: list(ItemData),
}) {}

export class ReuionNightTotalReward extends record({ id: int, degree: int, reward: list(ItemData) }) {}

export class SmashEggPlan extends record({
  id: int,
  itemId: ref("GeneralItem"),
  autoLayer: int,
  smashRewards: list(ItemData),
}) {}

export class FallRewardData extends record({}) {}

/**
 * next links to another row of this class. plan and layer are stored on each row as well, so
 * moving a row in the chain does not change them.
 */
export class SmashEggReward extends record({
  id: int,
  plan: int,
  next: ref("SmashEggReward"),
  layer: int,
  count: int,
  selectRewards: list(ItemData),
  rewards: list(FallRewardData),
  selectRate: int,
}) {}

export class SmashEggLayer extends record({ id: int, plan: int, layer: int, reward: ItemData }) {}

export class SmashEggConsume extends record({ id: int, plan: int, count: int, reward: ItemData }) {}

export class CelebrationRescueTeam extends record({ id: int, plan: int, openDay: int, rewards: list(ItemData) }) {}
