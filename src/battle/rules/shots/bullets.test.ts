/*
 * Fires ordinary bullets in a still battle and checks their angles, timing, damage, looks and
 * cleanup. Most tests start from range, which gives a hero, a monster and an empty field, then
 * order shots through shoot and advance time with fight.step. What is in the air is read from the
 * live set of the BulletManager singleton, which the tests share, so leftovers of one fight could
 * show up in the next.
 */
import { describe, expect, test, vi } from "vitest";
import { Monster } from "../../../../sandbox/tables/world/battle/ids.ts";
import { plainMonster, stillBattle, watchHud } from "../../../../sandbox/testkit/stillBattle.ts";
import { AttackActionType } from "../../../config/openEnums.ts";
import { Sprite } from "../../../engine/draw/Sprite.ts";
import { Skeleton } from "../../../engine/skeleton/Skeleton.ts";
import { BattleConst } from "../../manager/BattleConst.ts";
import type { BaseSolider } from "../../units/BaseSolider.ts";
import type { BulletLook } from "../../units/bulletLook.ts";
import { shootOnce } from "../shootOnce.ts";
import { BulletManager } from "./BulletManager.ts";
import { ClearAllItems } from "./index.ts";

const LOOK: BulletLook = { assetPath: "bullet/acorn", scale: 0.5, color: "", useTrail: true, extraEffectAsset: "" };

/**
 * Fields left out fall back to the defaults in shoot: one bullet, no delay, and LOOK as its look.
 */
interface Order {
  at?: BaseSolider;
  count?: number;
  delay?: number;
  percent?: number;
  look?: BulletLook;
}

/** Without a target to the right. */
function shoot(shooter: BaseSolider, { at, count = 1, delay = 0, percent, look = LOOK }: Order = {}): void {
  // The target's position is read only here, when the order is given. Without a target the
  // direction is (1, 0).
  const from = { ...shooter.bodyCenter! };
  const to = at?.bodyCenter ?? { x: from.x + 1, y: from.y };
  const direction = { x: to.x - from.x, y: to.y - from.y };
  shootOnce(shooter, look, "ABULLET", AttackActionType.ATK, from, direction, count, percent, delay, at?.asTargets);
}

/**
 * A new array at each call, in the order the bullets were registered, so an index stands for the
 * order of firing.
 */
const flying = () => [...BulletManager.instance.bullets.live];
const iconOf = (index: number) => flying()[index]!.node.getChildByPath("ScaleNode/Icon")!;

/** The bullets' prefab has loaded, and the field is empty again. */
async function range(speed = 1) {
  // The warm-up shot matters: several tests read flying() straight after shoot without a step,
  // which works only when the pool can deliver a node at once.
  const fight = await stillBattle({}, { speed });
  const monster = plainMonster(fight, Monster.CAPLING, {}, 300);
  shoot(fight.hero, { look: { ...LOOK, assetPath: "" } });
  fight.step(2);
  return { fight, hero: fight.hero, monster };
}

// Sides alternate in steps of 15 degrees around the aim, so an even count lacks its last partner:
// 4 ends at -30 without the 30.
test.each([
  [5, [0, -15, 15, -30, 30]],
  [4, [0, -15, 15, -30]],
  [1, [0]],
  [0, []],
])("a fan of %i opens by turns, the lower side first", async (count, angles) => {
  const { hero } = await range();
  shoot(hero, { count });
  expect(flying().map(({ node }) => Math.round(node.angle))).toEqual(angles);
});

// The steps add up to 0.05, 0.15, 0.25 and 0.35 s, so the hero's delays of 0.1, 0.2 and 0.3 fall
// due one per step after the first. The monster's order also falls due at 0.1, but its callback
// finds the shooter dead and releases the record, or the second count would be 2.
test("delayed shots leave each at its time, unless the shooter has died meanwhile", async () => {
  const { fight, hero, monster } = await range();
  for (const delay of [0.1, 0.2, 0.3]) shoot(hero, { delay });
  shoot(monster, { delay: 0.1 });
  monster.toDie();
  const counts = [0.05, 0.1, 0.1, 0.1].map((seconds) => {
    fight.step(seconds);
    return BulletManager.instance.getBulletCount();
  });
  expect(counts).toEqual([0, 1, 2, 3]);
});

