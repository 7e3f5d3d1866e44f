// The whole game with both its sides, and every stop in it.
import "../../src/engine/index.ts";
import "../../src/boot/Main.ts";
import "../../src/features/index.ts";
import "../../src/debug/testers/index.ts";
import "../../src/debug/ads/index.ts";
import { windowIds } from "../../src/framework/window/proxyOf.ts";
import "../features/index.ts";
import { type Stop, stops } from "./stop.ts";

const files = import.meta.glob("../../src/**/*.stops.ts");
/** Each stop's file, below "src". */
const fileOf = new Map<Stop, string>();

export async function loadStops(): Promise<readonly Stop[]> {
  for (const [path, load] of Object.entries(files)) {
    await load();
    for (const added of stops.slice(fileOf.size)) fileOf.set(added, path.replace("../../src/", ""));
  }
  return stops;
}

const isLike = (words: readonly string[], ...texts: string[]): boolean =>
  words.length === 0 || words.some((word) => texts.some((text) => text.toLowerCase().includes(word.toLowerCase())));

/** The stops that have one of the words in their name or in the path of their file; without words, all. */
export const stopsLike = (words: readonly string[]): Stop[] =>
  stops.filter((stop) => isLike(words, stop.name, fileOf.get(stop)!));

/** Of the windows that are loaded. */
export const windowsWithoutStop = (words: readonly string[] = []): string[] =>
  [...windowIds].filter((id) => isLike(words, id) && !stops.some(({ window }) => window === id));

export function stopNamed(name: string): Stop {
  const found = stops.find((stop) => stop.name === name);
  if (!found) throw new Error(`There is no stop "${name}"`);
  return found;
}
