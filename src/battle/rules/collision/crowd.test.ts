/*
 * Sends one monster past another that stands in its lane, with OPEN_RVO off and then on, and
 * compares the smallest distance between the two. The shared run also reports whether Agent's
 * process was called.
 */
import { expect, onTestFinished, test, vi } from "vitest";
import { Monster } from "../../../../sandbox/tables/world/battle/ids.ts";
import { plainMonster, stillBattle } from "../../../../sandbox/testkit/stillBattle.ts";
import { BattleConst } from "../../manager/BattleConst.ts";
import { BBattleHelper } from "../../world/BBattleHelper.ts";
import { Agent } from "./Agent.ts";

/** A monster walks down a lane in which another one stands. */
async function overtake(avoiding: boolean) {
  BattleConst.OPEN_RVO = avoiding;
  const steering = vi.spyOn(Agent.inst, "process");
  // The flag and the spy sit on shared objects, so they are put back even when the test fails.
  onTestFinished(() => {
    BattleConst.OPEN_RVO = false;
    steering.mockRestore();
  });
  const fight = await stillBattle();
  const standing = plainMonster(fight, Monster.CAPLING, {}, 150);
  const walking = plainMonster(fight, Monster.CAPLING, { ATK_DISTANCE: 10 }, 300);
  walking.node.y += 5;
  BBattleHelper.SetMonsterMoveToTarget(walking, -50);
  let nearest = Number.POSITIVE_INFINITY;
  fight.until(() => {
    // Measured on each check, because the closest moment lies on the way and not at the end.
    nearest = Math.min(nearest, Math.hypot(walking.node.x - standing.node.x, walking.node.y - standing.node.y));
    return walking.node.x < 0;
  }, 20);
  return { nearest, swept: steering.mock.calls.length > 0 };
}

test("without crowd avoidance monsters walk through each other, and no pairs are looked for", async () => {
  const { nearest, swept } = await overtake(false);
  expect([nearest < 10, swept]).toEqual([true, false]);
});

test("with it they steer round each other", async () => {
  expect((await overtake(true)).nearest).toBeGreaterThan(40);
});
