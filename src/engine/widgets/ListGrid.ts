import type { Size } from "../base/math.ts";

export interface GridShape {
  count: number;
  /** Whether the lines follow each other to the right instead of downwards. */
  horizontal: boolean;
  /** Cells side by side in a line; 0 takes as many as fit. */
  columns: number;
  spacingX: number;
  spacingY: number;
  /** Left, top, right and bottom. */
  padding: readonly [left: number, top: number, right: number, bottom: number];
  cell: Size;
  /** Room across the lines. */
  room: number;
  /** Cells that take more or less of the way than the others. */
  sizes: ReadonlyMap<number, number>;
}

/** Where the cells of a list lie, counted from its beginning along the way and from its left or upper edge across it. */
export class ListGrid {
  readonly perLine: number;
  readonly length: number;
  /** Where each line begins. */
  private readonly starts: number[] = [];
  private readonly firstColumn: number;
  private readonly columnStep: number;

  constructor(readonly shape: GridShape) {
    const { count, horizontal, columns, spacingX, spacingY, padding, cell, room, sizes } = shape;
    const [left, top, right, bottom] = padding;
    const [before, after, near, far] = horizontal ? [left, right, top, bottom] : [top, bottom, left, right];
    const [size, gap, breadth, columnGap] = horizontal
      ? [cell.width, spacingX, cell.height, spacingY]
      : [cell.height, spacingY, cell.width, spacingX];
    const free = room - near - far;
    this.columnStep = breadth + columnGap;
    this.perLine = Math.max(1, columns || Math.floor((free + columnGap + 0.01) / Math.max(1, this.columnStep)));
    this.firstColumn = near + (free - this.perLine * this.columnStep + columnGap) / 2;

    let at = before;
    for (let first = 0; first < count; first += this.perLine) {
      this.starts.push(at);
      at += sizes.size === 0 ? size : this.lineSize(first, size);
      at += gap;
    }
    this.length = count > 0 ? at - gap + after : 0;
  }

  startOf(index: number): number {
    return this.starts[Math.floor(index / this.perLine)] ?? 0;
  }
  columnOf(index: number): number {
    return this.firstColumn + (index % this.perLine) * this.columnStep;
  }

  /** The cells that show between two places along the way: from the first up to, but without, the second. */
  between(from: number, to: number): [first: number, end: number] {
    const line = Math.max(0, this.linesBefore(from) - 1);
    return [line * this.perLine, Math.min(this.shape.count, this.linesBefore(to) * this.perLine)];
  }

  /** How many lines begin before that place. */
  private linesBefore(place: number): number {
    let low = 0;
    let high = this.starts.length;
    while (low < high) {
      const middle = (low + high) >> 1;
      if (this.starts[middle]! < place) low = middle + 1;
      else high = middle;
    }
    return low;
  }

  private lineSize(first: number, usual: number): number {
    let most = 0;
    for (let i = first; i < Math.min(first + this.perLine, this.shape.count); i++) {
      most = Math.max(most, this.shape.sizes.get(i) ?? usual);
    }
    return most;
  }
}
