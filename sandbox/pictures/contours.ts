/** Splits the path of a one-coloured icon into its closed outlines, so that each can be painted on its own. */
import { type Step, stepsOf } from "./pathData.ts";

export type Point = readonly [x: number, y: number];

export interface Contour {
  /** Path data that stands on its own. */
  d: string;
  area: number;
  /** Outlines inside this one: its holes. */
  holes: Contour[];
}

/** The parts of an icon: outlines that lie in no other, and islands within holes. The largest comes first. */
export function contoursOf(d: string): Contour[] {
  const outlines = trace(d).map(({ steps, points }) => ({
    // An icon has 512 units, so that a tenth is enough.
    d: steps.map(({ kind, values }) => kind + values.map((value) => Math.round(10 * value) / 10).join(" ")).join(""),
    points,
    area: Math.abs(area(points)),
    holes: [] as Contour[],
  }));
  outlines.sort((a, b) => b.area - a.area);
  const parts: Contour[] = [];
  for (const [index, outline] of outlines.entries()) {
    const around = outlines.slice(0, index).filter((other) => contains(other.points, outline.points));
    if (around.length % 2) around.at(-1)!.holes.push(outline);
    else parts.push(outline);
  }
  return parts;
}

function area(points: readonly Point[]): number {
  let sum = 0;
  for (let i = 0, j = points.length - 1; i < points.length; j = i++) {
    sum += points[j]![0] * points[i]![1] - points[i]![0] * points[j]![1];
  }
  return sum / 2;
}

/** Asks several points, since outlines of one icon often touch each other. */
function contains(outer: readonly Point[], inner: readonly Point[]): boolean {
  const asked = [0, 0.2, 0.4, 0.6, 0.8].map((share) => inner[Math.floor(share * inner.length)]!);
  return asked.filter((point) => isInside(outer, point)).length >= 3;
}

export function isInside(outline: readonly Point[], [x, y]: Point): boolean {
  let inside = false;
  for (let i = 0, j = outline.length - 1; i < outline.length; j = i++) {
    const [ax, ay] = outline[i]!;
    const [bx, by] = outline[j]!;
    if (ay > y !== by > y && x < ((bx - ax) * (y - ay)) / (by - ay) + ax) inside = !inside;
  }
  return inside;
}

export const outlinesOfPath = (d: string): readonly (readonly Point[])[] => trace(d).map(({ points }) => points);

/** Points along a path, corners included. */
export const pointsOf = (d: string): readonly Point[] => trace(d).flatMap(({ points }) => points);

/** Follows the path and keeps the steps of every outline, and points along it. */
function trace(d: string): { steps: Step[]; points: Point[] }[] {
  const outlines: { steps: Step[]; points: Point[] }[] = [];
  for (const step of stepsOf(d)) {
    const { kind, values } = step;
    if (kind === "M") outlines.push({ steps: [], points: [] });
    const outline = outlines.at(-1);
    if (!outline) return [];
    outline.steps.push(step);
    if (kind === "Z") continue;
    const to: Point = [values.at(-2)!, values.at(-1)!];
    const from = outline.points.at(-1) ?? to;
    const [a, b, c, d, e] = values as [number, number, number, number, number];
    if (kind === "A") outline.points.push(...arc(from, a, b, c, d !== e, d !== 0, to));
    else if (kind === "C") outline.points.push(...curve(from, [a, b], [c, d], to));
    else if (kind === "Q") outline.points.push(...curve(from, [a, b], [a, b], to));
    else outline.points.push(to);
  }
  return outlines;
}

function curve(from: Point, first: Point, second: Point, to: Point): Point[] {
  return [0.25, 0.5, 0.75, 1].map((t) => {
    const at = (axis: 0 | 1) =>
      (1 - t) ** 3 * from[axis] +
      3 * (1 - t) ** 2 * t * first[axis] +
      3 * (1 - t) * t * t * second[axis] +
      t ** 3 * to[axis];
    return [at(0), at(1)];
  });
}

/** Points of an elliptic arc; `leftOfChord` tells on which side of the line between its ends the centre lies. */
function arc(from: Point, rx: number, ry: number, degrees: number, leftOfChord: boolean, large: boolean, to: Point) {
  if (!rx || !ry) return [to];
  const turn = (degrees * Math.PI) / 180;
  const [cos, sin] = [Math.cos(turn), Math.sin(turn)];
  const flat = ([x, y]: Point): Point => [(x * cos + y * sin) / rx, (y * cos - x * sin) / ry];
  const [a, b] = [flat(from), flat(to)];
  const half = Math.hypot(b[0] - a[0], b[1] - a[1]) / 2;
  if (!half) return [to];
  const radius = Math.max(1, half);
  const distance = (Math.sqrt(radius * radius - half * half) / (2 * half)) * (leftOfChord ? 1 : -1);
  const centre: Point = [(a[0] + b[0]) / 2 - (b[1] - a[1]) * distance, (a[1] + b[1]) / 2 + (b[0] - a[0]) * distance];
  const startAngle = Math.atan2(a[1] - centre[1], a[0] - centre[0]);
  let sweep = Math.atan2(b[1] - centre[1], b[0] - centre[0]) - startAngle;
  const clockwise = leftOfChord !== large;
  if (clockwise && sweep < 0) sweep += 2 * Math.PI;
  if (!clockwise && sweep > 0) sweep -= 2 * Math.PI;
  return Array.from({ length: 8 }, (_, index): Point => {
    const angle = startAngle + (sweep * (index + 1)) / 8;
    const [x, y] = [(centre[0] + radius * Math.cos(angle)) * rx, (centre[1] + radius * Math.sin(angle)) * ry];
    return [x * cos - y * sin, x * sin + y * cos];
  });
}
