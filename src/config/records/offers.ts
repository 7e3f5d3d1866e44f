/*
 * Collects the records behind gifts, limited charges, direct purchases and sprint activities. They
 * hold ItemData either singly or in lists, and connect to goods, tollgates and activities through
 * table names. Several carry a plan number, which is a plain int here and not a reference to
 * another record.
 */
import { record } from "../record.ts";
import { float, int, keyOf, list, map, ref, string } from "../schema.ts";
import { ItemData } from "./beans.ts";

export class PassTollgateGift extends record({ id: int, tollgateId: ref("Tollgate"), sortId: int, reward: ItemData }) {}

export class LimitCharge extends record({ id: int, plan: int, count: int, rewards: list(ItemData) }) {}

export class LimitChargeDaily extends record({ id: int, plan: int, day: int, rewards: list(ItemData) }) {}

export class LimitGift extends record({
  id: int,
  shopGoodsId: ref("ShopGoods"),
  limit: int,
  triggerLogic: int,
  triggerParam: string,
  descId: int,
  assetPath: string,
  assetScale: float,
}) {}

export class BoxLimitGift extends record({
  id: int,
  shopGoodsId: ref("ShopGoods"),
  limit: int,
  level: int,
  group: int,
  gorder: int,
}) {}

/**
 * The id is itself a ShopGoods reference, so a grade shares its identity with a shop item and
 * cannot be numbered freely. reward maps an int to a whole list: key 2 may hold three ItemData
 * entries.
 */
export class WarCarGrade extends record({
  id: ref("ShopGoods"),
  nextId: keyOf("WarCarGrade"),
  reward: map(int, list(ItemData)),
  textPath: string,
}) {}

export class OneYuanDirectPurchase extends record({
  id: int,
  tollgateId: keyOf("Tollgate"),
  reward: list(ItemData),
  shopGoodsId: keyOf("ShopGoods"),
}) {}

export class SprintOpActivityMission extends record({
  id: int,
  descId: ref("Language"),
  logicId: int,
  logicParam: string,
  type: ref("OperateActivity"),
  plan: int,
  round: int,
  rewardDatas: list(ItemData),
}) {}

/**
 * A rank reward covers a span given by min and max instead of holding one record per rank.
 */
export class SprintOpActivityRankReward extends record({
  id: int,
  type: ref("OperateActivity"),
  plan: int,
  min: int,
  max: int,
  reward: list(ItemData),
}) {}
