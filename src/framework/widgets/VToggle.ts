import { output } from "../../engine/base/console.ts";
import { registerComponents } from "../../engine/core/classes.ts";
import { Toggle } from "../../engine/widgets/Toggle.ts";
import { TapWidget, VButtonType } from "./TapWidget.ts";

export type CheckHandler = (checked: boolean) => void;

/** The toggle of almost every tab and option. It flips the engine's toggle on the same node, which keeps the state. */
export class VToggle extends TapWidget {
  static readonly requires = [Toggle];
  /** Only this component flips the toggle, not the engine's own tap. */
  interaction = true;
  /** Sound and vibration only when a tap switches on. */
  whenChecked = false;
  override clickSound = "audio/sound/sound_paging";
  checkEvents: CheckHandler[] = [];
  protected override _type = VButtonType.TouchDown;
  private _refToggle: Toggle | null = null;
  private hearsToggle = false;

  get isChecked(): boolean {
    return this.toggle?.isChecked ?? false;
  }
  set isChecked(value: boolean) {
    if (this.toggle) this.toggle.isChecked = value;
  }
  setIsCheckedWithoutNotify(value: boolean): void {
    this.toggle?.setIsCheckedWithoutNotify(value);
  }

  /** Switches it on and calls its handlers, even when it is on already, and before its window is shown. */
  select(): void {
    for (const { node } of this.toggle?.toggleGroup?.toggles ?? [this]) node.getComponent(VToggle)?.hearToggle();
    this.toggle?.select();
  }

  reg(handler: CheckHandler): void {
    if (this.checkEvents.includes(handler)) output.warn("重复监听 VToggle");
    this.checkEvents.push(handler);
  }
  /** Removes all handlers: callers pass a function that they have bound anew. */
  unReg(_handler?: CheckHandler): void {
    this.unRegAll();
  }
  override unRegAll(): void {
    this.checkEvents = [];
  }

  override onLoad(): void {
    const { toggle } = this;
    this.hearToggle();
    if (toggle && this.interaction) toggle.interactable = false;
    super.onLoad();
  }
  override onDestroy(): void {
    if (this.toggle) this.toggle.checkEvents.length = 0;
    super.onDestroy();
  }

  onCheckChangeHandler(): void {
    const handlers = this.checkEvents;
    const count = handlers.length;
    for (let i = 0; i < count && handlers === this.checkEvents; i++) handlers[i]!(this.isChecked);
  }

  protected override tap(): void {
    if (!this.isValidTap() || this.checkEvents.length === 0) return;
    this._ccd = 0;
    const wanted = !this.isChecked;
    this.isChecked = wanted;
    if (wanted || !this.whenChecked) this.giveFeedback();
  }

  private hearToggle(): void {
    if (this.hearsToggle) return;
    this.hearsToggle = true;
    this.toggle?.checkEvents.push({ target: this.node, component: "VToggle", handler: "onCheckChangeHandler" });
  }

  private get toggle(): Toggle | null {
    this._refToggle ??= this.node.getComponent(Toggle);
    return this._refToggle;
  }
}

registerComponents(VToggle);
