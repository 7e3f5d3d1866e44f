/** The theme's pieces by name: what windows are put together from. Sizes and slices are in design units. */
import { controls } from "./theme/controls.ts";
import { frames } from "./theme/frames.ts";
import type { DrawnPiece, Slice } from "./theme/piece.ts";
import { verge } from "./theme/verge.ts";

export interface Piece {
  path: string;
  width: number;
  height: number;
  /** Left, top, right and bottom margins that don't stretch; a piece without them keeps its shape. */
  slice?: Slice;
}

export const drawnPieces = { ...frames, ...controls, verge } satisfies Record<string, DrawnPiece>;

export type PieceName = keyof typeof drawnPieces;

export const pieces = Object.fromEntries(
  Object.entries<DrawnPiece>(drawnPieces).map(([name, { width, height, slice }]) => [
    name,
    { path: `ui/${name}`, width, height, ...(slice && { slice }) },
  ]),
) as Record<PieceName, Piece>;
