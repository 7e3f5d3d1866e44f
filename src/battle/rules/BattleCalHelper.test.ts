/*
 * Checks the damage rules with made-up fighters whose attributes are given in ten-thousandths. The
 * amounts are tested without luck, the critical hits with rates that can't fail, and the outcomes
 * with a fixed list of drawn numbers. The last tests cover missing units, the switch that turns
 * the system off, and the log. The answer of CalDamage is one shared record, so each test reads it
 * before the next hit is worked out.
 */
import { describe, expect, test, vi } from "vitest";
import { boss, draws, hero, monster, partner, type Traits } from "../../../sandbox/testkit/fighters.ts";
import { expectComplaint } from "../../../sandbox/testkit/noComplaints.ts";
import { AttackActionType as Attack, DamageActionType as Outcome } from "../../config/openEnums.ts";
import { Logger } from "../../framework/log/Logger.ts";
import { BattleConst } from "../manager/BattleConst.ts";
import { BattleCalHelper } from "./BattleCalHelper.ts";

/**
 * Can be taken off its class because CalDamage names BattleCalHelper itself and doesn't use
 * `this`.
 */
const { CalDamage } = BattleCalHelper;
/** With a defence of 100 the base damage is 1000, and the least damage 11. */
const attacker = (traits: Traits = {}) => hero({ ATK: 1100, ATK_POWER_FACTOR: 10_000, ...traits });
const victim = (traits: Traits = {}) => monster({ DEF: 100, ...traits });

