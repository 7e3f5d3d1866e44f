/*
 * Drives the sample page through real browser input: dragging, typing, key events and a change of
 * the page's size. Each flow opens a page of its own and compares what labels, the input field or
 * the canvas show afterwards.
 */
import { expect } from "vitest";
import { flow } from "./driver/flow.ts";

flow("the sample window scrolls, searches and filters", async (world) => {
  const game = await world.open({ page: "sample" });
  const first = await game.text("nameLabel");
  await game.drag("luggage", 0, -400);
  expect(await game.text("nameLabel")).not.toBe(first);

  await game.type("searchBox", "post");
  expect(await game.text("nameLabel")).toBe("Slow Post 信件");
  await game.tap("rareToggle");
  // The search still holds while the toggle is on, so the two filters together leave nothing.
  expect(await game.text("countLabel")).toBe("行李 0/1000");
});

flow("the Enter that ends an input method's word leaves the text field open", async (world) => {
  const game = await world.open({ page: "sample" });
  await game.tap("searchBox");
  const field = game.page.locator("input");
  // Browsers report 229 for a key that an input method takes for itself, and 13 for a plain Enter.
  // Only the second may remove the field, so the order matters.
  for (const [keyCode, left] of [
    [229, 1],
    [13, 0],
  ]) {
    await field.dispatchEvent("keydown", { key: "Enter", keyCode });
    expect(await field.count()).toBe(left);
  }
});

flow("a wide page shows the game in a frame of 9:16, in the screen's own pixels", async (world) => {
  const browser = { viewport: { width: 1200, height: 800 }, deviceScaleFactor: 2 };
  const game = await world.open({ page: "sample", browser });
  const frame = async () => {
    const canvas = game.page.locator("canvas");
    const box = (await canvas.boundingBox())!;
    return [box.x, box.width, box.height, await canvas.getAttribute("width")];
  };
  // 800 high at 9:16 is 450 wide, centred at (1200 - 450) / 2 = 375, with 450 * 2 = 900 pixels
  // across.
  expect(await frame()).toEqual([375, 450, 800, "900"]);
  await game.picture("wide");
  await game.page.setViewportSize({ width: 360, height: 800 });
  // The canvas keeps the last picture, with its pixels, until there is another.
  await expect.poll(frame).toEqual([0, 360, 800, "900"]);
  await game.tap("rareToggle");
  expect(await game.text("countLabel")).not.toBe("行李 1000/1000");
  await game.picture("narrow");
  // The tap has led to a new picture, so the canvas now has the pixels of its new size: 360 * 2 =
  // 720.
  expect(await frame()).toEqual([0, 360, 800, "720"]);
});
