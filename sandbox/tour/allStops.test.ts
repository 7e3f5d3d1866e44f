/*
 * Loads the stops, then each game source whose text contains `proxyOf(`, and expects no loaded
 * window id to be left without a stop.
 */
import { readFileSync } from "node:fs";
import { expect, test } from "vitest";
import { loadStops, windowsWithoutStop } from "./allStops.ts";

const sources = import.meta.glob(["../../src/**/*.ts", "!**/*.test.ts"]);

test("every window is a stop of the tour, also one that nothing opens", { timeout: 120_000 }, async () => {
  await loadStops();
  for (const [path, load] of Object.entries(sources)) {
    if (readFileSync(new URL(path, import.meta.url), "utf8").includes("proxyOf(")) await load();
  }
  expect(windowsWithoutStop()).toEqual([]);
});
