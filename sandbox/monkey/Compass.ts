import type { Vec2 } from "../../src/engine/base/math.ts";
import { director } from "../../src/engine/core/Director.ts";
import { UIController } from "../../src/framework/mvc/UIController.ts";
import type { Generator } from "../../src/framework/random/RandomManager.ts";
import { countsOf, raise } from "../testkit/framework.ts";
import { closes, pick, targets } from "../tour/randomTaps.ts";
import { nameOf, openWindows, shownIn, spotOf } from "../tour/screen.ts";
import type { Stop } from "../tour/stop.ts";

/** So much rarer than its like is a tap that leaves the window. */
const STAYING = 0.1;

/** Steers the random taps towards what they have seen least. */
export class Compass {
  /** The random taps that each window or page has been open for. */
  readonly seen = new Map<string, number>();
  private readonly aimedAt = new Map<string, number>();
  private readonly tried = new Map<string, number>();
  private readonly ways = new Map<string, string[][]>();

  /** The tour knows ways to the windows. Only their taps count here: nothing is opened by code. */
  constructor(
    stops: readonly Stop[],
    private readonly random: Generator,
  ) {
    for (const { window, way = [], from, page } of stops) {
      const taps = way.filter((step) => typeof step === "string");
      if (taps.length > 0 && !from && !page) this.ways.set(window, [...(this.ways.get(window) ?? []), taps]);
    }
  }

  /** A spot that a finger reaches; the less often its target was tapped, the likelier. The rows of a list share one chance. */
  aim(): Vec2 | undefined {
    const views = shownIn(director.scene).flatMap((node) => node.getComponent(UIController)?.constructor ?? []);
    const names = views.flatMap((kind) => (kind as typeof UIController).View?.NAME ?? []);
    for (const name of new Set([...names, ...openWindows().map(({ name }) => name)])) raise(this.seen, name);
    const all = targets().map((node) => ({ node, name: nameOf(node) }));
    const alike = countsOf(all.map(({ name }) => name));
    const weightOf = (name: string): number =>
      (closes(name) ? STAYING : 1) / Math.sqrt(alike.get(name)! * (1 + (this.aimedAt.get(name) ?? 0)));
    for (const { node, name } of this.drawn(all, ({ name }) => weightOf(name))) {
      const spot = spotOf(node);
      if (!spot) continue;
      raise(this.aimedAt, name);
      return spot;
    }
  }

  /** The taps from the main screen towards a window that has been seen little. One that stays out of reach is tried ever less. */
  errand(): readonly string[] {
    const weightOf = (window: string): number =>
      (1 + (this.seen.get(window) ?? 0) + 2 * (this.tried.get(window) ?? 0)) ** -2;
    const [window] = this.drawn([...this.ways.keys()], weightOf);
    if (!window) return [];
    raise(this.tried, window);
    return pick(this.ways.get(window)!, this.random);
  }

  /** All in a random order, the heavy ones rather first. */
  private drawn<T>(list: readonly T[], weightOf: (entry: T) => number): T[] {
    return list
      .map((entry) => ({ entry, rank: -Math.log(1 - this.random()) / weightOf(entry) }))
      .sort((a, b) => a.rank - b.rank)
      .map(({ entry }) => entry);
  }
}
