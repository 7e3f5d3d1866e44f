import type { Entry, Plate } from "./Plate.ts";
import { areaOf, around, type Placed } from "./Tiles.ts";

/** Frames for which all of a run has rested. What changes every second never gets into one. */
const PATIENCE = 90;
/** Fewer commands are drawn as quickly one by one. */
const LEAST = 4;
/** Clear pixels that a command may add to a run. */
const MOST_WASTE = 40_000;
/** Pixels that are copied in the time that a command takes besides its own. */
const TOLL = 25_000;

type Item = Entry | undefined;

/** Commands that follow each other in a list and rest: whatever moves below or above them, they can be drawn as one picture. */
export class Run implements Placed {
  left = 0;
  top = 0;
  right = 0;
  bottom = 0;
  order = 0;
  /** Made of all that has ever changed in it. */
  mark = 0;
  /** As in the list, undefined where a clip ends. */
  readonly entries: Item[] = [];
  /** What it draws, and how long that takes one by one, in pixels that could be copied meanwhile. */
  private count = 0;
  private effort = 0;

  /** Takes a command, or a clip with all that lies in it: so many of the list. Answers whether it lies near enough. */
  add(list: readonly Item[], at: number, count: number): boolean {
    const { entries } = this;
    const first = list[at]!;
    const edges = entries.length > 0 ? around(this, first) : first;
    if (entries.length > 0 && areaOf(edges) - areaOf(this) - areaOf(first) > MOST_WASTE) return false;
    this.left = edges.left;
    this.top = edges.top;
    this.right = edges.right;
    this.bottom = edges.bottom;
    for (let i = at; i < at + count; i++) {
      const entry = list[i];
      const draws = entry !== undefined && entry.command.kind !== "clip";
      if (draws && !shows(entry)) continue;
      entries.push(entry);
      if (!entry) continue;
      this.order = entry.order;
      this.mark = Math.imul(Math.imul(this.mark, 31) + entry.id, 31) + entry.changedAt;
      if (!draws) continue;
      this.count++;
      this.effort += areaOf(entry) + TOLL;
    }
    return true;
  }

  get isWorthIt(): boolean {
    return this.count >= LEAST && areaOf(this) <= this.effort;
  }
}

const shows = ({ left, top, right, bottom }: Entry): boolean => right > left && bottom > top;

/** The entries of a plate, with a run in the place of those that it holds. */
export function withRuns({ entries, frame }: Plate): (Item | Run)[] {
  const list: (Item | Run)[] = [];
  let run = new Run();
  const end = (): void => {
    if (run.isWorthIt) list.push(run);
    else list.push(...run.entries);
    run = new Run();
  };
  /** How many entries a command takes with all that lies in it, or 0 if not all of them rest. */
  const countResting = (at: number): number => {
    let depth = 0;
    let count = 0;
    do {
      const entry = entries[at + count++];
      if (!entry) depth--;
      else if (entry.film || frame - entry.changedAt < PATIENCE) return 0;
      else if (entry.command.kind === "clip") depth++;
    } while (depth > 0);
    return depth < 0 ? 0 : count;
  };
  let at = 0;
  while (at < entries.length) {
    const entry = entries[at];
    const count = countResting(at);
    if (!entry || count === 0) {
      end();
      list.push(entry);
      at++;
      continue;
    }
    if (shows(entry) && !run.add(entries, at, count)) {
      end();
      run.add(entries, at, count);
    }
    at += count;
  }
  end();
  return list;
}
