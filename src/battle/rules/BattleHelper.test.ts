/*
 * Puts sandbox units through hits, stuns, knock-ups, healing and the damage log, and checks the
 * state that each leaves behind. The passive tests call the on-hit check directly and look only at
 * the damage it answers. The stun, knock-up and regeneration tests change a unit and then let
 * battle time pass with `wait`, so their expectations rest on the time summed since the start of
 * the test. Health and log totals carry over between steps too, which makes the order of steps
 * matter.
 */
import { describe, expect, test, vi } from "vitest";
import { Buff } from "../../../sandbox/tables/world/battle/ids.ts";
import { boss, hero, monster, partner, summon, wait } from "../../../sandbox/testkit/fighters.ts";
import { passiveOf } from "../../../sandbox/testkit/skills.ts";
import { BattlePropertyType as Property } from "../../config/enums.ts";
import {
  AttackActionType as Attack,
  CtrlType,
  PassiveLogicEnum as Logic,
  DamageActionType as Outcome,
  PassiveLaunchTimingEnum as When,
} from "../../config/openEnums.ts";
import { output } from "../../engine/base/console.ts";
import { BattleConst } from "../manager/BattleConst.ts";
import { BattleHelper } from "./BattleHelper.ts";
import { logRecordDamage, recordDamage } from "./damageLog.ts";

describe("the attacker's passives", () => {
  const adds = (formula: string, launchTiming = When.ATTACK_HIT) =>
    passiveOf({
      launchTiming,
      logicId: Logic.CHANGE_ATK_DAMAGE,
      logicParam: { $type: "PassiveLogicParam05", formula },
    });
  const kills = passiveOf({ launchTiming: When.ATTACK_HIT, logicId: Logic.SECKILL });
  const forPartners = adds("7", When.PARTNER_ATTACK_HIT);
  // Takes `damage` off the answer at once, because the next hit overwrites the same record. Each
  // hit starts from 100 on a target with 999 HP, so 999 can only mean a kill.
  const hit = (attacker: Parameters<typeof BattleHelper.checkTriggerPassiveSkill_OnAtkHit>[0]) =>
    BattleHelper.checkTriggerPassiveSkill_OnAtkHit(attacker, monster({ HP: 999 }), Attack.ATK, 100, Outcome.NONE)
      .damage;

  // With both kinds present the addition wins: 100 + 50 = 150, not 999. The -50 fails the check
  // for more than 0, so the hit keeps its 100.
  test.each([
    ["add up", [adds("50"), adds("70")], 220],
    ["kill", [kills], 999],
    ["add rather than kill", [kills, adds("50")], 150],
    ["never take damage away", [adds("-50")], 100],
    ["aren't those for partners", [forPartners], 100],
  ])("%s", (_, passives, damage) => {
    expect(hit(hero({}, { passives }))).toBe(damage);
  });

  test("are a partner's owner's while he lives, and never a boss's", () => {
    const owner = hero({}, { passives: [kills, forPartners] });
    const friend = partner(owner);
    // A partner's hit launches only the owner's PARTNER_ATTACK_HIT passives: 100 + 7 = 107. The
    // kill waits for ATTACK_HIT and stays silent.
    expect(hit(friend)).toBe(107);
    owner.toDie();
    expect(hit(friend)).toBe(100);
    expect(hit(boss({}, { passives: [kills] }))).toBe(100);
  });
});

test("a stun lasts its time, on whoever carries buffs", () => {
  const [attacker, target] = [hero(), monster()];
  const creature = summon(attacker);
  for (const unit of [target, creature]) BattleHelper.CheckDamageAction(Outcome.STUN, attacker, unit);
  wait(BattleConst.STUN_BUFF_STAYTIME - 0.1);
  // The summon gets no ban because the stun is a buff, and only units that carry buffs receive it.
  expect([target, creature].map((unit) => unit.IsInCtrlState(CtrlType.BAN_MOVE))).toEqual([true, false]);
  // Goes from 0.1 seconds before the end of the stun to 0.1 after it.
  wait(0.2);
  expect(target.IsInCtrlState(CtrlType.BAN_MOVE)).toBe(false);
});

