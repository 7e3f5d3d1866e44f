import { Color } from "../base/Color.ts";
import type { Vec3 } from "../base/math.ts";
import { Component } from "../core/Component.ts";
import { registerComponents } from "../core/classes.ts";
import type { Node } from "../core/Node.ts";
import { UITransform } from "../core/UITransform.ts";
import type { Renderer } from "../draw/Renderer.ts";
import { type TouchEvent, TouchType } from "../input/TouchEvent.ts";
import { type Tween, tween } from "../tween/index.ts";
import { type EventHandler, emitEvents, WidgetEvent } from "./EventHandler.ts";

const PRESSED = new Color(200, 200, 200);
const RETURN_SECONDS = 0.16;

/**
 * A tap on the node is a click. A button keeps the touches that reach it, also when it can't be pressed: a row or a
 * background around it doesn't take a tap that was meant for the button.
 */
export class Button extends Component {
  static readonly requires = [UITransform];
  /** The node that shows the press; the button's own when absent. */
  target: Node | null = null;
  transition: "none" | "scale" | "color" = "scale";
  /** How large the target is while it is pressed, and in how many seconds it gets there. */
  zoomScale = 0.94;
  duration = 0.06;
  clickEvents: EventHandler[] = [];
  protected _interactable = true;
  private pressed = false;
  /** How the target looks when nobody presses it, kept as long as it doesn't. */
  private rest: { node: Node; scale: Vec3; renderer: Renderer | undefined; color: Color | undefined } | undefined;
  private effect: Tween<Node> | undefined;

  get interactable(): boolean {
    return this._interactable;
  }
  set interactable(value: boolean) {
    this._interactable = value;
    if (!value) this.release();
  }

  override onEnable(): void {
    this.node.on(TouchType.start, this.onTouchStart, this);
    this.node.on(TouchType.move, this.keep, this);
    this.node.on(TouchType.end, this.onTouchEnd, this);
    this.node.on(TouchType.cancel, this.onTouchCancel, this);
  }
  override onDisable(): void {
    this.node.targetOff(this);
    this.pressed = false;
    this.effect?.stop();
    this.restore();
  }

  protected onTouchStart(event: TouchEvent): void {
    this.keep(event);
    if (!this._interactable || this.pressed) return;
    this.pressed = true;
    this.showPressed();
  }
  protected onTouchEnd(event: TouchEvent): void {
    this.keep(event);
    if (!this.pressed) return;
    this.release();
    this.click(event);
  }
  protected onTouchCancel(event: TouchEvent): void {
    this.keep(event);
    this.release();
  }

  protected click(event: TouchEvent): void {
    this.node.emit(WidgetEvent.click, this);
    emitEvents(this.clickEvents, event);
  }

  private keep(event: TouchEvent): void {
    event.propagationStopped = true;
  }

  private release(): void {
    if (!this.pressed) return;
    this.pressed = false;
    if (this.rest?.color) this.restore();
    else this.scaleTo(1, RETURN_SECONDS, "backOut");
  }

  private showPressed(): void {
    if (this.transition === "none") return;
    const node = this.target ?? this.node;
    const renderer = this.transition === "color" ? node.renderers[0] : undefined;
    this.rest ??= { node, scale: node.scale, renderer, color: renderer?.color };
    if (this.transition === "scale") this.scaleTo(this.zoomScale, this.duration, "quadOut");
    else if (renderer) renderer.color = PRESSED.withAlpha(renderer.color.a);
  }

  private scaleTo(share: number, seconds: number, easing: "quadOut" | "backOut"): void {
    if (!this.rest) return;
    const { node, scale } = this.rest;
    this.effect?.stop();
    this.effect = tween(node).to(seconds, { scale: { x: scale.x * share, y: scale.y * share } }, { easing });
    if (share === 1) this.effect.call(() => this.restore());
    this.effect.start();
  }

  private restore(): void {
    if (!this.rest) return;
    const { node, scale, renderer, color } = this.rest;
    this.rest = undefined;
    node.scale = scale;
    if (renderer && color) renderer.color = color;
  }
}

registerComponents(Button);
