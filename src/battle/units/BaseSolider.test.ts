/*
 * Puts heroes and monsters of a still battle through changes of their attributes, through damage
 * and healing, and through death and removal. Most tests change one unit directly, step the fight
 * where time matters, and then read the unit's numbers, the texts shown or the events raised.
 * Numbers must come back exactly once a temporary change ends. A unit that has left must not act
 * on whatever comes after it.
 */
import { describe, expect, test, vi } from "vitest";
import { Monster } from "../../../sandbox/tables/world/battle/ids.ts";
import { expectComplaint } from "../../../sandbox/testkit/noComplaints.ts";
import { buffOf } from "../../../sandbox/testkit/skills.ts";
import { PLAIN, plainMonster, propertyMapOf, stillBattle, watchHud } from "../../../sandbox/testkit/stillBattle.ts";
import { BattlePropertyType as Property } from "../../config/enums.ts";
import { AttackActionType as Attack, CtrlType, DamageActionType as Outcome } from "../../config/openEnums.ts";
import { BattleEvent, QZBattleEvent } from "../../framework/events/BattleEvent.ts";
import { seeded } from "../../framework/random/RandomManager.ts";
import { vemo } from "../../framework/vemo.ts";
import { BattleConst } from "../manager/BattleConst.ts";
import { DamageHudEnum } from "../view/battleView.ts";

describe("attributes", () => {
  test("the server's final values win, also a 0, and HP is reported with its new maximum", async () => {
    const { hero } = await stillBattle();
    hero.hpChangeCallback = vi.fn();
    // The 0 for LAST_ATK must count as a value and not as absent. LAST_SPEED is in thousandths:
    // 2000 gives an atkSpeed of 2 and an atkHz of 1 / 2 = 0.5, which a doubled battle speed halves
    // again.
    hero.refreshBattleProp(propertyMapOf({ ...PLAIN, LAST_HP: 5000, LAST_ATK: 0, LAST_SPEED: 2000 }));
    expect(hero).toMatchObject({ hp: 5000, maxHp: 5000, atk: 0, atkSpeed: 2, atkHz: 0.5, moveSpeed: 100 });
    expect(hero.hpChangeCallback).toHaveBeenCalledExactlyOnceWith(5000, 5000);
    BattleConst.BATTLE_SPEED = 2;
    expect(hero.atkHz).toBe(0.25);
  });

  test("missing ones take a default and are named; a kept HP isn't asked for", async () => {
    const { hero } = await stillBattle();
    expectComplaint(/没有move属性/);
    expectComplaint(/没有ATK_DISTANCE属性/);
    hero.ResetHp(400);
    // The true keeps the current HP. The map has no HP, yet the maximum stays 1000 and no
    // complaint about it is expected. Without MOVE the speed falls back to 1.
    hero.refreshBattleProp(propertyMapOf({ ATK: 7, DEF: 1, SPEED: 1000, ATK_NUM: 2 }), true);
    expect(hero).toMatchObject({ hp: 400, maxHp: 1000, atk: 7, moveSpeed: 1, isLongRangeSolider: false });
  });

  const emboldens = buffOf({ buffLogic: { $type: "BuffLogic01", props: [{ t: Property.ATK, v: 2000, perc: true }] } });
  test("a running buff stays on top of new values, and takes only its own amount away", async () => {
    const fight = await stillBattle();
    const { hero } = fight;
    hero.addBuff(emboldens, 1);
    hero.refreshBattleProp(propertyMapOf({ ...PLAIN, ATK: 300 }), true);
    // The buff's 2000 is 20 percent, worked out as 20 from the ATK of 100 at the time it was
    // added. It stays 20 on top of 300 and isn't raised to 60.
    expect(hero.atk).toBe(320);
    fight.step(1.1);
    expect(hero.atk).toBe(300);
  });

  test("thousands of fractions that come and go leave the very same numbers", async () => {
    const { hero } = await stillBattle({ SPEED: 1100 });
    // A fixed seed, so that a failure can be repeated.
    const random = seeded(4);
    const types = [Property.ATK, Property.LAST_ATK, Property.SPEED, Property.MOVE, Property.IGNORE_ATK_CRIT_DAMAGE];
    const running: [type: number, amount: number][] = [];
    for (let turn = 0; turn < 5000 || running.length > 0; turn++) {
      // For 5000 turns amounts are added or taken back at random, and an empty list forces an
      // addition. After that the rest is only taken back until nothing runs. The amounts lie
      // between -0.3 and 0.7 times a power of ten up to a million, so small fractions meet large
      // sums.
      const adds = turn < 5000 && (running.length === 0 || random() < 0.5);
      const [type, amount] = adds
        ? [types[turn % types.length]!, (random() - 0.3) * 10 ** (random() * 6)]
        : running.splice(Math.floor(random() * running.length), 1)[0]!;
      if (adds) running.push([type, amount]);
      hero.changeProperty(type, adds ? amount : -amount, true);
    }
    // Compared without tolerance. A plain running sum would fail here, as 0.1 + 0.2 - 0.1 - 0.2
    // doesn't give 0 in floating point.
    expect(types.map((type) => hero.currentProperty(type))).toEqual([100, 100, 1.1, 100, 0]);
  });

  test("a change for good outlasts the lasting one around it, and HP can't be changed", async () => {
    const { hero } = await stillBattle();
    hero.changeProperty(Property.DEF, 30, true);
    // Without the third argument the change is for good. The 30 before it is taken back after it,
    // and only this 5 may remain.
    hero.changeProperty(Property.LAST_DEF, 5);
    hero.changeProperty(Property.DEF, -30, true);
    expectComplaint(/不支持改变HP属性/);
    hero.changeProperty(Property.LAST_HP, 500);
    expect(hero).toMatchObject({ def: 5, maxHp: 1000 });
  });

  test("regeneration begins with its first gain and ends with its loss", async () => {
    const fight = await stillBattle();
    const { hero } = fight;
    hero.ResetHp(500);
    hero.changeProperty(Property.HOLD_RESTORE_HP, 200, true);
    fight.step(2.1);
    hero.changeProperty(Property.HOLD_RESTORE_HP, -200, true);
    fight.step(2);
    // The 40 HP come from the first 2.1 seconds. The 2 seconds after the loss add nothing.
    expect(hero.hp).toBe(540);
  });

  test("a ban holds until each source has lifted it", async () => {
    const { hero } = await stillBattle();
    // The same ban twice in one call counts as two sources, so it takes two removals. A third is
    // complained about and must not leave a negative count behind.
    hero.addCtrlStates([CtrlType.BAN_MOVE, CtrlType.BAN_MOVE]);
    hero.removeCtrlState(CtrlType.BAN_MOVE);
    expect(hero.IsInCtrlState(CtrlType.BAN_MOVE)).toBe(true);
    hero.removeCtrlState(CtrlType.BAN_MOVE);
    expectComplaint(/想要移除不存在的控制状态\?1/);
    hero.removeCtrlState(CtrlType.BAN_MOVE);
    expect(hero.ctrlTimesDic.size).toBe(0);
  });
});

