import { invertQuat, type Quat, rotateVec3, type Vec3, vec3 } from "../../../engine/base/math.ts";
import type { cBody } from "./cBody.ts";
import { type Mat3, ShapeType } from "./cShape.ts";

const { Box, Sphere, Capsule } = ShapeType;
const boundsDecide = (): boolean => true;

/** Whether two bodies whose bounds overlap really touch, by their two kinds together; the lower kind comes first. */
export const ShapeSupport: Readonly<Record<number, (a: cBody, b: cBody) => boolean>> = {
  [Box]: (a, b) => (a.isIdentity && b.isIdentity) || obbIntersect(a, b),
  [Box | Sphere]: (box, sphere) => {
    const offset = between(box.getCenter(), sphere.getCenter());
    return box.isIdentity
      ? sphereAABBDistance(offset, sphere.getRaidus(), box.getHalfSize())
      : sphereOBBDistance(offset, sphere.getRaidus(), box.getRotation(), box.getHalfSize());
  },
  [Sphere]: (a, b) => {
    const { x, y, z } = between(a.getCenter(), b.getCenter());
    return x * x + y * y + z * z <= (a.getRaidus() + b.getRaidus()) ** 2;
  },
  [Box | Capsule]: boundsDecide,
  [Sphere | Capsule]: boundsDecide,
  [Capsule]: boundsDecide,
};

const way = vec3();
function between(from: Vec3, to: Vec3): Vec3 {
  way.x = to.x - from.x;
  way.y = to.y - from.y;
  way.z = to.z - from.z;
  return way;
}

const beyond = (offset: number, half: number): number => Math.max(0, Math.abs(offset) - half);

/** The offset leads from the box's centre to the sphere's. */
function sphereAABBDistance({ x, y, z }: Vec3, radius: number, half: Vec3): boolean {
  return beyond(x, half.x) ** 2 + beyond(y, half.y) ** 2 + beyond(z, half.z) ** 2 <= radius * radius;
}

function sphereOBBDistance(offset: Vec3, radius: number, rotation: Quat, half: Vec3): boolean {
  return sphereAABBDistance(rotateVec3(invertQuat(rotation), offset), radius, half);
}

/** Two turned boxes touch unless an axis of one, or the cross product of an axis of each, separates them. */
function obbIntersect(a: cBody, b: cBody): boolean {
  const offset = between(a.getCenter(), b.getCenter());
  const separates = (x: number, y: number, z: number): boolean =>
    Math.abs(offset.x * x + offset.y * y + offset.z * z) > reach(a, x, y, z) + reach(b, x, y, z);
  const m = a.getRotMat3();
  const n = b.getRotMat3();
  for (let i = 0; i < 9; i += 3) {
    if (separates(m[i]!, m[i + 1]!, m[i + 2]!) || separates(n[i]!, n[i + 1]!, n[i + 2]!)) return false;
    for (let j = 0; j < 9; j += 3) {
      const x = m[i + 1]! * n[j + 2]! - m[i + 2]! * n[j + 1]!;
      const y = m[i + 2]! * n[j]! - m[i]! * n[j + 2]!;
      const z = m[i]! * n[j + 1]! - m[i + 1]! * n[j]!;
      if (separates(x, y, z)) return false;
    }
  }
  return true;
}

/** How far a box reaches from its centre in a direction. */
function reach(box: cBody, x: number, y: number, z: number): number {
  const half = box.getHalfSize();
  const axes = box.getRotMat3();
  return half.x * along(axes, 0, x, y, z) + half.y * along(axes, 3, x, y, z) + half.z * along(axes, 6, x, y, z);
}

/** A hair more than it is: the cross product of parallel edges is rounding alone, and must separate nothing. */
const along = (axes: Mat3, at: number, x: number, y: number, z: number): number =>
  Math.abs(axes[at]! * x + axes[at + 1]! * y + axes[at + 2]! * z) + Number.EPSILON;
