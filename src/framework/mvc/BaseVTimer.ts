/*
 * Starts countdowns and timers on the shared VTimer and records the name of each in one of two
 * sets, so that disposal can cancel whatever was started through this controller. Callbacks run
 * with the controller as `this`, and are skipped once its node is gone or no longer valid.
 */
import { VTimer } from "../timers/VTimer.ts";
import { BaseController } from "./BaseController.ts";

/** Countdowns and timers that end with their controller. Two windows may use the same name. */
export class BaseVTimer extends BaseController {
  private readonly _cdTaskNames = new Set<string>();
  private readonly _timerTaskNames = new Set<string>();

  SetCd(
    name: string,
    seconds: number,
    onUpdate?: (secondsLeft: number) => void,
    onFinish?: () => void,
    step = 1,
  ): void {
    const fullName = this.fullName(name);
    this._cdTaskNames.add(fullName);
    VTimer.instance.SetCd(
      fullName,
      seconds,
      (left) => this.node?.isValid && onUpdate?.call(this, left),
      () => this.node?.isValid && onFinish?.call(this),
      step,
    );
  }

  hasCd(name: string): boolean {
    return VTimer.instance.HasCd(this.fullName(name));
  }

  SetTimer(name: string, callback: () => void, interval = 1): void {
    const fullName = this.fullName(name);
    this._timerTaskNames.add(fullName);
    VTimer.instance.SetTimer(fullName, () => this.node?.isValid && callback.call(this), interval);
  }

  ClearTimer(name: string): void {
    const fullName = this.fullName(name);
    // `delete` answers true just for a recorded name, so names this controller never started are
    // left alone. A name used for both a countdown and a timer loses both.
    if (this._cdTaskNames.delete(fullName)) VTimer.instance.CancelCd(fullName);
    if (this._timerTaskNames.delete(fullName)) VTimer.instance.CancelTimer(fullName);
  }

  ClearAllCdTimer(): void {
    for (const name of this._cdTaskNames) VTimer.instance.CancelCd(name);
    for (const name of this._timerTaskNames) VTimer.instance.CancelTimer(name);
    this._cdTaskNames.clear();
    this._timerTaskNames.clear();
  }

  override OnDispose(): void {
    super.OnDispose();
    this.ClearAllCdTimer();
  }

  private fullName(name: string): string {
    // The node's uuid keeps equal names of two windows apart in the shared VTimer. The sets hold
    // this full form, so it must not be prefixed again when cancelling.
    return `${this.node.uuid}_${name}`;
  }
}
