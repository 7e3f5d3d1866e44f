export interface Step {
  /** Whose step it is: pausing or cancelling an owner takes all of its steps. */
  owner: object;
  callback: (dt: number) => void;
  /** Seconds between two calls; 0 means every frame. */
  interval: number;
  /** How often it is called again after the first time. */
  repeat: number;
  delay: number;
}

interface Task extends Step {
  due: number;
  order: number;
  left: number;
  lastCall: number;
  cancelled: boolean;
}

interface Owned {
  tasks: Set<Task>;
  /** The time at which the owner was paused, or -1. */
  pausedAt: number;
}

/**
 * Calls that wait for game time. Within a frame they run in the order in which they fall due; what is added during a pass
 * waits for the next frame, so that a step that adds itself again can't hold the frame up.
 */
export class Scheduler {
  private time = 0;
  private order = 0;
  private waiting: Task[] = [];
  private stale = false;
  private readonly owners = new Map<object, Owned>();

  /** `paused` says whether an owner that has no steps yet is paused now. */
  add(step: Step, paused = false): void {
    const owned = this.ownerOf(step.owner, paused);
    this.cancel(step.owner, step.callback);
    this.owners.set(step.owner, owned);
    const task: Task = {
      ...step,
      due: this.time + Math.max(0, step.delay),
      order: this.order++,
      left: step.repeat,
      lastCall: this.time,
      cancelled: false,
    };
    owned.tasks.add(task);
    if (owned.pausedAt < 0) this.waiting.push(task);
  }

  /** Once, on a later frame, without an owner that could pause it. */
  later(callback: () => void, delay = 0): void {
    this.add({ owner: {}, callback, interval: 0, repeat: 0, delay });
  }

  cancel(owner: object, callback: (dt: number) => void): void {
    const owned = this.owners.get(owner);
    if (!owned) return;
    for (const task of owned.tasks) if (task.callback === callback) this.end(owned, task);
  }

  cancelAll(owner: object): void {
    const owned = this.owners.get(owner);
    if (!owned) return;
    for (const task of owned.tasks) task.cancelled = true;
    this.stale = true;
    this.owners.delete(owner);
  }

  clear(): void {
    for (const owner of [...this.owners.keys()]) this.cancelAll(owner);
  }

  /** Stops the owner's time; its steps keep what is left of their waits. */
  pause(owner: object): void {
    const owned = this.owners.get(owner);
    if (owned && owned.pausedAt < 0) {
      owned.pausedAt = this.time;
      this.waiting = this.waiting.filter((task) => task.owner !== owner);
    }
  }

  resume(owner: object): void {
    const owned = this.owners.get(owner);
    if (!owned || owned.pausedAt < 0) return;
    const missed = this.time - owned.pausedAt;
    owned.pausedAt = -1;
    for (const task of owned.tasks) {
      task.due += missed;
      task.lastCall += missed;
      this.waiting.push(task);
    }
  }

  step(dt: number): void {
    this.time += dt;
    const newest = this.order;
    for (;;) {
      const task = this.nextDue(newest);
      if (!task) break;
      this.call(task);
    }
    if (!this.stale) return;
    this.waiting = this.waiting.filter((task) => !task.cancelled);
    this.stale = false;
  }

  /** The owner of each step that is still to come, for tests that look for leaks. */
  get pending(): object[] {
    return [...this.owners.values()].flatMap(({ tasks }) => [...tasks].map(({ owner }) => owner));
  }

  private nextDue(newest: number): Task | undefined {
    let next: Task | undefined;
    for (const task of this.waiting) {
      if (task.cancelled || task.due > this.time + 1e-9 || task.order >= newest) continue;
      if (!next || task.due < next.due || (task.due === next.due && task.order < next.order)) next = task;
    }
    return next;
  }

  private call(task: Task): void {
    const elapsed = (task.interval > 0 ? Math.min(this.time, task.due) : this.time) - task.lastCall;
    task.lastCall += elapsed;
    if (task.left-- <= 0) this.end(this.owners.get(task.owner), task);
    else if (task.interval > 0) task.due += task.interval;
    else {
      task.due = this.time;
      task.order = this.order++;
    }
    task.callback(elapsed);
  }

  private end(owned: Owned | undefined, task: Task): void {
    task.cancelled = true;
    this.stale = true;
    owned?.tasks.delete(task);
    if (owned?.tasks.size === 0 && owned.pausedAt < 0) this.owners.delete(task.owner);
  }

  private ownerOf(owner: object, paused: boolean): Owned {
    let owned = this.owners.get(owner);
    if (!owned) {
      owned = { tasks: new Set(), pausedAt: paused ? this.time : -1 };
      this.owners.set(owner, owned);
    }
    return owned;
  }
}

export const scheduler = new Scheduler();
