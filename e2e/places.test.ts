import { expect } from "vitest";
import { type PlaceName, places, scrollingPiece } from "../sandbox/pictures/scenes.ts";
import { flow } from "./driver/flow.ts";

/** Of 255. The same edge is smoothed a little differently in two pictures. */
const TOLERANCE = 48;

flow("the pieces of every place follow each other without a seam, also from the last to the first", async (world) => {
  const game = await world.open({ page: "drawing" });
  /** Neighbours overlap: in how many pixels the last column but one of the left piece isn't the first of the right. */
  async function breaks(left: string, right: string): Promise<number> {
    const [last, first] = [await game.ask("column", left, -2), await game.ask("column", right, 0)];
    return new Set(last.flatMap((value, index) => (Math.abs(value - first[index]!) > TOLERANCE ? index >> 2 : [])))
      .size;
  }
  for (const place of Object.keys(places) as PlaceName[]) {
    for (const [row, count] of [["top", 2] as const, ["bottom", 4] as const]) {
      const pieces = Array.from({ length: count }, (_, index) => scrollingPiece(place, row, index + 1).svg);
      for (const [index, piece] of pieces.entries())
        expect(await breaks(piece, pieces[(index + 1) % count]!), `${place} ${row} ${index + 1}`).toBeLessThan(3);
      // The measure is sharp enough: a piece doesn't fit itself.
      if (row === "top") expect(await breaks(pieces[0]!, pieces[0]!), place).toBeGreaterThan(3);
    }
  }
});
