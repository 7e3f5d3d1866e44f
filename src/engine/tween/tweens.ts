/*
 * Keeps the started tweens and lets each run its step once a frame, hooked to the director when
 * the module loads. Ending a run only marks it; `step` drops the marked ones after its loop, so
 * callbacks may start and stop tweens meanwhile. Steps learn through `underway` that their own run
 * was stopped.
 */
import { DirectorEvent, director, FrameRank } from "../core/Director.ts";
import { isGone, type Step, underway } from "./steps.ts";

interface Owner {
  readonly target: object;
}

interface Run {
  readonly owner: Owner;
  readonly step: Step;
  /** The frame in which it began: time counts from the next one. */
  readonly frame: number;
  stopped: boolean;
}

/** The running tweens. They take their step in the order in which they were started. */
class RunningTweens {
  private runs: Run[] = [];
  private current: Run | undefined;
  private stale = false;

  start(owner: Owner, step: Step): void {
    if (isGone(owner.target)) return;
    // Listed before `begin`, so that an `onStart` callback can already stop it.
    this.runs.push({ owner, step, frame: director.frame, stopped: false });
    step.begin();
  }

  stop(owner: Owner): void {
    for (const run of this.runs) if (run.owner === owner) this.end(run);
  }

  stopAllByTarget(target: object): void {
    for (const run of this.runs) if (run.owner.target === target) this.end(run);
  }

  stopAll(): void {
    for (const run of this.runs) this.end(run);
  }

  /** What the running ones move, for tests that look for leaks. */
  get targets(): object[] {
    return this.runs.filter((run) => !run.stopped).map((run) => run.owner.target);
  }
  get count(): number {
    return this.targets.length;
  }

  step(dt: number): void {
    // Runs that callbacks add land behind this count and wait for the next frame.
    const count = this.runs.length;
    for (let i = 0; i < count; i++) {
      const run = this.runs[i]!;
      if (run.stopped || run.frame === director.frame) continue;
      this.current = run;
      // Cleared for each run, or one that stopped itself would cut short the next.
      underway.halted = false;
      // A step that isn't over answers -1; 0 or more is time left, which nothing here uses.
      if (isGone(run.owner.target) || run.step.run(dt) >= 0) this.end(run);
    }
    this.current = undefined;
    underway.halted = false;
    if (!this.stale) return;
    this.runs = this.runs.filter((run) => !run.stopped);
    this.stale = false;
  }

  private end(run: Run): void {
    run.stopped = true;
    this.stale = true;
    // Stopping another tween must not halt the one at work.
    if (run === this.current) underway.halted = true;
  }
}

export const tweens = new RunningTweens();

export const stopAllByTarget = (target: object): void => tweens.stopAllByTarget(target);

director.addStep(FrameRank.tweens, (dt) => tweens.step(dt));
director.events.on(DirectorEvent.reset, () => tweens.stopAll());
