/*
 * Checks how buffs stack, act, show their effect and leave a unit. Rows made with `buffOf` are put
 * on test fighters through `addBuff`, and `wait` moves time on, so that layers run out by the
 * battle's own timers. `layersOf` tells which layers are left, and `stateOf` takes a snapshot of
 * what buffs may change, to be compared before and after. The first groups trace single amounts;
 * the last one draws long sequences from seeded generators and expects each unit to come back to
 * where it began.
 */
import { describe, expect, test } from "vitest";
import { Buff } from "../../../../sandbox/tables/world/battle/ids.ts";
import { raise } from "../../../../sandbox/tables/world/battle/passiveRows.ts";
import { attributes, boss, hero, monster, partner, runningTasks, wait } from "../../../../sandbox/testkit/fighters.ts";
import { expectComplaint } from "../../../../sandbox/testkit/noComplaints.ts";
import { buffOf, passiveOf } from "../../../../sandbox/testkit/skills.ts";
import { BattlePropertyType as Property } from "../../../config/enums.ts";
import {
  AttackActionType as Attack,
  BuffType,
  CtrlType,
  immuneType,
  PassiveLaunchTimingEnum as When,
} from "../../../config/openEnums.ts";
import { VPoolManager } from "../../../framework/pools/VPoolManager.ts";
import { RandomManager } from "../../../framework/random/RandomManager.ts";
import { BattleConst } from "../../manager/BattleConst.ts";
import { BattleTimer } from "../../manager/BattleTimer.ts";
import type { SoliderBuff } from "../../units/SoliderBuff.ts";
import { MiddlewareKeyEnum, MiddlewareMgr } from "../../world/MiddlewareMgr.ts";
import { hasPassives } from "../unitKinds.ts";

/**
 * One id for each layer, so a buff with two layers is listed twice.
 */
const layersOf = (unit: SoliderBuff) => unit.currentBuffs.map(({ config }) => config.id);

/**
 * The 10 seconds outlast the waits of the tests that use it, except where a test waits for the end
 * on purpose.
 */
function carrying(...ids: number[]) {
  const unit = monster();
  for (const id of ids) unit.addBuff(id, 10);
  return unit;
}

describe("stacking", () => {
  // One group with a cap of two layers, so a third layer has to be refused or to push out a lower
  // one.
  const [low, middle, high] = [1, 3, 5].map((effectPriority) =>
    buffOf({ classifyNumber: 70, tierNumber: 2, effectPriority }),
  ) as [number, number, number];
  // No cap is given here, and then the priority doesn't protect a layer: 1 replaces 9.
  const [weak, mighty] = [1, 9].map((effectPriority) => buffOf({ classifyNumber: 71, effectPriority })) as [
    number,
    number,
  ];

  test.each([
    ["layers stack up to the cap, and an equal one is refused", [low, low, low], [low, low]],
    ["a higher one replaces the oldest that is lower", [high, low, middle], [high, middle]],
    ["and only one", [low, middle, high], [middle, high]],
    ["without a cap the new one always replaces", [mighty, weak], [weak]],
    ["groups don't mind each other", [weak, low, low], [weak, low, low]],
  ])("%s", (_, added, layers) => {
    expect(layersOf(carrying(...added))).toEqual(layers);
  });

  // At double speed 1.1 seconds of waiting are 2.2 of the battle, past the first layer's 2 but not
  // the second's 4. One more second makes 4.2 and ends that one too.
  test("each layer has its own time, on the battle's clock, and an id goes with its last layer", () => {
    const unit = monster();
    BattleConst.BATTLE_SPEED = 2;
    unit.addBuff(low, 2);
    unit.addBuff(low, 4);
    wait(1.1);
    expect([unit.getBuffLayer(70), unit.getBuffIds()]).toEqual([1, [low]]);
    wait(1);
    expect([unit.getBuffLayer(70), unit.getBuffIds()]).toEqual([0, []]);
  });

  test("buffs are removed by uid, by group and by category, and their timers with them", () => {
    const unit = carrying(Buff.BURNING, Buff.COURAGE, Buff.BURNING, Buff.SLOWED, Buff.BRITTLE, Buff.UNSHAKEN);
    // The second layer is COURAGE, which stands between the two burning ones; these must both stay
    // until their group is removed.
    unit.removeBuffByUid(unit.currentBuffs[1]!.uid);
    unit.removeBuffByClassifyNumber(Buff.BURNING);
    expect(layersOf(unit)).toEqual([Buff.SLOWED, Buff.BRITTLE, Buff.UNSHAKEN]);
    unit.removeBuffByBuffType(BuffType.HARM);
    expect(layersOf(unit)).toEqual([Buff.UNSHAKEN]);
    // The one task left is the countdown of UNSHAKEN. Any more would be a countdown or a tick that
    // outlived its layer.
    expect(runningTasks(/SoliderBuff/)).toHaveLength(1);
  });

  // Each mistake must leave the unit without a layer, besides its line in the log.
  test.each<[RegExp, (unit: SoliderBuff) => void]>([
    [/持续时间异常0/, (unit) => unit.addBuff(0, 0)],
    [/BUFF id 错误 0/, (unit) => unit.addBuff(0, 1)],
    [/\[BUFF424242].* 不存在/, (unit) => unit.addBuff(424_242, 1)],
    [/移除不存在的BUFF1/, (unit) => unit.removeBuffByUid(1)],
  ])("a mistake is logged: %s", (line, act) => {
    expectComplaint(line);
    const unit = monster();
    act(unit);
    expect(layersOf(unit)).toEqual([]);
  });

  test("a replayed fight between players adds none", () => {
    MiddlewareMgr.instance.ToSave(MiddlewareKeyEnum.IsPVP, true);
    expect(layersOf(carrying(Buff.COURAGE))).toEqual([]);
  });
});

