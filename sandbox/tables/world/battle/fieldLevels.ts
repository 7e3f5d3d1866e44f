/**
 * The levels of copies, tower and bosses, as far as their fights need them. Each level is meant for the hero of one of the
 * tollgates of curve.ts; a mode's first is for the hero to whom it opens, and forgives him an empty company.
 */

import { GeneralItemId as Id } from "../../../../src/config/enums.ts";
import {
  MonsterType2 as Body,
  CopyTypeEnum as Copy,
  CopyTimeLimitEnum as Limit,
  SingleBossBoxType,
  WarnType,
} from "../../../../src/config/openEnums.ts";
import { item, rows, text } from "../../rows.ts";
import { upTo } from "../growth.ts";
import { SoulGoods } from "../items/soulGoods.ts";
import { trialTitles } from "../progress/trials.ts";
import type { Words } from "../words.ts";
import { copyRewards } from "./copyRewards.ts";
import { companyAt, powerAt, tollgateAt } from "./curve.ts";
import { fieldDwellers } from "./fieldFoes.ts";
import { Field, Monster as M } from "./ids.ts";
import { inCrowd } from "./monsters.ts";
import { attributes, company, FIRST_FAR_PLACE, PLAIN } from "./tollgates.ts";

/** So many of a kind, with the health and the attack that each would have against a new hero. */
type Troop = readonly [kind: M, count: number, hp: number, atk: number];

export interface Mode {
  /** Tells its monster groups and their attributes from those of the others. */
  readonly key: number;
  readonly name: Words;
  readonly field: Field;
  /** The level of the hero to whom it opens. */
  readonly opensAt: number;
  readonly levels: number;
  /** Tollgates from one level to the next. */
  readonly stride: number;
  readonly seconds: number;
  readonly waves: readonly (readonly Troop[])[];
  /** Its monsters are all there before the fight begins, with the numbers of the first; otherwise they follow each other. */
  readonly atOnce?: boolean;
  /** Who joins the last wave of every tenth level. */
  readonly keeper?: Troop;
}

const boss = (key: number, name: Words, field: Field, opensAt: number, kind: M, stride = 4): Mode => ({
  ...{ key, name, field, opensAt, levels: 10, stride, seconds: 40, atOnce: true },
  waves: [[[kind, 1, 600, 30]]],
});

// biome-ignore format: a line a wave
export const modes = {
  chase: {
    key: Copy.CHASE_THIEF, name: ["追捕小偷", "追捕小偷", "Thief hunt"], field: Field.THIEVES_ROAD,
    opensAt: 15, levels: 20, stride: 4, seconds: 30, atOnce: true, keeper: [M.PARASOL_KING, 1, 300, 1],
    waves: [[[M.SACK_THIEF, 4, 300, 1], [M.FAT_THIEF, 1, 300, 1]]],
  },
  invasion: {
    key: Copy.MONSTER_INVADE, name: ["怪物入侵", "怪物入侵", "Invasion"], field: Field.FROZEN_PASS,
    opensAt: 20, levels: 20, stride: 4, seconds: 60,
    waves: [
      [[M.FROST_RAIDER, 4, 110, 20], [M.FROST_SLINGER, 2, 110, 20]],
      [[M.FROST_BRUTE, 2, 100, 20], [M.FROST_SLINGER, 3, 100, 20]],
      [[M.ICE_DRAGON, 1, 900, 35], [M.FROST_RAIDER, 2, 80, 20]],
    ],
  },
  refit: {
    key: Copy.REFIT_FACTORY, name: ["改装工厂", "改裝工廠", "Refit factory"], field: Field.WORKSHOP,
    opensAt: 24, levels: 20, stride: 4, seconds: 30,
    waves: [
      [[M.LOOSE_NUT, 6, 150, 20]],
      [[M.OLD_BOILER, 2, 110, 20], [M.OIL_CAN, 3, 110, 20]],
      [[M.FACTORY_FOREMAN, 1, 1200, 35]],
    ],
  },
  guard: {
    key: Copy.GUARD_PRINCESS, name: ["护送公主", "護送公主", "Guard the princess"], field: Field.GATE,
    opensAt: 32, levels: 20, stride: 4, seconds: 0,
    waves: [
      [[M.GATE_ARCHER, 6, 140, 10]],
      [[M.GATE_BOMBER, 3, 120, 10], [M.GATE_ARCHER, 6, 120, 10]],
      [[M.SIEGE_CAPTAIN, 1, 900, 20], [M.GATE_ARCHER, 6, 120, 10]],
    ],
  },
  transfer: {
    key: Copy.FACTION_TRANSFER, name: ["转职试炼", "轉職試煉", "Class trial"], field: Field.TRAINING_HALL,
    opensAt: 20, levels: 4, stride: 17, seconds: 45, atOnce: true,
    waves: [[[M.CLASS_MASTER, 1, 1800, 35]]],
  },
  tower: {
    key: Copy.SOULTOWER, name: ["魂塔", "魂塔", "Soul Tower"], field: Field.TOWER_ROOM,
    opensAt: 30, levels: 20, stride: 2, seconds: 45, atOnce: true, keeper: [M.CLASS_MASTER, 1, 170, 16],
    waves: [[[M.TOWER_ARMOUR, 1, 170, 16], [M.TOWER_WISP, 2, 170, 16], [M.TOWER_CANDLE, 2, 170, 16]]],
  },
  worldBoss: boss(Copy.MULTI_BOSS, ["世界首领", "世界首領", "World boss"], Field.WORLD_BOSS_LAIR, 28, M.WORLD_BOSS),
  familyBoss: boss(11, ["家族首领", "家族首領", "Family boss"], Field.FAMILY_BOSS_LAIR, 16, M.FAMILY_BOSS, 9),
  familyMultiBoss: boss(12, ["家族讨伐", "家族討伐", "Family raid"], Field.FAMILY_MULTI_BOSS_LAIR, 16, M.FAMILY_MULTI_BOSS, 9),
} satisfies Record<string, Mode>;

