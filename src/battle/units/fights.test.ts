/*
 * Tests whole fights and single blows against the damage rules. Monster, skill and buff rows are
 * registered while the module loads, under ids from one shared counter, so the battles that the
 * tests start later can find them. The two long fights run step by step until a state is reached,
 * while spies record hits, shots and floating texts. The short tests strike once or a few times
 * and compare HP, texts and survival with values worked out by hand. Rates and factors count in
 * ten-thousandths, so 5000 means a half.
 */
import { describe, expect, onTestFinished, test, vi } from "vitest";
import { type RowOf, rows } from "../../../sandbox/tables/rows.ts";
import { figure } from "../../../sandbox/tables/world/battle/assets.ts";
import { Buff, Monster, Partner, Passive } from "../../../sandbox/tables/world/battle/ids.ts";
import { drawnAs } from "../../../sandbox/tables/world/battle/monsters.ts";
import { giveBuff, pause } from "../../../sandbox/tables/world/battle/passiveRows.ts";
import { shout } from "../../../sandbox/tables/world/battle/shouts.ts";
import { battle, group } from "../../../sandbox/testkit/battle.ts";
import { expectComplaint } from "../../../sandbox/testkit/noComplaints.ts";
import { buffOf, FLYING, passiveOf, skillOf } from "../../../sandbox/testkit/skills.ts";
import {
  byType,
  PLAIN,
  plainMonster,
  stillBattle,
  watchHud,
  watchShots,
} from "../../../sandbox/testkit/stillBattle.ts";
import { DataCache } from "../../config/DataCache.ts";
import {
  AnimEnum,
  AttackActionType as Attack,
  MonsterType,
  DamageActionType as Outcome,
  PassiveLaunchTimingEnum as When,
} from "../../config/openEnums.ts";
import { passiveSkillEntry } from "../manager/unitRecords.ts";
import { BattleCalHelper } from "../rules/BattleCalHelper.ts";
import { IsHeroSolider, IsMonster } from "../rules/unitKinds.ts";
import { BBattleHelper } from "../world/BBattleHelper.ts";

// The monsters of these fights have rows of their own, so that tuning the game's doesn't change how they go.
let lastId = 70_000;

/**
 * Registers a figure and a monster row under one fresh id and answers that id. The fields in row
 * are spread last, so they win over the defaults, as when the teapot replaces the normal monster
 * type with a boss.
 */
function monsterOf(look: string, row: Omit<RowOf<"Monster">, "id"> = {}): number {
  const id = ++lastId;
  const characterId = figure({ id, ...drawnAs(look), radius: 40, middle: 40, inWindows: 1 });
  rows("Monster", [{ id, characterId, monsterType: MonsterType.NORMAL_MONSTER, scale: 1, ...row }]);
  return id;
}

const FEEBLE = ++lastId;
const feeble = byType({ ...PLAIN, HP: 100, ATK: 20, DEF: 2, SPEED: 200, MOVE: 300, ATK_DISTANCE: 300 });
// The attributes are stored as text, "type:value" pairs joined by semicolons, so the map from
// byType is flattened into that form here.
rows("MonsterProperty", [
  {
    id: FEEBLE,
    form: Object.entries(feeble)
      .map((pair) => pair.join(":"))
      .join(";"),
  },
]);
/**
 * Two groups of 6 make 12 monsters a wave. The first test sends this wave three times and so
 * counts on 36 monsters; changing a number here changes that sum.
 */
const wave = ["mushroom", "broccoli"].map((look) => group(monsterOf(look), 6, { fomulaBase: FEEBLE, fomulaId: 0 }));

const scalds = skillOf({ shown: FLYING });
/**
 * An hpPerc of 1000 is a tenth of the bearer's HP: the boss with 3000 HP below must reach a shield
 * of exactly 300.
 */
const shield = buffOf({ buffLogic: { $type: "BuffLogic05", hpPerc: 1000 } });
const teapot = monsterOf("boss_teapot", {
  monsterType: MonsterType.BOSS_MONSTER,
  activeSkills: [scalds],
  passiveSkills: [passiveOf({ launchTiming: When.TIME_SEC, launchConditions: [pause(5)], ...giveBuff(shield, 2) })],
  battleShouts: shout(++lastId, ["开了！", "開了！", "Boiling!"]),
});

