import { Component } from "../../engine/core/Component.ts";
import { registerComponents } from "../../engine/core/classes.ts";
import { Mask } from "../../engine/draw/Mask.ts";

/** Rounds the corners of the mask on its node. */
export class RoundRectMask extends Component {
  /** Below 1 a share of the node's shorter side, otherwise units. */
  propRadius = 50;

  get radius(): number {
    return this.propRadius;
  }
  set radius(value: number) {
    this.propRadius = value;
    this.apply();
  }

  override onEnable(): void {
    this.apply();
  }

  private apply(): void {
    const mask = this.node.getComponent(Mask);
    if (!mask) return;
    const { width, height } = this.node.transform!;
    const radius = Math.max(0, this.propRadius);
    mask.type = "rect";
    mask.radius = radius < 1 ? radius * Math.min(width, height) : radius;
  }
}

registerComponents(RoundRectMask);