describe("the amount", () => {
  // Each attribute has a value of its own, so that a formula that reads the wrong one is found out.
  const strong: Traits = {
    ATK_POWER_FACTOR: 12_000,
    DOUBLEATK_POWER_FACTOR: 7000,
    FIGHTBACK_POWER_FACTOR: 5000,
    GLOBAL_ATK_DAMAGE: 1000,
    GLOBAL_DOUBLEATK_DAMAGE: 2000,
    GLOBAL_FIGHTBACK_DAMAGE: 3000,
    PARTNER_DAMAGE: 4000,
    SKILL_DAMAGE: 6000,
    GLOBAL_DAMAGE: 10_000,
  };
  // With these, a double attack is 1000 * 0.7 * 1.2 * 2 = 1680, of which 0.9 * 0.75 are left:
  // 1134. A skill takes its power from the factor: 1000 * 3 * 1.6 * 2 = 9600, times 0.7 * 0.75, is
  // 5040.
  const tough: Traits = {
    IGNORE_ATK_POWER_FACTOR: 500,
    IGNORE_DOUBLEATK_POWER_FACTOR: 1000,
    IGNORE_FIGHTBACK_POWER_FACTOR: 1500,
    IGNORE_PARTNER_DAMAGE: 2000,
    IGNORE_SKILL_DAMAGE: 3000,
    REDUCE_DAMAGE: 2500,
  };

  test.each<[keyof typeof Attack, number]>([
    ["ATK", 1881],
    ["NPC_ATK", 1881],
    ["MAGICNET_ATK", 5643],
    ["HAND_ATK", 5643],
    ["ATK_DOUBLE", 1134],
    ["ATK_FIGHTBACK", 828.75],
    ["PARTNER_ATK", 1680],
    ["PARTNER_ATK_DOUBLE", 1680],
    ["SKILL", 5040],
    ["SUMMONER_ATK", 2127.5],
  ])("of %s with a factor of 3", (kind, damage) => {
    // The factor of 3 is given to every kind, which also shows that plain, double and partner
    // attacks ignore it. Shares are floating-point numbers, hence toBeCloseTo.
    expect(CalDamage(attacker(strong), victim(tough), Attack[kind], 3).damage).toBeCloseTo(damage, 8);
  });

  // In the first row 1000 * 0.1 * 0.1 would leave 10, but a fifth, 200, is kept. A defence of 5000
  // brings the base down to 1, and then one hundredth of the attack, 11, is the larger. With an
  // attack of 50 that hundredth is 0.5, so 1 holds.
  test.each<[string, Traits, Traits, number]>([
    ["resistances leave a fifth", {}, { IGNORE_ATK_POWER_FACTOR: 9000, REDUCE_DAMAGE: 9000 }, 200],
    ["a negative reduction is a share too", {}, { REDUCE_DAMAGE: -1000 }, 1100],
    ["a defence above the attack leaves the least damage", {}, { DEF: 5000 }, 11],
    ["which is at least 1", { ATK: 50 }, {}, 1],
    ["without a power factor it is the least damage", { ATK_POWER_FACTOR: 0 }, {}, 11],
  ])("%s", (_, ours, theirs, damage) => {
    expect(CalDamage(attacker(ours), victim(theirs), Attack.ATK).damage).toBeCloseTo(damage, 8);
  });

  // The hero's ATK_POWER_FACTOR of 1 plays no part here: 1000 * 0.35 = 350.
  test("a partner hits with its own factor", () => {
    const friend = partner(attacker());
    friend.partner_damageFactor = 0.35;
    expect(CalDamage(friend, victim(), Attack.PARTNER_ATK).damage).toBeCloseTo(350, 8);
  });

  test("bosses take more and deal less, and between two of them only the first holds", () => {
    // Both sides have both attributes, so a mix-up would show. On a boss 1000 * 1.5 = 1500, from a
    // boss 1000 * 0.8 = 800. If both applied between two bosses, it would be 1200.
    const both: Traits = { ATK: 1100, DEF: 100, ATK_POWER_FACTOR: 10_000, BOSS_DAMAGE: 5000, IGNORE_BOSS_DAMAGE: 2000 };
    expect(CalDamage(hero(both), boss(both), Attack.ATK).damage).toBe(1500);
    expect(CalDamage(boss(both), hero(both), Attack.ATK).damage).toBe(800);
    expect(CalDamage(boss(both), boss(both), Attack.ATK).damage).toBe(1500);
  });

  test("a small monster always takes a share of full health, a boss doesn't", () => {
    // The defence outweighs the attack of 50, so only the least damage counts: 1 for the attack
    // and 10,000 * 0.004 = 40 for the health make 41. A boss lacks the second part.
    const target = hero({ HP: 10_000, DEF: 900 });
    expect(CalDamage(monster({ ATK: 50 }), target, Attack.ATK).damage).toBe(41);
    expect(CalDamage(boss({ ATK: 50 }), target, Attack.ATK).damage).toBe(1);
  });

  test("what is no finite number becomes the least damage", () => {
    expectComplaint(/计算伤害错误/);
    expectComplaint(/未处理该攻击事件类型/);
    // NaN is reported as a miscalculation, while infinity is not, as it isn't falsy; both are
    // replaced by the least damage in the end.
    for (const factor of [Number.NaN, Number.POSITIVE_INFINITY]) {
      expect(CalDamage(attacker(), victim(), Attack.SKILL, factor).damage).toBe(11);
    }
    // NONE has no entry among the attacks, so its amount stays 0 and both complaints are raised.
    expect(CalDamage(attacker(), victim(), Attack.NONE).damage).toBe(11);
  });
});

