import { Component } from "../core/Component.ts";
import { registerComponents } from "../core/classes.ts";
import { type Node, NodeEvent } from "../core/Node.ts";
import type { TouchEvent } from "../input/TouchEvent.ts";
import { Button } from "./Button.ts";
import { type EventHandler, emitEvents, WidgetEvent } from "./EventHandler.ts";

/**
 * A button that stays on or off. At a tap its click events run before it flips. Its check events run afterwards and get the
 * toggle, and only when the state has changed.
 */
export class Toggle extends Button {
  /** Shown while the toggle is on. */
  checkMark: Node | null = null;
  checkEvents: EventHandler[] = [];
  /** Where it stands apart from its group's node, below which all toggles belong to the group anyway. */
  group: ToggleGroup | null = null;
  protected _isChecked = false;

  get isChecked(): boolean {
    return this._isChecked;
  }
  set isChecked(value: boolean) {
    this.check(value, true);
  }
  setIsCheckedWithoutNotify(value: boolean): void {
    this.check(value, false);
  }

  /** Switches it on, and tells so even when it is on already. */
  select(): void {
    if (this._isChecked) {
      this.toggleGroup?.switchOffOthers(this, true);
      this.notify();
    } else this.isChecked = true;
  }

  get toggleGroup(): ToggleGroup | null {
    return this.group ?? this.node.parent?.getComponent(ToggleGroup) ?? null;
  }

  override onLoad(): void {
    this.playEffect();
  }

  /** Shows the state; a subclass may leave that to others. */
  playEffect(): void {
    if (this.checkMark) this.checkMark.active = this._isChecked;
  }

  protected override click(event: TouchEvent): void {
    super.click(event);
    if (this.isValid) this.isChecked = !this._isChecked;
  }

  private check(value: boolean, notify: boolean): void {
    if (value === this._isChecked) return;
    const group = this.toggleGroup;
    if (!value && notify && group && !group.letsGo(this)) return;
    this._isChecked = value;
    // The others are off before anybody hears that this one is on.
    if (value) group?.switchOffOthers(this, notify);
    this.playEffect();
    if (notify) this.notify();
  }

  private notify(): void {
    this.node.emit(WidgetEvent.toggle, this);
    emitEvents(this.checkEvents, this);
  }
}

/**
 * Keeps at most one of its toggles on, and at least one unless `allowSwitchOff` is set. Its toggles are the children of its
 * node and those that name it; a change without notice can switch all of them off.
 */
export class ToggleGroup extends Component {
  allowSwitchOff = false;
  private isUnsettled = false;

  get toggles(): Toggle[] {
    // Toggles that name a group stand near it: the search widens only as far as the tree around both.
    const root = this.node.parent ?? this.node;
    return root.getComponentsInChildren(Toggle).filter((toggle) => toggle.toggleGroup === this);
  }

  override onEnable(): void {
    this.node.on(NodeEvent.childrenChanged, this.settleLater, this);
    if (this.isUnsettled) this.settleLater();
  }
  /** A page that lies in its pool holds no timer. */
  override onDisable(): void {
    this.node.targetOff(this);
    this.unschedule(this.settle);
  }
  override start(): void {
    this.settle();
  }

  /** Whether the toggle may be switched off by itself. */
  letsGo(toggle: Toggle): boolean {
    return !this.enabled || this.allowSwitchOff || this.toggles.some((other) => other !== toggle && other.isChecked);
  }

  switchOffOthers(toggle: Toggle, notify: boolean): void {
    if (!this.enabled) return;
    for (const other of this.toggles) {
      if (other === toggle || !other.isChecked) continue;
      if (notify) other.isChecked = false;
      else other.setIsCheckedWithoutNotify(false);
    }
  }

  /** A frame later, so that whoever adds toggles can choose one first. */
  private settleLater(): void {
    if (!this.life.started) return;
    this.isUnsettled = true;
    this.scheduleOnce(this.settle);
  }
  private readonly settle = (): void => {
    this.isUnsettled = false;
    const toggles = this.toggles.filter((toggle) => toggle.node.active);
    const first = toggles.find((toggle) => toggle.isChecked) ?? (this.allowSwitchOff ? undefined : toggles[0]);
    if (!first) return;
    this.switchOffOthers(first, true);
    first.isChecked = true;
  };
}

registerComponents(Toggle, ToggleGroup);
