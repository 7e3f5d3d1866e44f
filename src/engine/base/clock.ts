/**
 * All time of the client comes from one clock: frames, host timers and the device's date. A test replaces it by a
 * `ManualClock` and owns all time.
 */
export interface Clock {
  /** Milliseconds of a steady clock; only differences mean something. */
  now(): number;
  /** The device's date in milliseconds since 1970. */
  date(): number;
  /** Calls back once after that many milliseconds, never inside this call. */
  after(milliseconds: number, callback: () => void): ClockTimer;
}

export interface ClockTimer {
  cancel(): void;
}

export class ManualClock implements Clock {
  private time = 0;
  private readonly waiting: { due: number; callback: () => void }[] = [];

  constructor(private epoch = Date.UTC(2026, 0, 5, 4)) {}

  now(): number {
    return this.time;
  }

  date(): number {
    return this.epoch + this.time;
  }

  after(milliseconds: number, callback: () => void): ClockTimer {
    const entry = { due: this.time + Math.max(0, milliseconds), callback };
    this.waiting.push(entry);
    return {
      cancel: () => {
        const index = this.waiting.indexOf(entry);
        if (index >= 0) this.waiting.splice(index, 1);
      },
    };
  }

  /** Lets time pass; due timers run in the order in which they fall due, each at its own time. */
  advance(milliseconds: number): void {
    const end = this.time + milliseconds;
    for (;;) {
      let next = -1;
      for (let i = 0; i < this.waiting.length; i++) {
        const due = this.waiting[i]!.due;
        if (due <= end && (next < 0 || due < this.waiting[next]!.due)) next = i;
      }
      if (next < 0) break;
      const [entry] = this.waiting.splice(next, 1);
      this.time = Math.max(this.time, entry!.due);
      entry!.callback();
    }
    this.time = end;
  }

  /** The machine is put to sleep for so long: the date goes on, and its timers stand. */
  sleep(milliseconds: number): void {
    this.epoch += milliseconds;
  }

  /** How many timers are still to come, for tests that look for leaks. */
  get pending(): number {
    return this.waiting.length;
  }
}

export let clock: Clock = new ManualClock();

export function useClock(next: Clock): void {
  clock = next;
}