/** The id of a copy's level in `CopyTollgate`. Floors and the bosses' levels are counted from 1. */
export const copyTollgateId = ({ key }: Mode, level: number): number => 1000 * key + level;

const tollgateOf = ({ opensAt, stride }: Mode, level: number): number => tollgateAt(opensAt) + stride * (level - 1);

/** From this level on the hero's whole company is expected. */
const FULL_COMPANY = 3;
const PACE = 95;
/** The ids of bosses begin here. */
const FIRST_BOSS = M.PARASOL_KING;

/** Those who march up to the hero each stop at a distance of their own, or they would stand on one spot. */
function queued(member: { m: number; c: number; p: number }, places: { next: number }) {
  const kind = fieldDwellers.find(({ id }) => id === member.m);
  if (!kind) return [member];
  if (kind.body === Body.LONG) places.next = Math.max(places.next, FIRST_FAR_PLACE);
  return upTo(member.c).map(() => ({ ...member, m: inCrowd(kind, places.next++), c: 1 }));
}

function wavesOf(mode: Mode, level: number) {
  const n = tollgateOf(mode, level);
  const share = Math.min(1, (level - 1) / (FULL_COMPANY - 1));
  return mode.waves.map((usual, wave) => {
    const isKept = level % 10 === 0 && wave === mode.waves.length - 1;
    const troops = mode.keeper && isKept ? [...usual, mode.keeper] : usual;
    const idOf = (index: number): number => 100 * copyTollgateId(mode, level) + 10 * wave + index;
    const members = troops.map(([m, c, hp, atk], index) => {
      const damage = company[m >= FIRST_BOSS ? "boss" : "crowd"][companyAt(n)]!;
      attributes(idOf(index), n, { hp: hp * (1 + share * (damage - 1)), atk, move: PACE });
      return { m, c, p: idOf(index) };
    });
    // One group hands its places out in turn, where several would all begin at the first.
    const lines = mode.atOnce ? [members] : members.map((member) => [member]);
    const places = { next: 0 };
    const groups = lines.map((mons, index) => ({
      id: idOf(index),
      war: mons[0]!.m >= FIRST_BOSS ? WarnType.BOSS : WarnType.NORMAL,
      del: 2 * index,
      time: mode.atOnce ? 0 : Math.ceil(mons[0]!.c / 2),
      fomulaBase: idOf(index),
      fomulaId: PLAIN,
      mons: mode.atOnce ? mons : mons.flatMap((member) => queued(member, places)),
    }));
    rows("MonsterGroup", groups);
    return { group: groups.map(({ id }) => id) };
  });
}

const nameOf = ({ name: [cn, tc, en] }: Mode, level: number): number =>
  text(`${cn} ${level}`, `${tc} ${level}`, `${en} ${level}`);

/** The level of each copy that the directors can play too. */
const BY_WAVE = 2;

/** Only a director plays the cave, so it is none of the maps' modes. */
export const cave: Mode = {
  ...modes.invasion,
  key: Copy.MAGIC_NET,
  name: ["法珠洞窟", "法珠洞窟", "Cave of orbs"],
  opensAt: 34,
  levels: 1,
  waves: modes.invasion.waves.slice(-1),
};

