import { failureOf } from "../tour/Outing.ts";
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
}

export interface Explored {
  readonly sent: readonly number[];
  readonly changes: readonly Change[];
  readonly failure?: string;
}

/** Taps at all that can be tapped at a stop. */
export async function explore(stop: Stop): Promise<Explored> {
  const changes: Change[] = [];
  let trail: Trail = [];
  let ordered = 0;
  const way = new Way(stop, (command) => {
    const pays = way.orders.length > ordered;
    ordered = way.orders.length;
    changes.push({ command, trail, taps: [...way.taps], pays });
  });
  try {
    await way.outing.arrive();
    for await (const next of way.explore()) trail = next;
    return { sent: way.sent, changes };
  } catch (error) {
    return { sent: way.sent, changes, failure: failureOf(error) };
  } finally {
    way.outing.end();
  }
}
