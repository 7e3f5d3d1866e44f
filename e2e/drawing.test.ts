/*
 * Checks the drawing in two ways. Single points are read by name and compared with the colours
 * they should have, and whole screenshots are reduced to a list of mean colours, so that two back
 * ends, or one before and after a lost context, can be compared. Screenshots are handed back to
 * the page to be reduced there.
 */
import { readFileSync } from "node:fs";
import { expect } from "vitest";
import { flow } from "./driver/flow.ts";
import type { Game } from "./driver/Game.ts";
import type { World } from "./driver/World.ts";

/** The back ends may put an edge half a pixel apart, so pictures are compared by the mean colours of small squares. */
const SIDE = 12;
/**
 * The most by which one colour channel of a square, out of 255, may differ between back ends.
 */
const TOLERANCE = 24;
/** Browsers dither gradients, by the place that a picture gets in its atlas. */
const DITHER = 1;

/**
 * The query names the back end to draw with, and WebGL also needs a browser that has it.
 */
const open = (world: World, page: string, draw: string): Promise<Game> =>
  world.open({ page, browser: { query: `draw=${draw}`, webGl: draw === "webgl" } });

/**
 * Answers three numbers for each square, row by row; the second of waiting lets the page settle
 * first.
 */
async function mosaic(game: Game, name: string): Promise<number[]> {
  await game.wait(1);
  return game.ask("mosaic", readFileSync(await game.snapshot(name), "base64"), SIDE);
}

/** The squares that differ, by their upper left corners. */
function differences(one: number[], other: number[], tolerance = TOLERANCE): string[] {
  // A row has 60 squares. Index 185, for example, belongs to square 61, which is column 1 of row
  // 1, so it is reported at "12, 12".
  const columns = 720 / SIDE;
  return one.flatMap((value, index) => {
    const square = Math.floor(index / 3);
    const by = Math.abs(value - other[index]!);
    return by > tolerance ? [`${(square % columns) * SIDE}, ${Math.floor(square / columns) * SIDE} by ${by}`] : [];
  });
}

flow("Canvas 2D tints, greys, fades, clips, stretches, fills and films", async (world) => {
  const game = await world.open({ page: "drawing" });
  const white = [255, 255, 255];
  expect(await game.color("tinted")).toEqual([0x33, 0x66, 0xcc]);
  // With a precision of -1 this accepts less than 5 to either side of 127.
  expect((await game.color("half"))[0]).toBeCloseTo(127, -1);
  const [red, green, blue] = await game.color("gray");
  // Both pairs are equal only when all three channels are, which is what makes a colour grey.
  expect([red, green]).toEqual([green, blue]);
  expect(await game.color("inside")).toEqual([0, 0xaa, 0]);
  for (const name of ["outside", "corner", "emptyRight", "emptyAbove", "hole", "nested"])
    expect(await game.color(name), name).toEqual(white);
  for (const name of ["middle", "filledLeft", "filledBelow", "round", "camera"])
    expect(await game.color(name), name).not.toEqual(white);
  expect(Math.max(...(await game.color("rim")))).toBeLessThan(80);
  const middle = await game.color("middle");
  expect(
    Math.max(...(await game.color("field")).map((value, at) => Math.abs(value - middle[at]!))),
  ).toBeLessThanOrEqual(DITHER);
});

flow("WebGL shows what Canvas 2D shows, also after its context and all pixels were lost", async (world) => {
  const [canvas, webGl] = [await open(world, "drawing", "canvas"), await open(world, "drawing", "webgl")];
  expect([await canvas.ask("backEnd"), await webGl.ask("backEnd")]).toEqual(["canvas", "webgl"]);
  const first = await mosaic(webGl, "drawing-webgl");
  expect(differences(await mosaic(canvas, "drawing-canvas"), first)).toEqual([]);
  await webGl.ask("loseContext");
  // Both pictures come from the same back end, so the narrow tolerance will do here.
  expect(differences(await mosaic(webGl, "drawing-webgl-restored"), first, DITHER)).toEqual([]);
});

flow("every piece of the theme shows alike on both back ends", async (world) => {
  const pictures: number[][] = [];
  for (const draw of ["canvas", "webgl"]) {
    const game = await open(world, "theme", draw);
    await game.tap("friends");
    pictures.push(await mosaic(game, `theme-${draw}`));
  }
  expect(differences(pictures[0]!, pictures[1]!)).toEqual([]);
});

flow("WebGL that only the processor plays is left aside", async (world) => {
  // No back end is named in the query, so the page chooses for itself although WebGL is there.
  const game = await world.open({ page: "drawing", browser: { webGl: true } });
  expect(await game.ask("backEnd")).toBe("canvas");
});
