import type { Color } from "../base/Color.ts";
import {
  CallStep,
  MoveStep,
  ParallelStep,
  RepeatStep,
  SequenceStep,
  type Step,
  type TweenOptions,
  WaitStep,
} from "./steps.ts";
import { trackOf } from "./tracks.ts";
import { tweens } from "./tweens.ts";

/** Numbers, colours, and records of numbers such as a position, of which a part is enough. */
export type TweenProps<T> = { [K in keyof T as Moving<T[K]> extends never ? never : K]?: Moving<T[K]> };

type Moving<V> =
  NonNullable<V> extends number | Color
    ? NonNullable<V>
    : NonNullable<V> extends (...values: never[]) => unknown
      ? never
      : NonNullable<V> extends object
        ? { [P in keyof NonNullable<V> as NonNullable<V>[P] extends number | undefined ? P : never]?: number }
        : never;

/** What can stand inside another tween. Every part keeps its own target. */
export interface TweenPart {
  toStep(): Step;
}

/**
 * Steps that move the properties of one object over time. `to`, `by`, `delay` and `call` follow each other; `start` runs
 * them from now on, on detached nodes too, until they are over, stopped, or their node or component is destroyed.
 */
export class Tween<T extends object> implements TweenPart {
  private readonly steps: Step[] = [];
  private whole: Step | undefined;

  constructor(readonly target: T) {}

  /** Moves properties to the given values. */
  to(seconds: number, props: TweenProps<T>, options: TweenOptions<T> = {}): this {
    return this.move(seconds, props, options, false);
  }
  /** Moves properties by the given amounts, from where they are when the step starts. */
  by(seconds: number, props: TweenProps<T>, options: TweenOptions<T> = {}): this {
    return this.move(seconds, props, options, true);
  }
  delay(seconds: number): this {
    return this.add(new WaitStep(seconds));
  }
  call(callback: (target: T) => void): this {
    return this.add(new CallStep(this.target, callback));
  }
  /** The given tweens, one after the other, as one step. */
  sequence(...parts: TweenPart[]): this {
    return this.add(new SequenceStep(parts.map((part) => part.toStep())));
  }
  /** The given tweens at the same time, as one step; each frame they write in this order. */
  parallel(...parts: TweenPart[]): this {
    return this.add(new ParallelStep(parts.map((part) => part.toStep())));
  }
  // biome-ignore lint/suspicious/noThenProperty: the game's tweens are written with this name; nobody awaits a tween.
  then(part: TweenPart): this {
    return this.add(part.toStep());
  }
  /** Makes one step of all steps so far, for `repeat`. */
  union(): this {
    const step = this.toStep();
    this.steps.length = 0;
    return this.add(step);
  }
  /** Runs the last step, or the given tween, so many times. */
  repeat(times: number, part?: TweenPart): this {
    const step = part ? part.toStep() : this.steps.pop();
    if (!step) return this;
    return this.add(new RepeatStep(step, times));
  }
  repeatForever(part?: TweenPart): this {
    return this.repeat(Number.POSITIVE_INFINITY, part);
  }

  /** Begins at once with the values of this moment, from the first step, even while it runs. */
  start(): this {
    this.stop();
    this.whole ??= this.toStep();
    tweens.start(this, this.whole);
    return this;
  }
  /** Leaves everything as it is now; nothing more is called. */
  stop(): this {
    tweens.stop(this);
    return this;
  }

  toStep(): Step {
    return this.steps.length === 1 ? this.steps[0]! : new SequenceStep([...this.steps]);
  }

  private move(seconds: number, props: TweenProps<T>, options: TweenOptions<T>, relative: boolean): this {
    const tracks = Object.entries(props).flatMap(([key, value]) =>
      value === undefined ? [] : [trackOf(key, value, relative)],
    );
    return this.add(new MoveStep(this.target, seconds, tracks, options));
  }

  private add(step: Step): this {
    this.steps.push(step);
    this.whole = undefined;
    return this;
  }
}

export const tween = <T extends object>(target: T): Tween<T> => new Tween(target);
