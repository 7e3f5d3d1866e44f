/*
 * Tests passive skills from the outside: rows of configuration are made, given to heroes, bosses
 * or monsters, and judged by how often they ran or what they changed. strike fires the passives of
 * a hit by hand with a chosen param, and runs tells for each act in turn whether a passive's
 * counter has risen. The groups go from the timings to the conditions, then to passives that set
 * off others, and end with the rows of the sandbox's own tables. Complaints in the log are part of
 * the behaviour under test.
 */
import { describe, expect, test, vi } from "vitest";
import { Buff, Partner, Passive, Skill } from "../../../../sandbox/tables/world/battle/ids.ts";
import {
  type Condition,
  type Config,
  chance,
  giveBuff,
  once,
  pause,
  raise,
} from "../../../../sandbox/tables/world/battle/passiveRows.ts";
import {
  attributes,
  boss,
  directedBy,
  draws,
  hero,
  monster,
  partner,
  runningTasks,
  wait,
} from "../../../../sandbox/testkit/fighters.ts";
import { expectComplaint } from "../../../../sandbox/testkit/noComplaints.ts";
import { buffOf, passiveOf } from "../../../../sandbox/testkit/skills.ts";
import { DataCache } from "../../../config/DataCache.ts";
import { BattlePropertyType as Property } from "../../../config/enums.ts";
import {
  AttackActionType as Attack,
  BattleTargetType,
  BattleTargetType2,
  BuffTargetType,
  BuffType,
  CtrlType,
  PassiveLogicEnum as Logic,
  DamageActionType as Outcome,
  PassiveLaunchTimingEnum as When,
} from "../../../config/openEnums.ts";
import { Logger } from "../../../framework/log/Logger.ts";
import { BattleConst } from "../../manager/BattleConst.ts";
import type { HeroSolider } from "../../units/HeroSolider.ts";
import type { SoliderPassiveSkill } from "../../units/SoliderPassiveSkill.ts";
import { MiddlewareKeyEnum, MiddlewareMgr } from "../../world/MiddlewareMgr.ts";
import { BattleHelper } from "../BattleHelper.ts";
import { PassiveTriggerParam } from "./triggers.ts";

const { SELF, TARGET } = BattleTargetType2;

/** An effect that does nothing to the unit: all that shows is how often it has run. */
const counted = (launchTiming: When, ...launchConditions: Condition[]) =>
  passiveOf({
    launchTiming,
    launchConditions,
    logicId: Logic.CHANGE_BUFF_TIME,
    logicParam: { $type: "PassiveLogicParam10" },
  });
/**
 * Bound to the timing that strike fires, so the conditions alone decide whether the effect runs.
 */
const onHit = (...conditions: Condition[]) => counted(When.ATTACK_HIT, ...conditions);

/**
 * The fields are laid over a param that was reset for this unit, so a test names only what matters
 * to it. A field given as undefined takes the prepared value away, because Object.assign copies it
 * too.
 */
function strike(unit: SoliderPassiveSkill, fields: Partial<PassiveTriggerParam> = {}) {
  return unit.triggerPassiveSkill(When.ATTACK_HIT, Object.assign(new PassiveTriggerParam().reset(unit), fields));
}

/** Whether the effect ran, for each of the things that are done. */
function runs(unit: SoliderPassiveSkill, id: number, acts: (() => unknown)[]): boolean[] {
  // The acts run in order on the same unit, so each one starts from the state that the earlier
  // ones left. The answer is true for one run or for several.
  return acts.map((act) => {
    const before = unit.getTriggerTimes(id);
    act();
    return unit.getTriggerTimes(id) > before;
  });
}