describe("the kinds", () => {
  // Shares are counted in ten-thousandths: 5000 makes 150 out of 100, for every kind but SKILL.
  // NONE, which stands for all damage, is not among the kinds that flipping gives.
  const flipped = buffOf({
    buffLogic: { $type: "BuffLogic06", atkType: [Attack.SKILL], damagePerc: 5000, flip: true },
  });
  const listed = buffOf({ buffLogic: { $type: "BuffLogic06", atkType: [Attack.SKILL], damagePerc: 1000 } });
  const heals = buffOf({ buffLogic: { $type: "BuffLogic03", hp: "[S@FP_LV]*10.5", interval: 0.5, isPerc: true } });
  const brittle = buffOf({ buffLogic: { $type: "BuffLogic06", atkType: [Attack.NONE], damagePerc: 2000 } });
  const burns = buffOf({ buffLogic: { $type: "BuffLogic04", hp: "200", interval: 1, isPerc: true } });
  const shields = buffOf({ buffLogic: { $type: "BuffLogic05", hpPerc: 2000 } });
  const props = [
    { t: Property.MOVE, v: -4000, perc: true },
    { t: Property.SPEED, v: -2000, perc: true },
  ];
  const slows = buffOf({ buffLogic: { $type: "BuffLogic01", props } });
  const doubles = buffOf({
    tierNumber: 2,
    buffLogic: { $type: "BuffLogic01", props: [{ t: Property.LAST_ATK, v: 10_000, perc: true }] },
  });

  // The two doubling layers add 100 and then 200, the second being taken of the raised value. When
  // the first ends, only its own 100 goes, which leaves 300. Working the share out again at that
  // moment would take off a different amount.
  test("a share of an attribute is taken of its present value, and exactly that amount is taken off again", () => {
    const unit = monster({ ATK: 100, SPEED: 2000, MOVE: 50 });
    unit.addBuff(doubles, 1);
    unit.addBuff(doubles, 2);
    unit.addBuff(slows, 1);
    expect(unit).toMatchObject({ atk: 400, atkSpeed: 1.6, atkHz: 0.625, moveSpeed: 30 });
    wait(1.1);
    expect(unit).toMatchObject({ atk: 300, atkSpeed: 2, atkHz: 0.5, moveSpeed: 50 });
  });

  // The wait of 10.1 seconds is just longer than the 10 that `carrying` gives.
  test("control and immunity last as long as their buffs", () => {
    const unit = carrying(Buff.STUNNED, Buff.UNSHAKEN);
    const states = () => [unit.IsInCtrlState(CtrlType.BAN_SKILL), unit.IsInImmuneState(immuneType.HIT_FLY)];
    expect(states()).toEqual([true, true]);
    wait(10.1);
    expect(states()).toEqual([false, false]);
  });

  // Level 10 gives 105, which is 10.5 of 1000 HP; three ticks fit into 1.8 seconds, so 100 becomes
  // 131.5. For the other unit 2 % of 1049 is 20.98, rounded down to 20, and two ticks leave 1009.
  test("healing over time is worked out once and not rounded, damage over time is rounded down", () => {
    const [healed, burnt] = [hero({ HP: 1000 }, { level: 10 }), monster({ HP: 1049 })];
    healed.ResetHp(100);
    healed.addBuff(heals, 1.8);
    // Comes after the buff was added, so it must not change the amount of a tick.
    healed.maxHp = 5000;
    burnt.addBuff(burns, 2.5);
    wait(4);
    expect([healed.hp, burnt.hp]).toEqual([131.5, 1009]);
  });

  // Ticks fall on frames and drift. At 14.5 frames a second each takes 15 frames, so the fifth
  // would come at frame 75, after the buff has ended at frame 73. `onExpiry` pays it, and five
  // ticks of 20 leave 900 at every rate.
  test.each([59.3, 29.7, 14.5])("damage over time comes for every second of the buff, at %i frames", (rate) => {
    const unit = monster({ HP: 1000 });
    unit.addBuff(burns, 5);
    for (let frame = 0; frame < 7 * rate; frame++) BattleTimer.instance.update(1 / rate);
    expect(unit.hp).toBe(900);
  });

  const snacks = passiveOf(raise(Property.HOLD_RESTORE_HP, "100"));
  // The four waits add up to 3.2 seconds and must heal 30. If each start began a one-second
  // interval anew, 0.8 seconds would never be enough for a tick. After the buff is removed, the
  // next start has to bring it back.
  test("regeneration by a passive goes on when the idle battle starts its hero again", () => {
    const unit = hero({ HP: 1000 }, { passives: [snacks] });
    unit.ResetHp(100);
    for (let wave = 0; wave < 4; wave++) {
      unit.Letsgo();
      wait(0.8);
    }
    expect(unit.hp).toBe(130);
    unit.removeBuffByBuffType(BuffType.GAIN);
    unit.Letsgo();
    wait(1);
    expect(unit.hp).toBe(140);
  });

  // 20 % of 1004 is rounded down to a shield of 200, of which the hit uses 50. The end takes the
  // whole 200 off the remaining 150, and the result must stop at 0 without costing health.
  test("a shield that was partly used goes without a debt", () => {
    const unit = monster({ HP: 1004 });
    unit.addBuff(shields, 1);
    unit.InjureHp(-50, 0);
    expect(unit).toMatchObject({ shield: 150, hp: 1004 });
    wait(1.1);
    expect(unit).toMatchObject({ shield: 0, hp: 1004 });
  });

  // The increase for NONE shows only when NONE itself is asked for; it isn't added to the other
  // kinds here.
  test.each([
    ["all damage", brittle, [120, 100, 100]],
    ["the listed kinds", listed, [100, 100, 110]],
    ["all but the listed kinds", flipped, [100, 150, 100]],
  ])("more is taken of %s", (_, id, taken) => {
    const unit = carrying(id);
    expect([Attack.NONE, Attack.HAND_ATK, Attack.SKILL].map((kind) => unit.checkInjureIncrease(100, kind))).toEqual(
      taken,
    );
  });

  // The layer itself is still there afterwards, as the expected `buffs` shows; only its logic does
  // nothing.
  test.each([
    [/BUFF参数错误 BuffLogic03/, buffOf({ buffLogic: { $type: "BuffLogic03", hp: "5" } })],
    [/BUFF参数错误 BuffLogic04/, buffOf({ buffLogic: { $type: "BuffLogic04", interval: 1 } })],
    [/BUFF参数错误 BuffLogic06/, buffOf({ buffLogic: { $type: "BuffLogic06", atkType: [Attack.ATK] } })],
    [
      /反选时无法设定/,
      buffOf({ buffLogic: { $type: "BuffLogic06", atkType: [Attack.NONE], damagePerc: 1, flip: true } }),
    ],
    [/不支持改变HP属性/, buffOf({ buffLogic: { $type: "BuffLogic01", props: [{ t: Property.HP, v: 5 }] } })],
  ])("a faulty row changes nothing: %s", (line, id) => {
    expectComplaint(line);
    const unit = monster();
    const before = stateOf(unit);
    unit.addBuff(id, 5);
    wait(2);
    expect([stateOf(unit), unit.hp]).toEqual([{ ...before, buffs: [id] }, unit.maxHp]);
  });
});

