/*
 * Puts one monster into a still battle, steps time by hand and checks where it stands and which
 * animator state it is in. Most cases start from `walker`, give a movement order or a blow, step
 * the fight and then compare x with a value worked out from speed or leg times. They cover walking
 * towards a goal, walking by timed legs, and what a knock-up does to both.
 */
import { describe, expect, test, vi } from "vitest";
import { Monster } from "../../../sandbox/tables/world/battle/ids.ts";
import { expectComplaint } from "../../../sandbox/testkit/noComplaints.ts";
import { plainMonster, stillBattle } from "../../../sandbox/testkit/stillBattle.ts";
import { CtrlType } from "../../config/openEnums.ts";
import { stopAllByTarget } from "../../engine/tween/index.ts";
import { BattleConst } from "../manager/BattleConst.ts";
import { BattleHelper } from "../rules/BattleHelper.ts";
import { SoliderBehaviourFsmStateName } from "./ISolider.ts";

const { UpdateMoveTo, TweenMoveTo } = SoliderBehaviourFsmStateName;

/**
 * Points made by `at` keep the monster's own y, so walks are level and x alone tells the distance.
 * `state` is a function because the animator's state has to be read anew after stepping.
 */
async function walker(speed = 1) {
  const fight = await stillBattle({}, { speed });
  const monster = plainMonster(fight, Monster.CAPLING, {}, 300);
  const at = (x: number) => ({ x, y: monster.node.y });
  return { fight, monster, at, state: () => monster.GetCurAnimatorFsm()?.CurrStateName };
}

describe("steering", () => {
  test.each([1, 2])("at speed %i it walks, faces its goal and stops within range", async (speed) => {
    const { fight, monster, at, state } = await walker(speed);
    monster.setBehaviourFsmState(UpdateMoveTo, { movementTargetPos: at(-100), stopDis: 80 });
    fight.step();
    fight.step(1);
    // A second covers 100 units at speed 1 and 200 at speed 2, so x is 200 or 100 here.
    expect(monster.node.x).toBeCloseTo(300 - 100 * speed);
    expect([state(), monster.roleDirNode?.scale.x]).toEqual(["Move", -1]);
    fight.step(4);
    // With the goal at -100 and a range of 80, the walk may end once x is -20 or less. It stops
    // between steps, so it may overshoot, but by less than 12 units at speed 1 and 24 at speed 2.
    expect(monster.node.x).toBeLessThanOrEqual(-20);
    expect(monster.node.x).toBeGreaterThan(-20 - 12 * speed);
    expect(state()).toBe("Idle");
  });

  test("a ban and a pause hold it where it is", async () => {
    const { fight, monster, at, state } = await walker();
    monster.setBehaviourFsmState(UpdateMoveTo, { movementTargetPos: at(0), stopDis: 0 });
    fight.step(0.5);
    const { x } = monster.node;
    monster.addCtrlState(CtrlType.BAN_MOVE);
    fight.step(0.5);
    expect(state()).toBe("Idle");
    monster.removeCtrlState(CtrlType.BAN_MOVE);
    monster.isPause = true;
    fight.step(0.5);
    // x was read before the ban, so this covers the banned half second as well as the paused one.
    expect([monster.node.x, state()]).toEqual([x, "Idle"]);
    monster.isPause = false;
    fight.step(0.5);
    // The order outlives ban and pause: the walk resumes without a new one, and lost time isn't
    // made up, so half a second gives 50 units.
    expect(monster.node.x).toBeCloseTo(x - 50);
  });

  test("a state that doesn't exist leaves the machine without one", async () => {
    const { fight, monster, at } = await walker();
    monster.setBehaviourFsmState(UpdateMoveTo, { movementTargetPos: at(0), stopDis: 0 });
    expectComplaint(/不存在状态/);
    monster.CurBehaviourFsm?.ChangeState("Dance");
    fight.step(1);
    // The walk was ordered before the change, but without a current state nothing carries it out.
    expect(monster.node.x).toBe(300);
  });
});

