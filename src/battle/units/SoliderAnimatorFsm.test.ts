/*
 * Pins down which clip a unit shows, and when its shot leaves, for three kinds of look: a
 * skeleton, sequence frames and a hero's dressed figure. The tests build a still battle, move time
 * on by hand with `fight.step`, and then compare the shots and clips seen so far. For the last two
 * looks a fake is plugged into `battleView` before the look is asked for; it records the calls, or
 * holds the figure back until the test releases it.
 */
import { describe, expect, test, vi } from "vitest";
import { Monster } from "../../../sandbox/tables/world/battle/ids.ts";
import { expectComplaint } from "../../../sandbox/testkit/noComplaints.ts";
import { plainMonster, stillBattle, watchHud, watchShots } from "../../../sandbox/testkit/stillBattle.ts";
import { SpriteFrame, Texture } from "../../engine/assets/Asset.ts";
import { Node } from "../../engine/core/Node.ts";
import { Sprite } from "../../engine/draw/Sprite.ts";
import { Skeleton } from "../../engine/skeleton/Skeleton.ts";
import { plugForTest } from "../../framework/slots/testing.ts";
import { BattleConst } from "../manager/BattleConst.ts";
import { cosmeticRandom } from "../manager/chance.ts";
import { battleView, type HeroFigure } from "../view/battleView.ts";
import { SoliderBehaviourFsmStateName } from "./ISolider.ts";
import type { SoliderExtra } from "./SoliderExtra.ts";

const skeletonOf = (unit: SoliderExtra) => unit.roleNode!.getComponent(Skeleton)!;
/**
 * The clip on track 0, or undefined while nothing plays there.
 */
const clipOf = (unit: SoliderExtra) => skeletonOf(unit).getCurrent(0)?.clip.name;
/**
 * The goal is far away and has no stopping distance, so the unit is still under way when a test
 * reads its clip.
 */
const walk = (unit: SoliderExtra) =>
  unit.setBehaviourFsmState(SoliderBehaviourFsmStateName.UpdateMoveTo, {
    movementTargetPos: { x: -999, y: 0 },
    stopDis: 0,
  });

