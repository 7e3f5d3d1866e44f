import { copied } from "./copied.ts";

/** Seen from the answer to a command. */
export type When = "before" | "after";

interface Attempt {
  /** What the attempt has reached, with the way back to how it was. */
  readonly undo: Map<object, () => void>;
  /** Messages wait here: of what is undone, nobody has heard. */
  readonly before: (() => void)[];
  readonly after: (() => void)[];
}

/**
 * Makes a change all or nothing. State is copied when an attempt first reaches it, so a rule may take the price, change
 * three parts and refuse in its last line.
 */
export class Journal {
  private readonly attempts: Attempt[] = [];

  get isOpen(): boolean {
    return this.attempts.length > 0;
  }

  /** `answer` is sent between the messages for before and after it. An attempt within another stands or falls with that. */
  attempt<T>(change: () => T, answer?: (result: T) => void): T {
    const attempt = this.begin();
    let result: T;
    try {
      result = change();
    } catch (error) {
      takeBack(attempt);
      throw error;
    } finally {
      this.attempts.pop();
    }
    const outer = this.attempts.at(-1);
    if (outer) {
      for (const [state, undo] of attempt.undo) if (!outer.undo.has(state)) outer.undo.set(state, undo);
      outer.before.push(...attempt.before);
      outer.after.push(...attempt.after);
    } else {
      for (const send of attempt.before) send();
      answer?.(result);
      for (const send of attempt.after) send();
    }
    return result;
  }

  /** Finds out whether a change would be refused, and leaves nothing of it. */
  rehearse(change: () => void): void {
    const attempt = this.begin();
    try {
      change();
    } finally {
      this.attempts.pop();
      takeBack(attempt);
    }
  }

  /** To be called before the fields of this state may change. */
  reach(state: object): void {
    const attempt = this.attempts.at(-1);
    if (!attempt || attempt.undo.has(state)) return;
    const fields = copied(state);
    attempt.undo.set(state, () => {
      for (const name of Object.keys(state)) if (!(name in fields)) Reflect.deleteProperty(state, name);
      Object.assign(state, fields);
    });
  }

  /** Something has come into being; `remove` takes it back. */
  made(thing: object, remove: () => void): void {
    this.attempts.at(-1)?.undo.set(thing, remove);
  }

  send(when: When, send: () => void): void {
    const attempt = this.attempts.at(-1);
    if (attempt) attempt[when].push(send);
    else send();
  }

  private begin(): Attempt {
    const attempt: Attempt = { undo: new Map(), before: [], after: [] };
    this.attempts.push(attempt);
    return attempt;
  }
}

function takeBack({ undo }: Attempt): void {
  for (const step of [...undo.values()].reverse()) step();
}