describe("each moment of the battle fires its timings and no other", () => {
  // Object.values of a numeric enum yields the member names as well as the numbers; only the
  // numbers are timings.
  const timings = Object.values(When).filter((timing) => typeof timing === "number");
  // One passive for each timing, at the same index, which the comparison below relies on.
  const passives = timings.map((timing) => counted(timing));

  // The expected timings stand in the order of the timings list, not in the order in which they
  // fire. TIME_SEC appears twice for 2.1 seconds, once for each full second.
  test.each<[string, (unit: HeroSolider) => unknown, When[]]>([
    ["the start", (unit) => unit.Letsgo(), [When.BATTLE_START]],
    ["two seconds", (unit) => [unit.Letsgo(), wait(2.1)], [When.BATTLE_START, When.TIME_SEC, When.TIME_SEC]],
    ["a shot", (unit) => unit.DoAtk2(monster()), [When.ATTACK_BEFORE]],
    ["a hit", (unit) => monster().InjureBy(unit, Attack.ATK), [When.ATTACK_HIT]],
    ["a partner's hit", (unit) => monster().InjureBy(partner(unit), Attack.PARTNER_ATK), [When.PARTNER_ATTACK_HIT]],
    ["an injury", (unit) => unit.InjureBy(monster(), Attack.ATK), [When.ATTACK_INJURE]],
    ["a cast", (unit) => unit.triggerUseSkill(Skill.HORN), [When.USE_SKILL]],
    ["a buff", (unit) => unit.addBuff(Buff.COURAGE, 1), [When.GOT_BUFF]],
    ["its end", (unit) => [unit.addBuff(Buff.COURAGE, 1), wait(1.1)], [When.GOT_BUFF, When.REMOVE_BUFF_AFTER]],
    [
      "stunning somebody",
      (unit) => BattleHelper.CheckDamageAction(Outcome.STUN, unit, monster()),
      [When.ADD_BUFF_TO_BEFORE, When.ADD_BUFF_TO_ENEMY_AFTER],
    ],
  ])("%s", (_, act, fired) => {
    // The hero bears a passive for every timing at once, so a timing that fires unasked shows up
    // as an extra element.
    const unit = hero({}, { passives });
    act(unit);
    // Each timing is repeated as often as its passive ran: two runs give two entries, none gives
    // no entry.
    expect(timings.flatMap((timing, i) => Array<When>(unit.getTriggerTimes(passives[i]!)).fill(timing))).toEqual(fired);
  });
});

