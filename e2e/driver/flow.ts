import { expect, test } from "vitest";
import { World } from "./World.ts";

/** A test that plays the minified game in Chromium. */
export function flow(name: string, play: (world: World) => Promise<void>): void {
  test(name, async ({ onTestFinished, task }) => {
    const world = new World();
    // Also after a time-out, when `play` never returns.
    onTestFinished(async () => {
      const failed = task.result?.state === "fail" ? name.replace(/\W+/g, "-").slice(0, 40) : undefined;
      expect(await world.end(failed), "complaints").toEqual([]);
    });
    await play(world);
  });
}
