import { quatFromEuler, rotateVec3, type Vec3 } from "../../engine/base/math.ts";
import { RandomManager } from "../random/RandomManager.ts";

/** The stations of a movement that ends where it began, with the seconds to reach each. */
export interface Stations {
  tos: Vec3[];
  durations: number[];
}

/** Apart from the chance of the game's logic: a battle that repeats must not depend on what shook. */
export const jitter = new RandomManager();

const RADIANS = Math.PI / 180;

const plus = (a: Vec3, b: Vec3, times = 1): Vec3 => ({
  x: a.x + b.x * times,
  y: a.y + b.y * times,
  z: a.z + b.z * times,
});
const lengthOf = ({ x, y, z }: Vec3): number => Math.hypot(x, y, z);

function withLength(v: Vec3, length: number): Vec3 {
  const share = length / (lengthOf(v) || 1);
  return { x: v.x * share, y: v.y * share, z: v.z * share };
}

export const clampLength = (v: Vec3, max: number): Vec3 => (lengthOf(v) <= max ? v : withLength(v, max));

export const vec3FromAngle = (degrees: number, length: number): Vec3 => ({
  x: length * Math.cos(degrees * RADIANS),
  y: length * Math.sin(degrees * RADIANS),
  z: 0,
});

/** Together as long as the whole; growing ones make the movement die away. */
function durationsOf(steps: number, duration: number, growing: boolean): number[] {
  const sum = growing ? (steps * (steps + 1)) / 2 : steps;
  return Array.from({ length: steps }, (_, i) => (duration * (growing ? i + 1 : 1)) / sum);
}

/** A kick that swings back and forth, weaker each time. `elasticity` is the share of it that swings to the far side. */
export function calcPunchData(
  start: Vec3,
  punch: Vec3,
  duration: number,
  vibrato: number,
  elasticity: number,
): Stations {
  const back = Math.max(0, Math.min(1, elasticity));
  const strength = lengthOf(punch);
  const steps = Math.max(2, Math.round(vibrato * duration));
  const tos = [plus(start, punch)];
  for (let i = 1; i < steps - 1; i++) {
    const left = strength * (1 - i / steps);
    const isBack = i % 2 === 1;
    tos.push(plus(start, clampLength(punch, isBack ? left * back : left), isBack ? -1 : 1));
  }
  tos.push({ ...start });
  return { tos, durations: durationsOf(steps, duration, true) };
}

/**
 * A random jitter, each step roughly opposite to the last. With `vectorBased` the strength bounds each axis by itself,
 * otherwise its x is the strength in every direction.
 */
export function calcShakeData(
  start: Vec3,
  duration: number,
  strength: Vec3,
  vibrato: number,
  randomness: number,
  ignoreZAxis: boolean,
  vectorBased: boolean,
  fadeOut: boolean,
): Stations {
  const random = (least: number, most: number): number => jitter.getRandomFloat(least, most);
  const steps = Math.max(2, Math.floor(vibrato * duration));
  let reach = vectorBased ? lengthOf(strength) : strength.x;
  const decay = fadeOut ? reach / steps : 0;
  let bounds = strength;
  let direction = random(0, 360);
  const tos: Vec3[] = [];
  for (let i = 0; i < steps - 1; i++) {
    if (i > 0) direction += random(-randomness, randomness) - 180;
    let offset = vec3FromAngle(direction, reach);
    if (vectorBased) {
      offset.x = clampLength(offset, bounds.x).x;
      offset.y = clampLength(offset, bounds.y).y;
      offset.z = clampLength(offset, bounds.z).z;
      offset = withLength(offset, reach);
    } else if (!ignoreZAxis) {
      // The range is the one of the direction, taken as radians.
      offset = rotateVec3(quatFromEuler(0, random(-randomness, randomness) / RADIANS, 0), offset);
    }
    tos.push(plus(start, offset));
    reach -= decay;
    if (vectorBased && fadeOut) bounds = clampLength(bounds, reach);
  }
  tos.push({ ...start });
  return { tos, durations: durationsOf(steps, duration, fadeOut) };
}
