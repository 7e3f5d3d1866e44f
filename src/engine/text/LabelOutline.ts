import { Color } from "../base/Color.ts";
import { Component } from "../core/Component.ts";
import { registerComponents } from "../core/classes.ts";
import { storedFields } from "../core/storedFields.ts";

/** Draws a line around the letters of the label on the same node. */
export class LabelOutline extends Component {
  declare color: Color;
  /** Of the line, on each side of a letter's edge. */
  declare width: number;
  protected _color = Color.black;
  protected _width = 2;

  override onPlaced(): void {
    this.refresh();
  }
  override onFilled(): void {
    this.refresh();
  }
  override onEnable(): void {
    this.refresh();
  }
  override onDisable(): void {
    if (!this.enabled) this.refresh();
  }
  override onDisplaced(): void {
    this.refresh();
  }

  refresh(): void {
    for (const renderer of this.node.renderers) renderer.refresh();
  }
}

storedFields(LabelOutline, ["color", "width"], (outline) => outline.refresh());
registerComponents(LabelOutline);
