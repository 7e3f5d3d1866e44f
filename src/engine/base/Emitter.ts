type Callback = (...values: never[]) => void;

interface Listener {
  callback: Callback;
  target: unknown;
  once: boolean;
  removed: boolean;
}

/**
 * Listeners by event name. A listener added while an event is under way hears the next one; one removed is not called
 * any more, not even by the event under way.
 */
export class Emitter {
  private readonly lists = new Map<string, Listener[]>();

  on(event: string, callback: Callback, target?: unknown, once = false): void {
    const list = this.lists.get(event);
    if (list?.some((entry) => entry.callback === callback && entry.target === target)) return;
    const entry = { callback, target, once, removed: false };
    // A new array for every change: an event under way keeps walking the old one.
    this.lists.set(event, list ? [...list, entry] : [entry]);
  }

  once(event: string, callback: Callback, target?: unknown): void {
    this.on(event, callback, target, true);
  }

  off(event: string, callback?: Callback, target?: unknown): void {
    this.drop(event, (entry) => !callback || (entry.callback === callback && entry.target === target));
  }

  /** Removes everything that this target listens to. */
  offTarget(target: unknown): void {
    for (const event of [...this.lists.keys()]) this.drop(event, (entry) => entry.target === target);
  }

  has(event: string): boolean {
    return this.lists.has(event);
  }

  emit(event: string, ...values: unknown[]): void {
    const list = this.lists.get(event);
    if (!list) return;
    for (const entry of list) {
      if (entry.removed) continue;
      if (entry.once) this.drop(event, (other) => other === entry);
      (entry.callback as (...args: unknown[]) => void).apply(entry.target, values);
    }
  }

  /** How many listeners there are, for tests that look for leaks. */
  get size(): number {
    let count = 0;
    for (const list of this.lists.values()) count += list.length;
    return count;
  }

  private drop(event: string, matches: (entry: Listener) => boolean): void {
    const list = this.lists.get(event);
    if (!list) return;
    const kept = list.filter((entry) => {
      const goes = matches(entry);
      if (goes) entry.removed = true;
      return !goes;
    });
    if (kept.length > 0) this.lists.set(event, kept);
    else this.lists.delete(event);
  }
}
