import { registerComponents } from "../../engine/core/classes.ts";
import type { TouchEvent } from "../../engine/input/index.ts";
import { type EventHandler, emitEvents } from "../../engine/widgets/EventHandler.ts";
import { ButtonSimple } from "./ButtonSimple.ts";

/** Fires once when a press has lasted long enough; the end of such a press goes no further. */
export class ButtonTouchLong extends ButtonSimple {
  /** Seconds. */
  time = 1;
  clickEvents: EventHandler[] = [];
  private _passTime = 0;
  /** The press under way, as long as it hasn't fired. */
  private _event: TouchEvent | undefined;

  override onTouchtStart(event: TouchEvent): void {
    this._event = event;
    this._passTime = 0;
    super.onTouchtStart(event);
  }

  override update(dt: number): void {
    if (!this._event) return;
    this._passTime += dt;
    if (this._passTime < this.time) return;
    const event = this._event;
    this.removeTouchLong();
    emitEvents(this.clickEvents, event);
  }

  override onTouchEnd(event: TouchEvent): void {
    if (this._passTime >= this.time) event.propagationStopped = true;
    this.removeTouchLong();
    this._passTime = 0;
    super.onTouchEnd(event);
  }

  removeTouchLong(): void {
    this._event = undefined;
  }
}

registerComponents(ButtonTouchLong);
