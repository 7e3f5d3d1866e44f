/*
 * Casts made-up skills at a still monster and counts the hits their projectiles and hit areas
 * deliver. The skill rows are built once, as variations on a few shared shapes, and tests refer to
 * them by the id skillOf returns. field sets up the fight; a test casts, steps time and compares
 * hits, which it derives from lost health. Most expectations are in battle time, so they must hold
 * whatever the speed or the length of the frames.
 */
import { describe, expect, test } from "vitest";
import { at } from "../../../../sandbox/tables/rows.ts";
import { effect } from "../../../../sandbox/tables/world/battle/assets.ts";
import { Monster, Skill } from "../../../../sandbox/tables/world/battle/ids.ts";
import { expectComplaint } from "../../../../sandbox/testkit/noComplaints.ts";
import { FLYING, skillOf } from "../../../../sandbox/testkit/skills.ts";
import { plainMonster, stillBattle, watchHud } from "../../../../sandbox/testkit/stillBattle.ts";
import { DataCache } from "../../../config/DataCache.ts";
import { DrivingMoveMode, Flyfeature, TweenType } from "../../../config/openEnums.ts";
import { Skeleton } from "../../../engine/skeleton/Skeleton.ts";
import { BulletManager } from "./BulletManager.ts";

/**
 * Far more than the largest expected total, 15 hits or 1500 points, so the monster outlives the
 * cast and no hit is lost to its death.
 */
const HP = 100_000;
/**
 * The wait and the lifetime are in milliseconds, the interval in seconds. Ticks fall 1, 1.5 and 2
 * s after the cast, the last one just as the lifetime of 1000 runs out.
 */
const THREE_TICKS = { waitToHit: 1000, hitterLifetime: 1000, consecutiveInterval: 0.5, consecutiveTimes: 3 };
const TWEENED = { ...FLYING, drivingFlytype: DrivingMoveMode.TWEEN };
/**
 * One full turn a second, without end because the loop is negative.
 */
const SPIN = { mode: TweenType.ROT, target: at(360, 0), duration: 1, easing: "linear", loop: -1 };

const area = skillOf({ area: THREE_TICKS });
const both = skillOf({ selTargetRounds: 3, effectiveTimes: 2, damageRadius: 100, shown: FLYING, area: THREE_TICKS });
/**
 * Eleven ticks 0.1 s apart, the first at once, exactly fill the second of lifetime. At double
 * speed and 15 frames a frame covers about 0.13 s of battle, so some frames must deliver two
 * ticks.
 */
const rapid = skillOf({ area: { hitterLifetime: 1000, consecutiveInterval: 0.1, consecutiveTimes: 11 } });
const fast = skillOf({ shown: { ...FLYING, drivingFlyparam: 9000 } });
/**
 * The third tick would come 1000 ms after the first, past the 900 ms of life, so two remain.
 */
const cutShort = skillOf({ area: { ...THREE_TICKS, hitterLifetime: 900 } });
const tickless = skillOf({ area: { ...THREE_TICKS, consecutiveInterval: -1 } });
const lobbed = skillOf({ damageRadius: 10, shown: TWEENED });
const instant = skillOf({ shown: { ...TWEENED, drivingFlyparam: 0 } });
/**
 * The flight takes a second, so this life ends 10 ms before it would arrive.
 */
const lobbedTooLong = skillOf({ shown: { ...TWEENED, drivingLifetime: 990 } });
const tooSlow = skillOf({ shown: { ...FLYING, drivingFlyparam: 50 }, area: THREE_TICKS });
const tooNarrow = skillOf({
  damageRadius: 50,
  shown: { ...FLYING, hitEffectAsset: effect("acornHit") },
  area: THREE_TICKS,
});
const wide = skillOf({
  selTargetCount: 2,
  damageRadius: 200,
  area: { ...THREE_TICKS, effect: effect("spores", 2, 9) },
});
const spinning = skillOf({ shown: { ...TWEENED, drivingTween: SPIN } });
/**
 * Slow enough to be in the air still when the feature takes over at 0.5 s.
 */
const upright = skillOf({
  shown: {
    ...FLYING,
    drivingFlyparam: 100,
    drivingTween: SPIN,
    drivingFlyfeature: { mode: Flyfeature.TURN_S, delay: 0.5 },
  },
});
const badCurve = skillOf({ shown: { ...TWEENED, drivingTween: { ...SPIN, easing: "easeIn" } } });

/** Each hit of a skill takes 100. */
async function field(speed = 1) {
  const fight = await stillBattle({}, { speed });
  const monster = plainMonster(fight, Monster.CAPLING, { HP });
  // Counts for the first monster unless another unit is given. It relies on the unit having
  // started with HP.
  const hits = (unit = monster): number => (HP - unit.hp) / 100;
  return { fight, monster, hits, cast: (id: number) => fight.hero.forceSkill(id, 1) };
}

/**
 * Undefined while nothing flies, in spite of the assertion; one test uses that to wait for the
 * first projectile.
 */
const projectile = () => [...BulletManager.instance.projectiles.live][0]!;