test("a hero with five partners clears waves of both looks with all that a hit can do", async () => {
  // The rates lie well above zero so that each kind of event turns up during the fight, and the
  // hero's HP is high enough to outlast it. The factors 5000 and 8000 are the 0.5 and 0.8 in the
  // powers below, and a critical damage of 20,000 is the doubling.
  const properties = byType({
    ...{ ...PLAIN, HP: 100_000, ATK: 12, ATK_NUM: 3, ATK_DISTANCE: 400 },
    ...{ ATK_DOUBLE_RATE: 3000, FIGHTBACK_RATE: 5000, DODGE_RATE: 3000, STUN_RATE: 1000, HIT_FLY_RATE: 1000 },
    ...{ ATK_CRIT_RATE: 2000, ATK_CRIT_DAMAGE: 20_000, RESTORE_HP_RATE: 3000, RESTORE_HP_VALUE: 100 },
    ...{ DOUBLEATK_POWER_FACTOR: 5000, FIGHTBACK_POWER_FACTOR: 8000 },
  });
  const partners = [Partner.OWL, Partner.HEDGEHOG, Partner.CHIPMUNK, Partner.FROG, Partner.FOX];
  const fight = await battle({ seed: 7, waves: [wave, wave, wave], hero: { properties, partners } });
  const { texts } = watchHud();
  const shots = watchShots();

  // What each of the hero's hits must take, worked out here from the attributes alone.
  const powers = new Map([
    [Attack.ATK, 1],
    [Attack.ATK_DOUBLE, 0.5],
    [Attack.ATK_FIGHTBACK, 0.8],
  ]);
  // Damage rolled so far against each monster, keyed by the unit object. It is summed apart from
  // the units' own HP so that the two can be compared.
  const owed = new Map<object, number>();
  // Names of attack kinds, outcomes and looks that came up; the end of the test checks that none
  // of the expected ones is missing.
  const seen = new Set<string>();
  // The real function is taken out before the spy replaces it. Calling it through BattleCalHelper
  // inside the mock would call the mock again without end.
  const { CalDamage } = BattleCalHelper;
  const rolls = vi.spyOn(BattleCalHelper, "CalDamage").mockImplementation((attacker, target, kind, factor) => {
    const hit = CalDamage(attacker, target, kind, factor);
    seen.add(Attack[kind]).add(Outcome[hit.outcome]);
    // Blows that the monsters deal pass through unchecked; the sums below are for damage to
    // monsters.
    if (!IsMonster(target)) return hit;
    // 12 ATK less 2 DEF leaves 10, so a plain hit takes 10, a double attack 5 and a fight-back 8,
    // each doubled by a critical hit. A kind that isn't in the map gives NaN, which equals no
    // damage and so fails the check for the hero's own hits.
    const plain = (12 - 2) * (powers.get(kind) ?? Number.NaN);
    if (IsHeroSolider(attacker)) expect(hit.damage).toBeCloseTo(hit.outcome === Outcome.CRIT ? 2 * plain : plain);
    owed.set(target, (owed.get(target) ?? 0) + hit.damage);
    return hit;
  });
  // Registered as a finishing step, so the real function comes back even when an expectation above
  // or below throws.
  onTestFinished(() => rolls.mockRestore());

  let drift = 0;
  fight.until(() => {
    for (const monster of fight.monsters) {
      // Keeps the widest gap between a monster's HP and 100 less what it is owed. Overkill is cut
      // off at 0: after 105 damage the expected HP is 0, not -5.
      drift = Math.max(drift, Math.abs(monster.hp - Math.max(0, 100 - (owed.get(monster) ?? 0))));
      seen.add(monster.animMode === AnimEnum.SEQUENCE ? "frames" : "skeleton");
      if (monster.isFlying) seen.add("flies");
      if (monster.getBuffIds().includes(Buff.STUNNED)) seen.add("is stunned");
    }
    return fight.map.state === "won";
  }, 300);

  // All 36 monsters were hit at least once, and no HP strayed from the sums at any look.
  expect([owed.size, drift]).toEqual([36, expect.closeTo(0)]);
  const all = ["ATK", "ATK_DOUBLE", "ATK_FIGHTBACK", "PARTNER_ATK", "DODGE", "CRIT", "flies", "is stunned"];
  // Filtering for what was not seen makes a failure print the missing names.
  expect([...all, "frames", "skeleton"].filter((what) => !seen.has(what))).toEqual([]);
  expect(shots).toContain("ATK x3 after 0.4");
  expect(texts).toEqual(expect.arrayContaining(["连", "反", "闪", "1000"]));
  expect(fight.leave()).toEqual([]);
});

