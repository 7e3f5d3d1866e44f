/*
 * Drags a bomb into the shaft and counts the bombs left in the server's backpack, then starts the
 * automatic digging by way of an ad and waits for its rewards.
 */
import { expect } from "vitest";
import { BOMB } from "../sandbox/features/home/rows/mine.ts";
import { VETERAN } from "../sandbox/server/index.ts";
import { flow } from "./driver/flow.ts";

flow("a bomb is dragged into the shaft, and goes off where the mouse lets go; a watched ad digs on", async (world) => {
  const game = await world.enter(VETERAN);
  const bombs = (): bigint => world.server.prepare(VETERAN).backpack.count(BOMB);
  await game.tap("menuBtnItemHome");
  await game.tap("Funtion1");
  const before = bombs();
  const [from, to] = [await game.ask("reach", "clickBtn[0]"), await game.ask("reach", "click[14]")];
  // The drag takes a distance, not a target, hence the difference between the two points.
  await game.drag("clickBtn[0]", to.x - from.x, to.y - from.y);
  expect(bombs()).toBe(before - 1n);

  await game.wait(2);
  await game.tap("MiningView/autoBtn");
  await game.tap("MiningAutoView/adBtn");
  await game.until("SampleAdView");
  await game.until("MiningAutoRewardsView");
  expect(await game.windows()).not.toContain("MiningAutoView");
});
