import { identity, type Matrix, multiply } from "../../base/math.ts";
import type { Edges, Lens } from "../Lens.ts";
import type { Entry } from "../Plate.ts";
import type { Atlas } from "./Atlas.ts";
import type { Batch, MaskInForce } from "./Batch.ts";
import type { GlShapes } from "./GlShapes.ts";
import { MOST_MASKS } from "./Program.ts";
import type { Stamp } from "./Stamp.ts";

const NOWHERE: Edges = { left: 0, top: 0, right: 0, bottom: 0 };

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
  seen: Edges = NOWHERE;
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

  /** What is drawn next lies in a clip, or in the box of a camera's picture. */
  push(entry: Entry, lens: Lens): void {
    this.levels.push(this.narrow(this.levels[this.levels.length - 1]!, entry, lens));
  }

  pop(): void {
    this.levels.pop();
  }

  private narrow(outer: Level, entry: Entry, lens: Lens): Level {
    const { command, isBox } = entry;
    const isEmpty = entry.right <= entry.left || entry.bottom <= entry.top;
    if (command.kind !== "clip" || isBox || isEmpty) return { edges: entry, masks: outer.masks };
    const { matrix, inverted } = command;
    const stamp = this.shapes.stampOf(command, lens);
    this.batch.enter(lens, matrix);
    const toMask = toShares(this.batch.matrix, stamp);
    // An outline scaled to nothing holds nothing.
    if (!toMask) return inverted ? outer : { edges: NOWHERE, masks: outer.masks };
    return { edges: entry, masks: [...outer.masks, { stamp, toMask, inverted }].slice(-MOST_MASKS) };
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