describe("the effect", () => {
  // Counts the nodes that were taken from the pool and not yet put back, so a lost node shows up
  // as well as a doubled one.
  const flames = () => VPoolManager.instance.handedOut.filter((path) => path === "effect/burning").length;

  test("is one for all layers, sits on the unit wherever it has gone, and goes with the last layer", () => {
    const unit = monster();
    unit.addBuff(Buff.BURNING, 1);
    unit.addBuff(Buff.BURNING, 2);
    // The unit moves while the effect is still loading, so the place must be read on arrival and
    // not when the buff was added.
    unit.setPosition({ x: 300, y: 0, z: 0 });
    wait(1.5);
    expect(flames()).toBe(1);
    expect(unit.node.children.at(-1)!.worldPosition).toEqual(unit.node.worldPosition);
    wait(1);
    expect(flames()).toBe(0);
  });

  // Removing the group sets the first load's count to 0, and the new buff starts a load with a
  // count of its own. The first node therefore goes back to the pool even though the same path is
  // shown again.
  test("that arrives after its buff has gone goes back, also when the buff has come again", () => {
    const unit = carrying(Buff.BURNING);
    unit.removeBuffByClassifyNumber(Buff.BURNING);
    unit.addBuff(Buff.BURNING, 5);
    wait(0.5);
    expect(flames()).toBe(1);
  });

  // Both layers tick at the same moment and the unit has 1 HP, so it dies while the other layer is
  // still on it. COURAGE is added to the dead unit and must not start a timer either.
  test("and every timer end with the unit, even in the middle of a tick", () => {
    const unit = carrying(Buff.BURNING, Buff.BURNING);
    unit.ResetHp(1);
    wait(1.1);
    unit.addBuff(Buff.COURAGE, 5);
    expect([unit.isDead, flames(), runningTasks(/SoliderBuff/)]).toEqual([true, 0, []]);
  });
});

