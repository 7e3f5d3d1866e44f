/*
 * Keeps countdowns in a map by id and takes whole seconds off them, from frame time while the
 * application is shown and from the clock for the time it was hidden. `save` marks the moment of
 * hiding and `load` subtracts the seconds since that mark; both paths end a countdown through
 * `complete`. The owner given at registration becomes `this` in its callbacks.
 */
import { clock } from "../../engine/base/clock.ts";
import { Component } from "../../engine/core/Component.ts";
import { fieldsOf, fillPattern } from "../text/datePattern.ts";
import { StringUtil } from "../text/StringUtil.ts";
import { Timer } from "./Timer.ts";

interface Registration {
  readonly id: string;
  /**
   * One per countdown, so its seconds count from its own registration.
   */
  readonly timer: Timer;
  readonly object: unknown;
  /** Seconds left. */
  field: number;
  readonly onSecond?: (secondsLeft: number) => void;
  readonly onComplete?: () => void;
  /** When the application was hidden. */
  startTime?: number;
}

/** Countdowns by the second that also count the time for which the application is hidden. */
export class TimerManager extends Component {
  private readonly times = new Map<string, Registration>();
  private readonly initTime = clock.date();
  private serverTime = 0;

  register<T>(
    object: T,
    seconds: number,
    onSecond?: (this: T, secondsLeft: number) => void,
    onComplete?: (this: T) => void,
  ): string {
    const id = StringUtil.guid();
    this.times.set(id, { id, timer: new Timer(1), object, field: seconds, onSecond, onComplete });
    return id;
  }

  unRegister(id: string): void {
    this.times.delete(id);
  }

  setServerTime(milliseconds?: number): number {
    // Zero or a missing value changes nothing, and the call then just reads the stored time.
    if (milliseconds) this.serverTime = milliseconds;
    return this.serverTime;
  }

  getServerTime(): number {
    return this.serverTime + this.getTime();
  }

  /** Milliseconds since the manager was created. */
  getTime(): number {
    return clock.date() - this.initTime;
  }

  getLocalTime(): number {
    return clock.date();
  }

  format(pattern: string, date: Date): string {
    return fillPattern(pattern, fieldsOf(date));
  }

  /** The application is hidden. */
  save(): void {
    for (const registration of this.times.values()) registration.startTime = this.getTime();
  }

  /** It is shown again. */
  load(): void {
    // Goes over a copy, so a countdown registered by a completion callback isn't visited in this
    // pass.
    for (const registration of [...this.times.values()]) {
      // Without a mark from `save` the hidden time is zero.
      const { startTime = this.getTime() } = registration;
      registration.startTime = undefined;
      // Whole seconds count: 3500 milliseconds take off 3. `onSecond` isn't told about the jump.
      registration.field -= Math.floor((this.getTime() - startTime) / 1000);
      if (registration.field <= 0) this.complete(registration);
    }
  }

  override update(dt: number): void {
    for (const registration of this.times.values()) {
      // The timer takes off one second a frame at most and keeps the rest: after a frame of 2.5
      // seconds, 1.5 remain and the next frame counts another second.
      if (!registration.timer.update(dt) || registration.field <= 0) continue;
      registration.field--;
      if (registration.field > 0) registration.onSecond?.call(registration.object, registration.field);
      else this.complete(registration);
    }
  }

  private complete(registration: Registration): void {
    registration.field = 0;
    // Removed before the callback runs, so the callback finds the id already gone.
    this.times.delete(registration.id);
    registration.onComplete?.call(registration.object);
  }
}
