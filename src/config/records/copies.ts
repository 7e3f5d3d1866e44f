/*
 * Declares the record classes for copies: their types, stages, missions, bosses and rankings.
 * Stages link to one another by key or reference, and describe their monsters with WaveData. Boss
 * records build on the shared bossFight fields. Rewards come either as fixed ItemData or as
 * ItemDataFormula, whose amounts must be evaluated first, so code that pays them out has to know
 * which record it holds.
 */
import { record } from "../record.ts";
import { bool, int, keyOf, list, long, map, optional, ref, string } from "../schema.ts";
import { bossFight, IntervalData, ItemData, ItemDataFormula, ItemDatas, WaveData } from "./beans.ts";

/**
 * Several settings are a numeric selector beside a string, such as recoverType with recoverParam.
 * The string has no declared format, so a change to the selector calls for a look at its parameter
 * too.
 */
export class CopyType extends record({
  id: int,
  name: ref("Language"),
  tabName: ref("Language"),
  privilege: list(int),
  desc: ref("Language"),
  banner: string,
  tagBorder: string,
  tagIcon: string,
  logic: int,
  functionOpenId: keyOf("FunctionOpen"),
  adProfitId: keyOf("AdProfit"),
  item: optional(ItemData),
  recoverType: int,
  recoverParam: string,
  recoverLimit: int,
  unlockType: int,
  unlockParam: string,
  unlockParam2: int,
  openTime: int,
  openTimeParam: string,
  dailyReward: list(ItemData),
  shopId: keyOf("Shop"),
  sort: int,
  progressType: int,
  rewardShow: list(ItemData),
  disable: bool,
}) {}

/**
 * preLogic may be absent while preParam is declared as required, so test preLogic before using the
 * parameter. nextId and fromId are stored separately; inserting a stage between two others means
 * editing both neighbours as well as the new row.
 */
export class CopyTollgate extends record({
  id: int,
  name: ref("Language"),
  sceneMapId: ref("SceneMap"),
  nextId: keyOf("CopyTollgate"),
  fromId: keyOf("CopyTollgate"),
  type: int,
  preLogic: optional(int),
  preParam: string,
  level: int,
  timeLimitType: int, // CopyTimeLimitEnum
  timeLimitParam: list(int),
  monsterDatas: list(WaveData),
  plots: list(keyOf("BattlePlot")),
  needFightPower: long,
  scoreShow: int,
  rewards: list(ItemDataFormula),
  firstRewards: list(ItemDataFormula),
  modelId: keyOf("Model"),
}) {}

/**
 * type is a reference to a CopyType here, whereas the type of CopyTollgate is a plain int.
 */
export class CopyMission extends record({
  id: int,
  type: ref("CopyType"),
  preId: ref("CopyMission"),
  nextId: ref("CopyMission"),
  descId: ref("Language"),
  logicId: int,
  logicParam: string,
  logicParamLimit: int,
  rewardDatas: list(ItemData),
  guideId: keyOf("Guide"),
}) {}

/**
 * passiveSkills holds one key, not a list, despite its plural name.
 */
export class CopyRefitFactory extends record({
  id: int,
  passiveSkills: keyOf("PassiveSkill"),
  weight: int,
  repeat: bool,
}) {}

export class CopyBackCond extends record({}) {}

/**
 * starRewards is nested: each ItemDatas entry has its own list of items, so one entry can hold
 * several. firstRewards is a single flat list.
 */
export class CopyBackTollgate extends record({
  id: int,
  nameId: ref("Language"),
  characterId: ref("Character"),
  mapId: ref("SceneMap"),
  type: int,
  nextId: ref("CopyBackTollgate"),
  layer: int,
  layerLimit: int,
  starConds: list(CopyBackCond),
  starRewards: list(ItemDatas),
  firstRewards: list(ItemData),
  monsterGroup: list(WaveData),
  timeLimitEnum: int,
  time: long,
}) {}

/**
 * Passes the shared object itself, so this record has exactly the bossFight fields and changes
 * whenever they do.
 */
export class CopyMultiBoss extends record(bossFight) {}

export class CopyMultiBossState extends record({ id: int, passiveSkills: list(keyOf("PassiveSkill")) }) {}

/**
 * damage is a string, so comparing two values directly would be alphabetical: "900" sorts after
 * "1000".
 */
export class CopyMultiBossProgress extends record({ id: int, damage: string, rewards: list(ItemData) }) {}

export class CopyMultiBossRank extends record({ id: int, interval: IntervalData, rewards: list(ItemData) }) {}

/**
 * resetLv refers to another tollgate, not to a level number. Rewards are fixed ItemData here,
 * unlike the formulas in CopyTollgate, and modelId is a plain int rather than a key.
 */
export class ArtifactCopyTollgate extends record({
  id: int,
  name: ref("Language"),
  sceneMapId: ref("SceneMap"),
  nextId: keyOf("ArtifactCopyTollgate"),
  fromId: keyOf("ArtifactCopyTollgate"),
  timeLimitType: int,
  timeLimitParam: list(int),
  monsterDatas: list(WaveData),
  needFightPower: long,
  buffPool: list(keyOf("ArtifactCopyBuff")),
  position: int,
  skipPower: int,
  resetLv: ref("ArtifactCopyTollgate"),
  rewards: list(ItemData),
  modelId: int,
}) {}

export class ArtifactCopyBuff extends record({
  id: int,
  passiveSkill: ref("PassiveSkill"),
  factionPool: map(int, int),
  lvMax: int,
  faction: int,
}) {}

/**
 * Holds its bounds as separate min and max fields, while CopyMultiBossRank wraps its range in an
 * IntervalData with low and high.
 */
export class ArtifactCopyRank extends record({ id: int, min: int, max: int, reward: list(ItemData) }) {}

export class EternalTollgate extends record({
  id: int,
  name: ref("Language"),
  map: ref("SceneMap"),
  showRd: list(ItemData),
  consume: ItemData,
  totalMount: int,
  mons: list(WaveData),
}) {}

export class EternalMission extends record({
  id: int,
  descId: ref("Language"),
  monsterId: ref("Monster"),
  rewards: list(ItemData),
}) {}

export class EternalRankReward extends record({ id: int, min: int, max: int, rewards: list(ItemData) }) {}
