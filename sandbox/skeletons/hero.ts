/*
 * Builds the hero's skeleton from a few extra bones, bind points and seven clips. The looping
 * clips come from shared pieces: one gait with other numbers for walking and running, one set of
 * breathing tracks for standing and riding. The blow, the flinch and the fall are keyed by hand,
 * with their own times. The loops, the blow and the flinch end in the pose they start from, while
 * the fall ends lying down.
 */
import type { SkeletonClipJson } from "../../src/engine/skeleton/format.ts";
import { at, xy } from "../animations/keys.ts";
import { cycle, skeletonOf } from "./build.ts";

/** Legs, cape and arms on the move; the faster it goes, the wider the steps and the deeper the lean. */
function gait(duration: number, step: number, lean: number): SkeletonClipJson {
  // Each track has five values, and the fifth repeats the first so that the loop closes without a
  // jump. The legs mirror each other: with a step of 34 the front one turns 34, 0, -34 while the
  // back one turns -34, 0, 34, and whichever swings back is lifted by 5. The hips rise at the
  // second and fourth value, when the legs pass. The arm is tied to the step, from -23.8 to 17 in
  // the walk.
  return cycle(duration, {
    // The hips are drawn from the front: the legs change places as they pass each other.
    legFront: {
      rotate: [step, 0, -step, 0, step],
      move: [xy(0, 0), xy(-9, 0), xy(-18, 0), xy(-9, 5), xy(0, 0)],
    },
    legBack: {
      rotate: [-step, 0, step, 0, -step],
      move: [xy(0, 0), xy(9, 5), xy(18, 0), xy(9, 0), xy(0, 0)],
    },
    hips: { move: [xy(0, 0), xy(0, 4), xy(0, 0), xy(0, 4), xy(0, 0)] },
    body: { rotate: [-lean, -lean - 2, -lean, -lean - 2, -lean] },
    head: { rotate: [lean / 2, lean / 2 + 3, lean / 2, lean / 2 + 3, lean / 2] },
    arm: { rotate: [-step * 0.7, 0, step * 0.5, 0, -step * 0.7] },
    cape: { rotate: [-lean - 6, -lean - 16, -lean - 6, -lean - 16, -lean - 6] },
    scarf: { rotate: [-2, -6, -2, -6, -2] },
  });
}

/**
 * Rest and swell take turns, 1.5 percent wider and 3 percent lower, and rest stands at both ends
 * so that the loop closes.
 */
const breath = [xy(1, 1), xy(1.015, 0.97), xy(1, 1), xy(1.015, 0.97), xy(1, 1), xy(1.015, 0.97), xy(1, 1)];

/**
 * Standing and riding both use these tracks, so a change here shows in both. They have seven
 * values like the breath, which keeps the turns in step with the swells. The head tilts the other
 * way on the second breath, so the three don't look alike.
 */
const breathing = {
  body: { scale: breath },
  head: { rotate: [0, -1.5, 0, 1, 0, -1.5, 0] },
  arm: { rotate: [0, 4, 0, 4, 0, 4, 0] },
  cape: { rotate: [0, -3, 0, -3, 0, -3, 0] },
};
/** Three breaths and one wink of the eyes. */
const blink = {
  eyes: { scale: [at(0, xy(1, 1)), at(2.6, xy(1, 1)), at(2.68, xy(1.1, 0.1)), at(2.78, xy(1, 1))] },
};

/** A rider's other leg is behind the mount. */
const oneLeg = { legBack: { attachment: [at(0, null)] }, legBackOutline: { attachment: [at(0, null)] } };

/**
 * The bind points hang on the part they must follow: the weapon's on the arm, the faces' on the
 * head. The top one hangs on the root, so it stays still while the hips bob. In the attack the arm
 * winds up to 78 at 0.16 and swings to -38 at 0.26; the hit event at 0.24 falls just before the
 * end of that swing.
 */
export const hero = skeletonOf(
  "hero",
  {
    bones: [{ name: "hips", parent: "root", y: 18 }],
    parents: { body: "hips", legBack: "hips", legFront: "hips" },
    binds: [
      { name: "top_bind_target", parent: "root", y: 124 },
      { name: "head_bind_target", parent: "head", x: 2, y: 48 },
      { name: "head_bind_targetright", parent: "head", x: 26, y: 36 },
      { name: "head_bind_targetleft", parent: "head", x: -22, y: 36 },
      { name: "face_bind_target", parent: "head", x: 13, y: 18 },
      { name: "face_bind_targetright", parent: "head", x: 26, y: 16 },
      { name: "face_bind_targetleft", parent: "head", x: -17, y: 18 },
      { name: "weapon_bind_target", parent: "arm", x: 21, y: -4 },
      { name: "weapon_ball_bind_target", parent: "body", x: -16, y: 40 },
      { name: "wing_bind_target", parent: "body", x: -12, y: 22 },
    ],
  },
  {
    idle: cycle(3.6, breathing, { bones: blink }),
    move: gait(0.6, 34, 4),
    run: gait(0.42, 52, 12),
    ride: cycle(3.6, { ...breathing, legFront: { rotate: [58, 58] } }, { bones: blink, slots: oneLeg }),
    atk: {
      duration: 0.5,
      bones: {
        arm: {
          rotate: [
            at(0, 0, "quadOut"),
            at(0.16, 78, "quadIn"),
            at(0.26, -38, "quadOut"),
            at(0.34, -30, "sineInOut"),
            at(0.5, 0),
          ],
        },
        body: { rotate: [at(0, 0, "quadOut"), at(0.16, 8, "quadIn"), at(0.26, -14, "sineInOut"), at(0.5, 0)] },
        hips: {
          move: [
            at(0, xy(0, 0), "quadOut"),
            at(0.16, xy(-4, 0), "quadIn"),
            at(0.26, xy(10, 0), "sineInOut"),
            at(0.5, xy(0, 0)),
          ],
        },
        legFront: { rotate: [at(0, 0), at(0.16, 0, "quadIn"), at(0.26, 22, "sineInOut"), at(0.5, 0)] },
        legBack: { rotate: [at(0, 0), at(0.16, 0, "quadIn"), at(0.26, -20, "sineInOut"), at(0.5, 0)] },
        cape: { rotate: [at(0, 0, "quadOut"), at(0.26, -22, "sineInOut"), at(0.5, 0)] },
      },
      events: [[0.24, "hit"]],
    },
    hit: {
      duration: 0.3,
      bones: {
        hips: { scale: [at(0, xy(1, 1), "quadOut"), at(0.08, xy(1.1, 0.85), "backOut"), at(0.3, xy(1, 1))] },
        body: { rotate: [at(0, 0, "quadOut"), at(0.08, 12, "sineInOut"), at(0.3, 0)] },
        eyes: { scale: [at(0, xy(1, 0.15)), at(0.2, xy(1, 0.15)), at(0.3, xy(1, 1))] },
      },
    },
    dead: {
      duration: 0.7,
      bones: {
        root: {
          rotate: [at(0, 0, "quadIn"), at(0.36, 88, "quadOut"), at(0.46, 80, "quadIn"), at(0.56, 88)],
          move: [at(0, xy(0, 0), "quadOut"), at(0.18, xy(-8, 16), "quadIn"), at(0.36, xy(-20, 10))],
        },
        arm: { rotate: [at(0, 0, "quadOut"), at(0.3, 60)] },
        legFront: { rotate: [at(0, 0, "quadOut"), at(0.3, 28)] },
        eyes: { scale: [at(0, xy(1, 1)), at(0.1, xy(1.1, 0.12))] },
      },
    },
  },
);