/** All that a buff may change for a while. */
function stateOf(unit: SoliderBuff) {
  // Health is left out, since what heals and hurts at intervals is not undone when a buff ends.
  const { atk, def, atkSpeed, atkHz, atkNum, moveSpeed, shield } = unit;
  // An attribute that went up and down again may stay in the map at 0, and the order depends on
  // which came first; neither counts as a difference.
  const stored = [...unit.propertyMapForInt].filter(([, value]) => value !== 0).sort(([a], [b]) => a - b);
  const controls = Object.values(CtrlType).filter((kind) => typeof kind === "number" && unit.IsInCtrlState(kind));
  const immunities = [immuneType.DAMAGE, immuneType.HIT_FLY].filter((kind) => unit.IsInImmuneState(kind));
  // Zeros are kept here, so a kind that a buff added and left behind at 0 would show up.
  const increases = [...unit.injureIncreaseDic];
  return {
    atk,
    def,
    atkSpeed,
    atkHz,
    atkNum,
    moveSpeed,
    shield,
    stored,
    controls,
    immunities,
    increases,
    buffs: layersOf(unit),
  };
}

describe("whatever comes and goes, a unit ends as it began", () => {
  const content = new RandomManager();
  // The rows are the same in every run. They share one sequence of draws, so one more draw changes
  // all the rows after it.
  content.setSeed(1);
  const some = <T>(list: readonly T[]) => content.getRandomByObjectList2(list, content.getRandomInt(1, 3));
  const { ATK, LAST_ATK, DEF, SPEED, LAST_SPEED, ATK_NUM, MOVE, DODGE_RATE, IGNORE_ATK_CRIT_DAMAGE, HOLD_RESTORE_HP } =
    Property;
  const changed = [
    ATK,
    LAST_ATK,
    DEF,
    SPEED,
    LAST_SPEED,
    ATK_NUM,
    MOVE,
    DODGE_RATE,
    IGNORE_ATK_CRIT_DAMAGE,
    HOLD_RESTORE_HP,
  ];
  // A share is at most 40 % downwards, while a plain amount may exceed the attribute itself.
  const change = (t: number) => ({ t, v: content.getRandomInt(-4000, 9000), perc: content.getRandom() < 0.6 });
  // The attribute logic stands here twice, so it makes up 12 of the 48 buffs.
  const logics = [
    () => ({ $type: "BuffLogic01" as const, props: some(changed).map(change) }),
    () => ({ $type: "BuffLogic01" as const, props: some(changed).map(change) }),
    () => ({ $type: "BuffLogic02" as const, types: some([1, 2, 3, 4, 5, 6, 7]) }),
    () => ({ $type: "BuffLogic03" as const, hp: "10", interval: 0.3 }),
    () => ({ $type: "BuffLogic04" as const, hp: "10", interval: 0.3 }),
    () => ({ $type: "BuffLogic05" as const, hpPerc: 1234 }),
    () => ({
      $type: "BuffLogic06" as const,
      atkType: some([1, 2, 4]),
      damagePerc: 777,
      flip: content.getRandom() < 0.5,
    }),
    () => ({ $type: "BuffLogic07" as const, types: some([1, 2]) }),
  ];
  const groups = [80, 81, 82, 83, 84, 85];
  // Groups repeat after 6 and logics after 8, so each group mixes four of the eight entries. The
  // caps run from 0 for group 80 to 10 for group 85.
  const buffs = Array.from({ length: 48 }, (_, i) =>
    buffOf({
      classifyNumber: groups[i % 6]!,
      tierNumber: (i % 6) * 2,
      effectPriority: content.getRandomInt(0, 2),
      buffType: content.getRandomInt(BuffType.HARM, BuffType.CONTROL),
      buffLogic: logics[i % 8]!(),
    }),
  );
  // Each new buff makes these work out their amount anew: three layers of group 85 give 3/7,
  // rounded to 0.429. A changed HOLD_RESTORE_HP brings the regeneration buff, which is excluded so
  // that it doesn't launch them again.
  const refreshing = [ATK, SPEED, DODGE_RATE, HOLD_RESTORE_HP].map((type) =>
    passiveOf({
      ...raise(type, "[S@FP_BUFF#85]/7"),
      launchTiming: When.GOT_BUFF,
      launchConditions: [{ $type: "PassiveLaunchCon10", excludeBuffIds: [Buff.REGENERATION] }],
    }),
  );
  // Health is so high that no sequence of ticks can kill the unit before the comparison.
  const traits = { HP: 1e9, ATK: 1237, DEF: 311, SPEED: 1300, MOVE: 97, DODGE_RATE: 450, HOLD_RESTORE_HP: 30 };
  const units = {
    hero: () => hero(traits, { passives: refreshing }),
    boss: () => boss(traits, { passives: refreshing }),
    monster: () => monster(traits),
    partner: () => partner(hero(traits)),
  };

  test.each(Object.entries(units))("a %s", (_, make) => {
    for (let seed = 1; seed <= 10; seed++) {
      const random = new RandomManager();
      random.setSeed(seed);
      // Gives undefined for an empty list, which the removal by uid has to expect.
      const any = <T>(list: readonly T[]): T | undefined => list[random.getRandomInt(0, list.length, 1)];
      const unit = make();
      // Kept because a step may replace the base attributes, and the end must put these back.
      const own = unit.baseProp.propertyMap;
      const began = stateOf(unit);
      const add = () => unit.addBuff(any(buffs)!, random.getRandomFloat(0.1, 2));
      // Six of the eleven entries add a buff, so layers pile up faster than the other steps remove
      // them. Replacing the base attributes while layers are active checks that their recorded
      // amounts still come off correctly.
      const steps = [
        ...[add, add, add, add, add, add],
        () => wait(random.getRandomFloat(0, 0.3)),
        () => unit.removeBuffByClassifyNumber(any(groups)!),
        () => random.getRandom() < 0.3 && unit.removeBuffByBuffType(BuffType.HARM),
        () => {
          // Regeneration follows an attribute and wasn't added by a step, so it is not picked for
          // removal.
          const buff = any(unit.currentBuffs.filter(({ config }) => config.id !== Buff.REGENERATION));
          if (buff) unit.removeBuffByUid(buff.uid);
        },
        () =>
          unit.refreshBattleProp(
            attributes({ HP: 1e9, ATK: random.getRandomInt(1, 9999), SPEED: 700 }),
            random.getRandom() < 0.5,
          ),
      ];
      for (let step = 0; step < 200; step++) any(steps)!();
      // Without this a run whose steps did nothing would pass as well.
      expect(stateOf(unit)).not.toEqual(began);

      // First the old base attributes, then a wait longer than the 2 seconds that a buff can last.
      // What the passives added has no countdown here and is cut by hand before the comparison.
      unit.refreshBattleProp(own, true);
      wait(2.1);
      if (hasPassives(unit) && unit.usePassiveSkill) for (const id of refreshing) unit.cutPassiveProperty(id);
      expect(stateOf(unit), `seed ${seed}`).toEqual(began);
      // Death ends the timers that still run, such as those of regeneration, before the next seed
      // starts.
      unit.toDie(0);
    }
  });
});
