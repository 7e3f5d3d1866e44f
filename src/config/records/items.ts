/*
 * Declares the general item record, the quality levels it points to, and reward bundles. The small
 * classes above GeneralItem are embedded in it and must be declared first, while QualityResource
 * can follow because it is named by string.
 */
import { record } from "../record.ts";
import { bool, int, keyOf, list, long, optional, ref, string } from "../schema.ts";
import { ItemData, RewardData } from "./beans.ts";

export class UseLimitData extends record({}) {}

export class PriceData extends record({ buy: ItemData }) {}

export class UseLogicData extends record({ logic: int, param: string }) {}

/**
 * expireTime, lifeTime, price and useLogic can each be absent, so test each one separately.
 */
export class GeneralItem extends record({
  id: int,
  nameId: ref("Language"),
  descId: ref("Language"),
  icon: string,
  quality: keyOf("QualityResource"),
  useLimit: list(UseLimitData),
  expireTime: optional(long),
  lifeTime: optional(long),
  price: optional(PriceData),
  useLogic: optional(UseLogicData),
  batchUseable: bool,
  exchangeGetcount: int,
  exchangeCostlist: list(ItemData),
  obtainSourceIds: list(keyOf("ObtainSource")),
  recoverLimitTime: list(int),
}) {}

export class QualityResource extends record({
  id: int,
  nameId: ref("Language"),
  colour: string,
  resPath: string,
  equipNeedPlayerLevel: int,
  equipNeedBoxLevel: int,
  equipNeedOpenDays: int,
}) {}

/**
 * Each rewardData entry wraps an ItemData, so the item id sits one level deeper than in a plain
 * item list.
 */
export class Reward extends record({ id: int, rewardData: list(RewardData) }) {}
