/*
 * Declares the record classes for families: contributions, flags, job titles, bosses, questions
 * and melee ranks. Both boss records spread the shared bossFight fields and add their own rewards.
 * Privileges are plain ints, in the job titles and in the appointment rules embedded in them.
 */
import { record } from "../record.ts";
import { int, list, long, map, ref, string } from "../schema.ts";
import { bossFight, ItemData } from "./beans.ts";

export class FamilyContribute extends record({ id: int, itemData: list(ItemData), reward: list(ItemData) }) {}

export class FamilyFlag extends record({ id: int, type: int, resource: string, resource2: string }) {}

export class FamilyFlagDye extends record({ id: int, type: int, color: string }) {}

export class FamilyAppoint extends record({ targetId: int, privilegeList: list(int) }) {}

/**
 * familyPrivilegeShow and familyPrivilege are separate lists, so a privilege added to one does not
 * appear in the other. Each appointPrivilege entry pairs a targetId with a further list.
 */
export class FamilyJobTitle extends record({
  id: int,
  name: ref("Language"),
  chatTitle: string,
  limitCount: int,
  familyPrivilegeShow: list(int),
  familyPrivilege: list(int),
  appointPrivilege: list(FamilyAppoint),
}) {}

export class FamilyUpGrade extends record({
  id: int,
  needExp: int,
  expLimit: int,
  people: int,
  singleBossBox: list(int),
  assistedCount: int,
}) {}

/**
 * dropReward and boxReward map int to int, so they cannot be handled as item lists like
 * fixedReward.
 */
export class FamilySingleBoss extends record({
  ...bossFight,
  fixedReward: list(ItemData),
  dropReward: map(int, int),
  boxReward: map(int, int),
  power: long,
}) {}

export class FamilyQuestion extends record({
  id: int,
  nameId: ref("Language"),
  descId: ref("Language"),
  question: ref("Language"),
  answer: list(string),
}) {}

export class FamilyMultiBoss extends record({
  ...bossFight,
  baseReward: list(ItemData),
  battleReward: list(ItemData),
  killReward: list(ItemData),
  damageReward: list(ItemData),
}) {}

export class FamilyMultiBossRankReward extends record({ id: int }) {}

/**
 * resetFamilyScore is a string while winScore, loseScore and survivalScore are ints, so it must be
 * interpreted before being combined with them.
 */
export class FamilyMeleeDan extends record({
  id: int,
  danName: ref("Language"),
  danResource: string,
  scoreRange: list(int),
  conditionRank: int,
  resetFamilyScore: string,
  winReward: list(ItemData),
  loseReward: list(ItemData),
  missFamilyReward: list(ItemData),
  winScore: int,
  loseScore: int,
  survivalScore: int,
}) {}

export class FamilyMeleeRankReward extends record({
  id: int,
  type: int,
  dan: ref("FamilyMeleeDan"),
  min: int,
  max: int,
  reward: list(ItemData),
}) {}

/**
 * Each rank range carries two reward lists, rewardShaikh and rewardMember; the range itself is
 * stored once for both.
 */
export class FamilyWishRankReward extends record({
  id: int,
  plan: int,
  min: int,
  max: int,
  rewardShaikh: list(ItemData),
  rewardMember: list(ItemData),
}) {}
