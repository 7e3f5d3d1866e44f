import { failureOf } from "../tour/Outing.ts";
import { openWindows } from "../tour/screen.ts";
import type { Stop } from "../tour/stop.ts";
import { type Trail, Way } from "./Way.ts";

/** A request that has changed something on the server. */
export interface Change {
  readonly command: number;
  /** The taps that lead to it from the stop's window. */
  readonly trail: Trail;
  /** All taps before and with it, since some of them may be needed. */
  readonly taps: Trail;
  /** It orders something for money. */
  readonly pays: boolean;
  /** The stop's window still shows when it has been made, and so shows what comes of it. */
  readonly isSeen: boolean;
}

export interface Explored {
  readonly sent: readonly number[];
  readonly changes: readonly Change[];
  readonly failure?: string;
}

/** Often a tap leads to another place, or leaves nothing for the others. */
const WAYS = 3;

/** Taps at all that can be tapped at a stop, in a new world as long as something is left. */
export async function explore(stop: Stop): Promise<Explored> {
  const all: { sent: number[]; changes: Change[] } = { sent: [], changes: [] };
  const done = new Map<string, number>();
  for (let ways = 0; ways < WAYS; ways++) {
    const { sent, changes, failure, left } = await exploreOnce(stop, done);
    all.sent.push(...sent);
    all.changes.push(...changes);
    if (failure) return { ...all, failure };
    if (left <= 0) break;
  }
  return all;
}

async function exploreOnce(stop: Stop, done: Map<string, number>): Promise<Explored & { readonly left: number }> {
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
  try {
    await way.outing.arrive();
    for await (const next of way.explore()) trail = next;
    return { sent: way.sent, changes, left: way.left };
  } catch (error) {
    return { sent: way.sent, changes, failure: failureOf(error), left: 0 };
  } finally {
    way.outing.end();
  }
}
