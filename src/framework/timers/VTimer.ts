import { Component } from "../../engine/core/Component.ts";
import { persistNode } from "../persist.ts";
import { TaskTable } from "./TaskTable.ts";
import { CdTask, type CdUpdate, TimerTask } from "./TimerTask.ts";

/**
 * Everything that happens later, repeatedly or at the end of a countdown. Tasks run on frame time: while the application
 * is hidden they stand still, and what must follow real time compares with the server's clock. Timers and countdowns have
 * names of their own each.
 */
export class VTimer extends Component {
  private static single?: VTimer;

  /** Lives on a node of its own, which the game keeps when it changes the scene. */
  static get instance(): VTimer {
    if (!VTimer.single?.isValid) {
      VTimer.single = persistNode("VTimer").addComponent(VTimer);
    }
    return VTimer.single!;
  }

  private readonly _timerTasks = new TaskTable((name) => new TimerTask(name));
  private readonly _cdTasks = new TaskTable((name) => new CdTask(name));

  /** The timers and countdowns that run, for tests that look for leaks. */
  get taskNames(): string[] {
    return [...this._timerTasks.names, ...this._cdTasks.names];
  }

  /** Asking for the service has created it. */
  Setup(): void {}

  /** Seconds; without any, the countdown is finished before this call returns. A name that runs starts afresh. */
  SetCd(
    name: string,
    total: number,
    onUpdate?: CdUpdate | null,
    onFinish?: (() => void) | null,
    step = 1,
  ): CdTask | undefined {
    if (!name) return undefined;
    if (total <= 0) {
      onFinish?.();
      return undefined;
    }
    const task = this._cdTasks.ensure(name);
    task.Reset(total, onUpdate, onFinish, step);
    return task;
  }

  GetCd(name: string): CdTask | undefined {
    return this._cdTasks.get(name);
  }

  HasCd(name: string): boolean {
    return this._cdTasks.has(name);
  }

  /** Ends it without calling back. */
  CancelCd(name: string): void {
    this._cdTasks.cancel(name);
  }

  PauseCd(name: string): boolean {
    return this._cdTasks.pause(name, true);
  }

  ResumeCd(name: string): boolean {
    return this._cdTasks.pause(name, false);
  }

  /** Calls back every so many seconds; a name that runs starts its interval afresh. */
  SetTimer(name: string, onUpdate: () => void, interval = 1): TimerTask | undefined {
    if (!name) return undefined;
    const task = this._timerTasks.ensure(name);
    task.Reset(onUpdate, interval);
    return task;
  }

  GetTimer(name: string): TimerTask | undefined {
    return this._timerTasks.get(name);
  }

  HasTimer(name: string): boolean {
    return this._timerTasks.has(name);
  }

  CancelTimer(name: string): void {
    this._timerTasks.cancel(name);
  }

  PauseTimer(name: string): boolean {
    return this._timerTasks.pause(name, true);
  }

  ResumeTimer(name: string): boolean {
    return this._timerTasks.pause(name, false);
  }

  ClearCdTasks(): void {
    this._cdTasks.clear();
  }

  ClearTimerTasks(): void {
    this._timerTasks.clear();
  }

  /** At logout: ends every timer and countdown of the client without calling back. */
  Dispose(): void {
    this.ClearCdTasks();
    this.ClearTimerTasks();
  }

  override update(dt: number): void {
    this._timerTasks.advance(dt);
    this._cdTasks.advance(dt);
  }
}
