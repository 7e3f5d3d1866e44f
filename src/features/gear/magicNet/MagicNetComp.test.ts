/*
 * Checks nets in a battle that moves only when the test steps it. duel gives a hero and a rival
 * the same net and returns both components; the tests then step time, report contacts by hand or
 * set a net up again. What the pool still counts as handed out shows whether nodes and looks have
 * gone back.
 */
import { expect, test, vi } from "vitest";
import { Ball } from "../../../../sandbox/features/gear/rows/magicNet.ts";
import { useFeatures } from "../../../../sandbox/testkit/features.ts";
import { stillBattle } from "../../../../sandbox/testkit/stillBattle.ts";
import { BattleConst } from "../../../battle/manager/BattleConst.ts";
import { PhysicsGroup } from "../../../battle/rules/collision/PhysicsGroup.ts";
import { AttackActionType } from "../../../config/openEnums.ts";
import { VPoolManager } from "../../../framework/pools/VPoolManager.ts";
import { DataCache } from "../../../game/kit.ts";
import { Trigger } from "./MagicNetBallComp.ts";
import { BALL_PREFAB, MagicNetComp } from "./MagicNetComp.ts";

await useFeatures("gear");

async function duel() {
  const fight = await stillBattle({}, { opponent: {} });
  const { hero } = fight;
  const rival = fight.units.allSoliders.find(({ baseProp }) => baseProp.team !== hero.baseProp.team)!;
  for (const unit of [hero, rival]) {
    // The figure gets its net's id before setMagicNet is called.
    Object.assign(unit.baseProp.soliderFigure!, { magicNetId: Ball.DEWDROP });
    unit.setMagicNet();
  }
  fight.step(0.3);
  // The hero is served first in the loop above, and his net is expected first here.
  const [own, theirs] = fight.scene!.getComponentsInChildren(MagicNetComp);
  return { fight, hero, rival, own: own!, theirs: theirs! };
}

/**
 * The paths that the pool has handed out and not yet got back, narrowed by a pattern.
 */
const inUse = (pattern: RegExp): string[] => VPoolManager.instance.handedOut.filter((path) => pattern.test(path));

test("the circles follow, and the sides' balls turn opposite ways at the battle's speed", async () => {
  const { fight, hero, own, theirs } = await duel();
  const turned = (speed: number): number[] => {
    const balls = [own.balls[0]!, theirs.balls[0]!];
    const before = balls.map(({ angle }) => angle);
    BattleConst.BATTLE_SPEED = speed;
    fight.step(0.5);
    return balls.map(({ angle }, index) => Math.round(angle - before[index]!));
  };
  // Half a second at speed 2 turns a ball by 60 degrees and at speed 1 by 30, so a full turn at
  // speed 1 takes six seconds. The player's side counts downwards.
  expect([turned(2), turned(1)]).toEqual([
    [-60, 60],
    [-30, 30],
  ]);
  hero.node.setPosition(hero.node.x + 50, hero.node.y);
  fight.step(0.1);
  expect([own.node.worldPosition.x, theirs.node.scale.x]).toEqual([hero.node.worldPosition.x, -own.node.scale.x]);
  // The two balls stand 180 degrees apart, so the point midway between them is the centre of the
  // circle.
  const [one, opposite] = own.balls.map(({ node }) => node.worldPosition.x);
  expect((one! + opposite!) / 2).toBeCloseTo(hero.node.worldPosition.x);
  expect([fight.leave(), inUse(/magicNet/i)]).toEqual([[], []]);
});

test("a ball hurts once when a contact begins, unless its owner is paused", async () => {
  const { hero, rival, own } = await duel();
  const hurt = vi.spyOn(rival, "InjureBy");
  const touch = (phase: Trigger) => own.balls[0]!.onTrigger(rival.body!, phase);
  // Three phases are reported and one injury is expected, that of enter.
  for (const phase of [Trigger.enter, Trigger.stay, Trigger.exit]) touch(phase);
  hero.isPause = true;
  touch(Trigger.enter);
  expect(hurt.mock.calls.map(([by, kind, factor]) => [by === hero, kind, factor?.toFixed(1)])).toEqual([
    [true, AttackActionType.MAGICNET_ATK, "0.3"],
  ]);
});

test("what was asked for in an earlier use of a net goes back", async () => {
  const { fight, hero, rival, own } = await duel();
  // The rival's net goes away first, so that the counts at the end are those of one net.
  rival.disposeMagicNet();
  // The layer has to be read now, because dispose empties the list of balls.
  const layer = own.balls[0]!.node.parent!;
  for (const id of [Ball.MOON, Ball.EMBER]) {
    // No time is stepped between the two rounds, so what the first net asked for may arrive after
    // the second is set up. In the end three balls and the look of the second net may be out, and
    // nothing of the first.
    const row = DataCache.tables.TbMagicNetBall.get(id)!;
    own.dispose();
    own.setup(300, row, layer, true);
    own.setBall(hero, PhysicsGroup.ABULLET, row.count, true);
  }
  fight.step(0.3);
  expect([inUse(new RegExp(BALL_PREFAB)).length, inUse(/\/net_/)]).toEqual([3, ["actor/magicNet/net_ember"]]);
});
