/** The hundred tollgates, in ten chapters. Their numbers come from curve.ts, their crowds from waves.ts. */
import { GeneralItemId as Id, BattlePropertyType as Property } from "../../../../src/config/enums.ts";
import { MonsterType2 as Body, WarnType } from "../../../../src/config/openEnums.ts";
import { item, rows, text } from "../../rows.ts";
import { readable, upTo } from "../growth.ts";
import { type Boss, bosses } from "./bosses.ts";
import { companyAt, incomeAt, powerAt, strengthAt, TOLLGATES } from "./curve.ts";
import { dwellers, inCrowd } from "./monsters.ts";
import { lines, regions, Spawn } from "./places.ts";
import { type Troop, wavesOf } from "./waves.ts";

/** Each id is also that of the set of attributes which the tollgate's monsters start from. */
export const tollgates: readonly number[] = upTo(TOLLGATES).map((n) => 100 + n);

const CHAPTER = 10;
const BOSS_SECONDS = 30;

/** A monster and a boss for a new hero, and the health of a whole wave. */
const monster = { hp: 200, atk: 40, move: 95 };
const boss = { hp: 2600, atk: 54, move: 110 };
const WAVE_HP = 640;
/** How much more damage a hero deals with none to five skill cards and partners, as measured: to a crowd, and to a boss. */
export const company = { crowd: [1, 1.7, 2.4, 3, 3.6, 4.1], boss: [1, 1.5, 1.95, 2.35, 2.7, 3.3] };
/** Skills strike wherever a monster appears: the more the hero has, the faster they run in, or they would fall at the picture's edge. */
const monsterAt = (n: number) => ({
  ...monster,
  move: monster.move + 13 * companyAt(n),
  atk: monster.atk - 2.5 * companyAt(n),
});
/** The first tollgates forgive: their bosses have this share of their health. */
const welcome = [0.6, 0.7, 0.8];

/** What the bodies make of a tollgate's health, attack and pace. */
const bodies = {
  [Body.NORMAL]: { hp: 1, atk: 1, move: 1 },
  [Body.LONG]: { hp: 0.7, atk: 1.2, move: 0.9 },
  [Body.FAST]: { hp: 0.6, atk: 0.8, move: 1.7 },
  [Body.TANK]: { hp: 2.2, atk: 1.1, move: 0.7 },
};
const ELITE_HP = 2;

const formulaIds = new Set<number>();

/** The formulas of the four bodies with so many times their health, to a twentieth. Those of plain health have the id 1. */
function formulas(times: number): number {
  const percent = 5 * Math.max(1, Math.round(times * 20));
  const id = percent === 100 ? 1 : percent;
  if (formulaIds.has(id)) return id;
  formulaIds.add(id);
  const columns = [Body.NORMAL, Body.LONG, Body.FAST, Body.TANK].flatMap((body, index) => {
    const { hp, atk, move } = bodies[body];
    return [
      [`formula${index + 1}Hp`, `HP*${Math.round(hp * percent) / 100}`],
      [`formula${index + 1}Atk`, `ATK*${atk}`],
      [`formula${index + 1}MoveSpeed`, `MOVE*${move}`],
    ];
  });
  rows("MonsterFormulaProperty", [{ id, ...Object.fromEntries(columns) }]);
  return id;
}
export const PLAIN = formulas(1);

export function attributes(id: number, n: number, { hp, atk, move }: typeof monster): void {
  const strength = strengthAt(n);
  const values: readonly (readonly [Property, number])[] = [
    [Property.HP, hp * strength],
    [Property.ATK, atk * strength],
    [Property.DEF, 5 * (strength - 1)],
    [Property.SPEED, 800],
    [Property.MOVE, move],
    [Property.ATK_DISTANCE, 80],
    [Property.ATK_NUM, 1],
    [Property.ATK_POWER_FACTOR, 10_000],
    [Property.IGNORE_ATK_CRIT_DAMAGE, 10_000],
  ];
  rows("MonsterProperty", [{ id, form: values.map(([type, value]) => `${type}:${Math.round(value)}`).join(";") }]);
}

/** Who fights from afar stands no farther forward than this in a crowd. */
export const FIRST_FAR_PLACE = 7;

