/*
 * Turns a drag on the handle into the length or the fill of a bar, and reports when the drag
 * reaches a completion point. Touches must pass checkDraggerPos before the base class sees them;
 * updateProgress then lets the base class work, redraws the bar and holds the progress at the
 * completion point. The full extent of the bar is kept in length, whose unit depends on the mode,
 * so the mode must be settled before the length. Reaching the point ends the glow and calls the
 * events.
 */
import { Animation } from "../../engine/animation/Animation.ts";
import { registerComponents } from "../../engine/core/classes.ts";
import type { Node } from "../../engine/core/Node.ts";
import { Sprite } from "../../engine/draw/Sprite.ts";
import type { Touch, TouchEvent } from "../../engine/input/index.ts";
import { stopAllByTarget, tween } from "../../engine/tween/index.ts";
import { type EventHandler, emitEvents } from "../../engine/widgets/EventHandler.ts";
import { Slider } from "../../engine/widgets/Slider.ts";

export enum MySliderMode {
  HORIZONTAL = 0,
  VERTICAL = 1,
  FILLED = 2,
}

const GLOW_SECONDS = 1.2;

/**
 * A slider that is drawn to a point of completion, as on a lock: its handle must be grabbed, a bar follows it, and
 * something glows while it moves.
 */
export class MySlider extends Slider {
  /** Called whenever the bar is brought to the completion point or beyond. */
  events: EventHandler[] = [];
  /** A node with a sprite. */
  effNode: Node | null = null;
  /**
   * The target of the glow's tween and the key by which it is stopped, so it must stay the same
   * object.
   */
  readonly targetAlpha = { value: 255 };
  protected _barSprite: Sprite | null = null;
  protected _visible = false;
  protected _completeProgress = 1;
  protected _mode = MySliderMode.HORIZONTAL;
  protected _length = 1;
  private glowing = false;

  get barSprite(): Sprite | null {
    return this._barSprite;
  }
  set barSprite(value: Sprite | null) {
    if (value === this._barSprite) return;
    this._barSprite = value;
    if (value) this.setUpBar(value);
  }

  /** Whether the handle shows. Until this is set, it looks as the prefab says. */
  get Visible(): boolean {
    return this._visible;
  }
  set Visible(value: boolean) {
    this._visible = value;
    const sprite = this.handle?.getComponent(Sprite);
    if (sprite) sprite.enabled = value;
    if (this.handle) this.handle.active = value;
  }

  get CompleteProgress(): number {
    return this._completeProgress;
  }
  set CompleteProgress(value: number) {
    this._completeProgress = clamp01(value);
  }

  get mode(): MySliderMode {
    return this._mode;
  }
  set mode(value: MySliderMode) {
    if (value === this._mode) return;
    this._mode = value;
    const bar = this._barSprite;
    const box = bar?.node.transform;
    if (!bar || !box) return;
    // An earlier stretch may have shortened the bar itself, so the full width comes from the
    // parent if there is one.
    const room = bar.node.parent?.transform?.width ?? box.width;
    bar.type = value === MySliderMode.FILLED ? "filled" : "simple";
    if (value === MySliderMode.HORIZONTAL) this.length = room;
    else if (value === MySliderMode.VERTICAL) this.length = box.height;
    else {
      this.length = 1;
      box.width = room;
    }
  }

  /** Of the full bar, or its full fill range. */
  get length(): number {
    return this._length;
  }
  set length(value: number) {
    const length = this._mode === MySliderMode.FILLED ? clamp01(value) : value;
    if (length === this._length) return;
    this._length = length;
    this.updateBarStatus();
  }

  regHandler(records: readonly EventHandler[]): void {
    this.events.push(...records);
  }

  /**
   * The glow repeats without end, so it has to be stopped here if the slider goes before it is
   * completed.
   */
  override onDestroy(): void {
    stopAllByTarget(this.targetAlpha);
  }

  /**
   * At the completion point the bar keeps its last length, as onFinish takes over. Below it, a
   * length of 200 and a progress of 0.5 give 100 units; a filled bar with a length of 1 gets a
   * fill range of 0.5.
   */
  updateBarStatus(): void {
    if (this.progress >= this._completeProgress) return this.onFinish();
    const bar = this._barSprite;
    if (!bar) return;
    const shown = this._length * this.progress;
    if (this._mode === MySliderMode.FILLED) bar.fillRange = shown;
    else this.stretch(bar.node, shown);
  }

