import { type Easing, type EasingName, easingOf } from "./easings.ts";
import type { Track } from "./tracks.ts";

/**
 * A piece of a tween's time. `run` lets time pass and answers what is left of it once the step is over, or `RUNNING`:
 * the next step gets the rest, so that a chain lasts as long as its parts, whatever the frame rate.
 */
export interface Step {
  begin(): void;
  run(dt: number): number;
}

export const RUNNING = -1;
/** Sums of frame times miss a round duration by less than this. */
const SLACK = 1e-9;

/** The tween whose steps run right now; a callback of its own may stop it, and then nothing more of it may happen. */
export const underway = { halted: false };

export interface TweenOptions<T = object> {
  easing?: EasingName;
  onStart?(target: T): void;
  /** `ratio` is the share of the time that has passed, 0 to 1, without the easing. */
  onUpdate?(target: T, ratio: number): void;
  onComplete?(target: T): void;
}

export const isGone = (target: object): boolean => (target as { isValid?: boolean }).isValid === false;

export class MoveStep<T extends object> implements Step {
  private readonly easing: Easing;
  private passed = 0;

  constructor(
    private readonly target: T,
    private readonly duration: number,
    private readonly tracks: readonly Track[],
    private readonly options: TweenOptions<T>,
  ) {
    this.easing = easingOf(options.easing);
  }

  begin(): void {
    this.passed = 0;
    if (isGone(this.target)) return;
    for (const track of this.tracks) track.begin(this.target);
    this.options.onStart?.(this.target);
  }

  run(dt: number): number {
    const { target, options, duration } = this;
    this.passed += dt;
    const over = this.passed >= duration - SLACK;
    const left = over ? Math.max(0, this.passed - duration) : RUNNING;
    if (isGone(target)) return left;
    const ratio = over ? 1 : this.passed / duration;
    const way = over ? 1 : this.easing(ratio);
    for (let i = 0; i < this.tracks.length; i++) this.tracks[i]!.write(target, way);
    options.onUpdate?.(target, ratio);
    if (over && !underway.halted) options.onComplete?.(target);
    return left;
  }
}

export class WaitStep implements Step {
  private passed = 0;
  constructor(private readonly duration: number) {}

  begin(): void {
    this.passed = 0;
  }
  run(dt: number): number {
    this.passed += dt;
    return this.passed >= this.duration - SLACK ? Math.max(0, this.passed - this.duration) : RUNNING;
  }
}

export class CallStep<T extends object> implements Step {
  constructor(
    private readonly target: T,
    private readonly callback: (target: T) => void,
  ) {}

  begin(): void {}
  run(dt: number): number {
    if (!isGone(this.target)) this.callback(this.target);
    return dt;
  }
}

export class SequenceStep implements Step {
  private index = 0;
  constructor(private readonly steps: readonly Step[]) {}

  begin(): void {
    this.index = 0;
    this.steps[0]?.begin();
  }

  run(dt: number): number {
    let left = dt;
    while (this.index < this.steps.length) {
      left = this.steps[this.index]!.run(left);
      if (left < 0 || underway.halted) return RUNNING;
      this.index++;
      this.steps[this.index]?.begin();
    }
    return left;
  }
}

/** All at once; each frame they write in the order given, so that a later one can add to what an earlier one has set. */
export class ParallelStep implements Step {
  private readonly running: boolean[] = [];
  constructor(private readonly steps: readonly Step[]) {}

  begin(): void {
    for (let i = 0; i < this.steps.length; i++) {
      this.running[i] = true;
      this.steps[i]!.begin();
    }
  }

  run(dt: number): number {
    let over = true;
    // The step that ends last decides what is left over.
    let least = dt;
    for (let i = 0; i < this.steps.length; i++) {
      if (!this.running[i]) continue;
      const left = this.steps[i]!.run(dt);
      if (underway.halted) return RUNNING;
      this.running[i] = left < 0;
      if (left < 0) over = false;
      else least = Math.min(least, left);
    }
    return over ? least : RUNNING;
  }
}

export class RepeatStep implements Step {
  private done = 0;
  constructor(
    private readonly step: Step,
    private readonly times: number,
  ) {}

  begin(): void {
    this.done = 0;
    if (this.times > 0) this.step.begin();
  }

  run(dt: number): number {
    let left = dt;
    while (this.done < this.times) {
      const before = left;
      left = this.step.run(before);
      if (left < 0 || underway.halted) return RUNNING;
      this.done++;
      if (this.done < this.times) this.step.begin();
      // An endless round that takes no time may run once a frame, or the frame would never end.
      if (left === before && this.times === Number.POSITIVE_INFINITY) return RUNNING;
    }
    return left;
  }
}
