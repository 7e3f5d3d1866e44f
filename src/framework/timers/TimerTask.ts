/** What waits for its time under a name. The timer service drives it, in the battle with the battle's own time. */
export abstract class BaseTimerTask {
  /** Seconds between two updates. */
  updateFrequence = 1;
  /** Seconds since the last update. */
  cumulativeTime = 0;
  isPause = false;
  /** False once the task has ended and waits for its removal. */
  isVaild = true;

  constructor(readonly taskName: string) {}

  abstract advance(dt: number): void;
  abstract DoUpdate(): void;
  abstract Dispose(): void;

  protected restart(step: number): void {
    this.updateFrequence = step;
    this.cumulativeTime = 0;
    this.isPause = false;
    this.isVaild = true;
  }

  /** At most one update a frame: what a long frame has beyond the interval is dropped. */
  protected gather(dt: number): void {
    this.cumulativeTime += dt;
    if (this.cumulativeTime < this.updateFrequence) return;
    this.cumulativeTime = 0;
    this.DoUpdate();
  }
}

/** Calls back at every interval until it is cancelled. */
export class TimerTask extends BaseTimerTask {
  onUpdate?: (() => void) | null;

  Reset(onUpdate: (() => void) | null | undefined, interval: number): void {
    this.onUpdate = onUpdate;
    this.restart(interval);
  }

  advance(dt: number): void {
    this.gather(dt);
  }

  DoUpdate(): void {
    this.onUpdate?.();
  }

  Cancel(): void {
    this.isVaild = false;
  }

  Dispose(): void {
    this.onUpdate = undefined;
  }
}

export type CdUpdate = (remainingSeconds: number) => void;

/** Counts down, tells what is left at every step, and ends by itself. */
export class CdTask extends BaseTimerTask {
  totalTime = 0;
  remainTime = 0;
  onUpdate?: CdUpdate | null;
  onFinish?: (() => void) | null;

  Reset(total: number, onUpdate?: CdUpdate | null, onFinish?: (() => void) | null, step = 1): void {
    this.totalTime = total;
    this.remainTime = total;
    this.onUpdate = onUpdate;
    this.onFinish = onFinish;
    this.restart(step);
  }

  advance(dt: number): void {
    this.remainTime -= dt;
    if (this.remainTime > 0) {
      this.gather(dt);
      return;
    }
    this.remainTime = 0;
    this.isVaild = false;
    this.DoUpdate();
    // The last update may have started the countdown anew, and then it isn't finished.
    if (!this.isVaild) this.DoFinish();
  }

  DoUpdate(): void {
    this.onUpdate?.(this.remainTime);
  }

  DoFinish(): void {
    this.onFinish?.();
  }

  Dispose(): void {
    this.onUpdate = undefined;
    this.onFinish = undefined;
  }
}
