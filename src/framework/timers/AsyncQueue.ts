import { clock } from "../../engine/base/clock.ts";
import { output } from "../../engine/base/console.ts";

/** Ends the step; the result is handed to the next one. */
export type AsyncNext = (result?: unknown) => void;

/** `previous` is what the step before handed on, for the first one the value given to `play`. */
export type AsyncStep<P = unknown> = (next: AsyncNext, params: P, previous: unknown) => void;

export interface AsyncTask {
  readonly uuid: number;
  readonly callbacks: readonly AsyncStep<never>[];
  readonly params: unknown;
}

/** Runs asynchronous steps one after another. A completion that arrives when the queue has moved on is ignored. */
export class AsyncQueue {
  private static lastUuid = 0;

  complete?: ((result: unknown) => void) | null;
  private _queues: AsyncTask[] = [];
  private _runningAsyncTask: AsyncTask | null = null;
  private _enable = true;

  get queues(): readonly AsyncTask[] {
    return this._queues;
  }

  get size(): number {
    return this._queues.length;
  }

  get isProcessing(): boolean {
    return this._runningAsyncTask !== null;
  }

  get isStop(): boolean {
    return this._queues.length === 0 && !this.isProcessing;
  }

  get runningParams(): unknown {
    return this._runningAsyncTask?.params ?? null;
  }

  get enable(): boolean {
    return this._enable;
  }

  /** Switched off, the queue lets the step in flight finish and starts no other. */
  set enable(value: boolean) {
    if (this._enable === value) return;
    this._enable = value;
    if (value && this.size > 0) this.play();
  }

  push<P = null>(callback: AsyncStep<P>, params: P = null as P): number {
    return this.add([callback], params);
  }

  /** Starts all functions together and goes on when each has called back; the results stand in the order of completion. */
  pushMulti<P>(params: P, ...callbacks: AsyncStep<P>[]): number {
    return this.add(callbacks, params);
  }

  remove(uuid: number): void {
    if (this._runningAsyncTask?.uuid === uuid) {
      output.warn("正在执行的任务不可以移除");
      return;
    }
    const index = this._queues.findIndex((task) => task.uuid === uuid);
    if (index >= 0) this._queues.splice(index, 1);
  }

  play(value: unknown = null): void {
    if (this.isProcessing || !this._enable) return;
    const task = this._queues.shift();
    if (!task) {
      this.complete?.(value);
      return;
    }
    this._runningAsyncTask = task;
    const next = task.callbacks.length === 1 ? this.nextOf(task) : this.nextOfAll(task);
    for (const callback of task.callbacks) callback(next, task.params as never, value);
  }

  /** Ends the step in flight as if it had completed without a result. */
  step(): void {
    if (this._runningAsyncTask) this.next(this._runningAsyncTask.uuid);
  }

  next(uuid: number, result: unknown = null): void {
    if (this._runningAsyncTask?.uuid === uuid) {
      this._runningAsyncTask = null;
      this.play(result);
    } else if (this._runningAsyncTask) {
      output.info(this._runningAsyncTask);
    }
  }

  clear(): void {
    this._queues = [];
    this._runningAsyncTask = null;
  }

  /** Waits between two steps; the value of the step before passes through. */
  yieldTime(milliseconds: number, callback?: () => void): void {
    this.push(
      (next, _params, previous) => {
        clock.after(milliseconds, () => {
          callback?.();
          next(previous);
        });
      },
      { des: "AsyncQueue.yieldTime" },
    );
  }

  /** Gives a function that calls back when it has been called that many times. */
  static excuteTimes(count: number, callback?: () => void): () => void {
    let left = count;
    return () => {
      if (--left === 0) callback?.();
    };
  }

  private add<P>(callbacks: AsyncStep<P>[], params: P): number {
    const uuid = ++AsyncQueue.lastUuid;
    this._queues.push({ uuid, callbacks, params });
    return uuid;
  }

  private nextOf(task: AsyncTask): AsyncNext {
    return (result = null) => this.next(task.uuid, result);
  }

  private nextOfAll(task: AsyncTask): AsyncNext {
    const results: unknown[] = [];
    return (result) => {
      results.push(result || null);
      if (results.length === task.callbacks.length) this.next(task.uuid, results);
    };
  }
}
