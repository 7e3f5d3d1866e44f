import type { Vec2 } from "../base/math.ts";
import { Component } from "../core/Component.ts";
import { registerComponents } from "../core/classes.ts";
import { type Node, NodeEvent } from "../core/Node.ts";
import { capture } from "../core/route.ts";
import { UITransform } from "../core/UITransform.ts";
import { type Touch, type TouchEvent, TouchType, WheelEvent } from "../input/TouchEvent.ts";
import { touches } from "../input/touches.ts";
import { arrangement } from "./arrangement.ts";
import { type EventHandler, emitEvents, WidgetEvent } from "./EventHandler.ts";
import { ScrollAxis } from "./ScrollAxis.ts";

/** How far a finger moves before it drags the content instead of pressing what lies under it. */
const DRAG_DISTANCE = 8;
const WHEEL_SECONDS = 0.15;

/**
 * Shows a part of a larger content, which a finger drags or flings. It hears touches before the nodes inside do, and takes
 * those over that turn out to be drags along its way; whoever was pressed hears a cancel. A drag that begins on an inner
 * scroll view is left to that one if it can move that way.
 */
export class ScrollView extends Component {
  static readonly requires = [UITransform];

  /** Brings a node to the middle of what it is scrolled in, as near as that goes. */
  static show(node: Node): void {
    // What has just been added has no place yet.
    arrangement.run();
    for (let at = node.parent; at; at = at.parent) at.getComponent(ScrollView)?.center(node);
  }

  content: Node | null = null;
  /** The content's parent, whose box is the part that shows. */
  view: Node | null = null;
  horizontal = false;
  vertical = true;
  inertia = true;
  /** How strongly a fling is slowed down, 0 to 1. */
  brake = 0.5;
  /** Whether the content can be pulled beyond its ends, and in how many seconds it is back. */
  elastic = true;
  bounceDuration = 0.35;
  scrollEvents: EventHandler[] = [];

  private readonly across = new ScrollAxis();
  private readonly down = new ScrollAxis();
  /** Where the content was put last: elsewhere means that somebody else has moved it. */
  private put: Vec2 | undefined;
  private finger: { id: number; target: Node | undefined; drags: boolean } | undefined;

  override onEnable(): void {
    this.node.on(capture(TouchType.start), this.onTouchStart, this);
    this.node.on(capture(TouchType.move), this.onTouchMove, this);
    this.node.on(capture(TouchType.end), this.onTouchEnd, this);
    this.node.on(capture(TouchType.cancel), this.onTouchEnd, this);
    this.node.on(WheelEvent.type, this.onWheel, this);
    this.content?.on(NodeEvent.sizeChanged, this.updateRange, this);
    this.area?.node.on(NodeEvent.sizeChanged, this.updateRange, this);
    this.updateRange();
  }
  override onDisable(): void {
    this.node.targetOff(this);
    this.content?.targetOff(this);
    this.area?.node.targetOff(this);
    this.letGo(false);
  }
  override update(dt: number): void {
    if (!this.across.moving && !this.down.moving) return;
    this.across.step(dt, this);
    this.down.step(dt, this);
    this.place();
  }

  /** How far the view stands from the content's left and upper edge, and how far it can go. */
  get scrollOffset(): Vec2 {
    this.updateRange();
    return this.offset;
  }
  get maxScrollOffset(): Vec2 {
    this.updateRange();
    return { x: this.across.range, y: this.down.range };
  }
  /** It moves by itself or under a finger. */
  get isScrolling(): boolean {
    return this.finger?.drags === true || this.across.moving || this.down.moving;
  }
  /** It runs on from a push of the finger. */
  get isFlung(): boolean {
    return this.across.flung || this.down.flung;
  }

  /** A place that is left out stays. */
  scrollToOffset({ x, y }: Partial<Vec2>, seconds = 0): void {
    this.updateRange();
    if (x !== undefined) this.across.scrollTo(x, seconds);
    if (y !== undefined) this.down.scrollTo(y, seconds);
    this.place();
  }
  scrollToTop(seconds = 0): void {
    this.scrollToOffset({ y: 0 }, seconds);
  }
  scrollToBottom(seconds = 0): void {
    this.scrollToOffset({ y: this.maxScrollOffset.y }, seconds);
  }
  scrollToLeft(seconds = 0): void {
    this.scrollToOffset({ x: 0 }, seconds);
  }
  /** 1 is the top, 0 the bottom. */
  scrollToPercentVertical(share: number, seconds = 0): void {
    this.scrollToOffset({ y: (1 - share) * this.maxScrollOffset.y }, seconds);
  }

  private center(node: Node): void {
    const { area } = this;
    if (!area) return;
    const { x, y } = this.scrollOffset;
    const at = area.toLocal(node.worldPosition);
    this.scrollToOffset({ x: x + at.x - area.left - area.width / 2, y: y - at.y + area.bottom + area.height / 2 });
  }

  /** Whether there is anything to scroll along this axis. */
  scrolls(horizontally: boolean): boolean {
    return horizontally ? this.horizontal && this.across.range > 0 : this.vertical && this.down.range > 0;
  }

