import { Component } from "../../engine/core/Component.ts";
import { registerComponents } from "../../engine/core/classes.ts";
import { director } from "../../engine/core/Director.ts";
import { UITransform } from "../../engine/core/UITransform.ts";
import { type TouchEvent, TouchType } from "../../engine/input/index.ts";

/** Keeps the ends of touches that come too soon, or again, from the nodes around it. */
export class ButtonSimple extends Component {
  static readonly requires = [UITransform];
  /** Only the first touch ever passes. */
  once = false;
  /** Milliseconds of game time between two touches that pass. */
  interval = 500;
  private touchCount = 0;
  private touchtEndTime = 0;

  override onLoad(): void {
    this.node.on(TouchType.start, this.onTouchtStart, this);
    this.node.on(TouchType.end, this.onTouchEnd, this);
    this.node.on(TouchType.cancel, this.onTouchEnd, this);
  }
  override onDestroy(): void {
    this.node.targetOff(this);
  }

  onTouchtStart(_event: TouchEvent): void {}

  onTouchEnd(event: TouchEvent): void {
    if (this.once && this.touchCount++ > 0) {
      event.propagationStopped = true;
      return;
    }
    if (this.touchtEndTime && director.time - this.touchtEndTime < this.interval) event.propagationStopped = true;
    else this.touchtEndTime = director.time;
  }
}

registerComponents(ButtonSimple);
