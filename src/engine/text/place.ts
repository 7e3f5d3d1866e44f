import type { Rect } from "../base/math.ts";
import type { Line, Run, Segment } from "./lines.ts";

export interface Alignment {
  horizontal: "left" | "center" | "right";
  vertical: "top" | "center" | "bottom";
}

/** Height of a line without one of its own, as a multiple of its largest font size. */
const LINE_HEIGHT = 1.3;
/** How far below a line's middle its letters stand, so that the eye sees them centred. */
const BASELINE = 0.365;

export interface PlacedLine<R extends Run> {
  line: Line<R>;
  height: number;
  /** The largest font size of the line. */
  size: number;
}

export function measureLines<R extends Run>(
  lines: readonly Line<R>[],
  lineHeight: number,
  fontSize: number,
): { lines: PlacedLine<R>[]; width: number; height: number } {
  let width = 0;
  let height = 0;
  const measured = lines.map((line) => {
    const size = line.segments.reduce((most, { run }) => Math.max(most, run.style.size), 0) || fontSize;
    const own = { line, size, height: lineHeight || size * LINE_HEIGHT };
    width = Math.max(width, line.width);
    height += own.height;
    return own;
  });
  return { lines: measured, width, height };
}

/** Goes through all segments with the left end of each and the baseline of its line. */
export function placeLines<R extends Run>(
  lines: readonly PlacedLine<R>[],
  box: Rect,
  align: Alignment,
  visit: (segment: Segment<R>, x: number, baseline: number, line: PlacedLine<R>) => void,
): void {
  const height = lines.reduce((sum, line) => sum + line.height, 0);
  const above = { top: 0, center: 0.5, bottom: 1 }[align.vertical];
  const before = { left: 0, center: 0.5, right: 1 }[align.horizontal];
  let top = box.y + box.height - (box.height - height) * above;
  for (const placed of lines) {
    const baseline = top - placed.height / 2 - placed.size * BASELINE;
    const left = box.x + (box.width - placed.line.width) * before;
    for (const segment of placed.line.segments) visit(segment, left + segment.x, baseline, placed);
    top -= placed.height;
  }
}
