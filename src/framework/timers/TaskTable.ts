import { Dictionary } from "../collections/Dictionary.ts";
import type { BaseTimerTask } from "./TimerTask.ts";

/**
 * Tasks by name, in the order in which they were created. A pass visits each task once, whatever the callbacks set and
 * cancel meanwhile, also those that they add.
 */
export class TaskTable<T extends BaseTimerTask> {
  private readonly tasks = new Dictionary<string, T>();
  private readonly ended: T[] = [];
  /** The place of the pass that runs, or -1. */
  private current = -1;

  constructor(private readonly create: (name: string) => T) {}

  /** The task of that name; one that exists keeps its place. */
  ensure(name: string): T {
    let task = this.tasks.Get(name);
    if (!task) {
      task = this.create(name);
      this.tasks.Set(name, task);
    }
    return task;
  }

  get names(): readonly string[] {
    return this.tasks.keys;
  }

  get(name: string): T | undefined {
    return this.tasks.Get(name);
  }

  has(name: string): boolean {
    return this.tasks.Has(name);
  }

  cancel(name: string): void {
    const index = this.tasks.keys.indexOf(name);
    if (index < 0) return;
    const task = this.tasks.Delete(name)!;
    task.isVaild = false;
    task.Dispose();
    if (index <= this.current) this.current--;
  }

  /** Returns whether there is such a task. */
  pause(name: string, paused: boolean): boolean {
    const task = this.tasks.Get(name);
    if (task) task.isPause = paused;
    return task !== undefined;
  }

  clear(): void {
    for (const task of this.tasks.elements) {
      task.isVaild = false;
      task.Dispose();
    }
    this.tasks.Clear();
    this.current = -1;
  }

  advance(dt: number): void {
    const { elements } = this.tasks;
    for (this.current = 0; this.current < elements.length; this.current++) {
      const task = elements[this.current]!;
      if (!task.isVaild) this.ended.push(task);
      else if (!task.isPause) task.advance(dt);
    }
    this.current = -1;
    // A task that was set again since the pass found it ended lives on, and so does another one of its name.
    for (const task of this.ended) if (!task.isVaild && this.get(task.taskName) === task) this.cancel(task.taskName);
    this.ended.length = 0;
  }
}