describe("a condition", () => {
  // Borne by the other unit, so that conditions about passives have something to find there and
  // nothing on the own unit.
  const known = onHit();

  /** The own unit has 300 of 1000 HP, courage and an owl; the other is a burning boss with 500 of 2000 that crits are aimed at. */
  function passes(id: number, fields: Partial<PassiveTriggerParam> = {}): boolean {
    const [own, other] = [hero({ HP: 1000 }, { passives: [id] }), boss({ HP: 2000 }, { passives: [known] })];
    // A negative change takes health: 1000 - 700 leaves 300, and 2000 - 1500 leaves the other 500.
    own.InjureHp(-700, Outcome.NONE);
    other.InjureHp(-1500, Outcome.NONE);
    own.addBuff(Buff.COURAGE, 9);
    other.addBuff(Buff.BURNING, 9);
    // The case's fields come last, so they can replace or, with undefined, remove anything
    // prepared here. The spread copies the values of an aimed param, which strike then lays over a
    // fresh one.
    strike(own, {
      ...new PassiveTriggerParam().reset(own).aimAt(other),
      someAtk: Attack.SKILL,
      useActiveSkillId: Skill.BEES,
      atkDamageActionType: Outcome.CRIT,
      aboutBuffId: Buff.SLOWED,
      oriPartnerRef: partner(own, Partner.OWL),
      oriPartnerType: 1,
      ...fields,
    });
    return own.getTriggerTimes(id) === 1;
  }

  type Kind = Condition["$type"];
  // The settings of one kind of condition without its tag, so that the compiler rejects a case
  // whose fields belong to another kind.
  type Fields<K extends Kind> = Omit<Extract<Condition, { $type: K }>, "$type">;
  // Passing cases come first, so an index below passing.length means that true is expected. Each
  // case gets a passive of its own, which keeps its counter apart from the others.
  const cases = <K extends Kind>($type: K, passing: Fields<K>[], failing: Fields<K>[]) =>
    [...passing, ...failing].map(
      (fields, i) =>
        [$type, JSON.stringify(fields), i < passing.length, onHit({ $type, ...fields } as Condition)] as const,
    );

  // Shares are in ten-thousandths, and limits are inclusive. The own unit's 300 of 1000 is 3000,
  // which passes both as "at most" and, with greater, as "at least", while 2999 and 3001 just
  // miss. With compareTarget the health is measured against the other's maximum: 500 of the own
  // 1000 is 5000, and 300 of the boss's 2000 is 1500, too much for 1499. The 700 lost in
  // PassiveLaunchCon15 is likewise 7000 of the maximum.
  test.each([
    ...cases("PassiveLaunchCon01", [{ rate: 10_000 }], [{ rate: 0 }]),
    ...cases("PassiveLaunchCon02", [{ skills: [Skill.HORN, Skill.BEES] }], [{ skills: [Skill.HORN] }]),
    ...cases(
      "PassiveLaunchCon03",
      [
        { target: SELF, value: 3000 },
        { target: SELF, value: 3000, greater: true },
        { target: TARGET, value: 2500 },
        { target: TARGET, compareTarget: SELF, value: 5000, greater: true },
      ],
      [
        { target: SELF, value: 2999 },
        { target: SELF, value: 3001, greater: true },
        { target: SELF, compareTarget: TARGET, value: 1499 },
      ],
    ),
    ...cases(
      "PassiveLaunchCon04",
      [
        { target: SELF, buffType: BuffType.GAIN },
        { target: TARGET, buffType: BuffType.GAIN, buffClassfiyId: Buff.BURNING },
        { target: TARGET, buffIds: [1, Buff.BURNING] },
      ],
      [{ target: TARGET, buffType: BuffType.GAIN }, { target: SELF, buffIds: [Buff.BURNING] }, { target: SELF }],
    ),
    ...cases(
      "PassiveLaunchCon07",
      [
        { target: SELF, type: [1], ids: [Partner.OWL] },
        { target: SELF, checkLinkedPartner: true, type: [1] },
        { target: SELF, checkLinkedPartner: true, ids: [Partner.OWL] },
      ],
      [
        { target: SELF, type: [1] },
        { target: SELF, ids: [Partner.OWL] },
        { target: SELF, checkLinkedPartner: true, type: [2] },
        { target: TARGET, checkLinkedPartner: true, type: [1] },
      ],
    ),
    ...cases(
      "PassiveLaunchCon08",
      [{ type: [BattleTargetType.BOSS] }],
      [{ type: [BattleTargetType.NONE, BattleTargetType.PLAYER] }],
    ),
    ...cases("PassiveLaunchCon09", [{ type: [Outcome.CRIT] }], [{ type: [Outcome.NONE] }]),
    ...cases(
      "PassiveLaunchCon10",
      [{}, { buffIds: [Buff.SLOWED], excludeBuffIds: [Buff.SLOWED] }, { buffIds: [0], excludeBuffIds: [Buff.BURNING] }],
      [{ buffIds: [Buff.BURNING] }, { buffIds: [0], excludeBuffIds: [Buff.SLOWED] }],
    ),
    ...cases(
      "PassiveLaunchCon11",
      [{ target: SELF }, { target: TARGET, passiveIds: [1, known] }, { target: SELF, excludePassiveIds: [known] }],
      [
        { target: SELF, passiveIds: [known] },
        { target: TARGET, passiveIds: [0], excludePassiveIds: [known] },
      ],
    ),
    ...cases("PassiveLaunchCon12", [{ types: [Attack.SKILL] }], [{ types: [Attack.ATK] }]),
    ...cases("PassiveLaunchCon14", [{ haveBoss: false }], [{ haveBoss: true }]),
    ...cases(
      "PassiveLaunchCon15",
      [{ value: 700 }, { value: 7000, isMaxHpPerc: true }],
      [{ value: 701 }, { value: 7001, isMaxHpPerc: true }],
    ),
  ])("%s %s passes: %s", (_kind, _fields, expected, id) => {
    expect(passes(id)).toBe(expected);
  });

  // Each row withholds what its condition needs, either by an undefined field in the param or by a
  // setting left out of the condition, or it asks about a target that isn't supported.
  test.each<[RegExp, number, Partial<PassiveTriggerParam>]>([
    [/param.useActiveSkillId/, onHit({ $type: "PassiveLaunchCon02" }), { useActiveSkillId: undefined }],
    [/PassiveLaunchCon03/, onHit({ $type: "PassiveLaunchCon03" }), {}],
    [
      /compareSo/,
      onHit({ $type: "PassiveLaunchCon03", target: SELF, compareTarget: TARGET }),
      { targetRef: undefined },
    ],
    [/PassiveLaunchCon04/, onHit({ $type: "PassiveLaunchCon04", target: TARGET }), { targetBuffRef: undefined }],
    [/param.someAtk/, onHit({ $type: "PassiveLaunchCon05" }), { someAtk: undefined }],
    [/暂不支持判断对手的伙伴/, onHit({ $type: "PassiveLaunchCon07", target: TARGET }), {}],
    [/param.oriPartnerRef/, onHit({ $type: "PassiveLaunchCon07", target: SELF }), { oriPartnerRef: undefined }],
    [/param.targetType/, onHit({ $type: "PassiveLaunchCon08" }), { targetType: undefined }],
    [/param.atkDamageActionType/, onHit({ $type: "PassiveLaunchCon09" }), { atkDamageActionType: undefined }],
    [/param.addBuffId/, onHit({ $type: "PassiveLaunchCon10" }), { aboutBuffId: undefined }],
    [/PassiveLaunchCon11/, onHit({ $type: "PassiveLaunchCon11", target: TARGET }), { targetRef: undefined }],
    [/PassiveLaunchCon12/, onHit({ $type: "PassiveLaunchCon12" }), { someAtk: Attack.NONE }],
  ])("that lacks its subject fails and says so: %s", (line, id, fields) => {
    // Both halves matter: the condition has to name what it lacks, and it has to count as failed
    // so that the effect doesn't run.
    expectComplaint(line);
    expect(passes(id, fields)).toBe(false);
  });

  const withBoss = onHit({ $type: "PassiveLaunchCon14", haveBoss: true });
  test("sees a boss only in a battle with a director", () => {
    // The opponent is a boss in the table above too, and haveBoss: true fails there. What counts
    // is the director's answer, not the unit that is hit.
    directedBy({ haveBoss: () => true });
    expect(passes(withBoss)).toBe(true);
  });

  // The count stands before the chance, so the third attack has already used up its count when the
  // draw fails.
  const everyThird = onHit({ $type: "PassiveLaunchCon05", type: [Attack.ATK, Attack.SKILL], count: 3 }, chance(5000));
  test("counts each kind of attack, and starts over although a later condition fails, or after a refresh", () => {
    const unit = hero({}, { passives: [everyThird] });
    const attack =
      (someAtk: Attack, ...drawn: number[]) =>
      () =>
        draws(drawn, () => strike(unit, { someAtk }));
    const [shot, skill] = [attack(Attack.ATK), attack(Attack.SKILL)];
    // Against a chance of 5000, a draw of 4999 lets the effect run and a draw of 5000 doesn't.
    const [lucky, unlucky] = [attack(Attack.ATK, 4999), attack(Attack.ATK, 5000)];
    // The third shot is the unlucky one. Its count is spent all the same, so the next run needs
    // three more shots and comes with lucky. Then two shots, a refresh and one more shot bring no
    // run, because the refresh has wiped the count.
    const acts = [
      shot,
      skill,
      skill,
      shot,
      unlucky,
      skill,
      shot,
      shot,
      lucky,
      shot,
      shot,
      () => unit.refreshPassiveSkill(),
      shot,
    ];
    // Acts are compared by identity; lucky occurs once in the list, so exactly one run is
    // expected.
    expect(runs(unit, everyThird, acts)).toEqual(acts.map((act) => act === lucky));
  });

  // The pause is checked first and the kind of attack second, so a hit can get past the pause and
  // still fail.
  const rested = onHit(pause(2), { $type: "PassiveLaunchCon12", types: [Attack.ATK] });
  test("rests from the start and after each run, but not after a later condition has failed", () => {
    const unit = hero({}, { passives: [rested] });
    unit.Letsgo();
    const hitIn =
      (seconds: number, someAtk = Attack.ATK) =>
      () => [seconds && wait(seconds), strike(unit, { someAtk })];
    // At 1.9 seconds the pause of 2 isn't over. At 2.1 a skill gets past it but is the wrong kind,
    // and the shot right after it runs, so the failure hasn't begun a new rest. That run has: 1.9
    // seconds later is too early again, 2.1 is enough.
    const acts = [hitIn(1.9), hitIn(0.2, Attack.SKILL), hitIn(0), hitIn(1.9), hitIn(0.2)];
    expect(runs(unit, rested, acts)).toEqual([false, false, true, false, true]);
  });

  test("goes on resting when the idle battle starts its hero again", () => {
    const unit = hero({}, { passives: [rested] });
    const nextWaveIn = (seconds: number) => () => [unit.Letsgo(), wait(seconds), strike(unit, { someAtk: Attack.ATK })];
    // Each wave lasts 1.5 seconds, less than the pause of 2. If Letsgo began the rest anew, the
    // passive would never run; as the rest goes on, it's over after 3 seconds, in every second
    // wave.
    expect(runs(unit, rested, [1.5, 1.5, 1.5, 1.5].map(nextWaveIn))).toEqual([false, true, false, true]);
  });

  // A refresh wipes the count of attacks, as the test of every third attack shows, but mustn't
  // give a passive that runs once a second go.
  const single = onHit(once);
  test("remembers its runs across a refresh", () => {
    const unit = hero({}, { passives: [single] });
    expect(runs(unit, single, [() => strike(unit), () => [unit.refreshPassiveSkill(), strike(unit)]])).toEqual([
      true,
      false,
    ]);
  });

  const rising = onHit({ $type: "PassiveLaunchCon15", value: 100, increase: true });
  test("asks for more damage with each run", () => {
    const unit = hero({}, { passives: [rising] });
    // The first run asks for 100 lost in all and the second for 200. The totals go 99, 100, 199,
    // 200, so only the second and the fourth strike run.
    const acts = [99, 1, 99, 1].map((damage) => () => [unit.InjureHp(-damage, Outcome.NONE), strike(unit)]);
    expect(runs(unit, rising, acts)).toEqual([false, true, false, true]);
  });

  const byHalves = onHit({ $type: "PassiveLaunchCon15", value: 5000, isMaxHpPerc: true, increase: true });
  test("asks for the same share of health when the hero's maximum has changed", () => {
    const unit = hero({ HP: 1000 }, { passives: [byHalves] });
    // Health is filled up again after each loss so that the hero lives through several halves. The
    // refill mustn't cancel the damage already counted.
    const loseHalf = () => [unit.InjureHp(-unit.maxHp / 2, Outcome.NONE), unit.ResetHp(), strike(unit)];
    const resize = (HP: number) => () => [unit.refreshBattleProp(attributes({ HP })), strike(unit)];
    // Each lost half brings a run and a resize alone brings none. With plain sums of lost health,
    // 1500 and then 1000 against a maximum of 2000 would be 125%, short of the 200% due for the
    // fourth run, and the shrink to 500 would set off a run without any loss.
    const acts = [loseHalf, loseHalf, loseHalf, resize(2000), loseHalf, resize(500), loseHalf];
    expect(runs(unit, byHalves, acts)).toEqual(acts.map((act) => act === loseHalf));
  });
});