test("legs take their real seconds, whatever the speed and the bans", async () => {
  const { fight, monster, at, state } = await walker(2);
  monster.addCtrlState(CtrlType.BAN_MOVE);
  monster.setBehaviourFsmState(TweenMoveTo, [
    { movementTargetPos: at(100), durTime: 1 },
    { movementTargetPos: at(150), durTime: 0 },
    { movementTargetPos: at(350), durTime: 2 },
  ]);
  fight.step(1.6, 0.4);
  // The first leg ends at 100 after 1 second and the second jumps to 150 in no time. The third
  // covers 200 units in 2 seconds, so 0.6 seconds into it x is 150 + 60 = 210.
  expect([monster.node.x, state()]).toEqual([expect.closeTo(210), "Move"]);
  fight.step(2);
  expect([monster.node.x, monster.bodyCenter?.x, state()]).toEqual([350, 350, "Idle"]);
});

describe("a knock-up", () => {
  test("lifts the figure, pushes the monster away, and can't be begun twice", async () => {
    const { fight, monster, at } = await walker();
    BattleHelper.Hitfly(monster, at(0));
    fight.step(BattleConst.HIT_FLY_DUR / 2);
    expect(monster.roleNode?.y).toBeCloseTo(BattleConst.HIT_FLY_HEIGHT);
    const refused = vi.fn();
    // Refused because `isFlying` still holds, yet `onDone` must be called at once, or a caller
    // waiting for it would hang. The final x shows that the origin at 1000 had no effect.
    monster.playHitFly(500, 5, at(1000), refused);
    expect(refused).toHaveBeenCalledOnce();
    fight.step(BattleConst.HIT_FLY_DUR / 2);
    expect(monster).toMatchObject({
      isFlying: false,
      roleNode: { y: 0 },
      node: { x: 300 + BattleConst.HIT_FLY_DISDACE },
    });
  });

  test.each(["its tweens are stopped", "it dies", "it is removed"])("lifts its bans also when %s", async (how) => {
    const { fight, monster, at } = await walker();
    BattleHelper.Hitfly(monster, at(0));
    fight.step(0.1);
    // Without this check, the empty map at the end would prove nothing.
    expect(monster.ctrlTimesDic.size).toBe(2);
    // A flight involves `roleNode` as well as the monster's node, so the children have to be
    // walked too.
    if (how === "its tweens are stopped") monster.node.walk((node) => stopAllByTarget(node));
    else monster.toDie(how === "it dies" ? 2 : 0);
    fight.step(0.5);
    expect(monster.ctrlTimesDic.size).toBe(0);
  });

  test("is followed by a walk back, also of one whose look never reports the end of its attack", async () => {
    const fight = await stillBattle();
    const monster = plainMonster(fight, Monster.BROCCOLI_RECRUIT, {}, 300);
    const { y } = monster.node;
    // At 300 it is already within 310 of the goal, so it stands until the blow pushes it out of
    // range.
    monster.setBehaviourFsmState(UpdateMoveTo, { movementTargetPos: { x: 0, y }, stopDis: 310 });
    fight.step(0.5);
    monster.DoAtk2(fight.hero);
    BattleHelper.Hitfly(monster, { x: 0, y });
    fight.step(1.2);
    expect(monster.node.x).toBeLessThan(500);
    expect(monster.GetCurAnimatorFsm()?.CurrStateName).toBe("Move");
  });

  test("ends a walk by legs", async () => {
    const { fight, monster, at, state } = await walker();
    monster.setBehaviourFsmState(TweenMoveTo, [{ movementTargetPos: at(0), durTime: 3 }]);
    fight.step(1);
    // No origin is given, so x stays at 200, where the first of the three seconds had brought it.
    BattleHelper.Hitfly(monster);
    fight.step(3);
    expect([monster.node.x, state()]).toEqual([expect.closeTo(200), "Idle"]);
  });
});
