/*
 * Builds the three messages that the codecs are timed on: a tiny one, a middling one, and a large
 * one that contains the middling one. Their contents come from small formulas on an index, which
 * vary the numbers and their encoded lengths without any randomness. The ids repeat between the
 * lists, as only shape and size matter here.
 */
import {
  LongValue,
  type MyExternalMessage,
  type PartnerInfoResult,
  type PlayerInfoResult,
} from "../../../src/net/messages/index.ts";

// Made by rule, so that every run measures the same. There are no zeros and no ids above 2^53: one of the packages leaves
// out the first and reads the others as numbers.

const range = <T>(count: number, make: (index: number) => T): T[] => Array.from({ length: count }, (_, i) => make(i));
/**
 * idOf(0) is 7212345000000 and idOf(1) is 7212345007919. As varints they take 7 bytes each.
 */
const idOf = (index: number): bigint => 7_212_345_000_000n + BigInt(index) * 7919n;
/**
 * Keys run on from first. The values start 1, 7920, 15839 and wrap below a million: index 127
 * gives 1005713 % 1000000 + 1 = 5714. The added 1 keeps zero out.
 */
const countsOf = (count: number, first: number): Map<number, bigint> =>
  new Map(range(count, (i) => [first + i, BigInt(1 + ((i * 7919) % 1_000_000))]));

/** The answer to a heartbeat brings the server's time. */
export const heartbeat: MyExternalMessage = {
  dataContent: LongValue.encode({ value: 1_767_225_600_000n }),
  msgId: 421,
};

/**
 * Each plan steps through the ids by its own number. Plan 1 lists exactly the ids of hasPartners,
 * while plan 8 goes up to idOf(392), which none of the 50 partners has.
 */
export const partners: PartnerInfoResult = {
  curPlan: 1,
  indexMax: 6,
  planMap: new Map(
    range(8, (plan) => [
      plan + 1,
      { planId: plan + 1, planName: `同伴方案 ${plan + 1}`, planPartners: range(50, (i) => idOf(i * (plan + 1))) },
    ]),
  ),
  hasPartners: range(50, (i) => ({
    id: idOf(i),
    cfgId: 20_000 + i,
    level: 1 + i * 3,
    quality: 1 + (i % 9),
    type: 1 + (i % 3),
  })),
};

/**
 * The properties grow with the index: the first item starts at 1 * 7 * 13 = 91, and the last of
 * 1600 reaches 1600 * 11 * 13 = 228800.
 */
const equipment = (count: number) =>
  range(count, (i) => ({
    id: idOf(i),
    equipPropertyId: 1_000_000 + i,
    quality: 1 + (i % 12),
    level: 1 + (i % 200),
    equipPart: 1 + (i % 12),
    propertyMap: new Map(range(5, (property) => [property + 1, (i + 1) * (property + 7) * 13])),
    equipHandbookId: 1 + i,
  }));

export const login: PlayerInfoResult = {
  id: idOf(1),
  userName: "远征的小队长",
  serverId: 1001,
  accountId: "account-0000-1111-2222",
  playerLevel: 180,
  gender: 1,
  serverOpenTime: 1_767_225_600_000n,
  channelId: 3,
  createTime: 1_767_225_600_000n,
  backpackInfo: { itemMap: countsOf(1500, 1), itemRecoverMap: countsOf(20, 1) },
  skillInfo: {
    curPlan: 1,
    hasSkills: range(300, (i) => ({ id: idOf(i), cfgId: 10_000 + i, level: 1 + (i % 100), quality: 1 + (i % 9) })),
  },
  partnerInfoResult: partners,
  equipBoxResult: {
    curEquipPlan: 1,
    equipMap: new Map(range(3, (plan) => [plan + 1, { equipList: equipment(12) }])),
    tempEquipList: { list: equipment(1600) },
    handbookMap: new Map(range(12, (part) => [part + 1, { ids: range(150, (i) => part * 1000 + i) }])),
  },
  userPropertyPush: { fightPower: 123_456_789_012n, basicProperty: countsOf(120, 1) },
  soulInfoResult: {
    towerId: 300,
    wearMap: countsOf(8, 1),
    hasList: range(3000, (i) => ({
      id: idOf(i),
      level: 1 + (i % 60),
      cfgId: 30_000 + i,
      extProperty: [1 + (i % 40), 1 + i * 3],
    })),
  },
  payMoneySum: 64_800n,
  gmOpen: true,
};
