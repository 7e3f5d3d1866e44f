/** Words for the figures of this folder. All are drawn looking right, with y downwards. */
import type { SkeletonJson } from "../../../../../src/engine/skeleton/format.ts";
import { picturesLike, skeletons } from "../../../../assets.ts";
import type { DrawnPart } from "../../../../pictures/figures/parts.ts";
import { type DrawnFigure, drawPart, partsOf } from "../../../../pictures/figures.ts";
import { circle, down, ellipse, inkLine, n, outlined, type Picture, path, svg } from "../../../../pictures/svg.ts";
import { type Joints, skeletonOf } from "../../../../skeletons/build.ts";

/**
 * Keys name the bones and pictures, and their order is the painting order: later parts cover
 * earlier ones.
 */
export type Parts = Record<string, DrawnPart>;
export type Box = DrawnPart["box"];
export type Shades = readonly string[];

export interface Puppet extends DrawnFigure, Joints {
  clips: SkeletonJson["clips"];
}

/**
 * Keeps makers rather than finished figures, so entering a puppet draws nothing yet. The picture
 * rule below looks parts up here by name.
 */
const puppets = new Map<string, () => Puppet>();

/** Enters a skeleton below "actor/", and the pictures of its parts. */
export function puppet(name: string, make: () => Puppet): void {
  puppets.set(name, make);
  skeletons({
    [`actor/${name}`]: () => {
      // Made once per skeleton, so the parts, joints and clips handed on belong to the same
      // figure.
      const made = make();
      return skeletonOf(partsOf(name, made), made, made.clips);
    },
  });
}

// For "figure/mount/snail_back/shell" the name is "mount/snail_back" and the part "shell". A name
// that was not entered gives undefined instead of a picture.
picturesLike(/^figure\/(\w+\/\w+)\/(\w+)$/, (name, part) => {
  const make = puppets.get(name);
  return make && drawPart(make(), part);
});

/** Parts as they rest, in one square picture of that much of them. */
export function still(
  parts: readonly DrawnPart[],
  [x, y, side]: readonly [number, number, number],
  size = 80,
): Picture {
  // Plain parts bring their own edges or need none; the others get the outline here.
  const body = parts.map(({ body, plain }) => (plain ? body : outlined(3, body))).join("");
  return svg(size, size, body, `${x} ${y} ${side} ${side}`);
}

/** The thin line between two things inside one outline. */
export const edge = (width = 1.5): string => inkLine(width);
/**
 * Without a width, edge falls back to its default of 1.5.
 */
export const inked = (d: string, shades: Shades, width?: number): string => path(d, down(...shades), edge(width));
export const ball = (x: number, y: number, radius: number, shades: Shades): string =>
  circle(x, y, radius, down(...shades), edge());
/**
 * Positive degrees turn clockwise, since y points down.
 */
export const turned = (degrees: number, x: number, y: number, body: string): string =>
  `<g transform="rotate(${n(degrees)} ${n(x)} ${n(y)})">${body}</g>`;
/**
 * White at about a third of full opacity, tilted a little unless told otherwise.
 */
export const gloss = (x: number, y: number, rx: number, ry: number, degrees = -14): string =>
  turned(degrees, x, y, ellipse(x, y, rx, ry, "#FFFFFF50"));

/**
 * The middle is the control point of all four curves, which draws the sides inwards between the
 * tips.
 */
export const twinkle = (x: number, y: number, r: number, fill: string): string =>
  path(
    `M${x} ${y - r}Q${x} ${y} ${x + r} ${y}Q${x} ${y} ${x} ${y + r}Q${x} ${y} ${x - r} ${y}Q${x} ${y} ${x} ${y - r}Z`,
    fill,
  );

/**
 * One petal above the middle, turned five times by 72 degrees. The heart is painted last to cover
 * the place where the petals meet.
 */
export function flower(x: number, y: number, petals: string, size = 4): string {
  const petal = circle(x, y - size, size * 0.72, petals, edge(1));
  return (
    [0, 72, 144, 216, 288].map((a) => turned(a, x, y, petal)).join("") + circle(x, y, size * 0.62, "#F8BD3C", edge(1))
  );
}

export const skin = ["#FFE3C4", "#F6BE92"];
export const boots = ["#A86B36", "#5B3417"];
export const trousers = "#EBD6AC";
