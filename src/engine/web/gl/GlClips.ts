import { identity, type Matrix, multiply } from "../../base/math.ts";
import type { ClipCommand } from "../../draw/commands.ts";
import { type Edges, type Lens, within } from "../Lens.ts";
import type { Atlas } from "./Atlas.ts";
import type { Batch, MaskInForce } from "./Batch.ts";
import type { GlShapes } from "./GlShapes.ts";
import { MOST_MASKS } from "./Program.ts";
import type { Stamp } from "./Stamp.ts";

interface Level {
  readonly edges: Edges;
  readonly masks: readonly (Omit<MaskInForce, "region"> & { readonly stamp: Stamp })[];
}

/**
 * The clips in force. An upright rectangle is the scissors' work; any other outline is a bitmap by which the shader fades what
 * is drawn. Of more such outlines within each other than the shader has room for, the outermost count as their boxes.
 */
export class GlClips {
  /** Nothing outside of these can show. */
  seen: Edges = { left: 0, top: 0, right: 0, bottom: 0 };
  private readonly levels: Level[] = [];
  /** What the batch clips by. */
  private inForce: Level | undefined;

  constructor(
    private readonly batch: Batch,
    private readonly shapes: GlShapes,
    private readonly atlas: Atlas,
  ) {}

  begin({ width, height }: Lens): void {
    this.seen = { left: 0, top: 0, right: width, bottom: height };
    this.levels.length = 0;
    this.levels.push({ edges: this.seen, masks: [] });
    this.inForce = this.levels[0];
  }

  push(command: ClipCommand, lens: Lens): void {
    this.levels.push(this.narrow(this.levels[this.levels.length - 1]!, command, lens));
  }

  pop(): void {
    this.levels.pop();
  }

  private narrow(outer: Level, command: ClipCommand, lens: Lens): Level {
    const { matrix, path, inverted } = command;
    const [only] = path;
    if (
      !inverted &&
      path.length === 1 &&
      only?.step === "rect" &&
      only.radius === 0 &&
      matrix.b === 0 &&
      matrix.c === 0
    ) {
      return { edges: within(outer.edges, lens.edgesOf(matrix, only)), masks: outer.masks };
    }
    const stamp = this.shapes.stampOf(command, lens);
    const edges = inverted ? outer.edges : within(outer.edges, lens.edgesOf(matrix, stamp));
    if (edges.right <= edges.left || edges.bottom <= edges.top) return { edges, masks: outer.masks };
    this.batch.enter(lens, matrix);
    const toMask = toShares(this.batch.matrix, stamp);
    // An outline scaled to nothing holds nothing.
    if (!toMask) return inverted ? outer : { edges: { ...edges, right: edges.left }, masks: outer.masks };
    return { edges, masks: [...outer.masks, { stamp, toMask, inverted }].slice(-MOST_MASKS) };
  }

  /** For what is drawn next. A clip around nothing that shows never comes into force. */
  apply(): void {
    const level = this.levels[this.levels.length - 1]!;
    if (level === this.inForce) return;
    this.inForce = level;
    const { edges, masks } = level;
    this.seen = edges;
    // The masks' atlas has a page for each that can be in force: none of them drives out another.
    this.batch.clip(
      edges,
      masks.map(({ stamp, toMask, inverted }) => ({ region: this.atlas.regionOf(stamp.ticket), toMask, inverted })),
    );
  }
}

/** The way back from pixels to shares of a stamp's box, counted from its upper left corner. */
function toShares(toPixels: Matrix, { x, y, width, height }: Stamp): number[] | undefined {
  const { a, b, c, d, tx, ty } = multiply(identity(), toPixels, {
    a: width,
    b: 0,
    c: 0,
    d: -height,
    tx: x,
    ty: y + height,
  });
  const area = a * d - b * c;
  if (area === 0) return undefined;
  return [d / area, -b / area, 0, -c / area, a / area, 0, (c * ty - d * tx) / area, (b * tx - a * ty) / area, 1];
}
