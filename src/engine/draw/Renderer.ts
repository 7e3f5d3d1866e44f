import { Color } from "../base/Color.ts";
import { Component } from "../core/Component.ts";
import { countFade } from "../core/changes.ts";
import type { DrawList } from "./commands.ts";

/** A component that draws. `draw` runs before the node's children are drawn, `drawAfter` once they are. */
export abstract class Renderer extends Component {
  private _color = Color.white;

  get color(): Color {
    return this._color;
  }
  set color(value: Color) {
    // Its alpha fades the children too.
    if (value.a !== this._color.a) countFade(this.node, this._color.a, value.a);
    this._color = value;
  }

  /** Adds the commands; `alpha` holds the opacity of all ancestors, of the node and of this colour. */
  abstract draw(list: DrawList, alpha: number): void;
  drawAfter(_list: DrawList): void {}
  /** Something outside that the drawing depends on has changed: the node's box, or a component that adds to it. */
  refresh(): void {}

  override onPlaced(): void {
    this.node.renderers = [...this.node.renderers, this];
  }
  override onDisplaced(): void {
    this.node.renderers = this.node.renderers.filter((other) => other !== this);
  }
}