describe("a critical hit", () => {
  // A rate of 10,000 is certainty. The victim is given no dodge, which would be rolled first and
  // end the hit.
  const sure: Traits = { ATK_CRIT_RATE: 10_000, PARTNER_CRIT_RATE: 10_000, SKILL_CRIT_RATE: 10_000 };

  // The normal hit divides power by resistance: 30,000 / 15,000 = 2. A quotient below 1 counts as
  // 1, and a missing resistance as 10,000. The LAST values go before the plain ones. For the
  // partner it is 2 * (1 + 0.5) / 1.2 = 2.5, and his LAST power of 90,000 is ignored. A skill
  // looks at no resistance and may even lose by it.
  test.each<[keyof typeof Attack, Traits, Traits, number]>([
    ["ATK", { ATK_CRIT_DAMAGE: 30_000 }, { IGNORE_ATK_CRIT_DAMAGE: 15_000 }, 2000],
    ["ATK", { ATK_CRIT_DAMAGE: 20_000 }, { IGNORE_ATK_CRIT_DAMAGE: 30_000 }, 1000],
    ["ATK", { ATK_CRIT_DAMAGE: 25_000 }, {}, 2500],
    ["ATK", {}, {}, 1000],
    [
      "ATK",
      { ATK_CRIT_DAMAGE: 1, LAST_ATK_CRIT_DAMAGE: 60_000 },
      { IGNORE_ATK_CRIT_DAMAGE: 1, LAST_IGNORE_ATK_CRIT_DAMAGE: 20_000 },
      3000,
    ],
    [
      "PARTNER_ATK",
      { ATK_CRIT_DAMAGE: 20_000, LAST_ATK_CRIT_DAMAGE: 90_000, PARTNER_CRIT_DAMAGE: 5000 },
      { IGNORE_ATK_CRIT_DAMAGE: 12_000 },
      2500,
    ],
    ["PARTNER_ATK", { ATK_CRIT_DAMAGE: 20_000, PARTNER_CRIT_DAMAGE: 5000 }, {}, 1000],
    ["SKILL", { SKILL_CRIT_DAMAGE: 18_000 }, { IGNORE_ATK_CRIT_DAMAGE: 90_000 }, 1800],
    ["SKILL", { SKILL_CRIT_DAMAGE: 5000 }, {}, 500],
  ])("of %s with %o on %o deals %d", (kind, ours, theirs, damage) => {
    // The factor of 1 is needed by the skill, which would have no power without it.
    const hit = CalDamage(attacker({ ...sure, ...ours }), victim(theirs), Attack[kind], 1);
    expect(hit).toEqual({ damage: expect.closeTo(damage, 8), outcome: Outcome.CRIT });
  });
});