describe("a unit's passives", () => {
  const always = onHit();
  // Adds the passive's level to DEF, so a passive added at level 7 shows as a DEF of exactly 7.
  const atStart = passiveOf(raise(Property.DEF, "[S@FP_LV]"));
  const ticking = counted(When.TIME_SEC, pause(30));

  test("belong to heroes and bosses", () => {
    // The monster is given the same passive, yet its counter stays at 0 and the strike does no
    // harm.
    const units = [hero, boss, monster].map((make) => make({}, { passives: [always] }));
    for (const unit of units) strike(unit);
    expect(units.map((unit) => unit.getTriggerTimes(always))).toEqual([1, 1, 0]);
  });

  test("are silent under a ban, unless the debug switch lifts it, and in a replay", () => {
    const unit = hero({}, { passives: [always] });
    // The changes pile up on one unit, so their order matters: the ban silences the passive, the
    // switch brings it back in spite of the ban, and the PVP flag silences it although the switch
    // is still on.
    const changes = [
      () => unit.addCtrlState(CtrlType.BAN_PASSIVESKILL),
      () => (BattleConst.DISABLE_PASSIVE_SYS = true),
      () => MiddlewareMgr.instance.ToSave(MiddlewareKeyEnum.IsPVP, true),
    ];
    expect(
      runs(
        unit,
        always,
        changes.map((change) => () => [change(), strike(unit)]),
      ),
    ).toEqual([false, true, false]);
  });

  test("count once, and bear an id without a row", () => {
    expectComplaint(/发现重复的被动技能/);
    // The id without a row is third in the list but is reported at index 1, since the repeated
    // passive has been dropped before.
    expectComplaint(/错误的被动,索引1/);
    const unit = hero({}, { passives: [always, always, 424_242] });
    strike(unit);
    expect(unit.getTriggerTimes(always)).toBe(1);
  });

  test("can grow in mid-battle: what a new one does at the start it does at once, and only once", () => {
    expectComplaint(/请勿重复添加被动技能/);
    const [waiting, fighting] = [hero(), hero()];
    fighting.Letsgo();
    fighting.addCtrlState(CtrlType.BAN_PASSIVESKILL);
    // The waiting hero hasn't started, so the passive does nothing yet. The fighting one has
    // missed its BATTLE_START and gets the effect on being given the passive, even under a ban.
    // Its second turn in the loop only brings the complaint.
    for (const unit of [waiting, fighting, fighting]) unit.addPassiveSkill(atStart, 7);
    expect([waiting.def, fighting.def, fighting.getTriggerTimes(atStart)]).toEqual([0, 7, 1]);
  });

  test("leave no timer behind", () => {
    const unit = hero({}, { passives: [ticking] });
    unit.Letsgo();
    // Two tasks are running: one that fires TIME_SEC and one for the pause of 30 seconds. Death
    // has to end both, though neither is due.
    expect(runningTasks(/TIMINGTIMER|PassiveLaunchCon06/)).toHaveLength(2);
    unit.toDie(0);
    expect(runningTasks(/TIMINGTIMER|PassiveLaunchCon06/)).toEqual([]);
  });
});

