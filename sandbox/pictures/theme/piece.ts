import { rect } from "../svg.ts";

/** Distances from the picture's edges to the part that stretches. */
export type Slice = readonly [left: number, top: number, right: number, bottom: number];

export interface DrawnPiece {
  width: number;
  height: number;
  slice?: Slice;
  body: string;
}

export type Box = readonly [x: number, y: number, width: number, height: number, radius: number];

/** Filled boxes one inside the other, each counted from the outer edge: how every framed piece starts. */
export function nested(
  [x, y, width, height, radius]: Box,
  ...layers: readonly [inset: number, fill: string][]
): string {
  return layers
    .map(([inset, fill]) =>
      rect(x + inset, y + inset, width - 2 * inset, height - 2 * inset, Math.max(0, radius - inset), fill),
    )
    .join("");
}

/** A thin line just inside a box. */
export function rim([x, y, width, height, radius]: Box, inset: number, colour: string, thickness: number): string {
  const at = inset + thickness / 2;
  const line = `stroke="${colour}" stroke-width="${thickness}"`;
  return rect(x + at, y + at, width - 2 * at, height - 2 * at, Math.max(0, radius - at), "none", line);
}
