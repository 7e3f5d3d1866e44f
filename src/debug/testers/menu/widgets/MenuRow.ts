/*
 * Paints a row from two kept colours and repaints it whenever it's enabled, touched, hovered over
 * or given a new colour. Touch and mouse lead to the same two handlers, so the last event decides
 * the shade.
 */
import { Color } from "../../../../engine/base/Color.ts";
import { Component } from "../../../../engine/core/Component.ts";
import type { Sprite } from "../../../../engine/draw/Sprite.ts";
import { HoverType } from "../../../../engine/input/hover.ts";
import { TouchType } from "../../../../engine/input/TouchEvent.ts";
import type { Label } from "../../../../engine/text/Label.ts";

/** What all items of the menu have: a label and a strip on a ground that darkens under a finger or the mouse. */
export abstract class MenuRow extends Component {
  BgSprite!: Sprite;
  SideSprite!: Sprite;
  NameLable!: Label;
  pressStrenth = 0.75;
  private BgColor = new Color(40, 40, 40);
  private SideColor = new Color(0, 130, 180);

  get MenuItemBgColor(): Color {
    return this.BgColor;
  }
  set MenuItemBgColor(color: Color) {
    this.BgColor = color;
    // Repaints at once and unshaded, so the sprites must be set before a colour is.
    this.onNormal();
  }
  get MenuItemSideColor(): Color {
    return this.SideColor;
  }
  set MenuItemSideColor(color: Color) {
    this.SideColor = color;
    this.onNormal();
  }

  override onLoad(): void {
    for (const event of [TouchType.start, HoverType.enter]) this.node.on(event, this.onPress, this);
    for (const event of [TouchType.end, TouchType.cancel, HoverType.leave]) this.node.on(event, this.onNormal, this);
  }

  override onEnable(): void {
    this.onNormal();
  }

  onPress(): void {
    this.changeColor(this.pressStrenth);
  }
  onNormal(): void {
    this.changeColor(1);
  }

  protected setLabel(label: string): void {
    // The node takes the label as its name, so a row can be looked up by its text.
    this.node.name = this.NameLable.string = label;
  }

  private changeColor(factor: number): void {
    // Starts from the kept colour, not the sprite's, so repeated presses don't darken it further:
    // 40 * 0.75 is 30 each time. Alpha and strip aren't shaded.
    const { r, g, b, a } = this.BgColor;
    this.BgSprite.color = new Color(Math.round(r * factor), Math.round(g * factor), Math.round(b * factor), a);
    this.SideSprite.color = this.SideColor;
  }
}
