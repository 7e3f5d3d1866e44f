import { registerComponents } from "../../engine/core/classes.ts";
import { LabelNumber } from "./LabelNumber.ts";

/** A number that rolls to its new value. */
export class LabelChange extends LabelNumber {
  /** Shows whole numbers on the way, too. */
  isInteger = false;
  private isBegin = false;
  private end = 0;
  /** Units a second. */
  private speed = 0;
  private callback: (() => void) | undefined;

  /** Without a duration nothing rolls, and the number stays as it is. */
  changeTo(duration: number, target: number, callback?: () => void): void {
    if (duration <= 0) {
      callback?.();
      return;
    }
    this.end = target;
    this.speed = (target - this.num) / duration;
    this.callback = callback;
    this.isBegin = true;
  }
  changeBy(duration: number, delta: number, callback?: () => void): void {
    this.changeTo(duration, this.num + delta, callback);
  }

  /** Shows the target at once. */
  stop(callCallback = true): void {
    if (!this.isBegin) return;
    this.num = this.end;
    this.finish(callCallback);
  }

  override update(dt: number): void {
    if (!this.isBegin) return;
    let next = this.num + dt * this.speed;
    if (this.isInteger) next = this.end < this.num ? Math.floor(next) : Math.ceil(next);
    const arrived = this.speed > 0 ? next >= this.end : next <= this.end;
    const shown = arrived ? this.end : next;
    // The call may start the next roll, with an end of its own.
    if (arrived) this.finish(true);
    this.num = shown;
  }

  private finish(callCallback: boolean): void {
    const { callback } = this;
    this.isBegin = false;
    this.callback = undefined;
    if (callCallback) callback?.();
  }
}

registerComponents(LabelChange);
