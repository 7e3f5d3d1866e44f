import { Color } from "../../engine/base/Color.ts";
import { output } from "../../engine/base/console.ts";
import { registerComponents } from "../../engine/core/classes.ts";
import { Sprite } from "../../engine/draw/Sprite.ts";
import type { TouchEvent } from "../../engine/input/index.ts";
import { Label } from "../../engine/text/Label.ts";
import { LabelOutline } from "../../engine/text/LabelOutline.ts";
import { Button } from "../../engine/widgets/Button.ts";
import { TapWidget, VButtonType } from "./TapWidget.ts";

export type TapHandler = (event: TouchEvent) => void;

/** The button of almost every window. The engine's button on the same node shows the press. */
export class VButton extends TapWidget {
  static readonly requires = [Button];
  override clickSound = "audio/sound/sound_click";
  protected override _type = VButtonType.Click;
  Tap: TapHandler[] = [];
  private _isGray = false;
  /** The colours from before the button turned gray. */
  private colors: { label: Color | undefined; outline: Color | undefined } | undefined;

  reg(handler: TapHandler): void {
    if (this.Tap.includes(handler)) output.warn("重复监听VButton");
    this.Tap.push(handler);
  }
  /** Removes all handlers: callers pass a function that they have bound anew. */
  unReg(_handler?: TapHandler): void {
    this.unRegAll();
  }
  override unRegAll(): void {
    this.Tap = [];
  }

  /** The look of a button that can't be used now. Its handlers run all the same: they say why. */
  get isGray(): boolean {
    return this._isGray;
  }
  set isGray(gray: boolean) {
    const label = this.node.getComponentInChildren(Label);
    const outline = this.node.getComponentInChildren(LabelOutline);
    if (gray) {
      this.colors ??= { label: label?.color, outline: outline?.color };
      if (label) label.color = Color.white;
      if (outline) outline.color = Color.black;
    } else if (this.colors) {
      if (label && this.colors.label) label.color = this.colors.label;
      if (outline && this.colors.outline) outline.color = this.colors.outline;
      this.colors = undefined;
    }
    for (const sprite of this.node.getComponentsInChildren(Sprite)) sprite.grayscale = gray;
    const button = this.node.getComponent(Button);
    if (button) button.interactable = !gray;
    this._isGray = gray;
  }

  protected override tap(event: TouchEvent): void {
    const handlers = this.Tap;
    if (this.isValidTap() && handlers.length > 0) {
      this._ccd = 0;
      const count = handlers.length;
      // A handler that closes the window takes the others away.
      for (let i = 0; i < count && handlers === this.Tap; i++) handlers[i]!(event);
    }
    this.giveFeedback();
  }
}

registerComponents(VButton);
