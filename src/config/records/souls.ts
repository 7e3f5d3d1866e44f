/*
 * Describes souls, their composition, extra properties, upgrades, draws and tower stages. Soul and
 * SoulComposite point at each other, which works because both sides use table names instead of
 * class values.
 */
import { record } from "../record.ts";
import { float, int, keyOf, list, optional, ref, string } from "../schema.ts";
import { BattlePropertyFormula, ItemData, WaveData } from "./beans.ts";

export class Soul extends record({
  id: int,
  generalItem: ref("GeneralItem"),
  name: ref("Language"),
  icon: string,
  sceneShow: string,
  assetScale: float,
  uiAssetScale: float,
  quality: int,
  soulType: int, // SoulEnum
  composeId: keyOf("SoulComposite"),
  propertyFormula: list(BattlePropertyFormula),
  fightPowerFormula: string,
}) {}

/**
 * The id is a Soul reference, so a recipe is identified by a soul, while soulIds lists the souls
 * it involves.
 */
export class SoulComposite extends record({
  id: ref("Soul"),
  name: ref("Language"),
  desc: ref("Language"),
  soulIds: list(keyOf("Soul")),
  count: int,
  mutualType: list(int),
}) {}

export class SoulPropertyExt extends record({
  id: int,
  name: ref("Language"),
  quality: int,
  propertyFormula: BattlePropertyFormula,
  weight: int,
  excludeSoulId: list(int),
}) {}

export class SoulUnlock extends record({ id: int }) {}

/**
 * upItem may be absent but disperseItem is required, so a record without an upgrade cost still has
 * something for dispersal.
 */
export class SoulUpGrade extends record({
  id: int,
  quality: int,
  level: int,
  upItem: optional(ItemData),
  disperseItem: ItemData,
}) {}

export class QualityWeightFall extends record({ quality: int, weight: int }) {}

/**
 * Both pools reuse QualityWeightFall, which pairs a quality with a weight and names no specific
 * soul.
 */
export class SoulDraw extends record({
  id: int,
  generalPool: list(QualityWeightFall),
  guaranteePool: list(QualityWeightFall),
  needItemId: ref("GeneralItem"),
  addWishCondi: int,
  maxWish: int,
  backpackTip: int,
  show: list(int),
}) {}

/**
 * timeLimitParam is a list of ints whose reading depends on timeLimitType, so change the two
 * together. nextId chains stages within this same table.
 */
export class SoulTower extends record({
  id: int,
  name: ref("Language"),
  sceneMapId: ref("SceneMap"),
  nextId: ref("SoulTower"),
  monsterDatas: list(WaveData),
  timeLimitType: int,
  timeLimitParam: list(int),
  score: int,
  scoreShow: int,
  firstReward: list(ItemData),
  dailyReward: list(ItemData),
  characterId: ref("Character"),
}) {}
