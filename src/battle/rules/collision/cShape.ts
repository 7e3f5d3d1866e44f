import { type Vec2, type Vec3, vec3 } from "../../../engine/base/math.ts";

/** Bits, so that two kinds together name their test. */
export enum ShapeType {
  Box = 1,
  Sphere = 2,
  Capsule = 4,
}

/** The least x, y and z, then the greatest. */
export type Bounds = Float64Array;

/** A rotation, column after column: the turned x, y and z axis. */
export type Mat3 = Float64Array;

type Point = Vec2 & { z?: number };

/** What a collision object takes up, in the space of its node. */
export abstract class cShape {
  radius = 0;
  height = 0;
  /** From the node's origin. */
  readonly center: Vec3;
  /** The full extents. */
  readonly size: Vec3;
  /** Scaled and turned as the node is, but still from its origin. */
  readonly aabb: Bounds = new Float64Array(6);

  constructor(
    readonly type: ShapeType,
    center: Point,
    size: Point,
  ) {
    this.center = vec3(center.x, center.y, center.z);
    this.size = vec3(size.x, size.y, size.z);
  }

  /** The scale has its signs: a mirrored node mirrors the centre. */
  updateAABB(scale: Vec3, rotation: Mat3, identity = true): Bounds {
    const { aabb, center, size } = this;
    for (let axis = 0; axis < 3; axis++) {
      const x = (identity ? Number(axis === 0) : rotation[axis]!) * scale.x;
      const y = (identity ? Number(axis === 1) : rotation[axis + 3]!) * scale.y;
      const z = (identity ? Number(axis === 2) : rotation[axis + 6]!) * scale.z;
      const middle = x * center.x + y * center.y + z * center.z;
      const half = (Math.abs(x * size.x) + Math.abs(y * size.y) + Math.abs(z * size.z)) / 2;
      aabb[axis] = middle - half;
      aabb[axis + 3] = middle + half;
    }
    return aabb;
  }
}

export class cBox extends cShape {
  constructor(center: Point, size: Point) {
    super(ShapeType.Box, center, size);
  }
}

export class cSphere extends cShape {
  constructor(center: Point, radius: number) {
    super(ShapeType.Sphere, center, vec3(2 * radius, 2 * radius, 2 * radius));
    this.radius = radius;
  }
}

export class cCapsule extends cShape {
  constructor(center: Point, radius: number, height: number) {
    super(ShapeType.Capsule, center, vec3(2 * radius, 2 * height, 2 * radius));
    this.radius = radius;
    this.height = height;
  }
}