test("a knock-up pushes a monster away once, and lifts its bans when it lands", () => {
  const [attacker, target] = [hero(), monster()];
  target.setPosition({ x: 100, y: 0, z: 0 });
  // The second blow finds the monster already flying and returns early; otherwise it could push
  // the monster twice the distance.
  for (let blow = 0; blow < 2; blow++) BattleHelper.CheckDamageAction(Outcome.HIT_FLY, attacker, target);
  const bans = () => [CtrlType.BAN_MOVE, CtrlType.BAN_ATK_DEFAULT].map((kind) => target.IsInCtrlState(kind));
  expect(bans()).toEqual([true, true]);
  wait(1);
  expect(bans()).toEqual([false, false]);
  expect(target.node.x).toBeCloseTo(100 + BattleConst.HIT_FLY_DISDACE);
});

test("heroes and the immune stay on the ground", () => {
  const planted = monster();
  planted.addBuff(Buff.UNSHAKEN, 5);
  for (const unit of [hero(), planted]) {
    // The hero is turned away for being a hero, the monster by its immunity, both before a ban is
    // set.
    BattleHelper.Hitfly(unit);
    expect([unit.isFlying, unit.IsInCtrlState(CtrlType.BAN_MOVE)]).toEqual([false, false]);
  }
});

test("the regeneration follows its attribute, and an attack heals by another", () => {
  const unit = hero({ HP: 10_000, HOLD_RESTORE_HP: 200, RESTORE_HP_VALUE: 50 });
  unit.ResetHp(1000);
  wait(2.1);
  // A value of 200 on 10,000 HP returns 200 each second, so two ticks in 2.1 seconds make 1000 +
  // 400.
  expect(unit.hp).toBe(1400);
  // Attributes may be pushed more often than it ticks.
  for (let push = 0; push < 4; push++) {
    wait(0.3);
    unit.refreshBattleProp(unit.baseProp.propertyMap, true);
  }
  // The pushes span 1.2 seconds, up to 3.3 in all, so the third tick has come. It would not have
  // if each push had restarted the buff, as no gap between them reaches a full second.
  expect(unit.hp).toBe(1600);
  unit.changeProperty(Property.HOLD_RESTORE_HP, 100);
  wait(1.1);
  // The attribute is now 300, and one tick of 300 has come. The old 200 no longer runs beside it.
  expect(unit.hp).toBe(1900);
  unit.changeProperty(Property.HOLD_RESTORE_HP, -300);
  wait(2);
  BattleHelper.AtkRestoreHP(unit);
  // At 0 the buff is gone and two seconds bring nothing; the 50 comes from RESTORE_HP_VALUE alone.
  expect([unit.hp, unit.getBuffIds()]).toEqual([1950, []]);
});

test("the first living summon that can be hurt takes its owner's hits", () => {
  const [owner, attacker] = [hero(), boss({ ATK: 100, ATK_POWER_FACTOR: 10_000 })];
  const [invincible, first, second] = [summon(owner), summon(owner), summon(owner)];
  invincible.god = true;
  const hurt = () => {
    owner.InjureBy(attacker, Attack.ATK);
    // The flags accumulate, since nobody is healed between hits: a summon hurt earlier still shows
    // true after its death.
    return [owner, invincible, first, second].map((unit) => unit.hp < unit.maxHp);
  };
  expect(hurt()).toEqual([false, false, true, false]);
  first.toDie();
  expect(hurt()).toEqual([false, false, true, true]);
  second.toDie();
  // Only the invincible summon is left, and it can't stand in, so the hit reaches the owner.
  expect(hurt()).toEqual([true, false, true, true]);
});

test("the damage log sums by dealer and kind until it is printed", () => {
  const print = vi.spyOn(output, "log").mockImplementation(() => {});
  const dealer = hero();
  dealer.baseProp.userName = "Ada";
  recordDamage(dealer, Attack.SKILL, 10.6);
  recordDamage(dealer, Attack.ATK, 5);
  recordDamage(dealer, Attack.SKILL, 10.6);
  recordDamage(boss(), Attack.ATK, 99);
  // Forgets whatever was logged while recording, so that only the printing is compared.
  print.mockClear();
  logRecordDamage();
  logRecordDamage();
  // The sum is kept unrounded: 10.6 + 10.6 = 21.2 prints as 21, where rounding each hit first
  // would give 22. The boss's 99 is not listed, and the second call prints nothing.
  expect(print.mock.calls).toEqual([
    ["打印伤害统计"],
    ["%s", `【${dealer.uid}(Ada)】 [技能:21] [普攻:5]  \n`, expect.anything()],
  ]);
});