  /** The content has moved. */
  protected onScrolled(): void {
    this.node.emit(WidgetEvent.scrolling, this);
    emitEvents(this.scrollEvents, this);
  }

  /** As `scrollOffset`, as it was known last. */
  protected get offset(): Vec2 {
    return { x: this.across.offset, y: this.down.offset };
  }
  protected get area(): UITransform | undefined {
    return (this.view ?? this.content?.parent)?.transform;
  }

  /** Stands at the beginning from the next layout on. */
  protected rewind(): void {
    this.across.scrollTo(0, 0);
    this.down.scrollTo(0, 0);
  }

  /** Takes in a new size of content or view, and where others have moved the content. */
  protected updateRange(): void {
    const area = this.area;
    const box = this.content?.transform;
    if (!area || !box) return;
    const { scale, x, y } = this.content!;
    if (!this.put || this.put.x !== x || this.put.y !== y) {
      this.across.offset = area.left - x - box.left * scale.x;
      this.down.offset = y + (box.bottom + box.height) * scale.y - area.bottom - area.height;
    }
    this.across.setRange(Math.max(0, box.width * scale.x - area.width));
    this.down.setRange(Math.max(0, box.height * scale.y - area.height));
    this.place();
  }

  private place(): void {
    const area = this.area;
    const content = this.content;
    const box = content?.transform;
    if (!area || !content || !box) return;
    const { x, y } = content;
    if (this.horizontal) content.x = area.left - this.across.offset - box.left * content.scale.x;
    if (this.vertical)
      content.y = area.bottom + area.height + this.down.offset - (box.bottom + box.height) * content.scale.y;
    this.put = { x: content.x, y: content.y };
    if (content.x !== x || content.y !== y) this.onScrolled();
  }

  // Touches, on their way to whatever lies inside

  private onTouchStart(event: TouchEvent): void {
    if (this.finger?.drags) return;
    const { isFlung } = this;
    this.updateRange();
    this.across.hold();
    this.down.hold();
    this.finger = { id: event.touch.id, target: event.target, drags: false };
    // A tap that stops a fling presses nothing.
    if (isFlung) this.take(event);
  }

  private onTouchMove(event: TouchEvent): void {
    if (!this.isMine(event)) return;
    if (!this.finger!.drags) {
      if (!this.isDrag(event.touch, event.target)) return;
      this.take(event);
    }
    event.propagationStopped = true;
    const { x: scaleX, y: scaleY } = this.node.worldScale;
    if (this.scrolls(true)) this.across.pull(-event.touch.deltaX / scaleX, this.elastic);
    if (this.scrolls(false)) this.down.pull(event.touch.deltaY / scaleY, this.elastic);
    this.place();
  }

  private onTouchEnd(event: TouchEvent): void {
    if (!this.isMine(event)) return;
    if (this.finger!.drags) event.propagationStopped = true;
    this.letGo(this.inertia);
  }

  private letGo(inertia: boolean): void {
    this.finger = undefined;
    this.across.release(inertia);
    this.down.release(inertia);
  }

  /**
   * The same finger can reach this view in two ways: on its way to a node inside, and as events made by code. Once that node
   * has been taken away, the nodes that were around it hear the rest.
   */
  private isMine({ touch, target }: TouchEvent): boolean {
    if (this.finger?.id !== touch.id) return false;
    const pressed = this.finger.target;
    return pressed === target || (pressed !== this.node && !pressed?.isChildOf(this.node));
  }

  private isDrag({ x, y, startX, startY }: Touch, target: Node | undefined): boolean {
    const [way, rise] = [Math.abs(x - startX), Math.abs(y - startY)];
    if (Math.max(way, rise) < DRAG_DISTANCE) return false;
    const horizontally = way > rise;
    if (!this.scrolls(horizontally)) return false;
    for (let at = target; at && at !== this.node; at = at.parent) {
      if (at.getComponent(ScrollView)?.scrolls(horizontally)) return false;
    }
    return true;
  }

  private take(event: TouchEvent): void {
    event.propagationStopped = true;
    this.finger = { id: event.touch.id, target: this.node, drags: true };
    if (event.target !== this.node) touches.take(event.touch.id, this.node);
  }

  private onWheel(event: WheelEvent): void {
    const sideways = !this.scrolls(false) && this.scrolls(true) && !this.hasOuterList();
    if (!sideways && !this.scrolls(false)) return;
    const axis = sideways ? this.across : this.down;
    const goal = Math.max(0, Math.min(axis.range, axis.goal + event.deltaY));
    // At its end it leaves the wheel to what lies around it.
    if (goal === axis.goal) return;
    event.propagationStopped = true;
    axis.scrollTo(goal, WHEEL_SECONDS);
  }

  private hasOuterList(): boolean {
    for (let at = this.node.parent; at; at = at.parent) if (at.getComponent(ScrollView)?.scrolls(false)) return true;
    return false;
  }
}

registerComponents(ScrollView);