// A difference between the four runs of a row would mean that a hit depends on how time is cut
// into frames. The five seconds are real time, enough for the longest cast at normal speed.
test.each([
  ["a hit area", area, 3],
  ["three rounds that hit twice and leave a hit area", both, 3 * (2 + 3)],
  ["ticks that come faster than frames", rapid, 11],
  ["a projectile that passes its aim within a frame", fast, 1],
  ["a hit area whose life ends before its last tick", cutShort, 2],
  ["a hit area with a negative interval", tickless, 0],
  ["a tweened flight", lobbed, 1],
  ["a tweened flight without a duration", instant, 1],
  ["a tweened flight that outlasts its life", lobbedTooLong, 0],
  ["a projectile that never arrives", tooSlow, 0],
])("%s does the same at every speed and frame rate", async (_name, id, expected) => {
  for (const speed of [1, 2]) {
    for (const rate of [60, 15]) {
      const { fight, hits, cast } = await field(speed);
      cast(id);
      fight.step(5, 1 / rate);
      expect(hits(), `speed ${speed}, ${rate} frames`).toBe(expected);
      expect(fight.leave()).toEqual([]);
    }
  }
});

test("every skill of the sandbox that throws something reaches a lone monster", async () => {
  const { fight, monster, cast } = await field();
  const skills = DataCache.tables.TbActiveSkill.getDataList().filter(({ id }) => id in Skill);
  // The filter does the casting as well: health is reset before each skill, so an untouched HP
  // afterwards means this very skill missed. Skills without a projectile asset are passed over.
  const missed = skills.filter(({ id, configId_ref }) => {
    if (!configId_ref?.drivingAsset?.assetPath) return false;
    monster.ResetHp();
    cast(id);
    fight.step(5, 1 / 15);
    return monster.hp === HP;
  });
  expect(missed.map(({ id }) => Skill[id])).toEqual([]);
});

test("a projectile that finds nobody in its radius shows nothing and leaves nothing", async () => {
  const { fight, hits, cast } = await field();
  const hud = watchHud();
  cast(tooNarrow);
  fight.step(4);
  // No tick lands either, though the row has a hit area: without a victim the projectile leaves
  // none behind.
  expect([hits(), hud.callsOf("addHitSpine")]).toEqual([0, []]);
});

describe("a hit area", () => {
  test.each([1, 2])("waits and ticks in battle time, at speed %i", async (speed) => {
    const { fight, hits, cast } = await field(speed);
    cast(area);
    // Dividing by the speed turns battle time into real time. The checks fall at 0.9, 1.2, 1.7 and
    // 2.2 s of battle, around the ticks at 1, 1.5 and 2.
    const seen = [0.9, 0.3, 0.5, 0.5].map((seconds) => {
      fight.step(seconds / speed);
      return hits();
    });
    expect(seen).toEqual([0, 1, 2, 3]);
  });

  test("chooses its victims once, and takes its effect with it", async () => {
    const { fight, hits, cast } = await field();
    const [near, third, far] = [150, 200, 400].map((x) => plainMonster(fight, Monster.CAPLING, { HP }, x));
    cast(wide);
    fight.step(1.2);
    const { node } = [...BulletManager.instance.hitAreas.live][0]!;
    expect(node.getComponentsInChildren(Skeleton)).toHaveLength(1);
    // Moved after the first tick, far out of the radius of 200, it still takes the other two. The
    // unit at 200 takes none, since the skill picks only two victims.
    near!.setPosition({ x: 900, y: 0 });
    fight.step(2);
    expect([hits(), hits(near), hits(third), hits(far)]).toEqual([3, 3, 0, 0]);
    expect(node.children).toEqual([]);
  });

  test("hurts nobody when its target has died during the wait", async () => {
    const { fight, monster, hits, cast } = await field();
    // Stands where the wide skill would reach it, so its full health shows that the area gave up
    // with its target.
    const other = plainMonster(fight, Monster.CAPLING, { HP }, 150);
    cast(wide);
    fight.step(0.5);
    monster.toDie();
    fight.step(3);
    expect(hits(other)).toBe(0);
  });
});

describe("a projectile's own motion", () => {
  test("it spins as its row says, halfway along at half its time", async () => {
    const { fight, monster, cast } = await field();
    cast(spinning);
    // The prefab may still be loading after the cast, so the half second is counted from the
    // moment the projectile exists.
    fight.until(projectile);
    const { node } = projectile();
    const middle = (fight.hero.bodyCenter!.x + monster.bodyCenter!.x) / 2;
    fight.step(0.5);
    expect(Math.abs(node.x - middle)).toBeLessThan(10);
    expect(Math.abs(node.angle - 180)).toBeLessThan(15);
  });

  test("a fly feature holds it upright after its delay", async () => {
    const { fight, cast } = await field();
    cast(upright);
    // At 0.4 s the spin has reached about 144 degrees. At 0.7 s the delay of 0.5 has passed and
    // the angle is exactly 0, although the tween goes on counting its own turn.
    fight.step(0.4);
    expect(projectile().node.angle).toBeGreaterThan(90);
    fight.step(0.3);
    expect(projectile().node.angle).toBe(0);
  });

  test("an unknown curve is a straight one, with a complaint", async () => {
    const { fight, hits, cast } = await field();
    // Announced before the cast, because the complaint is logged when the tween starts.
    expectComplaint(/错误的曲线名 easeIn/);
    cast(badCurve);
    fight.step(2);
    expect(hits()).toBe(1);
  });
});
