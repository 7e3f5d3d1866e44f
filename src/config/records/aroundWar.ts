import { record } from "../record.ts";
import { int, list, long, map, ref, string } from "../schema.ts";
import { HookRewardData, IntervalData, ItemData, WaveData } from "./beans.ts";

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

export class AroundWarMonster extends record({
  id: int,
  nameId: ref("Language"),
  descId: ref("Language"),
  modelId: int,
  mapId: ref("SceneMap"),
  timeLimitEnum: int,
  time: long,
  monsterGroup: WaveData,
  type: int,
  power: long,
}) {}
