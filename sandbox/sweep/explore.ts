import { failureOf } from "../tour/Outing.ts";
import { openWindows } from "../tour/screen.ts";
import type { Stop } from "../tour/stop.ts";
import { isWayIn, type Trail, Way } from "./Way.ts";

/** One that a stop's window sends, or the way there. */
export interface Request {
  readonly command: number;
  /** The taps that lead to it from the stop's window. */
  readonly trail: Trail;
  /** All taps before and with it, since some of them may be needed. */
  readonly taps: Trail;
  /** The window from which it goes out, or none for the main screen. */
  readonly from: string;
  /** If it has changed something on the server. */
  change?: {
    /** It orders something for money. */
    readonly pays: boolean;
    /** The stop's window still shows when it has been made, and so shows what comes of it. */
    readonly isSeen: boolean;
  };
}

/** From there, before the main screen shows. */
export const LOGIN = "login";

export interface Explored {
  readonly requests: readonly Request[];
  readonly failure?: string;
}

/** Often a tap leads to another place, or leaves nothing for the others. */
const WAYS = 3;

/** Taps at all that can be tapped at a stop, in a new world as long as something is left. */
export async function explore(stop: Stop): Promise<Explored> {
  const all: Request[] = [];
  const done = new Map<string, number>();
  for (let ways = 0; ways < WAYS; ways++) {
    const { requests, failure, left } = await exploreOnce(stop, done);
    all.push(...requests);
    if (failure) return { requests: all, failure };
    if (left <= 0) break;
  }
  return { requests: all };
}

async function exploreOnce(stop: Stop, done: Map<string, number>): Promise<Explored & { readonly left: number }> {
  const requests: Request[] = [];
  let trail: Trail = [];
  let ordered = 0;
  const onChange = (): void => {
    const pays = way.orders.length > ordered;
    ordered = way.orders.length;
    const isSeen = openWindows().some(({ name }) => name === stop.window);
    requests.at(-1)!.change = { pays, isSeen };
  };
  const way = new Way(stop, onChange, done);
  if (isWayIn(stop)) way.hear();
  way.onRequest = (command) => {
    const from = way.hasBegun ? (way.top?.name ?? "") : LOGIN;
    requests.push({ command, trail, taps: [...way.taps], from });
    return undefined;
  };
  try {
    await way.outing.arrive();
    for await (const next of way.explore()) trail = next;
    return { requests, left: way.left };
  } catch (error) {
    return { requests, failure: failureOf(error), left: 0 };
  } finally {
    way.outing.end();
  }
}
