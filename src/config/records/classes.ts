import { record } from "../record.ts";
import { bool, float, int, list, optional, ref, string } from "../schema.ts";
import { BattlePropertyFormula, BulletAsset, ItemData } from "./beans.ts";

export class ActiveSkills extends record({ skillId: int, awakenId: int }) {}

export class Faction extends record({
  id: int,
  nameId: ref("Language"),
  descId: ref("Language"),
  icon: list(string),
  factionIcon: list(string),
  quality: int,
  orientId: ref("Language"),
  nextIds: list(int),
  fromIds: list(int),
  showWeapon: list(string),
  weaponScale: list(float),
  showBullet: optional(BulletAsset),
  scale: list(float),
  characterId: list(int),
  showRole: list(string),
  weaponType: int,
  weaponId: ref("Language"),
  activeSkills: list(int),
  showActiveSkills: list(ActiveSkills),
  passiveSkills: list(int), // keys of TbActiveSkill
  unlockTitle: ref("Title"),
  awakenId: int,
  awakenSign: bool,
  propertyFormula: list(BattlePropertyFormula),
  battleShouts: list(int),
}) {}

export class Rune extends record({
  id: int,
  factionIds: list(int),
  part: int, // RunePartEnum
  name: ref("Language"),
  icon: string,
  propertyFormula: list(BattlePropertyFormula),
  fightPowerFormula: string,
  upgradeItem: ref("GeneralItem"),
}) {}

export class RuneUpgrade extends record({ id: int, needCount: int }) {}

export class Title extends record({
  id: int,
  nextId: int,
  name: ref("Language"),
  missionIds: list(int),
  propertyRewards: list(BattlePropertyFormula),
  avatarFrameId: int,
  titleResource: string,
  levelUpper: int,
  upgradeType: int,
  tollgateId: ref("CopyTollgate"),
  awakenId: int,
}) {}

export class TitleMission extends record({
  id: int,
  descId: ref("Language"),
  logicId: int,
  logicParam: string,
  rewardDatas: list(ItemData),
  guideId: int,
  forceGuide: bool,
}) {}

export class TitleLevel extends record({ id: int, titleId: ref("Title"), level: int, cost: list(ItemData) }) {}
