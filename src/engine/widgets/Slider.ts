/*
 * Turns touches into a share from 0 to 1 of the node's width or height and keeps the handle
 * standing at that share. A finger's position goes through `slide`, which sets the progress and
 * then tells the listeners. Setting `progress` from code clamps the value and moves the handle,
 * but tells nobody. The start of a touch must fix the grip first, because the moves that follow
 * subtract it.
 */
import { Component } from "../core/Component.ts";
import { registerComponents } from "../core/classes.ts";
import type { Node } from "../core/Node.ts";
import { UITransform } from "../core/UITransform.ts";
import { type Touch, type TouchEvent, TouchType } from "../input/TouchEvent.ts";
import { type EventHandler, emitEvents, WidgetEvent } from "./EventHandler.ts";

/** A handle that is dragged along the node's length; a touch beside the handle brings it there. */
export class Slider extends Component {
  static readonly requires = [UITransform];
  handle: Node | null = null;
  direction: "horizontal" | "vertical" = "horizontal";
  slideEvents: EventHandler[] = [];
  protected _progress = 0;
  private dragging = false;
  /** Where the finger holds the handle, along the slider. */
  private grip = 0;

  get progress(): number {
    return this._progress;
  }
  set progress(value: number) {
    this._progress = Math.max(0, Math.min(1, value));
    this.placeHandle();
  }

  /**
   * A progress set before there was a node or transform could not move the handle, so it is placed
   * again here.
   */
  override onLoad(): void {
    this.placeHandle();
  }
  override onEnable(): void {
    this.node.on(TouchType.start, this.onTouchStart, this);
    this.handle?.on(TouchType.start, this.onHandleDragStart, this);
    for (const node of [this.node, this.handle]) {
      node?.on(TouchType.move, this.onTouchMove, this);
      node?.on(TouchType.end, this.onTouchEnd, this);
      node?.on(TouchType.cancel, this.onTouchEnd, this);
    }
  }
  override onDisable(): void {
    // Moves of a touch that began before the disabling are ignored until a new start is heard.
    this.dragging = false;
    this.node.targetOff(this);
    this.handle?.targetOff(this);
  }

  protected onTouchStart(event: TouchEvent): void {
    event.propagationStopped = true;
    this.dragging = true;
    this.grip = 0;
    this.slide(event.touch);
  }
  protected onHandleDragStart(event: TouchEvent): void {
    event.propagationStopped = true;
    this.dragging = true;
    // Keeps the distance between finger and handle, so that the handle doesn't jump when gripped
    // off its middle. With a track from -100, 200 long, and progress 0.5, a finger at 6 gives grip
    // 6; moved to 56 it gives (56 - 6 + 100) / 200 = 0.75.
    this.grip = this.along(event.touch) - this.track.from - this._progress * this.track.length;
  }
  protected onTouchMove(event: TouchEvent): void {
    event.propagationStopped = true;
    if (this.dragging) this.slide(event.touch);
  }
  protected onTouchEnd(event: TouchEvent): void {
    event.propagationStopped = true;
    this.dragging = false;
  }

  private slide(touch: Touch): void {
    this.updateProgress(touch);
    this.node.emit(WidgetEvent.slide, this);
    emitEvents(this.slideEvents, this);
  }

  /** Takes the progress from where the finger is. */
  protected updateProgress(touch: Touch): void {
    const { from, length } = this.track;
    // A track without length keeps the old progress instead of dividing by zero.
    if (length > 0) this.progress = (this.along(touch) - this.grip - from) / length;
  }

  private placeHandle(): void {
    const { handle } = this;
    if (!handle || !this.node?.transform) return;
    const { from, length } = this.track;
    if (this.direction === "horizontal") handle.x = from + this._progress * length;
    else handle.y = from + this._progress * length;
  }

  private get track(): { from: number; length: number } {
    const { left, bottom, width, height } = this.node.transform!;
    return this.direction === "horizontal" ? { from: left, length: width } : { from: bottom, length: height };
  }
  private along(touch: Touch): number {
    const { x, y } = this.node.transform!.toLocal(touch);
    return this.direction === "horizontal" ? x : y;
  }
}

registerComponents(Slider);
