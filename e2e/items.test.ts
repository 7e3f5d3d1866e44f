/*
 * Taps a currency counter for its explanation, then gains something and reads another counter
 * before and after.
 */
import { expect } from "vitest";
import { flow } from "./driver/flow.ts";

flow("counters explain their item, and follow a gain", async (world) => {
  world.complaints.expect(/该数据999999/);
  const game = await world.open({ page: "items", language: "en" });
  await game.tap("Currency2Item[1]");
  expect(await game.text("titleLabel")).toBe("Star diamond");
  await game.closePopUps();
  expect(await game.text("coins/currencyLabel")).toBe("1280K");
  await game.tap("gainBtn");
  await game.until("RewardsView");
  // Up by 1.5K from the 1280K read above.
  expect(await game.text("coins/currencyLabel")).toBe("1281.5K");
});
