/*
 * Declares the record classes for arena ranks, arena shops, ladder seasons and the cross-arena
 * fund. The classes add no methods; their fields come from the schema object handed to record.
 * ItemData is embedded as a class, while records such as Appellation are named by string and so
 * need no import here.
 */
import { record } from "../record.ts";
import { bool, int, list, ref, string } from "../schema.ts";
import { ItemData } from "./beans.ts";

export class ArenaRankReward extends record({
  id: int,
  type: int,
  min: int,
  max: int,
  reward: list(ItemData),
  appellationId: ref("Appellation"),
}) {}

export class ArenaShop extends record({ id: int, consume: ItemData }) {}

export class LadderCrossArena extends record({
  id: int,
  srcType: int,
  levelSrcName: string,
  name: ref("Language"),
  limit: int,
  topDan: bool,
  upRank: int,
  downRank: int,
  rewards: list(ItemData),
  appellationId: ref("Appellation"),
}) {}

export class LadderArenaShop extends record({ id: int, consume: ItemData, obtain: ItemData }) {}

/**
 * Begin and end each have day, hour and minute numbers as well as a string. The schema derives
 * neither form from the other, so an edit to one leaves the other as it was.
 */
export class LadderSeason extends record({
  id: int,
  beginDay: int,
  beginHour: int,
  beginMinute: int,
  endDay: int,
  endHour: int,
  endMinute: int,
  beginCorn: string,
  endCorn: string,
}) {}

export class FundCrossArenaReward extends record({
  id: int,
  plan: int,
  need: int,
  baseReward: list(ItemData),
  extraReward: list(ItemData),
}) {}

/**
 * nextId can target this same class only because the target is a string; the class binding is not
 * yet readable while its own extends clause runs.
 */
export class FundCrossArenaBuy extends record({
  id: int,
  goodsId: ref("ShopGoods"),
  nextId: ref("FundCrossArenaBuy"),
  buyDay: int,
  languageId: ref("Language"),
}) {}

export class FundCrossArenaPlan extends record({
  id: int,
  unlockSkill: ref("GenralSkill"),
  unlockPartner: ref("Partner"),
  nextId: ref("FundCrossArenaPlan"),
}) {}
