import { Color } from "../../engine/base/Color.ts";
import type { Vec3 } from "../../engine/base/math.ts";
import { Component } from "../../engine/core/Component.ts";
import { registerComponents } from "../../engine/core/classes.ts";
import type { Node } from "../../engine/core/Node.ts";
import type { Sprite } from "../../engine/draw/Sprite.ts";

export enum UITrailDir {
  x = 0,
  y = 1,
}

/** A streak that points where its node moves, grows while it does and shrinks at rest. */
export class UITrailComp extends Component {
  TrailSprite: Sprite | null = null;
  TrailNode: Node | null = null;
  /** The axis along which the streak's picture is drawn. */
  TrailDir = UITrailDir.x;
  /** The largest scale. */
  MaxLength = 1;
  /** The way of the last frame in which the node moved. */
  private way = 0;
  private last: Vec3 | undefined;

  setColor(hex: string): void {
    if (this.TrailSprite && hex) this.TrailSprite.color = Color.hex(hex);
  }

  override onDisable(): void {
    this.last = undefined;
  }

  override update(dt: number): void {
    if (!this.TrailSprite) return;
    const { last } = this;
    const place = this.node.worldPosition;
    this.last = place;
    if (!last || !this.TrailNode) return;
    const [x, y] = [place.x - last.x, place.y - last.y];
    const moved = Math.hypot(x, y);
    if (moved > 0) {
      this.way = moved;
      this.TrailNode.angle = (Math.atan2(y, x) * 180) / Math.PI;
    }
    this.stretch(this.TrailNode, (moved > 0 ? dt : -dt) * this.way);
  }

  private stretch(node: Node, by: number): void {
    const { scale } = node;
    const axis = this.TrailDir === UITrailDir.x ? "x" : "y";
    scale[axis] = Math.max(0, Math.min(this.MaxLength, scale[axis] + by));
    node.scale = scale;
  }
}

registerComponents(UITrailComp);
