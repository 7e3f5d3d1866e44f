/*
 * Defines grade, mission and box records for the active pass card, then reuses all three for the
 * farm pass card through empty subclasses.
 */
import { record } from "../record.ts";
import { bool, int, list, ref, string } from "../schema.ts";
import { ItemData } from "./beans.ts";

export class ActivePassCardGrade extends record({
  id: int,
  grade: int,
  plan: int,
  exp: int,
  reward: list(ItemData),
  specificReward: list(ItemData),
}) {}

export class ActivePassCardMission extends record({
  id: int,
  descId: ref("Language"),
  logicId: int,
  logicParam: string,
  exp: int,
  specific: bool,
  plan: int,
}) {}

export class ActivePassCardBox extends record({
  id: int,
  plan: int,
  limitCount: int,
  exp: int,
  reward: list(ItemData),
  shopGoodsId: ref("ShopGoods"),
}) {}

/**
 * Inherits every field from the active version, so an edit there changes both cards. It remains a
 * distinct class, though its instances also pass an instanceof check for ActivePassCardGrade.
 */
export class FarmPassCardGrade extends ActivePassCardGrade {}

export class FarmPassCardMission extends ActivePassCardMission {}

export class FarmPassCardBox extends ActivePassCardBox {}
