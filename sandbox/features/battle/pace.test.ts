// The tollgates, fought without a screen by the heroes that the curve expects there.
import "../../testkit/noComplaints.ts";
import { expect, test } from "vitest";
import { GeneralItemId as Id, BattlePropertyType as Property } from "../../../src/config/enums.ts";
import type { HeroPlan } from "../../../src/debug/battle/trialHero.ts";
import { world } from "../../tables/index.ts";
import type { RowOf } from "../../tables/rows.ts";
import { companyAt, heroAt, levelAt, minutesAt, TOLLGATES, tollgateAt } from "../../tables/world/battle/curve.ts";
import { Partner, Passive, Skill } from "../../tables/world/battle/ids.ts";
import { upTo } from "../../tables/world/growth.ts";
import { needExp } from "../../tables/world/progress/levels.ts";
import { titleLevels } from "../../tables/world/progress/titles.ts";
import { battle } from "../../testkit/battle.ts";

type Wave = RowOf<"Tollgate">["boss"];

/**
 * Tollgates count from 1 and rows from 0, so the rows must lie in the order of the tollgates.
 */
const tollgate = (n: number) => world.of("Tollgate")[n - 1]!;
/**
 * Filters the table by id, so the groups come in table order, and one that a wave lists twice
 * counts once.
 */
const groupsOf = (wave: Wave) => world.of("MonsterGroup").filter(({ id }) => wave?.group?.includes(id));
const membersOf = (wave: Wave) => groupsOf(wave).flatMap(({ mons = [] }) => mons);
/**
 * A tollgate without an experience item among its `hookOnl` income makes this throw.
 */
const experienceAt = (n: number): number =>
  tollgate(n).hookOnl!.find(({ item }) => item?.itemId === Id.EXP)!.item!.itemCount!;

/**
 * `needExp(level + 1)` is the price of the next step alone, not a total. With prices of 100 and
 * 150 for levels 2 and 3, 260 leaves 160, then 10, and gives level 3. The subtraction runs before
 * `level++`, so the step that was tested is the one that is paid.
 */
function levelWith(experience: number): number {
  let level = 1;
  for (let left = experience; left >= needExp(level + 1); level++) left -= needExp(level + 1);
  return level;
}

/**
 * The order matters here and in `partners`: a company of two takes the first two of both lists.
 */
const cards = [Skill.PINE_CONE, Skill.COLD_DEW, Skill.PEPPER_FIRE, Skill.PANCAKE, Skill.BEES];
const partners = [Partner.CHICK, Partner.FROG, Partner.CHIPMUNK, Partner.HEDGEHOG, Partner.OWL];
const bare = (level: number): HeroPlan => ({ level, skills: [Skill.ACORN_VOLLEY], passives: [Passive.HONEST_LUCK] });

/**
 * The share scales health, attack and defence alone; level, skills and partners stay. With a share
 * of 0.75, 1000 health becomes 750.
 */
function expected(n: number, share = 1): HeroPlan {
  const { hp, atk, def } = heroAt(n);
  const of = (value: number): number => Math.round(value * share);
  return {
    ...bare(levelAt(n)),
    properties: { [Property.HP]: of(hp), [Property.ATK]: of(atk), [Property.DEF]: of(def) },
    skills: [Skill.ACORN_VOLLEY, ...cards.slice(0, companyAt(n))],
    partners: partners.slice(0, companyAt(n)),
  };
}

const STEP = 1 / 30;

/** The seconds of each wave, fought one after the other; a lost one takes for ever. */
async function fought(hero: HeroPlan, waves: readonly Wave[] = []): Promise<number[]> {
  // One battle serves all the waves, so what the hero suffers in one wave can tell in the next. A
  // new call starts afresh.
  const fight = await battle({ hero, waves: waves.map(groupsOf) });
  return waves.map(() => {
    // The walk to the wave is left out of its seconds.
    fight.until(() => fight.map.state !== "walking");
    let seconds = 0;
    for (; fight.map.state === "fighting"; seconds += STEP) fight.step(STEP, STEP);
    // Infinity exceeds every limit that the tests set, so a defeat needs no check of its own.
    return fight.map.state === "lost" ? Number.POSITIVE_INFINITY : seconds;
  });
}

/**
 * The boss is fought in a battle of its own, without the waves before it. A row without `bosstime`
 * allows 0 seconds.
 */
async function beatsBoss(hero: HeroPlan, n: number): Promise<boolean> {
  const { boss, bosstime = 0 } = tollgate(n);
  const [seconds] = await fought(hero, [boss]);
  return seconds! <= bosstime;
}

