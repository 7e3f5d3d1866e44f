/*
 * Keeps an opacity from 0 to 255, clamped, and hands it to its node as a factor: 51 becomes 0.2.
 */
import { Component } from "../core/Component.ts";
import { registerComponents } from "../core/classes.ts";

/** Fades the node with all below it: 0 hides, 255 shows in full. */
export class UIOpacity extends Component {
  private _opacity = 255;

  get opacity(): number {
    return this._opacity;
  }
  set opacity(value: number) {
    this._opacity = Math.max(0, Math.min(255, value));
    this.node.localOpacity = this._opacity / 255;
  }

  override onFilled(): void {
    this.opacity = this._opacity;
  }
  /**
   * Full opacity again, or the node would stay faded without its component.
   */
  override onDisplaced(): void {
    this.node.localOpacity = 1;
  }
}

registerComponents(UIOpacity);
