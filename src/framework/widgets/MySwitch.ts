/*
 * Moves a handle between the two ends of its node and calls listeners when the switch opens or
 * closes. initHandler measures both ends into _PosList and then closes the switch, so a new handle
 * or a new open direction also resets the state. Touches and code both go through the isOpen
 * setter, which leads to open or close; these move the handle, switch the state nodes, and emit
 * their own events before the switch events. The events go out when a slide starts, not when it
 * ends.
 */
import type { Vec3 } from "../../engine/base/math.ts";
import { Component } from "../../engine/core/Component.ts";
import { registerComponents } from "../../engine/core/classes.ts";
import type { Node } from "../../engine/core/Node.ts";
import { UITransform } from "../../engine/core/UITransform.ts";
import { TouchType } from "../../engine/input/index.ts";
import { type Tween, tween } from "../../engine/tween/index.ts";
import { type EventHandler, emitEvents } from "../../engine/widgets/EventHandler.ts";

/** An end of the handle's way. Prefabs count on the values, not on the names: 0 is the left edge, 1 the right one. */
export enum MySwitchDirection {
  RIGHT = 0,
  LEFT = 1,
}

/** An on/off switch with a sliding handle. It starts closed, and says so to its listeners. */
export class MySwitch extends Component {
  static readonly requires = [UITransform];
  openEvents: EventHandler[] = [];
  closeEvents: EventHandler[] = [];
  switchEvents: EventHandler[] = [];
  /** Shown while open, and while closed, if `showSwitchState` is set. */
  activeNode: Node | null = null;
  positiveNode: Node | null = null;
  /** The handle slides instead of jumping. */
  isFirstMove = false;
  _time = 1;
  protected _handler: Node | null = null;
  protected _openDirect: MySwitchDirection | undefined;
  protected _isOpen = false;
  protected _showSwitchState = false;
  /**
   * The handle's place at each end, indexed by MySwitchDirection; empty until initHandler has
   * found a handle.
   */
  private readonly _PosList: (Vec3 | undefined)[] = [];
  private _switchTween: Tween<Node> | undefined;
  private _isSwitching = false;

  get Handler(): Node | null {
    return this._handler;
  }
  set Handler(value: Node | null) {
    if (value === this._handler) return;
    this._handler = value;
    // A new handle opens towards the right edge, so another openDirect has to be set after the
    // handle, or it is lost.
    this._openDirect = MySwitchDirection.LEFT;
    this.initHandler();
  }

  get openDirect(): MySwitchDirection {
    return this._openDirect ?? MySwitchDirection.RIGHT;
  }
  set openDirect(value: MySwitchDirection) {
    if (value === this._openDirect) return;
    this._openDirect = value;
    this.initHandler();
  }

  get showSwitchState(): boolean {
    return this._showSwitchState;
  }
  set showSwitchState(value: boolean) {
    this._showSwitchState = value;
  }

  get isOpen(): boolean {
    return this._isOpen;
  }
  /** Moves the handle and tells the listeners also when the state stays the same. */
  set isOpen(value: boolean) {
    this._isOpen = value;
    if (value) this.open();
    else this.close();
  }

  override onLoad(): void {
    // The closing at the end of initHandler has to jump into place. A value set before loading is
    // dropped here.
    this.isFirstMove = false;
    this.initHandler();
  }
  override onEnable(): void {
    this.node.on(TouchType.end, this.onSwitchChange, this);
  }
  override onDisable(): void {
    this.node.off(TouchType.end, this.onSwitchChange, this);
  }
  override onDestroy(): void {
    this._switchTween?.stop();
  }

  initHandler(): void {
    const box = this.node.transform;
    const handle = this._handler?.transform;
    if (!handle || !box) return;
    for (const end of [MySwitchDirection.RIGHT, MySwitchDirection.LEFT]) {
      // Lays the handle's edge on the edge of the box. With a box of 100, a handle of 40 and both
      // anchors in the middle, end 0 gives 20 - 50 = -30 and end 1 gives -20 + 50 = 30.
      const x = (handle.anchorX - end) * handle.width - (box.anchorX - end) * box.width;
      this._PosList[end] = { ...handle.node.position, x };
    }
    this.isOpen = false;
  }

  initHandlerPos(direction: MySwitchDirection): void {
    if (!this._PosList[direction]) this.initHandler();
    const position = this._PosList[direction];
    if (this._handler && position) this._handler.position = position;
  }

  open(): void {
    this.playEffect(this.openDirect);
    this.showState(true);
    this.emitOpenEvents();
    this.emitSwitchEvents();
  }
  close(): void {
    // The ends are 0 and 1, so this is the opposite one.
    this.playEffect(1 - this.openDirect);
    this.showState(false);
    this.emitCloseEvents();
    this.emitSwitchEvents();
  }

  playEffect(direction: MySwitchDirection): void {
    this._switchTween?.stop();
    // A slide that was stopped doesn't reach its final call, so the flag is cleared here;
    // otherwise taps would stay ignored.
    this._isSwitching = false;
    const position = this._PosList[direction];
    if (!this.isFirstMove || !this._handler || !position) return this.initHandlerPos(direction);
    this._isSwitching = true;
    this._switchTween = tween(this._handler)
      .to(this._time, { position })
      .call(() => (this._isSwitching = false))
      .start();
  }

  emitOpenEvents(): void {
    emitEvents(this.openEvents, this);
  }
  emitCloseEvents(): void {
    emitEvents(this.closeEvents, this);
  }
  emitSwitchEvents(): void {
    emitEvents(this.switchEvents, this);
  }

  onSwitchChange(): void {
    // Taps during a slide are ignored, while code that sets isOpen can still turn the handle
    // around.
    if (this.enabled && !this._isSwitching) this.isOpen = !this._isOpen;
  }

  private showState(open: boolean): void {
    if (!this._showSwitchState) return;
    if (this.activeNode) this.activeNode.active = open;
    if (this.positiveNode) this.positiveNode.active = !open;
  }
}

registerComponents(MySwitch);
