import { afterAll, expect, test } from "vitest";
import { closeBrowser, Game } from "./game.ts";

afterAll(closeBrowser);

test("the canvas tints, greys, fades, clips and stretches", async () => {
  const game = await Game.open("?scene=drawing");
  await game.picture("drawing");
  const white = [255, 255, 255];
  expect(await game.color("tinted")).toEqual([0x33, 0x66, 0xcc]);
  expect((await game.color("half"))[0]).toBeCloseTo(127, -1);
  const [red, green, blue] = await game.color("gray");
  expect([red, green]).toEqual([green, blue]);
  expect(await game.color("inside")).toEqual([0, 0xaa, 0]);
  expect(await game.color("outside")).toEqual(white);
  expect(await game.color("corner")).toEqual(white);
  expect(await game.color("middle")).not.toEqual(white);
  expect([game.errors, await game.logs()]).toEqual([[], []]);
  await game.close();
});

test("every piece of the theme shows", async () => {
  const game = await Game.open("?scene=theme");
  await game.tap("friends");
  await game.picture("theme");
  expect([game.errors, await game.logs()]).toEqual([[], []]);
  await game.close();
});