/** The first place of each troop in its crowd: the quick ones get to the front. */
function firstPlaces(troops: readonly Troop[]): Map<Troop, number> {
  const haste = ({ kind: { body } }: Troop): number => (body === Body.LONG ? 0 : bodies[body].move);
  const places = new Map<Troop, number>();
  let next = 0;
  for (const troop of troops.toSorted((a, b) => haste(b) - haste(a))) {
    if (troop.kind.body === Body.LONG) next = Math.max(next, FIRST_FAR_PLACE);
    places.set(troop, next);
    next += troop.count;
  }
  return places;
}

/** However many come, a wave has the same health in all, and so takes about the same time. */
function wave(n: number, number: number, troops: readonly Troop[]) {
  const p = tollgates[n - 1]!;
  const rank = ({ kind }: Troop): number => (kind.elite && kind.body !== Body.TANK ? ELITE_HP : 1);
  const weight = troops.reduce((sum, troop) => sum + troop.count * bodies[troop.kind.body].hp * rank(troop), 0);
  const times = (WAVE_HP * company.crowd[companyAt(n)]!) / (weight * monster.hp);
  const places = firstPlaces(troops);
  const groups = troops.map((troop, index) => ({
    id: p * 100 + number * 10 + index,
    war: WarnType.NORMAL,
    del: index,
    time: Math.ceil(troop.count / 2),
    monsterSpawnPos: lines[places.get(troop)! % lines.length],
    fomulaBase: p,
    fomulaId: formulas(times * rank(troop)),
    mons: upTo(troop.count).map((nth) => ({ m: inCrowd(troop.kind, places.get(troop)! + nth - 1), c: 1, p })),
  }));
  rows("MonsterGroup", groups);
  return { group: groups.map(({ id }) => id) };
}

function bossWave(n: number, { id: m }: Boss) {
  const tollgate = tollgates[n - 1]!;
  const [id, p] = [tollgate * 100 + 90, 1000 + tollgate];
  const share = welcome[n - 1] ?? 1;
  attributes(p, n, { ...boss, hp: boss.hp * share * company.boss[companyAt(n)]! });
  rows("MonsterGroup", [
    { id, war: WarnType.BOSS, monsterSpawnPos: Spawn.BOSS, fomulaBase: p, fomulaId: PLAIN, mons: [{ m, c: 1, p }] },
  ]);
  return { group: [id] };
}

function rates(n: number) {
  const { coins, carrots, experience } = incomeAt(n);
  const every = (interval: number, itemId: Id, count = 1) => ({ interval, item: item(itemId, count) });
  return [
    every(1, Id.COIN, coins),
    every(1, Id.RADISH, carrots),
    every(1, Id.EXP, experience),
    // An interval of 1 or 60 is what the report after power saving can tell as a rate.
    every(60, Id.SPEED_UP_TICKET, 2),
    every(60, Id.SKILL_TICKET, carrots),
    every(60, Id.PEER_TICKET, carrots),
  ];
}

for (const [index, id] of tollgates.entries()) {
  const n = index + 1;
  const [chapter, num] = [Math.floor(index / CHAPTER) + 1, (index % CHAPTER) + 1];
  // A chapter leads through three places, for three, three and four tollgates.
  const stretch = 3 * (chapter - 1) + Math.min(2, Math.floor((num - 1) / 3));
  const { id: map, name } = regions[stretch % regions.length]!;
  const named = (words: string): string => `${chapter}-%s ${words}`;
  const endsChapter = num === CHAPTER;
  const { coins, carrots } = incomeAt(n);
  attributes(id, n, monsterAt(n));
  rows("Tollgate", [
    {
      id,
      name: text(named(name[0]), named(name[1]), named(name[2])),
      num,
      map,
      next: tollgates[index + 1] ?? 0,
      mons: wavesOf(n, dwellers[map]).map((troops, number) => wave(n, number, troops)),
      boss: bossWave(n, bosses[map][(index + Math.floor(stretch / regions.length)) % 2]!),
      bosstime: BOSS_SECONDS,
      power: powerAt(n),
      rankCount: n,
      reward: item(Id.COIN, readable(8 * coins)),
      rewardFd: [item(Id.RADISH, 10 * carrots)],
      firstRd: [item(Id.DIAMOND, endsChapter ? 300 : 50), item(Id.RADISH, 10 + 10 * chapter)],
      hookOnl: rates(n),
      hookOffl: rates(n),
    },
  ]);
}
