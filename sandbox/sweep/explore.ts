import { failureOf } from "../tour/Outing.ts";
import { openWindows } from "../tour/screen.ts";
import type { Stop } from "../tour/stop.ts";
import { type Trail, Way } from "./Way.ts";

/** A request that a stop's window sends, or the way there. */
export interface Asked {
  readonly command: number;
  /** The taps that lead to it from the stop's window. */
  readonly trail: Trail;
  /** All taps before and with it, since some of them may be needed. */
  readonly taps: Trail;
  /** The window from which it goes out, or none for the main screen. */
  readonly from: string;
}

/** One that has changed something on the server. */
export interface Change extends Omit<Asked, "from"> {
  /** It orders something for money. */
  readonly pays: boolean;
  /** The stop's window still shows when it has been made, and so shows what comes of it. */
  readonly isSeen: boolean;
}

export interface Explored {
  readonly asked: readonly Asked[];
  readonly changes: readonly Change[];
  readonly failure?: string;
}

/** Often a tap leads to another place, or leaves nothing for the others. */
const WAYS = 3;

/** Taps at all that can be tapped at a stop, in a new world as long as something is left. */
export async function explore(stop: Stop): Promise<Explored> {
  const all: { asked: Asked[]; changes: Change[] } = { asked: [], changes: [] };
  const done = new Map<string, number>();
  for (let ways = 0; ways < WAYS; ways++) {
    const { asked, changes, failure, left } = await exploreOnce(stop, done);
    all.asked.push(...asked);
    all.changes.push(...changes);
    if (failure) return { ...all, failure };
    if (left <= 0) break;
  }
  return all;
}

async function exploreOnce(stop: Stop, done: Map<string, number>): Promise<Explored & { readonly left: number }> {
  const asked: Asked[] = [];
  const changes: Change[] = [];
  let trail: Trail = [];
  let ordered = 0;
  const way = new Way(
    stop,
    (command) => {
      const pays = way.orders.length > ordered;
      ordered = way.orders.length;
      const isSeen = openWindows().some(({ name }) => name === stop.window);
      changes.push({ command, trail, taps: [...way.taps], pays, isSeen });
    },
    done,
  );
  way.onRequest = (command) => {
    asked.push({ command, trail, taps: [...way.taps], from: way.top?.name ?? "" });
    return undefined;
  };
  try {
    await way.outing.arrive();
    for await (const next of way.explore()) trail = next;
    return { asked, changes, left: way.left };
  } catch (error) {
    return { asked, changes, failure: failureOf(error), left: 0 };
  } finally {
    way.outing.end();
  }
}
