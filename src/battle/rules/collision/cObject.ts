import { type Quat, type Vec2, type Vec3, vec3 } from "../../../engine/base/math.ts";
import { Component } from "../../../engine/core/Component.ts";
import { registerComponents } from "../../../engine/core/classes.ts";
import type { Node } from "../../../engine/core/Node.ts";
import { markChanges, TransformBit } from "../../../engine/core/Spatial.ts";
import { vemo } from "../../../framework/vemo.ts";
import type { cBody } from "./cBody.ts";
import { cCollider } from "./cCollider.ts";
import { cShape } from "./cShape.ts";
import { Dirty } from "./Dirty.ts";
import { collisionMatrix, PhysicsGroup } from "./PhysicsGroup.ts";

/** Whatever has a place in the battle's collision world: units, bullets, hit areas, walls. It owns a shape and borrows a body. */
export class cObject extends Component {
  group = PhysicsGroup.DEFAULT;
  /** What `setAnchor` adds to the shape's centre. */
  readonly center = vec3();
  /** World units a second. Its owner moves by it, and an agent's is bent round its neighbours. */
  readonly velocity = vec3();
  isDirty = Dirty.RTS;
  shape: cShape | null = null;
  body: cBody | null = null;
  private lastLook = 0;

  setupCollision(
    shape: cShape | null | undefined,
    group: PhysicsGroup,
    isAgent: boolean,
    neighborDist: number,
    maxVelocity: number,
    priority = 0,
  ): void {
    this.group = group;
    if (shape instanceof cShape) this.shape = shape;
    else vemo.log.logBattleError("未知形状");
    if (!this.shape) return;
    cCollider.inst.remove(this.body, true);
    const body = cCollider.inst.create(this);
    body.shape = this.shape;
    body.group = group;
    body.mask = collisionMatrix[group];
    body.isAgent = isAgent;
    body.priority = priority;
    body.neighborDist = neighborDist;
    body.maxVelocity = maxVelocity;
    this.body = body;
    cCollider.inst.insert(body, true);
  }

  setPosition(position: Vec2 & { z?: number }): void {
    this.node.position = position;
    this.isDirty |= Dirty.T;
  }
  setRotation(rotation: Quat): void {
    this.node.rotation = rotation;
    this.isDirty |= Dirty.R;
  }
  setScale(scale: Vec2 & { z?: number }): void {
    this.node.scale = scale;
    this.isDirty |= Dirty.S;
  }
  getPosition(): Vec3 {
    return this.node.position;
  }
  getRotation(): Quat {
    return this.node.rotation;
  }
  getScale(): Vec3 {
    return this.node.scale;
  }

  setNeighborDist(distance: number): void {
    if (this.body) this.body.neighborDist = distance;
  }

  /** The shape stays in the middle of the node's box. */
  setAnchor({ x, y }: Vec2): void {
    const box = this.node.transform;
    if (!box) return;
    box.setAnchor(x, y);
    if (this.shape) {
      this.shape.center.x = (0.5 - x) * box.width + this.center.x;
      this.shape.center.y = (0.5 - y) * box.height + this.center.y;
    }
    // A move alone would shift the shape's old bounds.
    this.isDirty |= Dirty.T | Dirty.S;
  }

  remove(retrieve = true): Node {
    // A cleared world may have given the body to somebody else.
    if (this.body?.object === this) cCollider.inst.remove(this.body, retrieve);
    this.body = null;
    return this.node;
  }

  insert(): void {
    cCollider.inst.insert(this.body, true);
  }

  /** What has changed since the last question. */
  hasChangeDirty(): Dirty {
    const written = this.node.changesSince(this.lastLook);
    this.lastLook = markChanges();
    let bits = this.isDirty;
    if (written & TransformBit.position) bits |= Dirty.T;
    if (written & TransformBit.rotation) bits |= Dirty.R;
    if (written & TransformBit.scale) bits |= Dirty.S;
    this.isDirty = Dirty.NON;
    return bits;
  }

  disposeCollision(): void {
    this.unscheduleAllCallbacks();
    this.shape = this.body = null;
  }
}

registerComponents(cObject);