describe("passives that set off passives", () => {
  const when = (launchTiming: When, config: Config) => passiveOf({ launchTiming, ...config });
  const adds = (launchTiming: When, formula: string) =>
    when(launchTiming, { logicId: Logic.CHANGE_ATK_DAMAGE, logicParam: { $type: "PassiveLogicParam05", formula } });
  const mark = buffOf({ tierNumber: 1_000_000 });
  const removesMarks: Config = {
    logicId: Logic.REMOVE_BUFF,
    logicParam: { $type: "PassiveLogicParam08", targetType: BuffTargetType.SELF, classifyNumber: mark },
  };

  // The order matters. The second passive gives a buff in the middle of the hit, which fires the
  // third with a result of its own, and only then does the fourth read the damage of the hit.
  const nesting = [
    adds(When.ATTACK_HIT, "1"),
    when(When.ATTACK_HIT, giveBuff(mark, 5)),
    adds(When.GOT_BUFF, "1000"),
    adds(When.ATTACK_HIT, "[S@FP_DAMAGE]"),
  ];
  test("leave the outer trigger its hit and its result", () => {
    const unit = hero({}, { passives: nesting });
    // 20 + 1 + 20 makes 41. If the nested firing shared the outer result, its 1000 would show up
    // here, and if it replaced the outer param, the last formula would no longer find the 20.
    expect(BattleHelper.checkTriggerPassiveSkill_OnAtkHit(unit, monster(), Attack.ATK, 20, Outcome.NONE).damage).toBe(
      41,
    );
  });

  // The first row is set off by addBuff and the second by the removal. Both would feed themselves
  // without end if the chain weren't cut off; the last column is the number of messages about it,
  // one for each passive that starts a chain.
  test.each([
    [
      "each buff brings two more",
      [when(When.GOT_BUFF, giveBuff(mark, 5)), when(When.GOT_BUFF, { launchConditions: [], ...giveBuff(mark, 5) })],
      2,
    ],
    ["a removed buff comes back", [when(When.REMOVE_BUFF_AFTER, giveBuff(mark, 5))], 1],
  ])("stop, with a line for each chain, when %s", (_, passives, lines) => {
    // Replaces the logger, so that the messages are collected and can be counted.
    const log = vi.spyOn(Logger, "logBattleError").mockImplementation(() => {});
    const unit = hero({}, { passives });
    unit.addBuff(mark, 5);
    unit.removeBuffByClassifyNumber(mark);
    // The whole list of calls is compared, so a complaint about anything else would fail the test
    // as well.
    expect(log.mock.calls).toEqual(Array(lines).fill([expect.stringContaining("已中止")]));
  });

  const refuses = when(When.GOT_BUFF, removesMarks);
  test("may remove the buff that is just coming", () => {
    const unit = hero({}, { passives: [refuses] });
    unit.addBuff(mark, 5);
    // The buff is removed while it's still being added. Neither its id nor its timer may be left
    // over, as they would be if the adding simply went on after the removal.
    expect([unit.getBuffIds(), runningTasks(/SoliderBuff/)]).toEqual([[], []]);
  });
});

