/*
 * Reads the browser's clocks and sets timers: now() never runs backwards, date() may jump with the
 * system's clock.
 */
import type { Clock, ClockTimer } from "../base/clock.ts";

export class WebClock implements Clock {
  now(): number {
    return performance.now();
  }
  date(): number {
    return Date.now();
  }
  after(milliseconds: number, callback: () => void): ClockTimer {
    const timer = setTimeout(callback, milliseconds);
    return { cancel: () => clearTimeout(timer) };
  }
}