  onFinish(): void {
    this.node.getComponent(Animation)?.stop();
    stopAllByTarget(this.targetAlpha);
    this.glowing = false;
    emitEvents(this.events, this);
  }

  /** Starts the glow, which pulses until the slider is through. */
  setEffNode(): void {
    // Each step of a drag may come here; the flag keeps a second tween from starting until
    // onFinish clears it.
    if (this.glowing) return;
    this.glowing = true;
    this.node.getComponent(Animation)?.play();
    const sprite = this.effNode?.getComponent(Sprite);
    if (!sprite) return;
    const show = ({ value }: { value: number }): void => {
      if (sprite.isValid) sprite.color = sprite.color.withAlpha(value);
    };
    this.targetAlpha.value = 0;
    // The union joins both halves, so that the whole pulse of 2.4 seconds repeats and not just the
    // fading.
    tween(this.targetAlpha)
      .to(GLOW_SECONDS, { value: 255 }, { onUpdate: show })
      .to(GLOW_SECONDS, { value: 0 }, { onUpdate: show })
      .union()
      .repeatForever()
      .start();
  }

  /** Whether the finger is on the handle: everything else of a touch is ignored. */
  checkDraggerPos({ x, y }: Touch): boolean {
    const box = this.handle?.transform?.worldBounds;
    return box !== undefined && x >= box.x && x <= box.x + box.width && y >= box.y && y <= box.y + box.height;
  }

  protected override onTouchStart(event: TouchEvent): void {
    if (this.checkDraggerPos(event.touch)) super.onTouchStart(event);
  }
  /**
   * The handle's box is the one before this move, so a jump past it is ignored: a handle that
   * reaches from 70 to 130 doesn't follow a finger that lands at 150.
   */
  protected override onTouchMove(event: TouchEvent): void {
    if (this.checkDraggerPos(event.touch)) super.onTouchMove(event);
  }
  protected override onHandleDragStart(event: TouchEvent): void {
    if (this.checkDraggerPos(event.touch)) super.onHandleDragStart(event);
  }

  protected override updateProgress(touch: Touch): void {
    if (this.handle?.active === false) this.setEffNode();
    super.updateProgress(touch);
    this.updateBarStatus();
    // With a completion point of 0.8 and a drag to 0.9, updateBarStatus has already called
    // onFinish, and the progress goes back to 0.8.
    if (this.progress > this._completeProgress) this.progress = this._completeProgress;
  }

  private setUpBar(bar: Sprite): void {
    this.node.active = true;
    const box = bar.node.transform!;
    // A radial fill decides the mode by itself, whatever was set before.
    if (bar.type === "filled" && bar.fillType === "radial") this._mode = MySliderMode.FILLED;
    if (this._mode === MySliderMode.HORIZONTAL) this.length = box.width;
    else if (this._mode === MySliderMode.VERTICAL) this.length = box.height;
    else this.length = 1;
    if (bar.node.parent === this.node) bar.node.setPosition(this.node.transform!.left, 0);
  }

  /** Makes the bar so long, from the left end, or from the lower one. */
  private stretch(bar: Node, shown: number): void {
    const box = bar.transform!;
    const { anchorX, anchorY, width, height } = box;
    if (this._mode === MySliderMode.HORIZONTAL) {
      // With a full length of 200 and an anchor of 0.5, x goes from 0 to -100, where the left end
      // was. The anchor is 0 from then on, so later calls don't shift the bar again.
      bar.setPosition(bar.x - this._length * anchorX, bar.y + height * (0.5 - anchorY));
      box.setAnchor(0, 0.5);
      box.width = shown;
    } else {
      bar.setPosition(bar.x + width * (0.5 - anchorX), bar.y - this._length * anchorY);
      box.setAnchor(0.5, 0);
      box.height = shown;
    }
  }
}

const clamp01 = (value: number): number => Math.max(0, Math.min(1, value));

registerComponents(MySlider);