describe("arrival", () => {
  // In half-second frames a bullet could leap over its target; flyBy cuts the stretch short where
  // it comes within reach.
  test.each([1 / 60, 1 / 15, 1 / 2])("a bullet hits once in frames of %f s", async (dt) => {
    const { fight, hero, monster } = await range();
    const hud = watchHud();
    shoot(hero, { at: monster });
    shoot(hero, { at: monster, percent: 2500 });
    shoot(hero, { at: monster, percent: 0 });
    fight.step(2, dt);
    // The percent counts in hundredths of a percent: 2500 of a 100-point hit is 25. Leaving it out
    // or passing 0 both give the full 100, so 775 remain.
    expect(monster.hp).toBe(1000 - 100 - 25 - 100);
    expect(hud.callsOf("addHitAnimation")).toHaveLength(3);
    expect(flying()).toEqual([]);
  });

  test("the aim doesn't follow the target, and the sides of a wide fan pass by", async () => {
    const { fight, hero, monster } = await range();
    shoot(hero, { at: monster, count: 3 });
    // The middle bullet still hits the unit that has moved away, because it flies to the point
    // aimed at when fired. The two at the sides stay in the air.
    monster.setPosition({ x: 300, y: 900 });
    fight.step(0.7);
    expect(monster.hp).toBe(900);
    expect(flying()).toHaveLength(2);
  });

  test("its life is real time, so at double speed it flies twice as far", async () => {
    const { fight, hero } = await range(2);
    shoot(hero);
    // The node is kept from before the flight, since the bullet may have left the live set by the
    // time its end position is read.
    const { node } = flying()[0]!;
    const start = node.x;
    fight.until(() => !flying()[0]?.isVaildBullet, 2);
    expect(node.x - start).toBeCloseTo(3000);
  });

  test("the hand attack has a factor of its own", async () => {
    const { fight, hero, monster } = await range();
    const hit = vi.spyOn(monster, "InjureBy");
    const from = hero.bodyCenter!;
    shootOnce(hero, LOOK, "ABULLET", AttackActionType.HAND_ATK, from, { x: 1, y: 0 }, 1, 0, 0, monster.asTargets);
    fight.step(1);
    // The third argument of InjureBy is the damage factor.
    expect(hit.mock.calls.map((call) => call[2])).toEqual([BattleConst.Hand_ATK_HURTFACTOR]);
  });
});

test("the first bullet of a look flies unseen; later ones show it, mirrored on their way to the left", async () => {
  const { fight, hero, monster } = await range();
  shoot(hero);
  fight.step(0.1);
  shoot(hero);
  shoot(monster, { at: hero });
  // The look's picture is still loading when the first bullet leaves, and that bullet doesn't get
  // it later. The 0.1 s step lets it arrive for the next two.
  expect([0, 1, 2].map((i) => iconOf(i).getComponent(Sprite)!.spriteFrame !== null)).toEqual([false, true, true]);
  // Each points where it flies, and its top stays up.
  const facing = ({ a, d }: { a: number; d: number }) => [Math.sign(a), Math.sign(d)];
  expect([1, 2].map((i) => facing(iconOf(i).worldMatrix))).toEqual([
    [1, 1],
    [-1, 1],
  ]);
  expect(flying()[1]!.node.parent!.name).toBe("bullets_bullet/acorn");
});

test("an extra effect goes with its bullet, also when it comes too late", async () => {
  const { fight, hero } = await range();
  const look = { ...LOOK, extraEffectAsset: "effect/fire" };
  shoot(hero, { look });
  // Clears while the effect is still loading, so it arrives for a dead shot and goes back to its
  // pool. The next bullet must then carry exactly one skeleton, not two.
  ClearAllItems();
  fight.step(0.1);
  shoot(hero, { look });
  fight.step(0.1);
  const { node } = flying()[0]!;
  expect(node.getComponentsInChildren(Skeleton)).toHaveLength(1);
  fight.step(2);
  expect(node.getComponentsInChildren(Skeleton)).toEqual([]);
  expect(fight.leave()).toEqual([]);
});

test("clearing the field takes what flies, what waits and what still loads, even in the middle of a hit", async () => {
  // Skips range on purpose: the prefab is not loaded yet, so the clearing meets a spawn that is
  // still under way.
  const fight = await stillBattle();
  const monster = plainMonster(fight, Monster.CAPLING);
  shoot(fight.hero, { at: monster });
  ClearAllItems();
  fight.step(1);
  expect(monster.hp).toBe(1000);

  // Runs inside the first hit, while the manager is still busy with its bullets. Of the four
  // orders only that one takes its 100; the other flying bullet and the waiting ones go with the
  // clearing.
  monster.hpChangeCallback = () => {
    ClearAllItems();
    BulletManager.instance.ClearBulletRootNode();
  };
  for (const delay of [0, 0, 0.1, 1]) shoot(fight.hero, { at: monster, delay });
  fight.step(2);
  expect(monster.hp).toBe(900);
  expect(fight.leave()).toEqual([]);
});