describe("the outcome", () => {
  const lucky: Traits = {
    IGNORE_DODGE_RATE: 500,
    ATK_CRIT_RATE: 2000,
    STUN_RATE: 3500,
    HIT_FLY_RATE: 4000,
    PARTNER_CRIT_RATE: 5000,
    SKILL_CRIT_RATE: 6000,
    SKILL_CRIT_DAMAGE: 10_000,
  };
  // Against `lucky` the dodge rate is 1500 - 500 = 1000 and the stun rate 3500 - 500 = 3000. Every
  // rate on the list differs from the others, so a roll against the wrong one would be noticed.
  const nimble: Traits = { DODGE_RATE: 1500, IGNORE_STUN_RATE: 500 };

  // Each number is the first that misses its roll, or the last that makes it.
  test.each<[keyof typeof Attack, number[], keyof typeof Outcome]>([
    ["ATK", [999], "DODGE"],
    ["ATK", [1000, 1999], "CRIT"],
    ["ATK", [1000, 2000, 2999], "STUN"],
    ["ATK", [1000, 2000, 3000, 3999], "HIT_FLY"],
    ["ATK", [1000, 2000, 3000, 4000], "NONE"],
    ["ATK_DOUBLE", [1000, 2000, 3000, 3999], "HIT_FLY"],
    ["ATK_FIGHTBACK", [0], "CRIT"],
    ["ATK_FIGHTBACK", [2000, 3000], "NONE"],
    ["PARTNER_ATK", [1000, 4999], "CRIT"],
    ["PARTNER_ATK", [1000, 5000], "NONE"],
    ["SKILL", [999], "DODGE"],
    ["SKILL", [1000, 5999], "CRIT"],
    ["SKILL", [1000, 6000], "NONE"],
    ["PARTNER_ATK_DOUBLE", [], "NONE"],
    ["SUMMONER_ATK", [], "NONE"],
    ["MAGICNET_ATK", [], "NONE"],
    ["NPC_ATK", [], "NONE"],
    ["HAND_ATK", [], "NONE"],
  ])("of %s that draws %j is %s", (kind, numbers, outcome) => {
    const [ours, theirs] = [attacker(lucky), victim(nimble)];
    // The numbers are used up in the order of the rolls, so a row also fixes that order: a
    // fightback starts with the crit, because it can't be dodged.
    const hit = draws(numbers, () => CalDamage(ours, theirs, Attack[kind], 1));
    expect(hit.outcome).toBe(Outcome[outcome]);
    // Only a dodge may leave 0; every other outcome comes with an amount.
    expect(hit.damage === 0).toBe(outcome === "DODGE");
  });

  test("dodges stop at 75 % and stuns at 50 %", () => {
    // 9000 and 8000 lie above the limits, so 7499 and 4999 are the last numbers that still
    // succeed.
    const [ours, theirs] = [attacker({ STUN_RATE: 8000 }), victim({ DODGE_RATE: 9000 })];
    const outcomeOf = (...numbers: number[]) => draws(numbers, () => CalDamage(ours, theirs, Attack.ATK).outcome);
    expect([outcomeOf(7499), outcomeOf(7500, 4999), outcomeOf(7500, 5000)]).toEqual([
      Outcome.DODGE,
      Outcome.STUN,
      Outcome.NONE,
    ]);
  });

  test.each([
    ["CalDoubleRate", "ATK_DOUBLE_RATE"],
    ["CalPartnerDoubleRate", "PARTNER_DOUBLEATK"],
    ["CalFightbackRate", "FIGHTBACK_RATE"],
    ["CalAtkRestoreHpRate", "RESTORE_HP_RATE"],
  ] as const)("%s rolls against %s", (chance, attribute) => {
    // A rate of 2500 succeeds on 0 to 2499, which is exactly a quarter of 10,000 numbers.
    const unit = hero({ [attribute]: 2500 });
    expect([2499, 2500].map((number) => draws([number], () => BattleCalHelper[chance](unit)))).toEqual([true, false]);
  });
});

test("a missing unit takes nothing, and with the system off every hit deals 1", () => {
  expectComplaint(/CalDamage error solider/);
  expect(CalDamage(attacker(), undefined, Attack.ATK)).toEqual({ damage: 0, outcome: Outcome.NONE });
  // Switched off only after the check of the missing unit: the switch is asked first in CalDamage
  // and would give 1 there too.
  BattleConst.DISABLE_CALBATTLE_SYS = true;
  // Even a victim that dodges as well as it can takes the 1, since nothing is rolled any more.
  expect(CalDamage(attacker(), victim({ DODGE_RATE: 10_000 }), Attack.ATK)).toEqual({
    damage: 1,
    outcome: Outcome.NONE,
  });
});

test("the steps are written to the log only when that is asked for", () => {
  const [ours, theirs] = [attacker(), victim()];
  const log = vi.spyOn(Logger, "logBattleCal2").mockImplementation(() => {});
  // With the logger open for both hits, DEBUG_BATTLECAL alone makes the difference.
  vi.spyOn(Logger, "isOpen").mockReturnValue(true);
  CalDamage(ours, theirs, Attack.ATK);
  expect(log).not.toHaveBeenCalled();
  BattleConst.DEBUG_BATTLECAL = true;
  CalDamage(ours, theirs, Attack.ATK);
  // Read after the hit: CALNUM goes up once at its beginning, so it still has the number that its
  // log lines carry.
  const start = `【序号${BattleCalHelper.CALNUM}】[${ours.uid} -> ${theirs.uid}]`;
  expect(log).toHaveBeenNthCalledWith(1, 1000, `${start} 计算基础伤害 1100 - 100 = `);
});
