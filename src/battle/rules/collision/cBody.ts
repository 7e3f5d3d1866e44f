import { type Quat, type Vec3, vec3 } from "../../../engine/base/math.ts";
import type { Node } from "../../../engine/core/Node.ts";
import { type Line, Vector2 } from "../../world/RVOMath.ts";
import type { cObject } from "./cObject.ts";
import type { Bounds, cShape, Mat3 } from "./cShape.ts";
import { Dirty } from "./Dirty.ts";

/** What is worked out only when somebody asks for it. */
const CENTER = 1;
const RADIUS = 2;
const HALF_SIZE = 4;

const UNTURNED = 1e-4;

/**
 * A collision object as the world knows it, and the battle's answer to where a unit is. It lies where the world's last
 * rebuild found it; the vectors that it hands out are its own, to be read at once.
 */
export class cBody {
  mask = 0;
  group = 0;
  shape: cShape | null = null;
  object: cObject | null = null;
  /** Of two agents the lower one gives way. */
  priority = 0;
  isDirty = CENTER | RADIUS | HALF_SIZE;
  /** Its extent along the axis by which the world sorts. */
  lower = 0;
  upper = 0;
  readonly aabb: Bounds = new Float64Array(6);

  isRemove = false;
  /** Whether it goes to the pool when it leaves the world. */
  isRetrieve = true;
  isIdentity = true;
  inCollider = false;
  /** No rebuild has seen it with its present owner yet. */
  isNew = true;

  raidus = 0;
  readonly center = vec3();
  readonly rotMat3: Mat3 = Float64Array.of(1, 0, 0, 0, 1, 0, 0, 0, 1);
  readonly halfSize = vec3();
  readonly scale = vec3(1, 1, 1);

  isAgent = false;
  /** The agent's radius. */
  neighborDist = 0;
  maxVelocity = 0;
  readonly newVelocity = new Vector2();
  readonly prefVelocity = new Vector2();
  readonly orcaLines: Line[] = [];

  constructor(readonly id: number) {}

  /** Follows the owner's node; answers whether the bounds have changed. */
  updateBound(extraBits = Dirty.NON): boolean {
    const object = this.object!;
    const bits = extraBits | object.hasChangeDirty();
    if (this.isAgent) {
      this.newVelocity.x = object.velocity.x;
      this.newVelocity.y = object.velocity.y;
    }
    if (bits === Dirty.NON) return false;
    if (bits & Dirty.RS) this.reshape(bits);

    const { aabb } = this;
    const own = this.shape!.aabb;
    const { tx, ty } = object.node.worldMatrix;
    let z = 0;
    for (let at: Node | undefined = object.node; at; at = at.parent) z += at.z;
    for (let corner = 0; corner < 6; corner += 3) {
      aabb[corner] = own[corner]! + tx;
      aabb[corner + 1] = own[corner + 1]! + ty;
      aabb[corner + 2] = own[corner + 2]! + z;
    }
    this.isDirty = CENTER | RADIUS | HALF_SIZE;
    return true;
  }

  getCenter(): Vec3 {
    const { aabb, center } = this;
    if (this.take(CENTER)) {
      center.x = (aabb[0]! + aabb[3]!) / 2;
      center.y = (aabb[1]! + aabb[4]!) / 2;
      center.z = (aabb[2]! + aabb[5]!) / 2;
    }
    return center;
  }

  getRaidus(): number {
    const { scale, shape } = this;
    if (shape && this.take(RADIUS)) this.raidus = Math.max(scale.x, scale.y, scale.z) * shape.radius;
    return this.raidus;
  }

  getHalfSize(): Vec3 {
    const { halfSize, scale, shape } = this;
    if (shape && this.take(HALF_SIZE)) {
      halfSize.x = (scale.x * shape.size.x) / 2;
      halfSize.y = (scale.y * shape.size.y) / 2;
      halfSize.z = (scale.z * shape.size.z) / 2;
    }
    return halfSize;
  }

  getRotMat3(): Mat3 {
    return this.rotMat3;
  }
  getScale(): Vec3 {
    return this.object!.node.worldScale;
  }
  getPosition(): Vec3 {
    return this.object!.node.worldPosition;
  }
  getRotation(): Quat {
    return this.object!.node.worldRotation;
  }

  clear(): void {
    this.shape = this.object = null;
    this.isRemove = this.inCollider = false;
    this.orcaLines.length = 0;
  }

  /** Whether that value is out of date; from now on it counts as known. */
  private take(value: number): boolean {
    // Until its first rebuild it would lie at the origin, or where its last owner fell.
    if (this.isNew && this.object?.isValid) this.updateBound();
    const stale = (this.isDirty & value) !== 0;
    this.isDirty &= ~value;
    return stale;
  }

  private reshape(bits: Dirty): void {
    const signed = this.getScale();
    if (bits & Dirty.S) {
      this.scale.x = Math.abs(signed.x);
      this.scale.y = Math.abs(signed.y);
      this.scale.z = Math.abs(signed.z);
    }
    if (bits & Dirty.R) {
      const rotation = this.getRotation();
      this.isIdentity = Math.max(Math.abs(rotation.x), Math.abs(rotation.y), Math.abs(rotation.z)) <= UNTURNED;
      writeRotation(this.rotMat3, rotation);
    }
    this.shape!.updateAABB(signed, this.rotMat3, this.isIdentity);
  }
}

function writeRotation(out: Mat3, { x, y, z, w }: Quat): void {
  out[0] = 1 - 2 * (y * y + z * z);
  out[1] = 2 * (x * y + w * z);
  out[2] = 2 * (x * z - w * y);
  out[3] = 2 * (x * y - w * z);
  out[4] = 1 - 2 * (x * x + z * z);
  out[5] = 2 * (y * z + w * x);
  out[6] = 2 * (x * z + w * y);
  out[7] = 2 * (y * z - w * x);
  out[8] = 1 - 2 * (x * x + y * y);
}
