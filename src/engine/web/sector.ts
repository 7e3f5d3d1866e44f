import type { Size } from "../base/math.ts";
import type { Fill } from "../draw/commands.ts";

const TURN = Math.PI * 2;

/**
 * Where the sector of a radial fill ends: the ways from its centre to the box's edge, counter-clockwise, with one to each corner
 * that it passes. A margin makes the box larger on every side.
 */
export function rimOf({ width, height }: Size, fill: Fill, margin = 0): [x: number, y: number][] {
  const { start, range, centerX, centerY } = fill;
  const [left, right] = [width * centerX + margin, width * (1 - centerX) + margin];
  const [bottom, top] = [height * centerY + margin, height * (1 - centerY) + margin];
  const from = Math.min(start, start + range) * TURN;
  const span = Math.abs(range) * TURN;
  const corners = [-left, right].flatMap((x) => [-bottom, top].map((y) => Math.atan2(y, x)));
  const passed = corners.map((angle) => (((angle - from) % TURN) + TURN) % TURN).filter((angle) => angle < span);
  return [0, ...passed.sort((a, b) => a - b), span].map((angle) => {
    const [cos, sin] = [Math.cos(from + angle), Math.sin(from + angle)];
    const length = Math.min(reach(cos, left, right), reach(sin, bottom, top));
    return [cos * length, sin * length];
  });
}

/** How long a ray gets until it leaves the box along one axis. */
function reach(direction: number, before: number, after: number): number {
  if (Math.abs(direction) < 1e-9) return Number.POSITIVE_INFINITY;
  return direction > 0 ? after / direction : -before / direction;
}
