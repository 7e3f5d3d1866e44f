import { afterAll, expect, test } from "vitest";
import { closeBrowser, Game } from "./game.ts";

afterAll(closeBrowser);

/** Opens a window of rewards, keeps its picture once everything has arrived, and closes it beside its board. */
async function look(game: Game, opener: string, window: string, picture: string): Promise<void> {
  await game.tap(opener);
  await game.place(window);
  await game.page.waitForTimeout(1200);
  await game.picture(`items-${picture}`);
  await game.page.mouse.click(20, 1200, { delay: 40 });
  await game.settle();
  expect(await game.windows()).not.toContain(window);
}

async function pass(game: Game, language: string, name: string): Promise<void> {
  await look(game, "fewBtn", "RewardsView", `few-${language}`);
  await look(game, "prizeBtn", "RewardsView", `prize-${language}`);
  await look(game, "notYetBtn", "CommonRewardView", `preview-${language}`);
  await game.tap("Currency2Item", 1);
  expect(await game.text("titleLabel")).toBe(name);
  await game.picture(`items-details-${language}`);
  await game.page.mouse.click(20, 1200, { delay: 40 });
}

test("items explain themselves, rewards are shown, and counters follow, in Chinese and English", async () => {
  const game = await Game.open("?scene=items");
  await game.tap("items/PropItem#", 4);
  await game.place("titleLabel");
  await game.picture("items");
  await game.page.mouse.click(20, 1200, { delay: 40 });
  await pass(game, "cn", "星钻");
  expect(await game.text("coins/currencyLabel")).toBe("1280K");
  await look(game, "gainBtn", "RewardsView", "gain");
  expect(await game.text("coins/currencyLabel")).toBe("1281.5K");
  await game.tap("languageBtn");
  await game.tap("Language_2");
  await game.tap("BtnClose");
  await pass(game, "en", "Star diamond");
  const failures = (await game.logs()).filter((line) => /^(?:warn|error) /.test(line));
  expect([game.errors, failures]).toEqual([[], []]);
  await game.close();
});
