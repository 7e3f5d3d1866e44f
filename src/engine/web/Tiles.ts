import type { Edges } from "./Lens.ts";

/** Squares of 32 pixels: smaller ones would follow the changes more closely, and take longer to keep. */
const BITS = 5;
const SIDE = 1 << BITS;
/** Pixels that take as long to paint as it takes to go through the draw list for another rectangle. */
const MOST_WASTE = 12_000;
/** Pixels of a command that are worth to be left out. */
const LEAST_COVERED = 50_000;
/** A change is painted twice: only the second time is it known to rest, and is put on whole pixels. */
const PAINTINGS = 2;

/** Where a command shows, on whole pixels, and its place in the frame's order, counted from 1. */
export interface Placed extends Edges {
  order: number;
}

/**
 * The pixels of a sheet, in squares: where a change shows that is still to be painted, and which command covers a square, so
 * that nothing below it shows.
 */
export class Tiles {
  private columns = 0;
  private rows = 0;
  private width = 0;
  private height = 0;
  /** By square, the order of the topmost command that covers it; 0 for none. */
  private covers = new Int32Array(0);
  private coversBefore = this.covers;
  /** By square, how often it is still to be painted. */
  private due = new Uint8Array(0);
  private isDue = false;
  private readonly arrived: Placed[] = [];

  begin(width: number, height: number): void {
    if (width !== this.width || height !== this.height) {
      this.width = width;
      this.height = height;
      this.columns = Math.ceil(width / SIDE);
      this.rows = Math.ceil(height / SIDE);
      const count = this.columns * this.rows;
      this.covers = new Int32Array(count);
      this.coversBefore = new Int32Array(count);
      this.due = new Uint8Array(count);
      this.invalidate();
    }
    [this.covers, this.coversBefore] = [this.coversBefore, this.covers];
    this.covers.fill(0);
  }

  invalidate(): void {
    this.due.fill(PAINTINGS);
    this.isDue = true;
  }

  /** Nothing shines through a command between these edges. */
  cover({ left, top, right, bottom }: Edges, order: number): void {
    const { columns } = this;
    const first = Math.ceil(left / SIDE);
    // The last squares may reach beyond the pixels.
    const last = right >= this.width ? columns : Math.floor(right / SIDE);
    const end = bottom >= this.height ? this.rows : Math.floor(bottom / SIDE);
    if (last <= first) return;
    for (let row = Math.ceil(top / SIDE); row < end; row++) {
      this.covers.fill(order, row * columns + first, row * columns + last);
    }
  }

  /** What was here in the frame before has gone or changed. */
  leave(placed: Placed): void {
    this.mark(placed, this.coversBefore);
  }

  /** What is here now is new or has changed. */
  arrive(placed: Placed): void {
    this.arrived.push(placed);
  }

  /** Ends a frame's changes: by now all is known that may cover them. Answers whether there is something to paint. */
  settle(): boolean {
    for (const placed of this.arrived) this.mark(placed, this.covers);
    this.arrived.length = 0;
    return this.isDue;
  }

  /** Whether nothing of a command can be seen between these edges. */
  hides({ left, top, right, bottom, order }: Placed, seen: Edges): boolean {
    const { covers, columns } = this;
    const first = Math.max(left, seen.left) >> BITS;
    const last = (Math.min(right, seen.right) + SIDE - 1) >> BITS;
    const end = (Math.min(bottom, seen.bottom) + SIDE - 1) >> BITS;
    for (let row = Math.max(top, seen.top) >> BITS; row < end; row++) {
      for (let column = first; column < last; column++) if (covers[row * columns + column]! <= order) return false;
    }
    return true;
  }

  /**
   * The rectangles in which a command can be seen between these edges, if it is large and much of it is covered. None where they
   * would overlap: there it would be blended twice.
   */
  gapsOver({ left, top, right, bottom, order }: Placed, seen: Edges): Edges[] | undefined {
    const { covers } = this;
    const edges = {
      left: Math.max(left, seen.left),
      top: Math.max(top, seen.top),
      right: Math.min(right, seen.right),
      bottom: Math.min(bottom, seen.bottom),
    };
    const area = areaOf(edges);
    if (area < LEAST_COVERED) return undefined;
    const gaps = this.rects(edges, (at) => covers[at]! <= order);
    if (gaps.some((gap, index) => gaps.some((other, at) => at < index && meet(gap, other)))) return undefined;
    return area - gaps.reduce((sum, gap) => sum + areaOf(gap), 0) > LEAST_COVERED ? gaps : undefined;
  }

  /** What is to be painted now, in some rectangles. */
  take(): Edges[] {
    const { due, width, height } = this;
    const rects = this.rects({ left: 0, top: 0, right: width, bottom: height }, (at) => due[at]! > 0);
    this.isDue = false;
    for (let at = 0; at < due.length; at++) if (due[at]! > 0 && --due[at]! > 0) this.isDue = true;
    return rects;
  }

  private mark({ left, top, right, bottom, order }: Placed, covers: Int32Array): void {
    const { due, columns } = this;
    const first = left >> BITS;
    const last = (right + SIDE - 1) >> BITS;
    const end = (bottom + SIDE - 1) >> BITS;
    for (let row = top >> BITS; row < end; row++) {
      for (let at = row * columns + first, stop = row * columns + last; at < stop; at++) {
        if (covers[at]! > order) continue;
        due[at] = PAINTINGS;
        this.isDue = true;
      }
    }
  }

  /** Goes through the squares between these edges row by row, and joins the runs of those that are chosen with what is near. */
  private rects({ left, top, right, bottom }: Edges, isChosen: (at: number) => boolean): Edges[] {
    const { columns } = this;
    const rects: Edges[] = [];
    const last = (right + SIDE - 1) >> BITS;
    const end = (bottom + SIDE - 1) >> BITS;
    for (let row = top >> BITS; row < end; row++) {
      for (let column = left >> BITS; column < last; column++) {
        if (!isChosen(row * columns + column)) continue;
        const first = column;
        while (column < last && isChosen(row * columns + column)) column++;
        join(rects, { left: first * SIDE, top: row * SIDE, right: column * SIDE, bottom: (row + 1) * SIDE });
      }
    }
    return rects;
  }
}

/** Adds a rectangle, or makes one of it and those beside it: painting a little more takes less time than another round. */
function join(rects: Edges[], added: Edges): void {
  for (let i = 0; i < rects.length; i++) {
    const union = around(rects[i]!, added);
    if (areaOf(union) - areaOf(rects[i]!) - areaOf(added) > MOST_WASTE) continue;
    rects.splice(i, 1);
    return join(rects, union);
  }
  rects.push(added);
}

const meet = (a: Edges, b: Edges): boolean =>
  a.left < b.right && b.left < a.right && a.top < b.bottom && b.top < a.bottom;

export const areaOf = ({ left, top, right, bottom }: Edges): number => (right - left) * (bottom - top);

export const around = (a: Edges, b: Edges): Edges => ({
  left: Math.min(a.left, b.left),
  top: Math.min(a.top, b.top),
  right: Math.max(a.right, b.right),
  bottom: Math.max(a.bottom, b.bottom),
});
