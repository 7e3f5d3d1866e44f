/*
 * Declares the record classes for lucky draws, scratch tickets, rebate eggs, the wishing tree and
 * the ancient treasury. Chances are stored either as a weight on each row or as a rate map inside
 * one row. Rewards are ItemData, except in the lucky turn, which wraps its item in RewardData.
 */
import { record } from "../record.ts";
import { bool, float, int, list, map, optional, ref, string } from "../schema.ts";
import { ItemData, RewardData } from "./beans.ts";

export class LuckyTurnReward extends record({ id: int, rewardData: RewardData }) {}

/**
 * Has the fields of FestivalCruiseReward plus floor, but the two schemas are independent, so a
 * change to one must be repeated in the other if both need it.
 */
export class LuckyGachaponReward extends record({
  id: int,
  plan: int,
  type: int,
  limitCount: int,
  weight: int,
  reward: optional(ItemData),
  floor: int,
  selectCill: int,
  selectRewards: list(ItemData),
  replaceCill: int,
  replaceReward: optional(ItemData),
  rewardTip: int,
}) {}

export class LuckyGachaponCountReward extends record({ id: int, plan: int, count: int, reward: ItemData }) {}

export class LuckyGachaponMission extends record({
  id: int,
  plan: int,
  descId: ref("Language"),
  logicId: int,
  logicParam: string,
  reward: ItemData,
}) {}

export class ScratchTicket extends record({ id: int, item: optional(ItemData), rate: map(int, int) }) {}

export class RebateEgg extends record({
  id: int,
  plan: int,
  next: ref("RebateEgg"),
  count: int,
  rewards: list(ItemData),
}) {}

/**
 * Keys are floats, so look them up with the stored value and not a computed one: 0.1 + 0.2 does
 * not equal 0.3. rate and showRate are separate maps, and editing one leaves the other unchanged.
 */
export class WishingTree extends record({
  id: int,
  pay: int,
  item: optional(ItemData),
  rate: map(float, int),
  showRate: map(float, int),
}) {}

/**
 * id and plan are separate numbers. AncientTreasuryReward refers to this record through planId,
 * while plan is a plain field.
 */
export class AncientTreasuryPlan extends record({
  id: int,
  type: int,
  plan: int,
  itemId: ref("GeneralItem"),
  outinCount: map(int, int),
  sureWin: int,
}) {}

export class AncientTreasuryReward extends record({
  id: int,
  planId: ref("AncientTreasuryPlan"),
  items: list(ItemData),
  limitType: int,
  limitCount: int,
  icoRes: string,
}) {}

export class CrazyPrimitiveManMission extends record({
  id: int,
  descId: ref("Language"),
  page: int,
  bigPrize: bool,
  logicId: int,
  logicParam: string,
  rewardDatas: list(ItemData),
}) {}