describe("HP", () => {
  test("damage is raised, shown, and then meets the shield; healing stops at the maximum", async () => {
    const monster = plainMonster(await stillBattle(), Monster.CAPLING);
    const { texts } = watchHud();
    monster.addInjureIncrease(Attack.NONE, 2000);
    monster.addShield(50);
    // The increase of 2000 turns 100 into 120. The shield takes 50 of it and 70 reach the HP,
    // leaving 930. The result is false because the monster survives.
    expect(monster.InjureHp(-100, Outcome.NONE)).toBe(false);
    expect(monster).toMatchObject({ shield: 0, hp: 930, totalInjureDamage: 70 });
    // 10 becomes 12, for a total of 82, and the false keeps it off the screen. The healing shows
    // its full 500 although only 82 were missing.
    monster.InjureHp(-10, Outcome.NONE, false);
    monster.InjureHp(500, Outcome.RESTORE_HP);
    expect(monster).toMatchObject({ hp: 1000, totalInjureDamage: 82 });
    expect(texts).toEqual(["120", "500"]);
  });

  test("each kind of change has its text and style", async () => {
    const fight = await stillBattle({}, { hero: { partners: [1] } });
    const monster = plainMonster(fight, Monster.CAPLING, { HP: 1e6 });
    const hud = watchHud();
    monster.InjureHp(-12_345.9, Outcome.CRIT);
    monster.InjureHp(-5, Outcome.NONE, true, fight.hero.linkPartnerSolider[0]);
    monster.InjureHp(-5, Outcome.NONE, true, fight.hero);
    monster.InjureHp(-5, Outcome.DODGE);
    monster.InjureHp(0, Outcome.NONE);
    monster.InjureHp(3, Outcome.RESTORE_HP);
    fight.hero.InjureHp(-7, Outcome.NONE);
    // The style is turned back into its enum name. An absent size joins as an empty string, which
    // is why the line is trimmed afterwards.
    const shown = hud.callsOf("addDamage").map(([text, , style, size]) => [text, DamageHudEnum[Number(style)], size]);
    expect(shown.map((parts) => parts.join(" ").trim())).toEqual([
      "暴12.3K Crit",
      "5 Partner",
      "5 Default",
      "闪 Text",
      "0 Default",
      "3 Green",
      "7 Crit 60",
    ]);
  });

  test("taking off more of an increase than there is ends it", async () => {
    const { hero } = await stillBattle();
    hero.addInjureIncrease(Attack.SKILL, 1000);
    expectComplaint(/为负数/);
    // 1000 - 3000 would be negative, so the entry is dropped with a complaint. The second removal
    // then finds none, and damage of 100 stays 100.
    hero.removeInjureIncrease(Attack.SKILL, 3000);
    expectComplaint(/不存在该增幅/);
    hero.removeInjureIncrease(Attack.SKILL, 3000);
    expect(hero.checkInjureIncrease(100, Attack.SKILL)).toBe(100);
  });

  test("numbers and bars stand above the body", async () => {
    const monster = plainMonster(await stillBattle(), Monster.PARASOL_KING);
    const { x, y } = monster.node;
    const bar = { x: 0, y: 0 };
    // Writes into the object it is given, whereas getTextPoint returns its point.
    monster.getHpBarPoint(bar);
    expect(monster.getTextPoint().y).toBeCloseTo(y + (42 + 34) * 1.9 + BattleConst.HPBAR_Y_OFFSET + 20, 3);
    expect(bar).toEqual({ x, y: expect.closeTo(y + 68 * 1.9 + BattleConst.HPBAR_Y_OFFSET_HERO + 40, 3) });
  });
});

