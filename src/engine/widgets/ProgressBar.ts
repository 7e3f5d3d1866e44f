import { Component } from "../core/Component.ts";
import { registerComponents } from "../core/classes.ts";
import type { Node } from "../core/Node.ts";
import { Sprite } from "../draw/Sprite.ts";

/** A bar that grows from one end, by its size or by the part of its picture that shows. */
export class ProgressBar extends Component {
  barSprite: Node | null = null;
  mode: "horizontal" | "vertical" | "filled" = "horizontal";
  /** Size of the full bar, or of its full fill range; 0 takes the size that the bar has at first. */
  totalLength = 0;
  /** Grows from the right or the top end. */
  reverse = false;
  protected _progress = 0;

  get progress(): number {
    return this._progress;
  }
  set progress(value: number) {
    this._progress = Math.max(0, Math.min(1, value || 0));
    this.showProgress();
  }

  override onLoad(): void {
    this.showProgress();
  }

  protected showProgress(): void {
    const bar = this.barSprite;
    if (!bar) return;
    if (this.mode === "filled") {
      const sprite = bar.getComponent(Sprite);
      if (sprite) sprite.fillRange = (this.totalLength || 1) * this._progress * (this.reverse ? -1 : 1);
      return;
    }
    const box = bar.transform;
    if (!box) return;
    const horizontal = this.mode === "horizontal";
    if (!this.totalLength) this.totalLength = horizontal ? box.width : box.height;
    // The end from which it grows stays where it is.
    const anchor = this.reverse ? 1 : 0;
    if (horizontal) {
      bar.x += (anchor - box.anchorX) * box.width * bar.scale.x;
      box.setAnchor(anchor, box.anchorY);
      box.width = this.totalLength * this._progress;
    } else {
      bar.y += (anchor - box.anchorY) * box.height * bar.scale.y;
      box.setAnchor(box.anchorX, anchor);
      box.height = this.totalLength * this._progress;
    }
  }
}

registerComponents(ProgressBar);
