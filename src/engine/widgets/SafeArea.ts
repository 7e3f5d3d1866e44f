import { Component } from "../core/Component.ts";
import { registerComponents } from "../core/classes.ts";
import { view } from "../core/view.ts";
import { arrangement } from "./arrangement.ts";
import { Widget } from "./Widget.ts";

/** Keeps a node that its widget holds at the screen's upper edge clear of a notch or a status bar. */
export class SafeArea extends Component {
  /** What has been added to the widget's own distance. */
  private added = 0;

  override onEnable(): void {
    this.arrange();
    arrangement.addAligning(this);
  }
  override onDisable(): void {
    arrangement.remove(this);
  }

  isStale(): boolean {
    return this.added !== view.safeTop;
  }
  arrange(): void {
    const more = view.safeTop - this.added;
    this.added = view.safeTop;
    const widget = this.node.getComponent(Widget);
    if (!widget || widget.top === null) return;
    widget.top += more;
    widget.updateAlignment();
  }
}

registerComponents(SafeArea);
