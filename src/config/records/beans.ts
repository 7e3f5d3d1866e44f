/*
 * Declares the small value classes that other record modules embed, and the field set shared by
 * boss fights. Modules import these classes directly, while links from here to full records go by
 * string. That keeps the dependency one-way: the items module imports ItemData from here, so
 * importing GeneralItem back would form a cycle. A field added to bossFight reaches every record
 * that spreads or passes it.
 */
import { record } from "../record.ts";
import { bool, float, int, keyOf, list, long, ref, string } from "../schema.ts";

export class ItemData extends record({ itemId: ref("GeneralItem"), itemCount: long }) {}

export class ItemDatas extends record({ items: list(ItemData) }) {}

/**
 * The amount is a formula string, so it has to be evaluated before it can stand in for the
 * itemCount of ItemData.
 */
export class ItemDataFormula extends record({ itemId: ref("GeneralItem"), itemCountFormula: string }) {}

export class ItemDataRate extends record({ itemId: ref("GeneralItem"), itemCount: long, rate: int }) {}

/**
 * Has to be declared before bossFight, which reads the class while the module is still loading.
 */
export class WaveData extends record({ group: list(int), spliceNum: int }) {}

/** What every boss fight begins with. */
export const bossFight = {
  id: int,
  nameId: ref("Language"),
  descId: ref("Language"),
  modelId: keyOf("Model"),
  mapId: ref("SceneMap"),
  timeLimitEnum: int, // CopyTimeLimitEnum
  time: long,
  monsterGroup: WaveData,
};

export class Map1 extends record({ key: int, value: int }) {}

export class BattleProperty extends record({ t: int, v: long }) {}

/**
 * Not interchangeable with BattleProperty: the keys are type and formula here, t and v there.
 */
export class BattlePropertyFormula extends record({ type: int, formula: string }) {}

export class Position extends record({ x: float, y: float }) {}

export class Vector2 extends record({ x: float, y: float }) {}

export class IntervalData extends record({ low: int, high: int }) {}

/**
 * Takes Vector2, which has the same x and y floats as Position, so TypeScript's structural typing
 * is unlikely to catch a mix-up of the two.
 */
export class colliderData extends record({ type: int, size: Vector2, offset: Vector2 }) {}

export class BulletAsset extends record({
  assetPath: string,
  scale: float,
  color: string,
  useTrail: bool,
  extraEffectAsset: string,
}) {}

export class DressAsset extends record({ pos: int, assetPath: string, scale: float }) {}

export class HookRewardData extends record({ interval: int, item: ItemData }) {}

export class HookFallReward extends record({ rewardId: keyOf("Reward") }) {}

export class GeneralQualityRate extends record({ quality: int, rate: int }) {}

export class RewardData extends record({ item: ItemData }) {}

export class DelayEffectAsset extends record({
  delayTime: float,
  stayTime: float,
  offset: Position,
  scale: float,
  animType: int,
  animName: string,
  animLoop: bool,
  assetPath: string,
  posTypeEnum: int,
  effectMask: list(float),
}) {}
