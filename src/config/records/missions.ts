/*
 * Declares mission and achievement records. The mission classes pair a logicId with a plain
 * logicParam string, whereas Achievement types its param through the Condition family. That family
 * reads ConditionCount while the module loads, and Achievement reads the family in turn, so these
 * three must stay in this order.
 */
import { family, record } from "../record.ts";
import { bool, int, keyOf, list, long, ref, string, type ValueOf } from "../schema.ts";
import { ItemData } from "./beans.ts";

/**
 * nextId can point back at this same table because keyOf takes its name as a string; the class
 * value does not exist yet while its own field object is being built.
 */
export class MainMission extends record({
  id: int,
  nextId: keyOf("MainMission"),
  descId: ref("Language"),
  logicId: int, // MissionLogicEnum
  logicParam: string,
  rewardDatas: list(ItemData),
  guideId: keyOf("Guide"),
  finishGuideId: keyOf("Guide"),
}) {}

export class DailyMission extends record({
  id: int,
  nextId: int,
  descId: ref("Language"),
  logicId: int,
  logicParam: string,
  rewardDatas: list(ItemData),
  obtainSourceId: keyOf("ObtainSource"),
  activeReward: int,
}) {}

export class DailyMissionActive extends record({ id: int, rewardDatas: list(ItemData), activeValue: int }) {}

export class ConditionCount extends record({ count: long }) {}

/**
 * Only classes listed here belong to Condition, so a new kind of achievement parameter needs an
 * entry as well as a class.
 */
export const Condition = family("condition", {
  ConditionCount,
});
export type Condition = ValueOf<typeof Condition>;

export class Achievement extends record({
  id: int,
  order: int,
  nameId: ref("Language"),
  descId: ref("Language"),
  logic: int,
  param: Condition,
  reward: list(ItemData),
  score: int,
  show: string,
  hiden: bool,
  down: bool,
}) {}

export class AchievementLevel extends record({
  id: int,
  level: int,
  nextScore: int,
  rewardData: list(ItemData),
  show: string,
}) {}