test("every tollgate has three to five waves of 3 to 12 monsters, and is unlike the one before", () => {
  const crowds = upTo(TOLLGATES).map((n) =>
    tollgate(n).mons!.map((wave) => membersOf(wave).map(({ m, c = 0 }) => [m, c] as const)),
  );
  for (const [index, waves] of crowds.entries()) {
    const sizes = waves.map((members) => members.reduce((sum, [, count]) => sum + count, 0));
    expect([3, 4, 5]).toContain(waves.length);
    expect(sizes.filter((size) => size < 3 || size > 12)).toEqual([]);
    expect(waves.flat().filter(([, count]) => count < 1)).toEqual([]);
    // For the first tollgate the index is -1, which gives undefined, so it passes.
    expect(waves).not.toEqual(crowds[index - 1]);
  }
  // Bosses are counted too. Different monsters may share a character, so characters are counted,
  // not ids.
  const met = upTo(TOLLGATES).flatMap((n) => [...tollgate(n).mons!, tollgate(n).boss].flatMap(membersOf));
  const figures = new Map(world.of("Monster").map(({ id, characterId }) => [id, characterId]));
  expect(new Set(met.map(({ m = 0 }) => figures.get(m))).size).toBe(24 + 10);
});

test.each([9, 50, 100])("no two of the largest crowd of tollgate %i come to stand on one spot", async (n) => {
  // With huge health and no attack or reach, the hero neither falls nor thins out the crowd while
  // it gathers.
  const onlooker = { properties: { [Property.HP]: 1e12, [Property.ATK]: 0, [Property.ATK_DISTANCE]: 0 } };
  const fight = await battle({ hero: onlooker, waves: [groupsOf(tollgate(n).mons!.at(-1))] });
  fight.step(15, STEP);
  const spots = fight.monsters.map(({ node }) => node);
  // Each spot is measured against those before it, so a pair is taken once and no spot is compared
  // with itself.
  const gaps = spots.flatMap((a, index) => spots.slice(0, index).map((b) => Math.hypot(a.x - b.x, a.y - b.y)));
  expect(spots.length).toBeGreaterThan(5);
  expect(Math.min(...gaps)).toBeGreaterThan(28);
});

test("a new hero without equipment passes three tollgates, and a boss of the first chapter stops him", async () => {
  let [n, experience] = [0, 0];
  // The waves are fought at the level earned so far, and their experience counts before the boss
  // is met. The loop ends at the first boss that isn't beaten, so n = 4 means that three tollgates
  // were passed.
  do {
    const { mons = [] } = tollgate(++n);
    expect(Math.max(...(await fought(bare(levelWith(experience)), mons))), `waves of ${n}`).toBeLessThan(15);
    experience += mons.length * experienceAt(n);
  } while (await beatsBoss(bare(levelWith(experience)), n));
  expect(n).toBeGreaterThan(3);
  expect(n).toBeLessThanOrEqual(10);
});

// Every boss, every size of the hero's company, and both ends.
test.each([1, 2, 4, 5, 7, 8, 11, 12, 14, 15, 20, 26, 32, 51, 77, 100])(
  "at tollgate %i the expected hero takes 5 to 15 s a wave and beats the boss; a clearly weaker one doesn't",
  async (n) => {
    const waves = await fought(expected(n), tollgate(n).mons);
    expect(waves.filter((seconds) => seconds < 5 || seconds > 15)).toEqual([]);
    expect(await beatsBoss(expected(n), n)).toBe(true);
    // The weaker hero has half the strength up to tollgate 3, and three quarters after it.
    expect(await beatsBoss(expected(n, n <= 3 ? 0.5 : 0.75), n)).toBe(false);
  },
);

test("the income of the tollgates brings the levels that are expected", () => {
  let experience = 0;
  for (const n of upTo(TOLLGATES)) {
    // Compared before this tollgate's income is added, since the expected level is the one on
    // arrival.
    expect(Math.abs(levelWith(experience) - levelAt(n)), `level at ${n}`).toBeLessThanOrEqual(1);
    experience += minutesAt(n) * experienceAt(n);
  }
});

// The first choices and the awakened classes, with their own skills and passives. What a class adds to health, attack and defence is part of the curve.
test.each(world.of("Faction").filter(({ awakenId, awakenSign }) => awakenId === 1 || awakenSign))(
  "class $id beats the boss at the end of its stage, but not with half the expected strength",
  async ({ id, awakenId, activeSkills = [], passiveSkills = [] }) => {
    // The index of the last title with this awakening also picks its level from `titleLevels`, so
    // both lists must run in step.
    const last = world.of("Title").findLastIndex((title) => title.awakenId === awakenId);
    const n = tollgateAt(titleLevels[last]!);
    // `expected` puts the acorn volley first; `slice(1)` drops it, and the class's own skills take
    // its place. The class's passives replace the bare ones.
    const ofClass = ({ skills = [], ...plan }: HeroPlan): HeroPlan => ({
      ...plan,
      classId: id,
      skills: [...activeSkills, ...skills.slice(1)],
      passives: passiveSkills,
    });
    expect(await beatsBoss(ofClass(expected(n)), n)).toBe(true);
    expect(await beatsBoss(ofClass(expected(n, 0.5)), n)).toBe(false);
  },
);
