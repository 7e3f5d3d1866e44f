import {
  eulerFromQuat,
  identity,
  inversePoint,
  invertQuat,
  type Matrix,
  multiply,
  multiplyQuat,
  type Quat,
  quatFromEuler,
  rotateVec3,
  type Vec2,
  type Vec3,
} from "../base/math.ts";

const RADIANS = Math.PI / 180;
/** The place in the parent of the node at hand. To keep one for each node would cost more than to make it anew. */
const local = identity();

/** The bits of `changesSince`. */
export const TransformBit = { position: 1, rotation: 2, scale: 4 } as const;

let moment = 1;

/** Names this moment for `changesSince`; 0 lies before everything. */
export const markChanges = (): number => moment++;

/**
 * Where a node lies in its parent. The world matrix is brought up to date when it is asked for, and once a frame by the
 * drawing walk: a changed node gets a new version, and a child notices that its parent's version isn't the one it used.
 */
export abstract class Spatial {
  protected space: Spatial | undefined = undefined;
  /** Up to date after `refreshWorld` or `worldMatrix`; the draw commands of the node hold this very object. */
  readonly world: Matrix = identity();
  /** Rises whenever the world matrix changes. */
  worldVersion = 0;

  private px = 0;
  private py = 0;
  private pz = 0;
  private sx = 1;
  private sy = 1;
  private sz = 1;
  private rx = 0;
  private ry = 0;
  private rz = 0;
  private moved = true;
  private parentVersion = -1;
  /** The moments of the last writes. */
  private placedAt = moment;
  private turnedAt = moment;
  private scaledAt = moment;

  get x(): number {
    return this.px;
  }
  set x(value: number) {
    this.px = value;
    this.placedAt = moment;
    this.moved = true;
  }
  get y(): number {
    return this.py;
  }
  set y(value: number) {
    this.py = value;
    this.placedAt = moment;
    this.moved = true;
  }
  get z(): number {
    return this.pz;
  }
  set z(value: number) {
    this.pz = value;
    this.placedAt = moment;
  }

  /** A copy; assign a changed one to move the node. */
  get position(): Vec3 {
    return { x: this.px, y: this.py, z: this.pz };
  }
  set position(value: Vec2 & { z?: number }) {
    this.setPosition(value.x, value.y, value.z ?? this.pz);
  }
  setPosition(x: number, y: number, z = this.pz): void {
    this.px = x;
    this.py = y;
    this.pz = z;
    this.placedAt = moment;
    this.moved = true;
  }

  get scale(): Vec3 {
    return { x: this.sx, y: this.sy, z: this.sz };
  }
  set scale(value: Vec2 & { z?: number }) {
    this.setScale(value.x, value.y, value.z ?? this.sz);
  }
  setScale(x: number, y = x, z = this.sz): void {
    this.sx = x;
    this.sy = y;
    this.sz = z;
    this.scaledAt = moment;
    this.moved = true;
  }

  /** Degrees about the three axes. */
  get eulerAngles(): Vec3 {
    return { x: this.rx, y: this.ry, z: this.rz };
  }
  set eulerAngles(value: Vec3) {
    this.rx = value.x;
    this.ry = value.y;
    this.rz = value.z;
    this.turnedAt = moment;
    this.moved = true;
  }

  /** Degrees in the plane, counter-clockwise. */
  get angle(): number {
    return this.rz;
  }
  set angle(value: number) {
    this.rx = 0;
    this.ry = 0;
    this.rz = value;
    this.turnedAt = moment;
    this.moved = true;
  }

  get rotation(): Quat {
    return quatFromEuler(this.rx, this.ry, this.rz);
  }
  set rotation(value: Quat) {
    this.eulerAngles = eulerFromQuat(value);
  }

  get worldMatrix(): Matrix {
    this.space?.worldMatrix;
    this.refreshWorld();
    return this.world;
  }

  /** The same for a caller that has refreshed the parent already. */
  refreshWorld(): void {
    const space = this.space;
    if (!this.moved && (!space || space.worldVersion === this.parentVersion)) return;
    this.moved = false;
    this.composeLocal();
    if (space) {
      multiply(this.world, space.world, local);
      this.parentVersion = space.worldVersion;
    } else {
      Object.assign(this.world, local);
    }
    this.worldVersion++;
  }

  get worldPosition(): Vec3 {
    const { tx, ty } = this.worldMatrix;
    let z = 0;
    for (let at: Spatial | undefined = this; at; at = at.space) z += at.pz;
    return { x: tx, y: ty, z };
  }
  set worldPosition(value: Vec2 & { z?: number }) {
    const { x, y } = this.space ? inversePoint(this.space.worldMatrix, value.x, value.y) : value;
    const z = value.z === undefined ? this.pz : value.z - (this.space?.worldPosition.z ?? 0);
    this.setPosition(x, y, z);
  }

  get worldRotation(): Quat {
    return this.space ? multiplyQuat(this.space.worldRotation, this.rotation) : this.rotation;
  }
  set worldRotation(value: Quat) {
    this.rotation = this.space ? multiplyQuat(invertQuat(this.space.worldRotation), value) : value;
  }

  get worldScale(): Vec3 {
    const outer = this.space?.worldScale ?? { x: 1, y: 1, z: 1 };
    return { x: outer.x * this.sx, y: outer.y * this.sy, z: outer.z * this.sz };
  }
  set worldScale(value: Vec3) {
    const outer = this.space?.worldScale ?? { x: 1, y: 1, z: 1 };
    this.setScale(value.x / outer.x, value.y / outer.y, value.z / outer.z);
  }

  /** Where the node looks: the negative z axis, turned as the node is. */
  get forward(): Vec3 {
    return rotateVec3(this.worldRotation, { x: 0, y: 0, z: -1 });
  }

  /**
   * What of its place in the world was written since a mark, here or above, as `TransformBit`s. Marks belong to those who ask:
   * unlike flags that end with the frame, they miss nothing that is written later in the frame than they look.
   */
  changesSince(mark: number): number {
    let bits = 0;
    for (let at: Spatial | undefined = this; at; at = at.space) {
      // An ancestor that turns or grows carries the node elsewhere.
      const carried = at === this ? 0 : TransformBit.position;
      if (at.placedAt > mark) bits |= TransformBit.position;
      if (at.turnedAt > mark) bits |= TransformBit.rotation | carried;
      if (at.scaledAt > mark) bits |= TransformBit.scale | carried;
    }
    return bits;
  }

  /** For a node that got another parent. */
  protected enterSpace(space: Spatial | undefined): void {
    this.space = space;
    this.parentVersion = -1;
    this.moved = true;
    this.placedAt = this.turnedAt = this.scaledAt = moment;
  }

  private composeLocal(): void {
    if (this.rx === 0 && this.ry === 0) {
      const sin = this.rz === 0 ? 0 : Math.sin(this.rz * RADIANS);
      const cos = this.rz === 0 ? 1 : Math.cos(this.rz * RADIANS);
      local.a = cos * this.sx;
      local.b = sin * this.sx;
      local.c = -sin * this.sy;
      local.d = cos * this.sy;
    } else {
      // Turned out of the plane, as pictures are that face the other way: seen from the front, without perspective.
      const right = rotateVec3(this.rotation, { x: this.sx, y: 0, z: 0 });
      const up = rotateVec3(this.rotation, { x: 0, y: this.sy, z: 0 });
      local.a = right.x;
      local.b = right.y;
      local.c = up.x;
      local.d = up.y;
    }
    local.tx = this.px;
    local.ty = this.py;
  }
}