describe("a skeleton", () => {
  // Its attack clip lasts half a second.
  test.each([
    [1000, 1, 1.3],
    [3000, 1, 1.5],
    [9000, 1, 1.6],
    [1000, 2, 2],
  ])("with attack speed %i at speed %i shoots at once, strikes at %f and stands again", async (SPEED, speed, pace) => {
    // Fixes the interval between two steps of the animator at 0.2 seconds. `setup` draws it, so
    // the mock has to stand before the monster is made.
    vi.spyOn(cosmeticRandom, "getRandomFloat").mockReturnValue(0.2);
    const fight = await stillBattle({}, { speed });
    const monster = plainMonster(fight, Monster.CAPLING, { SPEED });
    fight.step(0.1);
    const shots = watchShots();
    monster.DoAtk2(fight.hero);
    // No time has passed since the order, so shot, clip and pace must all come from `DoAtk2`
    // itself and not from a later step.
    expect([shots, clipOf(monster), skeletonOf(monster).timeScale]).toEqual([["ATK x1"], "atk", expect.closeTo(pace)]);
    // At pace 1.3 the half second shrinks to about 0.385, so the clip must still run at 0.365. The
    // further 0.5 seconds cover its end and the steps that lead back to idle.
    fight.step(0.5 / pace - 0.02);
    expect(clipOf(monster)).toBe("atk");
    fight.step(0.5);
    expect(clipOf(monster)).toBe("idle");
    monster.toDie();
    expect(clipOf(monster)).toBe("dead");
  });

  test("shoots without a clip while it walks", async () => {
    const fight = await stillBattle();
    const monster = plainMonster(fight, Monster.CAPLING);
    walk(monster);
    // Longer than the longest interval between two steps, 0.3 seconds, so the animator has stepped
    // at least once since the walk began.
    fight.step(0.4);
    const shots = watchShots();
    monster.DoAtk2(fight.hero);
    expect([shots, clipOf(monster)]).toEqual([["ATK x1"], "move"]);
  });

  test("that comes late joins the walk, and one that was replaced meanwhile is dropped", async () => {
    const fight = await stillBattle();
    const monster = plainMonster(fight, Monster.CAPLING);
    walk(monster);
    fight.step(0.4);
    const replaced = vi.fn();
    // The second request overtakes this one before any time passes, so neither its skeleton nor
    // its callback may turn up afterwards.
    monster.loadAnim("actor/monster/onion", replaced);
    monster.setMode(monster.modelConfig);
    monster.loadAnim("actor/monster/garlic");
    fight.step(0.1);
    expect([skeletonOf(monster).skeletonData?.path, clipOf(monster)]).toEqual(["actor/monster/garlic", "move"]);
    expect(replaced).not.toHaveBeenCalled();
  });

  test("that is missing lets nobody wait for its clips", async () => {
    const fight = await stillBattle();
    const monster = plainMonster(fight, Monster.CAPLING);
    expectComplaint(/Spine为【spine\/none】的资源不存在/);
    expectComplaint(/none can't be loaded/);
    monster.setMode(monster.modelConfig);
    monster.loadAnim("spine/none");
    fight.step(0.1);
    const notice = vi.fn();
    // One mock serves as both callbacks, so two calls without a further step mean that neither is
    // left waiting for a clip that can't play.
    monster.playAnimation("atk", 1, false, notice, notice);
    expect(notice).toHaveBeenCalledTimes(2);
  });
});

test("sequence frames have their own pace and shadow, and vanish in a puff", async () => {
  const fight = await stillBattle();
  const played: string[] = [];
  let body: Sprite | undefined;
  const stop = vi.fn();
  plugForTest(battleView, {
    sequenceFrames: {
      // Draws nothing: it notes each request and keeps the sprite, so that the test can hand it a
      // frame later.
      play: (path, clip, sprite, { loop, speed }) => {
        // Dividing by the common speed leaves the unit's own factor: 1 for idle, 1.2 for the
        // attack at SPEED 2000.
        played.push(`${path}/${clip} ${loop} ${speed / BattleConst.SOLIDER_SEQFRAME_ANIM_SPEED}`);
        body = sprite;
      },
      stop,
    },
  });
  const hud = watchHud();
  const monster = plainMonster(fight, Monster.BROCCOLI_RECRUIT, { SPEED: 2000 });
  monster.DoAtk2(fight.hero);
  fight.step(1);
  expect(played).toEqual(["actor/sequence/broccoli/idle true 1", "actor/sequence/broccoli/atk false 1.2"]);
  const shadow = monster.node.getChildByName("shadow")!.getComponent(Sprite)!;
  expect(shadow.spriteFrame).toBe(null);
  // The shadow waits for the body to have a frame. The fake supplies none, so the test does, and
  // one step is enough for the unit to notice. The hud isn't asked for a shadow.
  body!.spriteFrame = new SpriteFrame("", new Texture("", { width: 8, height: 8 }));
  fight.step();
  expect(shadow.spriteFrame?.name).toBe("undershadow");
  expect(hud.callsOf("TryAddUnderShadow")).toEqual([]);
  monster.toDie();
  // Death plays no further clip here: the player is stopped once, and a single puff in the hud
  // takes the place of a fall.
  expect(stop).toHaveBeenCalledOnce();
  expect([hud.callsOf("addDie").length, shadow.spriteFrame]).toEqual([1, null]);
});

describe("a hero's figure", () => {
  // A hero whose figure has been asked for but hasn't come. `arrive` calls the callback that
  // `onAddSpine` was given, so each test chooses the moment.
  async function dressingHero() {
    const fight = await stillBattle();
    const played: string[] = [];
    const figure: HeroFigure = {
      node: new Node(),
      hasBody: true,
      onInitSpine: () => {},
      hasMount: () => true,
      playRoleAnimation: (name) => void played.push(`role ${name}`),
      playMountAnimation: (name) => void played.push(`mount ${name}`),
      getRoleAnimtionLength: () => 1,
      GetSpineNode: () => ({ x: 7, y: 500 }),
    };
    const onAddSpine = vi.fn<typeof battleView.heroFigures.onAddSpine>();
    const onDeleteSpine = vi.fn();
    const { hero } = fight;
    hero.setMode(hero.modelConfig, true);
    plugForTest(battleView, { heroFigures: { onAddSpine, onDeleteSpine } });
    hero.startAnimatorFsm();
    hero.loadAnim(hero.modelConfig.assetPath);
    return { fight, hero, played, figure, onDeleteSpine, arrive: () => onAddSpine.mock.calls[0]![2](figure) };
  }

  test("must be there before he shoots; his mount walks for him, and his bar sits on its top", async () => {
    const { fight, hero, played, arrive } = await dressingHero();
    const monster = plainMonster(fight, Monster.CAPLING);
    const shots = watchShots();
    hero.DoAtk2(monster);
    expect(shots).toEqual([]);
    arrive();
    // The order is given again because the first one is lost, not kept: after both, exactly one
    // shot has left.
    hero.DoAtk2(monster);
    hero.playAnimation("move");
    // The mount idles while the rider attacks, and "move" reaches the mount alone.
    expect([shots.length, played]).toEqual([1, ["role atk", "mount idle", "mount move"]]);
    const bar = { x: 0, y: 0 };
    hero.getHpBarPoint(bar);
    // The height is ten above the 500 of the figure's node, while its x of 7 is ignored in favour
    // of the body's center.
    expect(bar).toEqual({ x: hero.bodyCenter?.x, y: 510 });
  });

  test("that comes after he has gone is handed back", async () => {
    const { hero, figure, arrive, onDeleteSpine } = await dressingHero();
    hero.toDie(0);
    arrive();
    expect(onDeleteSpine).toHaveBeenCalledExactlyOnceWith(figure.node);
  });
});
