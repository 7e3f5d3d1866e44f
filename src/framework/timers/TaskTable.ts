import type { BaseTimerTask } from "./TimerTask.ts";

/**
 * Tasks by name, in the order in which they were created. A pass visits each task once, whatever the callbacks set and
 * cancel meanwhile, also those that they add.
 */
export class TaskTable<T extends BaseTimerTask> {
  private readonly byName = new Map<string, T>();
  private readonly tasks: T[] = [];
  private readonly ended = new Set<T>();
  /** The place of the pass that runs, or -1. */
  private current = -1;

  constructor(private readonly create: (name: string) => T) {}

  /** The task of that name; one that exists keeps its place. */
  ensure(name: string): T {
    let task = this.byName.get(name);
    if (!task) {
      task = this.create(name);
      this.byName.set(name, task);
      this.tasks.push(task);
    }
    return task;
  }

  /** Those that haven't ended. */
  get names(): readonly string[] {
    return this.tasks.filter((task) => task.isVaild).map((task) => task.taskName);
  }

  get(name: string): T | undefined {
    return this.byName.get(name);
  }

  has(name: string): boolean {
    return this.byName.has(name);
  }

  cancel(name: string): void {
    const task = this.byName.get(name);
    if (!task) return;
    const index = this.tasks.indexOf(task);
    this.tasks.splice(index, 1);
    this.forget(task);
    if (index <= this.current) this.current--;
  }

  /** Returns whether there is such a task. */
  pause(name: string, paused: boolean): boolean {
    const task = this.byName.get(name);
    if (task) task.isPause = paused;
    return task !== undefined;
  }

  clear(): void {
    for (const task of this.tasks) this.forget(task);
    this.tasks.length = 0;
    this.current = -1;
  }

  advance(dt: number): void {
    const { tasks } = this;
    for (this.current = 0; this.current < tasks.length; this.current++) {
      const task = tasks[this.current]!;
      if (!task.isVaild) this.ended.add(task);
      else if (!task.isPause) task.advance(dt);
    }
    this.current = -1;
    if (this.ended.size > 0) this.removeEnded();
  }

  /** In one sweep, since a battle ends hundreds a second. A task that was set again since the pass found it lives on. */
  private removeEnded(): void {
    let kept = 0;
    for (const task of this.tasks) {
      if (!task.isVaild && this.ended.has(task)) this.forget(task);
      else this.tasks[kept++] = task;
    }
    this.tasks.length = kept;
    this.ended.clear();
  }

  private forget(task: T): void {
    this.byName.delete(task.taskName);
    task.isVaild = false;
    task.Dispose();
  }
}
