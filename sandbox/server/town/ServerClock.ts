import type { Clock, ClockTimer } from "../../../src/engine/base/clock.ts";

/** The machine's clock with a date of its own. Timers count the time that really passes, wherever the date is set. */
export class ServerClock implements Clock {
  /** Milliseconds that the server is ahead of the machine. */
  shift = 0;
  private held?: number;

  constructor(private readonly machine: Clock) {}

  now(): number {
    return this.machine.now();
  }

  date(): number {
    return this.held ?? Math.floor(this.machine.date() + this.shift);
  }

  after(milliseconds: number, callback: () => void): ClockTimer {
    return this.machine.after(milliseconds, callback);
  }

  /** What is made up for later sees the date at which it was due. */
  at(date: number, run: () => void): void {
    this.held = date;
    try {
      run();
    } finally {
      this.held = undefined;
    }
  }
}
