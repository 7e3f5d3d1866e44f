import { multiplyQuat, rotateVec3, type Vec3 } from "../../engine/base/math.ts";
import type { Node } from "../../engine/core/Node.ts";
import { MathUtil } from "../text/MathUtil.ts";
import { normalizeInPlace, quatAround, Vec3Util } from "./Vec3Util.ts";

/** Turns about an axis, which becomes a unit vector. Angles are radians unless they are called degrees. */
export class RotateUtil {
  static rotateAround(node: Node, axis: Vec3, angle: number): void {
    normalizeInPlace(axis);
    node.rotation = multiplyQuat(quatAround(axis, angle), node.rotation);
  }

  /** Moves the node on a circle around the centre, and turns it as far. */
  static rotateAroundTarget(center: Node, node: Node, axis: Vec3, angle: number): void {
    normalizeInPlace(axis);
    const turn = quatAround(axis, angle);
    const middle = center.worldPosition;
    node.worldPosition = Vec3Util.add(middle, rotateVec3(turn, Vec3Util.sub(node.worldPosition, middle)));
    node.worldRotation = multiplyQuat(turn, node.worldRotation);
  }

  /** With the centre at the origin: the point at that angle on a circle that lies flat. */
  static circularEdgePosition(center: Vec3, radius: number, degrees: number): Vec3 {
    const arm = Vec3Util.sub({ x: 0, y: 0, z: radius }, center);
    return Vec3Util.add(center, rotateVec3(quatAround(Vec3Util.up, degrees * MathUtil.deg2Rad), arm));
  }
}
