/*
 * Declares the record classes for factions, runes and titles. Factions form a graph through lists
 * of keys in both directions, and a faction can point to the title tied to its unlock. Titles
 * refer to a tollgate by name, and title levels refer back to their title. String targets let
 * these records point at each other whatever their declaration order.
 */
import { record } from "../record.ts";
import { bool, float, int, keyOf, list, optional, ref, string } from "../schema.ts";
import { BattlePropertyFormula, BulletAsset, ItemData } from "./beans.ts";

export class ActiveSkills extends record({ skillId: keyOf("ActiveSkill"), awakenId: int }) {}

/**
 * nextIds and fromIds are independent lists, so adding a link to one does not add the reverse link
 * to the other. characterId is a list too, despite its singular name.
 */
export class Faction extends record({
  id: int,
  nameId: ref("Language"),
  descId: ref("Language"),
  icon: list(string),
  factionIcon: list(string),
  quality: int,
  orientId: ref("Language"),
  nextIds: list(keyOf("Faction")),
  fromIds: list(keyOf("Faction")),
  showWeapon: list(string),
  weaponScale: list(float),
  showBullet: optional(BulletAsset),
  scale: list(float),
  characterId: list(keyOf("Character")),
  showRole: list(string),
  weaponType: int,
  weaponId: ref("Language"),
  activeSkills: list(keyOf("ActiveSkill")),
  showActiveSkills: list(ActiveSkills),
  passiveSkills: list(keyOf("PassiveSkill")),
  unlockTitle: ref("Title"),
  awakenId: int,
  awakenSign: bool,
  propertyFormula: list(BattlePropertyFormula),
  battleShouts: list(keyOf("BattleShout")),
}) {}

export class Rune extends record({
  id: int,
  factionIds: list(keyOf("Faction")),
  part: int, // RunePartEnum
  name: ref("Language"),
  icon: string,
  propertyFormula: list(BattlePropertyFormula),
  fightPowerFormula: string,
  upgradeItem: ref("GeneralItem"),
}) {}

export class RuneUpgrade extends record({ id: int, needCount: int }) {}

/**
 * nextId, missionIds and avatarFrameId are bare ints, so unlike tollgateId they do not say in the
 * schema which record they point to.
 */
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
  guideId: keyOf("Guide"),
  forceGuide: bool,
}) {}

export class TitleLevel extends record({ id: int, titleId: ref("Title"), level: int, cost: list(ItemData) }) {}
