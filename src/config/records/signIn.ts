/*
 * Describes sign-in rewards, daily operation rewards and the grown road missions, most of them
 * tied to a day number.
 */
import { record } from "../record.ts";
import { int, list, ref, string } from "../schema.ts";
import { ItemData } from "./beans.ts";

/**
 * items is one ItemData, not a list, despite the plural; OperateSign.rewards is the same.
 * SignReward.items, by contrast, is a list.
 */
export class SevenDayReward extends record({ id: int, items: ItemData }) {}

export class SignReward extends record({
  id: int,
  days: int,
  items: list(ItemData),
  viprewards: list(ItemData),
  viplevel: int,
}) {}

export class SignDaysReward extends record({ id: int, days: int, items: list(ItemData) }) {}

export class SignRewardConfig extends record({ id: int, consume: list(ItemData) }) {}

export class OperateSign extends record({ id: int, plan: int, day: int, rewards: ItemData }) {}

export class GrownRoad extends record({
  id: int,
  descId: ref("Language"),
  day: int,
  logicId: int,
  logicParam: string,
  logicParamLimit: int,
  reward: ItemData,
}) {}
