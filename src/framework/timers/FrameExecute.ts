import { clock } from "../../engine/base/clock.ts";
import { output } from "../../engine/base/console.ts";

interface DelayedCall {
  seconds: number;
  readonly callback: () => void;
}

/**
 * Spreads a long loop over frames and delays single calls. It runs on frame time: while the application is hidden, nothing
 * of it happens.
 */
export class FrameExecute {
  private static shared?: FrameExecute;
  private readonly waiting: DelayedCall[] = [];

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
    if (callback) this.waiting.push({ seconds, callback });
  }

  update(dt: number): void {
    // A call asked for inside a callback waits for the next frame, so only those of now are counted.
    let index = 0;
    for (let left = this.waiting.length; left > 0; left--) {
      const call = this.waiting[index]!;
      call.seconds -= dt;
      if (call.seconds > 0) {
        index++;
        continue;
      }
      this.waiting.splice(index, 1);
      call.callback();
    }
  }
}
