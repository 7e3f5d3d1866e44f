/*
 * Plays one flow in which the server pushes the bomb's command, the page taps through to the ad,
 * and the reward is checked for both endings.
 */
import { expect } from "vitest";
import { push } from "../sandbox/server/index.ts";
import { advertisementCommands } from "../src/net/commands/activities.ts";
import { flow } from "./driver/flow.ts";

flow("a flying bomb is caught, and pays its diamonds for an ad", async (world) => {
  const game = await world.enter("catcher");
  const watchAd = async (): Promise<void> => {
    push(world.server.prepare("catcher"), advertisementCommands[50], { value: true });
    for (const name of ["FlyBombNode", "AdFlyBombView/sureBtn", "AdView/sureBtn"]) await game.tap(name);
  };

  // An ad that is left early pays nothing.
  await watchAd();
  await game.tap("leaveBtn");
  expect(await game.windows()).not.toContain("RewardsView");

  // The helper stops once the ad is started, so this run differs from the first just by not
  // leaving.
  await watchAd();
  expect(await game.text("RewardsView/countLabel")).toBe("30");
});
