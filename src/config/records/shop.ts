/*
 * Describes the shop: its tabs, the goods on them, ad rewards, VIP levels, privilege cards and
 * funds. ShopGoods is the hub, since Vip and PrivilegeCard point at goods by table name while
 * goods point back to their Shop. ItemPreCondition and PrivilegeValue are small embedded pieces
 * and have to precede the records that use them.
 */
import { record } from "../record.ts";
import { bool, int, keyOf, list, optional, ref, string } from "../schema.ts";
import { ItemData, ItemDatas } from "./beans.ts";

/**
 * parentId refers to Shop itself, so shops can form a tree; code walking upwards needs its own
 * stopping rule.
 */
export class Shop extends record({
  id: int,
  name: ref("Language"),
  parentId: ref("Shop"),
  titleResource: string,
  functionOpen: ref("FunctionOpen"),
  order: int,
  operateActivityId: ref("OperateActivity"),
}) {}

export class ItemPreCondition extends record({ conditionEnum: int, param: string }) {}

/**
 * Price data is not uniform: payPrice is an int, but buyNeedCount is a string and must be parsed
 * before any arithmetic. items is a flat list of ItemData, while selectGiftItem is a list of
 * ItemDatas, a different bean.
 */
export class ShopGoods extends record({
  id: int,
  label: string,
  order: int,
  name: ref("Language"),
  belongShopId: ref("Shop"),
  ifSale: bool,
  goodsView: string,
  items: list(ItemData),
  preCondition: list(ItemPreCondition),
  ifHide: bool,
  buyLimitType: int,
  limitStatusCount: int,
  buyEnum: int,
  payId: string,
  payPrice: int,
  ifStarInterBuy: bool,
  money: ref("GeneralItem"),
  buyNeedCount: string,
  adId: int,
  priceView: int,
  firstPayGiveItem: list(ItemData),
  activityPlan: int,
  operateActivityId: ref("OperateActivity"),
  vipExp: int,
  selectGiftItem: list(ItemDatas),
}) {}

/**
 * nextId chains entries of this same table, and reward may be absent on any step of the chain.
 */
export class ShopAdAccum extends record({
  id: int,
  nextId: ref("ShopAdAccum"),
  count: int,
  reward: optional(ItemData),
}) {}

export class Vip extends record({
  id: int,
  exp: int,
  unlockGoods: keyOf("ShopGoods"),
  dailyGoods: keyOf("ShopGoods"),
  preUnlock: int,
  rewardShow: string,
  descId: ref("Language"),
}) {}

export class PrivilegeValue extends record({ type: int, value: int }) {}

export class PrivilegeCard extends record({
  id: int,
  functionOpenId: keyOf("FunctionOpen"),
  shopGoodsId: ref("ShopGoods"),
  term: int,
  privilege: list(PrivilegeValue),
  dailyReward: list(ItemData),
  cardName: string,
  cardSummary: ref("Language"),
  cardSimple: ref("Language"),
  cardDetail: ref("Language"),
}) {}

export class PreferentialCard extends record({ id: int }) {}

export class FundRewardConfig extends record({
  id: int,
  type: int,
  grade: int,
  baseReward: list(ItemData),
  extraReward: list(ItemData),
}) {}