describe("the sandbox's passives", () => {
  test("use every timing, condition and logic", () => {
    const configs = DataCache.tables.TbPassiveSkillConfig.getDataList().filter(({ id }) => id in Passive);
    expect(new Set(configs.map(({ launchTiming }) => launchTiming)).size).toBe(11);
    // A condition's class tells its kind, so the constructors are counted.
    expect(
      new Set(configs.flatMap(({ launchConditions }) => launchConditions.map((kind) => kind.constructor))).size,
    ).toBe(15);
    // These are the kinds that the table in logics.ts carries out, without NONE and
    // PROPERTY_EFFECT, which it reports as unsupported. A new kind needs a row in the sandbox and
    // a higher number here.
    expect(new Set(configs.map(({ logicId }) => logicId)).size).toBe(14);
  });

  // A snapshot to compare as a whole, so a test needn't know which property a passive touches.
  const valuesOf = (unit: HeroSolider) => [unit.atk, unit.def, unit.atkSpeed, ...unit.propertyMapForInt.values()];

  test.each([
    { passive: Passive.WIND_UP, kind: Attack.ATK, more: 1.1 },
    { passive: Passive.HOLDING_HANDS, kind: Attack.PARTNER_ATK, more: 1.06 },
  ])("$passive makes a hit of kind $kind harder", ({ passive, kind, more }) => {
    // Only the passives differ between the two fights, so the quotient of the damages is the
    // passive's factor, whatever else goes into the damage.
    const damageWith = (passives: number[]): number => {
      const own = hero({ ATK: 1000, ATK_CRIT_RATE: 10_000, LAST_ATK_CRIT_DAMAGE: 15_000 }, { passives });
      own.Letsgo();
      // Plenty of health, so that the hit doesn't kill the monster.
      const foe = monster({ HP: 1_000_000 });
      foe.InjureBy(kind === Attack.ATK ? own : partner(own), kind);
      return foe.totalInjureDamage;
    };
    // toBeCloseTo compares to two decimals by default, which leaves room for less than 0.005.
    expect(damageWith([passive]) / damageWith([])).toBeCloseTo(more);
  });

  test("of the partners each work on the maps", () => {
    const plain = valuesOf(hero({ LAST_ATK: 1000, LAST_DEF: 200 }));
    const own = DataCache.tables.TbPartner.getDataList().flatMap(({ passiveSkills }) => passiveSkills);
    // HOLDING_HANDS is left out because it shows in a partner's hit and not in the hero's values;
    // the test above covers it.
    for (const id of own.filter((one) => one !== Passive.HOLDING_HANDS)) {
      const unit = hero({ LAST_ATK: 1000, LAST_DEF: 200 }, { passives: [id] });
      unit.Letsgo();
      expect(valuesOf(unit), `passive ${id}`).not.toEqual(plain);
    }
  });

  test("don't pile up from wave to wave", () => {
    const passives = DataCache.tables.TbPassiveSkillConfig.getDataList()
      .filter(({ id, logicId }) => id in Passive && logicId === Logic.CHANGE_PROPERTY)
      .map(({ id }) => id);
    // One hero bears all the passives that change properties, and its values after the first start
    // are the measure for the second.
    const unit = hero({ LAST_ATK: 1000, LAST_DEF: 200 }, { passives });
    unit.Letsgo();
    const first = valuesOf(unit);
    unit.Letsgo();
    expect(valuesOf(unit)).toEqual(first);
  });
});

const sharpens = passiveOf(raise(Property.ATK, "[S@FP_PROP#101]*0.03"));
// The first start adds 1000 * 0.03 = 30. The new attributes bring 2000 and keep those 30, which
// makes 2030. The second start puts 2000 * 0.03 = 60 in their place, hence 2060 and not 2090.
test("what a passive has added outlasts new attributes, until its next run", () => {
  const unit = hero({ LAST_ATK: 1000 }, { passives: [sharpens] });
  unit.Letsgo();
  unit.refreshBattleProp(attributes({ LAST_ATK: 2000 }), true);
  expect(unit.atk).toBe(2030);
  unit.Letsgo();
  expect(unit.atk).toBe(2060);
});
