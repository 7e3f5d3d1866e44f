import type { Entry, Plate } from "./Plate.ts";
import { areaOf, around, type Placed } from "./Tiles.ts";

/** Frames for which all of a run has rested. What changes every second never gets into one. */
const PATIENCE = 90;
/** Fewer commands are drawn as quickly one by one. */
const LEAST = 4;
/** Clear pixels that a command may add to a run. */
const MOST_WASTE = 40_000;
/** Pixels for each command of a run. Copying more takes as long as drawing them one by one. */
const MOST_PIXELS = 25_000;

/** Commands that follow each other in a list and rest: whatever moves below or above them, they can be drawn as one picture. */
export class Run implements Placed {
  left = 0;
  top = 0;
  right = 0;
  bottom = 0;
  order = 0;
  /** Made of all that has ever changed in it. */
  mark = 0;
  readonly entries: Entry[] = [];

  /** Answers whether the command lies near enough. */
  add(entry: Entry): boolean {
    const { entries } = this;
    const edges = entries.length > 0 ? around(this, entry) : entry;
    if (entries.length > 0 && areaOf(edges) - areaOf(this) - areaOf(entry) > MOST_WASTE) return false;
    this.left = edges.left;
    this.top = edges.top;
    this.right = edges.right;
    this.bottom = edges.bottom;
    this.order = entry.order;
    this.mark = Math.imul(Math.imul(this.mark, 31) + entry.id, 31) + entry.changedAt;
    entries.push(entry);
    return true;
  }

  get isWorthIt(): boolean {
    const { length } = this.entries;
    return length >= LEAST && areaOf(this) <= length * MOST_PIXELS;
  }
}

/** The entries of a plate, with a run in the place of those that it holds. */
export function withRuns({ entries, frame }: Plate): (Entry | Run | undefined)[] {
  const list: (Entry | Run | undefined)[] = [];
  let run = new Run();
  const end = (): void => {
    if (run.isWorthIt) list.push(run);
    else list.push(...run.entries);
    run = new Run();
  };
  for (const entry of entries) {
    if (!entry || entry.command.kind === "clip" || entry.film || frame - entry.changedAt < PATIENCE) {
      end();
      list.push(entry);
    } else if (entry.right > entry.left && entry.bottom > entry.top && !run.add(entry)) {
      end();
      run.add(entry);
    }
  }
  end();
  return list;
}