test("a boss shouts at once and again, casts, shields itself, and falls", async () => {
  const fight = await stillBattle({ HP: 100_000 });
  const hud = watchHud();
  const boss = plainMonster(fight, teapot, { HP: 3000 });
  // The unit is the third argument of the recorded call, so shouts of other units don't count.
  const itsShouts = () => hud.callsOf("PopoShout").filter(([, , unit]) => unit === boss);
  const lines = boss.baseProp.config.battleShouts.map((id) => DataCache.tables.TbBattleShout.get(id)?.nameId);
  // Checked before StartMonster, since the first shout belongs to the boss's arrival and not to
  // its fighting.
  expect(itsShouts()).toHaveLength(1);
  expect(lines).toContain(itsShouts()[0]![0]);

  // The spy has no implementation of its own, so the blows still land while their kind and skill
  // id are recorded.
  const hits = vi.spyOn(fight.hero, "InjureBy");
  BBattleHelper.StartMonster(boss);
  fight.hero.isAutoAttack = true;
  fight.until(() => boss.shield === 300, 7);
  expect(hits.mock.calls.some(([, kind, , skillId]) => kind === Attack.SKILL && skillId === scalds)).toBe(true);
  fight.until(() => boss.isDead);
  expect(itsShouts().length).toBeGreaterThan(1);
  expect(fight.leave()).toEqual([]);
});

// A dodged blow does no damage, and an answer computed from it would float as "0" over the boss.
// With this dodge rate, nine blows make at least one dodge practically sure.
test("thorns show nothing over a boss whose blow was dodged", async () => {
  const fight = await stillBattle({ DODGE_RATE: 9000 });
  const { hero } = fight;
  hero.baseProp.passiveSkills = [passiveSkillEntry(Passive.THORNS, 1)];
  hero.refreshPassiveSkill();
  const boss = plainMonster(fight, Monster.PARASOL_KING);
  const { texts } = watchHud();
  for (let blow = 0; blow < 9; blow++) hero.InjureBy(boss, Attack.ATK);
  expect([texts.includes("闪"), texts.includes("0")]).toEqual([true, false]);
});

describe("a boss's blow of 100, which is raised to 150,", () => {
  // The columns are flag, HP, shield, and what is left. With 120 HP the blow of 150 would kill, so
  // the first two flags turn it into a dodge; with 151 it may land and leaves 1. CantDieInHangup
  // instead lets HP fall to 0 without a text and keeps the hero alive. A shield pays first: 80 +
  // 100 - 150 = 30.
  test.each([
    ["CantDie", 120, 0, { hp: 120, texts: ["闪"] }],
    ["CantDie", 151, 0, { hp: 1, texts: ["150"] }],
    ["CantDieInCopy", 120, 0, { hp: 120, texts: ["闪"] }],
    ["CantDieInCopy", 151, 0, { hp: 1, texts: ["150"] }],
    ["CantDieInHangup", 120, 0, { hp: 0, texts: [] }],
    ["CantDieInHangup", 80, 100, { hp: 30, texts: ["150"] }],
    ["CantDieInHangup", 0, 500, { hp: 0, texts: [] }],
  ] as const)("leaves a hero with %s, %i HP and a shield of %i alive: %j", async (flag, hp, shield, expected) => {
    const fight = await stillBattle();
    const { hero } = fight;
    const boss = plainMonster(fight, Monster.PARASOL_KING);
    const { texts } = watchHud();
    Object.assign(hero, { [flag]: true, hp, shield });
    // 5000 adds a half, which turns 100 into 150. It must be in place before the blow.
    hero.addInjureIncrease(Attack.NONE, 5000);
    hero.InjureBy(boss, Attack.ATK);
    expect({ hp: hero.hp, texts }).toEqual(expected);
    expect(hero.isAlive).toBe(true);
  });

  test("kills one without a flag", async () => {
    const fight = await stillBattle({ HP: 120 });
    fight.hero.addInjureIncrease(Attack.NONE, 5000);
    fight.hero.InjureBy(plainMonster(fight, Monster.PARASOL_KING), Attack.ATK);
    expect(fight.hero.isDead).toBe(true);
  });
});

// The blow of 100 exceeds the boss's 50 HP. CantDieInCopy refuses it, so InjureHp answers false
// and 50 stay; dontDieByHp lets it take the HP down to 0, answers true and logs a complaint, yet
// the boss lives.
test.each([
  ["CantDieInCopy", 50, false],
  ["dontDieByHp", 0, true],
] as const)("a boss with %s survives a deadly blow with %i HP", async (flag, hp, isSpent) => {
  const fight = await stillBattle();
  const boss = Object.assign(plainMonster(fight, Monster.PARASOL_KING), { [flag]: true, hp: 50 });
  if (isSpent) expectComplaint(/即将死亡但被禁止扣血死亡 剩余hp:0/);
  expect(boss.InjureHp(-100, Outcome.NONE)).toBe(isSpent);
  // A death might still be carried out on a later step, so the battle runs on before the boss is
  // looked at.
  fight.step(3);
  expect(boss).toMatchObject({ hp, isAlive: true });
});
