import type { PictureCommand } from "../draw/commands.ts";

/** A stretch of the source along one axis, and where it goes in the box; both count from the upper left corner. */
export interface Band {
  from: number;
  size: number;
  to: number;
  toSize: number;
}

/** The grid of a picture that is put together from parts, or shows only in part. A radial fill is no grid and left to the back end. */
export function bandsOf({
  source,
  box,
  slice,
  tiled,
  shift = 0,
  fill,
}: PictureCommand): [columns: Band[], rows: Band[]] {
  if (slice) {
    return [
      stretch(source.width, box.width, slice[0], slice[2]),
      stretch(source.height, box.height, slice[1], slice[3]),
    ];
  }
  if (tiled) {
    return [repeat(source.width, source.width, box.width, shift), repeat(source.height, source.height, box.height, 0)];
  }
  const columns = repeat(source.width, box.width, box.width, shift);
  const rows = part(source.height, box.height, 0, 1);
  if (!fill || fill.kind === "radial") return [columns, rows];
  const from = Math.max(0, Math.min(fill.start, fill.start + fill.range));
  const share = Math.min(1, Math.max(fill.start, fill.start + fill.range)) - from;
  if (fill.kind === "horizontal") return [part(source.width, box.width, from, share), rows];
  return [columns, part(source.height, box.height, 1 - from - share, share)];
}

/** Both borders in their size, or smaller where the box has no room for them, and the middle between them. */
function stretch(source: number, box: number, first: number, last: number): Band[] {
  const shrink = Math.min(1, box / (first + last || 1));
  const [a, b] = [first * shrink, last * shrink];
  return [
    { from: 0, size: first, to: 0, toSize: a },
    { from: first, size: source - first - last, to: a, toSize: box - a - b },
    { from: source - last, size: last, to: box - b, toSize: b },
  ].filter(({ size, toSize }) => size > 0 && toSize > 0);
}

/** The source again and again, `tile` long each time, the first without the share `shift`. */
function repeat(source: number, tile: number, box: number, shift: number): Band[] {
  const bands: Band[] = [];
  for (let start = -shift * tile; start < box && tile > 0; start += tile) {
    const to = Math.max(0, start);
    const toSize = Math.min(box, start + tile) - to;
    bands.push({ from: ((to - start) * source) / tile, size: (toSize * source) / tile, to, toSize });
  }
  return bands;
}

const part = (source: number, box: number, from: number, share: number): Band[] =>
  share > 0 ? [{ from: source * from, size: source * share, to: box * from, toSize: box * share }] : [];
