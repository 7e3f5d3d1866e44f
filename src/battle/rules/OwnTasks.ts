import type { CdTask } from "../../framework/timers/TimerTask.ts";
import { BattleTimer } from "../manager/BattleTimer.ts";

/**
 * What one owner has started on battle time. Names are shared: a later cast of the same skill, or the hero's next life, takes
 * a task over by setting it again. From then on it is no longer this owner's to ask about or to cancel.
 */
export class OwnTasks {
  private readonly callbacks = new Map<string, () => void>();

  /** Without any seconds it calls back at once. */
  after(name: string, seconds: number, onFinish: () => void = () => {}): CdTask | undefined {
    if (seconds > 0) this.callbacks.set(name, onFinish);
    return BattleTimer.instance.SetCd(name, seconds, undefined, onFinish);
  }

  every(name: string, seconds: number, onTick: () => void): void {
    this.callbacks.set(name, onTick);
    BattleTimer.instance.SetTimer(name, onTick, seconds);
  }

  countdown(name: string): CdTask | undefined {
    const task = BattleTimer.instance.GetCd(name);
    return task?.isVaild && task.onFinish === this.callbacks.get(name) ? task : undefined;
  }

  runs(name: string): boolean {
    const timer = BattleTimer.instance.GetTimer(name);
    return timer ? timer.isVaild && timer.onUpdate === this.callbacks.get(name) : this.countdown(name) !== undefined;
  }

  cancel(name: string): void {
    if (this.callbacks.has(name) && this.runs(name)) {
      BattleTimer.instance.CancelCd(name);
      BattleTimer.instance.CancelTimer(name);
    }
    this.callbacks.delete(name);
  }

  cancelAll(): void {
    for (const name of this.callbacks.keys()) this.cancel(name);
  }
}