describe("life", () => {
  test.each([
    [Monster.CAPLING, BattleEvent.MonsterDeadEvent, 0.8],
    [Monster.PARASOL_KING, BattleEvent.BOSSDeadEvent, 1.8],
  ])("monster %i dies with %s and leaves after %f real seconds", async (id, event, seconds) => {
    const fight = await stillBattle({}, { speed: 2 });
    const monster = plainMonster(fight, id);
    const raise = vi.spyOn(vemo.message, "dispatchEvent");
    monster.recycleCallback = vi.fn();
    expect(monster.InjureHp(-5000, Outcome.NONE)).toBe(true);
    // The fight runs at double speed, but the wait for removal is in real seconds. Just before its
    // end the body is gone and the unit is still in battle.
    fight.step(seconds - 0.05);
    expect(monster).toMatchObject({ isDead: true, inBattle: true, body: null });
    fight.step(0.1);
    // Must be read before mockRestore, which also clears the recorded calls. Only events that
    // carry this very monster count, and their order matters.
    const told = raise.mock.calls.filter(([, data]) => data === monster).map(([name]) => name);
    raise.mockRestore();
    expect(told).toEqual([BattleEvent.BattleSoliderDeadEvent, event, QZBattleEvent.ToRemoveSolider]);
    expect(monster.recycleCallback).toHaveBeenCalledOnce();
    expect(fight.monsters).toEqual([]);
  });

  test("a second death removes it at once, and nothing of the first reaches the node's next unit", async () => {
    const fight = await stillBattle();
    const first = plainMonster(fight, Monster.CAPLING);
    first.recycleCallback = vi.fn();
    first.playHitFly();
    fight.step(0.2);
    first.toDie();
    // The second call cuts the wait short, so the unit is neither dead nor alive but gone. The
    // third finds nothing left to do.
    first.toDie();
    expect(first).toMatchObject({ isDead: false, isAlive: false });
    first.toDie();
    fight.step();

    // Nodes are used again, so one of three new monsters should stand on the first one's node. If
    // none did, next would be undefined and the check below would fail.
    const next = [1, 2, 3]
      .map(() => plainMonster(fight, Monster.WEEPING_ONION))
      .find(({ node }) => node === first.node);
    fight.step(2);
    // A height of 0 shows that the interrupted hit-fly no longer moves the node for its new owner.
    expect(next).toMatchObject({ isAlive: true, roleNode: { y: 0 } });
    expect(first.recycleCallback).not.toHaveBeenCalled();
  });

  test.each([BattleEvent.BattleSoliderDeadEvent, BattleEvent.BOSSDeadEvent, BattleEvent.BOSSHpChangeEvent])(
    "whoever hears %s may clear the field in the middle of the hit",
    async (event) => {
      const fight = await stillBattle({ ATK: 5000, STUN_RATE: 10_000 });
      const boss = plainMonster(fight, Monster.PARASOL_KING);
      const report = vi.fn();
      boss.bossInjureCallback = report;
      // The listener removes all units while InjureBy is still at work, so the steps after the
      // event meet a boss that has already left.
      vemo.message.once(event, () => fight.units.RemoveAll());
      const { hero } = fight;
      boss.InjureBy(hero, Attack.ATK);
      // The report names the 1000 HP the boss had, not the hero's ATK of 5000, and comes once even
      // though the field was cleared midway.
      expect(report).toHaveBeenCalledExactlyOnceWith({ hp: 1000, uid: hero.uid });
      expect(fight.units.allSoliders).toEqual([]);
      expect(fight.leave()).toEqual([]);
    },
  );
});
