import type { SkeletonClipJson } from "../../../../../src/engine/skeleton/format.ts";
import { at, xy } from "../../../../animations/keys.ts";
import { cycle } from "../../../../skeletons/build.ts";
import type { Costume } from "./costumes.ts";

/** The weapon rests a little tilted, away from the face. */
const TILT = -16;
const thrice = <V>(rest: V, other: V): V[] => [rest, other, rest, other, rest, other, rest];
const twice = <V>(rest: V, other: V): V[] => [rest, other, rest, other, rest];

const idle = cycle(
  3.6,
  {
    body: { move: thrice(xy(0, 0), xy(0, -1.4)) },
    head: { rotate: [0, -2, 0, 1.5, 0, -2, 0], move: thrice(xy(0, 0), xy(0, -0.6)) },
    arm: { rotate: thrice(0, 4) },
    armNear: { rotate: thrice(0, -5) },
    weapon_bind_target: { rotate: thrice(TILT, TILT - 2) },
    back: { rotate: thrice(0, -4) },
    tail: { rotate: thrice(0, 7) },
    hairdo: { rotate: thrice(0, -4) },
    plume: { rotate: thrice(0, 5) },
  },
  { bones: { eyes: { scale: [at(0, xy(1, 1)), at(2.6, xy(1, 1)), at(2.68, xy(1.1, 0.1)), at(2.78, xy(1, 1))] } } },
);

/** The faster he goes, the wider the steps and the deeper the lean. */
const gait = (duration: number, step: number, lean: number): SkeletonClipJson =>
  cycle(duration, {
    // The hips are drawn from the front: the legs change places as they pass each other.
    legFront: { rotate: [step, 0, -step, 0, step], move: [xy(0, 0), xy(-7, 0), xy(-14, 0), xy(-7, 5), xy(0, 0)] },
    legBack: { rotate: [-step, 0, step, 0, -step], move: [xy(0, 0), xy(7, 5), xy(14, 0), xy(7, 0), xy(0, 0)] },
    hips: { move: twice(xy(0, 0), xy(0, 4)) },
    body: { rotate: twice(-lean, -lean - 2) },
    head: { rotate: twice(lean / 2, lean / 2 + 3) },
    arm: { rotate: [-step * 0.4, 0, step * 0.3, 0, -step * 0.4] },
    armNear: { rotate: [step * 0.6, 0, -step * 0.7, 0, step * 0.6] },
    weapon_bind_target: { rotate: [TILT + 8, TILT, TILT - 6, TILT, TILT + 8] },
    back: { rotate: twice(-lean - 12, -lean - 3) },
    tail: { rotate: twice(-8, 10) },
    hairdo: { rotate: twice(-12, -2) },
    plume: { rotate: twice(-2, 8) },
  });

/** From rest, over the wind-up and the blow, back to rest. */
const blow = <V>(rest: V, windUp: V, strike: V) => [
  at(0, rest, "quadOut"),
  at(0.15, windUp, "quadIn"),
  at(0.25, strike),
  at(0.31, strike, "sineInOut"),
  at(0.5, rest),
];

/** Angles of arm, weapon and body at the wind-up and at the blow. The hips hardly move: he may be in a saddle. */
const attacks: Record<Costume["attack"], readonly (readonly [windUp: number, strike: number])[]> = {
  swing: [
    [36, -6],
    [-42, -54],
    [10, -13],
  ],
  cast: [
    [30, 14],
    [-42, -50],
    [7, -10],
  ],
  shoot: [
    [12, 20],
    [-16, -32],
    [-5, 8],
  ],
};

function attack(kind: Costume["attack"]): SkeletonClipJson {
  const [arm, weapon, body] = attacks[kind];
  return {
    duration: 0.5,
    bones: {
      arm: { rotate: blow(0, ...arm!), move: blow(xy(0, 0), xy(9, 3), xy(4, 0)) },
      weapon_bind_target: { rotate: blow(TILT, ...weapon!) },
      body: { rotate: blow(0, ...body!) },
      head: { rotate: blow(0, -body![0] / 3, -body![1] / 3) },
      hips: { move: blow(xy(0, 0), xy(-body![0] / 4, 0), xy(-body![1] / 4, 0)) },
      armNear: { rotate: kind === "shoot" ? blow(0, 80, -30) : blow(0, 16, -30) },
      eyes: { scale: blow(xy(1, 1), xy(1, 0.7), xy(1, 0.8)) },
      back: { rotate: blow(0, 4, -18) },
      tail: { rotate: blow(0, 12, -14) },
      hairdo: { rotate: blow(0, 5, -14) },
      plume: { rotate: blow(0, -6, 12) },
    },
    events: [[0.24, "hit"]],
  };
}

const fall = <V>(from: V, to: V) => [at(0, from, "quadIn"), at(0.32, to)];

/** He drops on his seat and tips back, which also looks right in a saddle. */
const dead: SkeletonClipJson = {
  duration: 0.7,
  bones: {
    hips: { move: [at(0, xy(0, 0), "quadOut"), at(0.12, xy(-2, 8), "quadIn"), at(0.32, xy(-4, -3))] },
    body: { rotate: [at(0, 0, "quadIn"), at(0.32, 62, "quadOut"), at(0.44, 50, "quadIn"), at(0.56, 60)] },
    head: { rotate: fall(0, -10) },
    legFront: { rotate: fall(0, 70), move: fall(xy(0, 0), xy(-6, -2)) },
    legBack: { rotate: fall(0, 62), move: fall(xy(0, 0), xy(6, -5)) },
    arm: { rotate: fall(0, -62) },
    armNear: { rotate: fall(0, -10) },
    weapon_bind_target: { rotate: fall(TILT, -56) },
    back: { rotate: fall(0, -70), scale: fall(xy(1, 1), xy(0.9, 0.6)) },
    tail: { rotate: fall(0, -40) },
    hairdo: { rotate: fall(0, -44) },
    wing_bind_target: { rotate: fall(0, -60), scale: fall(xy(1, 1), xy(0.8, 0.8)) },
  },
  slots: {
    eyes: { attachment: [at(0, null)] },
    eyesShut: { attachment: [at(0, "eyesShut")] },
  },
};

export const heroClips = (kind: Costume["attack"]) => ({
  idle,
  move: gait(0.6, 32, 4),
  run: gait(0.42, 50, 11),
  atk: attack(kind),
  dead,
});
