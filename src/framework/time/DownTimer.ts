import { Logger } from "../log/Logger.ts";
import { VTimer } from "../timers/VTimer.ts";
import { DateHelper } from "./DateHelper.ts";

type Callback = (() => void) | null;

/**
 * Counts down to a deadline on the server's clock. It looks once a second, so a deadline that passes while the application is
 * hidden is noticed right after.
 */
export class DownTimer {
  private _timeKey = "";
  private _beginTime = 0;
  private _duration = 0;
  private _endTime = 0;
  private _stepCallback?: Callback;
  private _finishCallback?: Callback;
  private _isRunning = false;

  /** Begin and offset in milliseconds, the duration in seconds; the offset is taken off the end. */
  startTimer(
    name: string,
    begin: number,
    duration: number,
    offset: number,
    onStep?: Callback,
    onFinish?: Callback,
  ): void {
    this._timeKey = name;
    this._beginTime = begin;
    this._duration = duration;
    this._endTime = this.endWith(offset);
    this._stepCallback = onStep;
    this._finishCallback = onFinish;
    onStep?.();
    VTimer.instance.CancelTimer(name);
    this._isRunning = true;
    VTimer.instance.SetTimer(name, () => this.onSecond(), 1);
  }

  /** Replaces the offset; the countdown ends at once when that moves its end into the past. */
  subTime(offset: number): void {
    this._endTime = this.endWith(offset);
    if (this._endTime < DateHelper.getTime() && VTimer.instance.HasTimer(this._timeKey)) this.onComplete();
  }

  onComplete(): void {
    const finish = this._finishCallback;
    // All is put away before the call, which may start the countdown anew.
    this.cancel();
    finish?.();
  }

  /** Stops without the call at the end. */
  cancel(): void {
    VTimer.instance.CancelTimer(this._timeKey);
    this._finishCallback = null;
    this._isRunning = false;
  }

  /** Seconds with a fraction, below zero after the end. */
  get residualTime(): number {
    return (this._endTime - DateHelper.getTime()) / 1000;
  }

  get formatResidualTime(): string {
    return DateHelper.secondsFormatHoursOrMinutes(this.residualTime);
  }

  get formatResidualTime2(): string {
    return DateHelper.secondsFormatHoursOrMinutes(Math.round(this.residualTime));
  }

  get curPercent(): number {
    return Math.round(this.residualTime) / this._duration;
  }

  get isRunning(): boolean {
    return this._isRunning;
  }

  private endWith(offset: number): number {
    return this._beginTime + this._duration * 1000 - offset;
  }

  private onSecond(): void {
    if (DateHelper.getTime() < this._endTime) {
      this._stepCallback?.();
      return;
    }
    if (this._finishCallback) Logger.trace("执行完成回调");
    this.onComplete();
  }
}