function timeLimit(mode: Mode, level: number) {
  const { seconds } = mode;
  if (mode === modes.refit && level % 2 === 0)
    return { timeLimitType: Limit.WAVE, timeLimitParam: [seconds - 5, seconds, seconds + 10] };
  // Directors know no other kind of limit, and the maps take the first entry for the whole fight.
  if (mode.waves.length === 1 || level === BY_WAVE)
    return { timeLimitType: Limit.WAVE, timeLimitParam: mode.waves.map(() => seconds) };
  return seconds ? { timeLimitType: Limit.TOTAL, timeLimitParam: [seconds] } : { timeLimitType: Limit.NONE };
}

/** Who stands for a mode in its intro and on its pictures: the first of its last wave. Model and character share the id. */
export const figureOf = ({ waves }: Mode): number => 200 + waves.at(-1)![0]![0];

/** The guard's verdict weighs the whole party of three, whose mates may be weaker. */
const GUARD_PARTY = 2;
const BOSS_RULE = text(
  "在时间内造成尽可能多的伤害。",
  "在時間內造成盡可能多的傷害。",
  "Do all the damage you can in time.",
);

const stage = (mode: Mode, level: number) => ({
  name: nameOf(mode, level),
  sceneMapId: mode.field,
  monsterDatas: wavesOf(mode, level),
  ...timeLimit(mode, level),
});

const bossLevels = (mode: Mode) =>
  upTo(mode.levels).map((id) => ({
    id,
    nameId: nameOf(mode, id),
    descId: BOSS_RULE,
    modelId: figureOf(mode),
    mapId: mode.field,
    timeLimitEnum: Limit.TOTAL,
    time: mode.seconds,
    monsterGroup: wavesOf(mode, id)[0],
  }));

for (const mode of [modes.chase, modes.invasion, modes.guard, modes.refit, modes.transfer, cave]) {
  const idOf = (level: number): number => (level >= 1 && level <= mode.levels ? copyTollgateId(mode, level) : 0);
  rows(
    "CopyTollgate",
    upTo(mode.levels).map((level) => ({
      ...stage(mode, level),
      id: idOf(level),
      type: mode.key,
      level,
      ...(mode === modes.transfer && { preParam: `${trialTitles[level - 1]}` }),
      fromId: idOf(level - 1),
      nextId: idOf(level + 1),
      modelId: figureOf(mode),
      scoreShow: powerAt(tollgateOf(mode, level)),
      needFightPower: powerAt(tollgateOf(mode, level)) * (mode === modes.guard ? GUARD_PARTY : 1),
      ...copyRewards(mode.key, level, tollgateOf(mode, level)),
    })),
  );
}

const floorName = text("第%s层", "第%s層", "Floor %s");
rows(
  "SoulTower",
  upTo(modes.tower.levels).map((id) => ({
    ...stage(modes.tower, id),
    characterId: figureOf(modes.tower),
    id,
    name: floorName,
    scoreShow: powerAt(tollgateOf(modes.tower, id)),
    firstReward: [
      item(Id.DIAMOND, 40 + 10 * id),
      item(SoulGoods.DUST, 30 * id),
      ...(id % 5 ? [] : [item(SoulGoods.CASKET)]),
    ],
    dailyReward: [item(SoulGoods.DUST, 40 + 20 * id)],
    nextId: id < modes.tower.levels ? id + 1 : 0,
  })),
);
rows("CopyMultiBoss", bossLevels(modes.worldBoss));
rows(
  "FamilySingleBoss",
  bossLevels(modes.familyBoss).map((level) => ({
    ...level,
    fixedReward: [item(Id.FAMILY_COIN, 5 + 5 * level.id), item(Id.RADISH, 2 * level.id), item(Id.COIN, 500 * level.id)],
    boxReward: [[level.id % 3 ? SingleBossBoxType.GENERAL : SingleBossBoxType.ADVANCE, 1] as const],
  })),
);
rows(
  "FamilyMultiBoss",
  bossLevels(modes.familyMultiBoss).map((level) => ({
    ...level,
    baseReward: [item(Id.FAMILY_COIN, 20 + 10 * level.id)],
    battleReward: [item(Id.RADISH, 15 + 5 * level.id), item(Id.COIN, 3000 * level.id)],
    damageReward: [item(Id.DIAMOND, 25 + 5 * level.id)],
    killReward: [item(Id.SPEED_UP_TICKET, 2 + level.id), item(Id.FOSSIL, 10 * level.id)],
  })),
);
