import type { Matrix } from "../../base/math.ts";
import type { Lens } from "../Lens.ts";
import { boundsOf, paintShape, type Shape } from "../pathOf.ts";
import type { Ticket } from "./Atlas.ts";

/** A bitmap of a text or a shape, and the box that it fills in the coordinates of its command. */
export interface Stamp {
  readonly ticket: Ticket;
  readonly x: number;
  readonly y: number;
  readonly width: number;
  readonly height: number;
}

/** Clear pixels around a shape. */
const MARGIN = 2;
/** Larger shapes get coarser bitmaps. */
const MOST_PIXELS = 3_000_000;

/** Pixels for each unit of a shape's bitmap: in steps, so that a shape that grows needn't a new one in every frame. */
export function shapeDensity(lens: Lens, matrix: Matrix): number {
  const plain = Math.max(lens.scaleX, lens.scaleY);
  const step = Math.ceil(Math.log2(lens.scaleOf(matrix) / plain / 1.25));
  return plain * 2 ** Math.max(-2, Math.min(3, step));
}

/** Equal shapes share their bitmap. */
export function stampShape(shape: Shape, wanted: number): Stamp {
  const { path, fillColor, strokeColor, lineWidth } = shape;
  const box = boundsOf(path, strokeColor ? lineWidth / 2 : 0);
  const [left, top] = [box.x, box.y + box.height];
  const density = Math.min(wanted, Math.sqrt(MOST_PIXELS / (box.width * box.height)));
  const width = Math.ceil(box.width * density) + 2 * MARGIN;
  const height = Math.ceil(box.height * density) + 2 * MARGIN;
  const paint = (context: CanvasRenderingContext2D): void => {
    context.transform(density, 0, 0, density, MARGIN - left * density, MARGIN + top * density);
    paintShape(context, shape, 1);
  };
  const key = JSON.stringify([density, path, fillColor, strokeColor, lineWidth]);
  return {
    ticket: { plan: { key, width, height, paint }, entry: undefined },
    x: left - MARGIN / density,
    y: top + (MARGIN - height) / density,
    width: width / density,
    height: height / density,
  };
}
