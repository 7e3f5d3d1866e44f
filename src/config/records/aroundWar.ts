/*
 * Declares the record classes for around-war maps, monsters, missions and rewards. Rewards are
 * plain ItemData except in the hook reward, whose entries pair an item with an interval. Maps hold
 * their monsters as bare ints, so the schema itself does not tie them to the monster record.
 */
import { record } from "../record.ts";
import { int, list, long, map, ref, string } from "../schema.ts";
import { bossFight, HookRewardData, IntervalData, ItemData } from "./beans.ts";

export class AroundWarHookReward extends record({
  id: int,
  descId: ref("Language"),
  powerRange: list(int),
  reward: list(HookRewardData),
}) {}

export class AroundWarMapData extends record({
  id: int,
  descId: ref("Language"),
  mapType: int,
  openTimeCron: list(string),
  monsters: list(int),
  monsterScore: map(int, int),
  monsterBornTime: map(int, int),
  monsterXyRange: list(IntervalData),
  playerMirrorCount: int,
}) {}

export class AroundWarMission extends record({
  id: int,
  descId: ref("Language"),
  logicId: int,
  logicParam: string,
  rewardDatas: list(ItemData),
}) {}

export class AroundWarPvpWin extends record({ id: int }) {}

export class AroundWarPvpLose extends record({ id: int }) {}

export class AroundWarRankReward extends record({ id: int, type: int, min: int, max: int, reward: list(ItemData) }) {}

/**
 * The spread puts the shared boss fields first. A key of the same name written after it, such as
 * another time, would replace the shared definition for this record alone.
 */
export class AroundWarMonster extends record({
  ...bossFight,
  type: int,
  power: long,
}) {}
