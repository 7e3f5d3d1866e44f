import { afterAll, expect, test } from "vitest";
import type { TestAccess } from "../src/engine/web/testAccessTypes.ts";
import { enterGame } from "./enter.ts";
import { closeBrowser, type Game, order } from "./game.ts";

afterAll(closeBrowser);

// What the functions below find in the page, where they run.
declare const game: TestAccess;

const announceBomb = (): Promise<void> => order({ push: { command: "36-50", message: { value: true } } });

/** It never stands still, so the tap goes where it is now. */
async function catchBomb({ page }: Game): Promise<void> {
  await page.waitForFunction(() => (game.find("FlyBombNode", 0)?.x ?? 720) < 560);
  await page.screenshot({ path: "dist/screenshots/ad-bomb.png" });
  const { x, y } = (await page.evaluate(() => game.find("FlyBombNode", 0)))!;
  await page.mouse.click(x, y, { delay: 40 });
}

test("a bomb is caught, and pays its diamonds for an ad", async () => {
  const player = await enterGame("flow-ads");
  await announceBomb();
  await catchBomb(player);
  await player.picture("ad-bomb-offer");
  await player.tap("AdFlyBombView/sureBtn");
  await player.picture("ad-offer");

  // An ad that is left early pays nothing.
  await player.tap("AdView/sureBtn");
  await player.picture("ad-playing");
  await player.tap("leaveBtn");
  expect(await player.windows()).not.toContain("RewardsView");

  await announceBomb();
  await catchBomb(player);
  await player.tap("AdFlyBombView/sureBtn");
  await player.tap("AdView/sureBtn");
  await player.place("RewardsView");
  await player.picture("ad-reward");
  expect(await player.text("RewardsView/countLabel")).toBe("30");
  expect(player.errors).toEqual([]);
  await player.close();
});
