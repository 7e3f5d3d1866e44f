import { Component } from "../../engine/core/Component.ts";
import { registerComponents } from "../../engine/core/classes.ts";
import { capture, TouchEvent, TouchType } from "../../engine/input/index.ts";
import { ScrollView } from "../../engine/widgets/ScrollView.ts";

/** A touch told once more, to the outer view. */
class ShamTouchEvent extends TouchEvent {
  readonly sham = true;
}

/**
 * On an outer scroll view: touches that begin on a scroll view inside reach it too, a frame later, so that a list can be
 * moved within a pager and the pager with it.
 */
export class ViewGroupNesting extends Component {
  private waiting: ShamTouchEvent[] = [];

  override onLoad(): void {
    for (const type of Object.values(TouchType)) this.node.on(capture(type), this.onTouch, this);
  }
  override onDisable(): void {
    this.waiting = [];
  }
  override onDestroy(): void {
    this.node.targetOff(this);
  }

  override update(): void {
    if (this.waiting.length === 0) return;
    const events = this.waiting;
    this.waiting = [];
    for (const event of events) this.node.dispatchEvent(event);
  }

  private onTouch(event: TouchEvent): void {
    if (event instanceof ShamTouchEvent || event.simulated || event.target === this.node) return;
    if (event.target?.getComponent(ScrollView)) {
      this.waiting.push(new ShamTouchEvent(event.type, event.touch, event.bubbles));
    }
  }
}

registerComponents(ViewGroupNesting);
