import { afterAll, expect, test } from "vitest";
import { closeBrowser, Game } from "./game.ts";

afterAll(closeBrowser);

test("the sample window scrolls, searches and filters", async () => {
  const game = await Game.open("?scene=sample");
  await game.picture("sample");
  const first = await game.text("nameLabel");

  await game.drag("luggage", 0, -400);
  expect(await game.text("nameLabel")).not.toBe(first);
  await game.picture("sample-scrolled");

  await game.tap("searchBox");
  await game.page.keyboard.type("post");
  await game.page.keyboard.press("Enter");
  expect(await game.text("nameLabel")).toBe("Slow Post 信件");
  await game.tap("rareToggle");
  expect(await game.text("countLabel", 0)).toBe("行李 0/1000");
  await game.picture("sample-empty");
  expect([game.errors, await game.logs()]).toEqual([[], []]);
  await game.close();
});

test("a wide page shows the game in a frame of 9:16, in the screen's own pixels", async () => {
  const game = await Game.open("?scene=sample", { viewport: { width: 1200, height: 800 }, deviceScaleFactor: 2 });
  const frame = async () => {
    const canvas = game.page.locator("canvas");
    const box = (await canvas.boundingBox())!;
    return [box.x, box.width, box.height, await canvas.getAttribute("width")];
  };
  expect(await frame()).toEqual([375, 450, 800, "900"]);
  await game.picture("wide");
  await game.page.setViewportSize({ width: 360, height: 800 });
  expect(await frame()).toEqual([0, 360, 800, "720"]);
  await game.tap("rareToggle");
  await game.picture("narrow");
  await game.close();
});
