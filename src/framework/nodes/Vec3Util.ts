/*
 * Does the arithmetic of vectors and turns on plain x, y, z values. Angles come from between in
 * degrees, while quatAround takes radians, so rotateTo converts on the way. Slerp builds on both,
 * and the Bezier curves are nested calls of one clamped step. Arguments stay unchanged except in
 * normalizeInPlace and in dirAngle, which calls it.
 */
import { type Quat, rotateVec3, type Vec3, vec3 } from "../../engine/base/math.ts";
import { MathUtil } from "../text/MathUtil.ts";

const { clamp, deg2Rad, rad2Deg } = MathUtil;

/** Vectors in three dimensions; every result is a new one. */
export class Vec3Util {
  /**
   * Like the other constants here, a getter that makes a new vector at each access, so a caller
   * may change what it gets.
   */
  static get x(): Vec3 {
    return vec3(1, 0, 0);
  }
  static get y(): Vec3 {
    return vec3(0, 1, 0);
  }
  static get z(): Vec3 {
    return vec3(0, 0, 1);
  }
  static get left(): Vec3 {
    return vec3(-1, 0, 0);
  }
  static get right(): Vec3 {
    return vec3(1, 0, 0);
  }
  static get up(): Vec3 {
    return vec3(0, 1, 0);
  }
  static get down(): Vec3 {
    return vec3(0, -1, 0);
  }
  static get forward(): Vec3 {
    return vec3(0, 0, 1);
  }
  static get back(): Vec3 {
    return vec3(0, 0, -1);
  }
  static get one(): Vec3 {
    return vec3(1, 1, 1);
  }
  static get zero(): Vec3 {
    return vec3();
  }

  /** The ratio may lead beyond both ends. */
  static progress(a: Vec3, b: Vec3, t: number): Vec3 {
    return vec3(MathUtil.progress(a.x, b.x, t), MathUtil.progress(a.y, b.y, t), MathUtil.progress(a.z, b.z, t));
  }
  static add(a: Vec3, b: Vec3): Vec3 {
    return vec3(a.x + b.x, a.y + b.y, a.z + b.z);
  }
  static sub(a: Vec3, b: Vec3): Vec3 {
    return vec3(a.x - b.x, a.y - b.y, a.z - b.z);
  }
  static mul(a: Vec3, s: number): Vec3 {
    return vec3(a.x * s, a.y * s, a.z * s);
  }
  static div(a: Vec3, s: number): Vec3 {
    return vec3(a.x / s, a.y / s, a.z / s);
  }
  static equals(a: Vec3, b: Vec3): boolean {
    // Exact, without a tolerance: results that differ by a rounding error count as unequal.
    return a.x === b.x && a.y === b.y && a.z === b.z;
  }
  static magnitude(a: Vec3): number {
    return Math.hypot(a.x, a.y, a.z);
  }
  static normalize(a: Vec3): Vec3 {
    // A length of 0 is replaced by 1, so a zero vector stays zero instead of becoming NaN.
    return Vec3Util.div(a, Vec3Util.magnitude(a) || 1);
  }
  static distance(a: Vec3, b: Vec3): number {
    return Vec3Util.magnitude(Vec3Util.sub(a, b));
  }
  /** From a toward b. */
  static direction(a: Vec3, b: Vec3): Vec3 {
    return Vec3Util.normalize(Vec3Util.sub(b, a));
  }
  static dot(a: Vec3, b: Vec3): number {
    return a.x * b.x + a.y * b.y + a.z * b.z;
  }
  static cross(a: Vec3, b: Vec3): Vec3 {
    return vec3(a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x);
  }

  /** In degrees; negative when the directions point apart, and 0 when they stand upright on each other. */
  static angle(a: Vec3, b: Vec3): number {
    return between(a, b) * MathUtil.sign(Vec3Util.dot(a, b));
  }

  /** The same with the other sign, and 0 for parallel vectors. Both become unit vectors. */
  static dirAngle(a: Vec3, b: Vec3): number {
    normalizeInPlace(a);
    normalizeInPlace(b);
    // The second product is the first one reversed, so the result is negative, or 0 for parallel
    // vectors: (2, 0) and (3, 3) give -45, whichever side b lies on.
    const turn = Vec3Util.dot(Vec3Util.normalize(Vec3Util.cross(a, b)), Vec3Util.cross(b, a));
    return Vec3Util.angle(a, b) * MathUtil.sign(turn);
  }

  /** Turns a toward b. */
  static rotateTo(a: Vec3, b: Vec3, degrees: number): Vec3 {
    // Parallel vectors span no plane and so give no axis. The answer is then a copy of b, with b's
    // length; otherwise the length of a is kept.
    if (between(a, b) === 0) return { ...b };
    return rotateVec3(quatAround(Vec3Util.normalize(Vec3Util.cross(a, b)), degrees * deg2Rad), a);
  }

  /** Direction and length pass evenly from a to b. */
  static slerp(a: Vec3, b: Vec3, t: number): Vec3 {
    if (t <= 0) return { ...a };
    if (t >= 1) return { ...b };
    // The length is blended apart from the direction: halfway from (1, 0) to (0, 2) it is 2 * 0.5
    // + 1 * 0.5 = 1.5, at 45 degrees.
    const length = Vec3Util.magnitude(b) * t + Vec3Util.magnitude(a) * (1 - t);
    return Vec3Util.mul(Vec3Util.normalize(Vec3Util.rotateTo(a, b, t * between(a, b))), length);
  }

  static lerp(a: Vec3, b: Vec3, t: number): Vec3 {
    return Vec3Util.bezierOne(t, a, b);
  }
  static bezierOne(t: number, p0: Vec3, p1: Vec3): Vec3 {
    // Clamped here for lerp and all the curves, which therefore never leave their ends, unlike
    // progress.
    const ratio = clamp(t, 0, 1);
    return Vec3Util.add(Vec3Util.mul(p0, 1 - ratio), Vec3Util.mul(p1, ratio));
  }
  static bezierTwo(t: number, p0: Vec3, p1: Vec3, p2: Vec3): Vec3 {
    return Vec3Util.bezierOne(t, Vec3Util.bezierOne(t, p0, p1), Vec3Util.bezierOne(t, p1, p2));
  }
  static bezierThree(t: number, p0: Vec3, p1: Vec3, p2: Vec3, p3: Vec3): Vec3 {
    return Vec3Util.bezierOne(t, Vec3Util.bezierTwo(t, p0, p1, p2), Vec3Util.bezierTwo(t, p1, p2, p3));
  }
}

export function normalizeInPlace(v: Vec3): void {
  Object.assign(v, Vec3Util.normalize(v));
}

/** A turn about a unit axis. */
export function quatAround(axis: Vec3, radians: number): Quat {
  // A quaternion holds half the angle: 90 degrees about z give z and w of about 0.707. An axis
  // that isn't a unit vector would spoil the turn.
  const sin = Math.sin(radians / 2);
  return { x: axis.x * sin, y: axis.y * sin, z: axis.z * sin, w: Math.cos(radians / 2) };
}

/** Degrees, 0 to 180. */
function between(a: Vec3, b: Vec3): number {
  const lengths = Vec3Util.magnitude(a) * Vec3Util.magnitude(b);
  // Rounding can push the quotient slightly past 1, where acos would answer NaN; a zero vector is
  // caught before the division.
  return lengths === 0 ? 0 : Math.acos(clamp(Vec3Util.dot(a, b) / lengths, -1, 1)) * rad2Deg;
}
