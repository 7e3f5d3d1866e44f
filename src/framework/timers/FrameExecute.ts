import { clock } from "../../engine/base/clock.ts";
import { output } from "../../engine/base/console.ts";
import { scheduler } from "../../engine/core/Scheduler.ts";

/**
 * Spreads a long loop over frames and delays single calls. It runs on frame time: while the application is hidden, nothing
 * of it happens.
 */
export class FrameExecute {
  private static shared?: FrameExecute;

  static get instance(): FrameExecute {
    this.shared ??= new FrameExecute();
    return this.shared;
  }

  /** Calls back for every index below `to`, in as many frames as the budget demands; each frame makes at least one call. */
  execute<T, A = null>(
    callback: (this: T, index: number, arg: A) => void,
    receiver: T,
    from: number,
    to: number,
    budgetMs: number,
    arg: A = null as A,
  ): void {
    const start = clock.now();
    for (let index = from; index < to; ) {
      callback.call(receiver, index, arg);
      index++;
      if (index < to && clock.now() - start > budgetMs) {
        output.log("分帧超时，进入下一轮");
        this.delayExecute(() => this.execute(callback, receiver, index, to, budgetMs, arg));
        return;
      }
    }
  }

  /** Calls back once on a later frame: the next one, or the first after that many seconds. */
  delayExecute(callback?: (() => void) | null, seconds = 0): void {
    if (callback) scheduler.later(callback, seconds);
  }
}
