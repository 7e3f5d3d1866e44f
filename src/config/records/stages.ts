/*
 * Declares the rows for stages and for the scenes, spawn rules and battle types around them, as
 * field lists from which record() derives a class. Once the tables are resolved, a stage leads
 * through map_ref to its SceneMap, and from there through monsterSpawnPos_ref to a SpawnConfig.
 * The fields stand in file order, so moving or inserting one needs data in the same new layout.
 */
import { record } from "../record.ts";
import { float, int, list, long, optional, ref, string } from "../schema.ts";
import { HookFallReward, HookRewardData, ItemData, Position, Vector2, WaveData } from "./beans.ts";

/**
 * next is a key into this same table, so next_ref chains one stage to another. hookRd is null when
 * absent.
 */
export class Tollgate extends record({
  id: int,
  name: ref("Language"),
  map: ref("SceneMap"),
  next: ref("Tollgate"),
  num: int,
  mons: list(WaveData),
  bosstime: int,
  boss: WaveData,
  power: long,
  rankCount: int,
  reward: ItemData,
  hookOnl: list(HookRewardData),
  hookOffl: list(HookRewardData),
  hookRd: optional(HookFallReward),
  hookRdP: int,
  rewardFd: list(ItemData),
  firstRd: list(ItemData),
}) {}

/**
 * Has no table or id of its own: SceneMap lists it in place to hold several groups of positions.
 */
export class PositionArr extends record({ posArr: list(Position) }) {}

export class SceneMap extends record({
  id: int,
  nameId: ref("Language"),
  mapAsset: string,
  isMoveMap: int,
  backGroundInfo: list(Vector2),
  cameraOrthoheight: list(int),
  soundAsset: string,
  aPlayerPosition: list(Position),
  aPartnerPosition: list(PositionArr),
  aSummonerPositoin: list(PositionArr),
  aNpcPosition: list(Position),
  bPlayerPosition: list(Position),
  bPartnerPosition: list(PositionArr),
  bSummonerPositoin: list(PositionArr),
  bNpcPosition: list(Position),
  monsterSpawnPos: ref("SpawnConfig"),
}) {}

export class SpawnAngleRange extends record({ min: float, max: float }) {}

export class SpawnConfig extends record({
  id: int,
  monsterSpawnType: int,
  monsterSpawnRadius: optional(SpawnAngleRange),
  monsterSpawnAngle: list(SpawnAngleRange),
  mosnterSpawnCenterOffset: optional(Position),
  monsterSpawnPosition: list(Position),
}) {}

export class BattleType extends record({
  id: int,
  nameId: ref("Language"),
  sceneMapId: ref("SceneMap"),
  timeLimit: int,
}) {}
