/**
 * The coloured icons are made for any size, with up to a hundred soft lights and shades. A browser takes its time for each, though a
 * small picture shows the fewest. So the others go.
 */
import { inversePoint, type Matrix } from "../../src/engine/base/math.ts";
import type { Point } from "./contours.ts";
import { type Element, elementsIn, matrixOf, outlinesOf } from "./markup.ts";

/** An icon's box has so many units, and each is looked at in its middle. */
const SIDE = 32;
/** In pixels: a blur or a shadow that reaches no further isn't seen. */
const FINE = 1.3;
/** A light isn't seen that changes less: the steps of a colour, squared, for each pixel. */
const FAINT = 20_000;

type Colour = readonly [red: number, green: number, blue: number, alpha: number];
type Paint = (x: number, y: number) => Colour;

/** What an element hands down to those within it. */
interface Style {
  readonly fill: string;
  readonly lineWidth: number;
  readonly opacity: number;
}

/** For a picture of so many pixels. */
export function plainer(icon: string, size: number): string {
  const pixels = size / SIDE;
  const least = FAINT / pixels ** 2;
  const elements = elementsIn(withoutFineFilters(icon, FINE / pixels));
  const definitions = new Map(definitionsIn(elements).map((element) => [element.get("id"), element]));
  /** What each unit shows so far. */
  const shown: (Colour | undefined)[] = [];

  const draw = (element: Element, around: Style): string => {
    if (element.isDefinition) return element.name === "defs" ? "" : String(element);
    const style: Style = {
      fill: element.get("fill") ?? around.fill,
      lineWidth: Number(element.get("stroke-width") ?? around.lineWidth),
      opacity: around.opacity * Number(element.get("opacity") ?? 1) * Number(element.get("fill-opacity") ?? 1),
    };
    if (element.name === "g") {
      const within = element.within.map((each) => draw(each, style)).join("");
      return within && element.attributes ? `<g${element.attributes}>${within}</g>` : within;
    }
    const line = element.get("stroke");
    const own = line ?? style.fill;
    const gradient = definitions.get(/^url\(#(.+)\)$/.exec(own)?.[1]);
    const paint = gradient ? mixed(gradient) : plain(own);
    const matrix = matrixOf(element.get("transform"));
    const units = paint && unitsOf(element, matrix, line ? style.lineWidth : 0);
    if (!units) return String(element);
    const colours = units.map(([x, y]) => {
      const point = inversePoint(matrix, x, y);
      return paint(point.x, point.y);
    });
    const change = colours.reduce((sum, colour, index) => {
      const [x, y] = units[index]!;
      const at = Math.floor(y) * SIDE + Math.floor(x);
      const before = shown[at];
      shown[at] = laid(colour, style.opacity, before);
      return sum + (before ? distance(before, shown[at]) : 255 ** 2 * colour[3]);
    }, 0);
    const isSoft = gradient?.within.some((stop) => stop.get("stop-opacity") === "0");
    if (isSoft && change < least) return "";
    const one = gradient && oneFor(colours, least);
    return one ? String(element).replace(`"${own}"`, `"${one}"`) : String(element);
  };
  const drawn = elements.map((element) => draw(element, { fill: "black", lineWidth: 1, opacity: 1 })).join("");
  // Some use others.
  const all = drawn + [...definitions.values()].join("");
  const used = [...definitions].filter(([id]) => all.includes(`url(#${id})`) || all.includes(`href="#${id}"`));
  return `${drawn}<defs>${used.map(([, element]) => element).join("")}</defs>`;
}

/** Many steps of these filters do nothing here, and each is an element to the browser. */
function withoutFineFilters(icon: string, finest: number): string {
  const gone = new Set<string>();
  return (
    icon
      .replaceAll(/<feFlood flood-opacity="0"[^>]*\/><feBlend [^>]*in2="BackgroundImageFix"[^>]*\/>/g, "")
      .replaceAll('in2="shape"', 'in2="SourceGraphic"')
      // Whatever shows at all would count as solid, which frays the edges of small pictures.
      .replaceAll(/<feColorMatrix in="SourceAlpha"[^>]*\/><feOffset/g, '<feOffset in="SourceAlpha"')
      .replaceAll('in2="hardAlpha"', 'in2="SourceAlpha"')
      .replaceAll(/<filter id="(\w+)".*?<\/filter>/gs, (filter, id) => {
        const sizes = Array.from(filter.matchAll(/ (?:dx|dy|stdDeviation)="-?([\d.]+)"/g), (match) => Number(match[1]));
        if (Math.max(...sizes) > finest) return filter;
        gone.add(id);
        return "";
      })
      .replaceAll(/ filter="url\(#(\w+)\)"/g, (use, id) => (gone.has(id) ? "" : use))
  );
}

const definitionsIn = (elements: readonly Element[]): Element[] =>
  elements.flatMap((element) => (element.name === "defs" ? element.within : definitionsIn(element.within)));

function plain(colour: string, opacity = "1"): Paint | undefined {
  const digits = /^#(\w{6})$/.exec(colour.replace(/^#(\w)(\w)(\w)$/, "#$1$1$2$2$3$3"))?.[1];
  if (!digits) return undefined;
  const value = Number.parseInt(digits, 16);
  const found: Colour = [value >> 16, (value >> 8) & 255, value & 255, Number(opacity)];
  return () => found;
}

function mixed(gradient: Element): Paint | undefined {
  const value = (name: string): number => Number(gradient.get(name) ?? 0);
  const stops = gradient.within.map((stop) => ({
    at: Number(stop.get("offset") ?? 0),
    colour: plain(stop.get("stop-color") ?? "", stop.get("stop-opacity"))?.(0, 0),
  }));
  if (stops.some(({ colour }) => !colour)) return undefined;
  const mix = (share: number): Colour => {
    const after = stops.findIndex(({ at }) => at > share);
    if (after <= 0) return stops.at(after)!.colour!;
    const [from, to] = [stops[after - 1]!, stops[after]!];
    const part = (share - from.at) / (to.at - from.at);
    const [[r, g, b, a], [r2, g2, b2, a2]] = [from.colour!, to.colour!];
    return [r + (r2 - r) * part, g + (g2 - g) * part, b + (b2 - b) * part, a + (a2 - a) * part];
  };
  if (gradient.name === "radialGradient") {
    const matrix = matrixOf(gradient.get("gradientTransform"));
    const [cx, cy, r] = [value("cx"), value("cy"), value("r")];
    return (x, y) => {
      const point = inversePoint(matrix, x, y);
      return mix(Math.hypot(point.x - cx, point.y - cy) / r);
    };
  }
  const [x1, y1] = [value("x1"), value("y1")];
  const [dx, dy] = [value("x2") - x1, value("y2") - y1];
  return (x, y) => mix(((x - x1) * dx + (y - y1) * dy) / (dx * dx + dy * dy));
}

function laid([red, green, blue, alpha]: Colour, opacity: number, below?: Colour): Colour {
  if (!below) return [red, green, blue, 1];
  const share = alpha * opacity;
  const [r, g, b] = below;
  return [r + (red - r) * share, g + (green - g) * share, b + (blue - b) * share, 1];
}

const distance = ([r, g, b]: Colour, [r2, g2, b2]: Colour): number =>
  Math.max(Math.abs(r - r2), Math.abs(g - g2), Math.abs(b - b2)) ** 2;

/** The colour that can stand for all of them, if there is one. */
function oneFor(colours: readonly Colour[], least: number): string | undefined {
  if (colours.length === 0 || colours.some(([, , , alpha]) => alpha < 1)) return undefined;
  const mean = [0, 0, 0, 1] as [number, number, number, number];
  for (const colour of colours) for (let part = 0; part < 3; part++) mean[part]! += colour[part]! / colours.length;
  if (colours.reduce((sum, colour) => sum + distance(mean, colour), 0) > least) return undefined;
  const [r, g, b] = mean.map(Math.round) as [number, number, number];
  return `#${((1 << 24) | (r << 16) | (g << 8) | b).toString(16).slice(1)}`;
}

/** The middles of the units that a shape covers, or a line of that width. */
function unitsOf(shape: Element, matrix: Matrix, lineWidth = 0): Point[] | undefined {
  const outlines = outlinesOf(shape, matrix);
  if (outlines.length === 0) return undefined;
  const reach = lineWidth / 2;
  const [left, right] = middlesWithin(outlines, 0, reach);
  const [top, bottom] = middlesWithin(outlines, 1, reach);
  const units: Point[] = [];
  for (let y = top; y <= bottom; y++) {
    const ends = lineWidth ? [] : crossings(outlines, y);
    for (let x = left; x <= right; x++) {
      if (lineWidth ? isNear(outlines, x, y, reach) : ends.filter((end) => end < x).length % 2) units.push([x, y]);
    }
  }
  return units;
}

/** Of the units between which the outlines lie on that axis, the first and the last. */
function middlesWithin(outlines: readonly (readonly Point[])[], axis: 0 | 1, margin: number): Point {
  const places = outlines.flatMap((points) => points.map((point) => point[axis]));
  const [least, most] = [Math.min(...places) - margin, Math.max(...places) + margin];
  return [Math.max(0, Math.ceil(least - 0.5)) + 0.5, Math.min(SIDE - 1, Math.floor(most - 0.5)) + 0.5];
}

/** Where the outlines cross that height. */
function crossings(outlines: readonly (readonly Point[])[], y: number): number[] {
  const found: number[] = [];
  for (const points of outlines) {
    let [fromX, fromY] = points.at(-1)!;
    for (const [toX, toY] of points) {
      if (fromY > y !== toY > y) found.push(fromX + ((y - fromY) / (toY - fromY)) * (toX - fromX));
      [fromX, fromY] = [toX, toY];
    }
  }
  return found;
}

const isNear = (lines: readonly (readonly Point[])[], x: number, y: number, reach: number): boolean =>
  lines.some((points) =>
    points.some(([toX, toY], index) => {
      const [fromX, fromY] = points[index - 1] ?? [toX, toY];
      const [dx, dy] = [toX - fromX, toY - fromY];
      const along = Math.min(1, Math.max(0, ((x - fromX) * dx + (y - fromY) * dy) / (dx * dx + dy * dy || 1)));
      return Math.hypot(fromX + along * dx - x, fromY + along * dy - y) <= reach;
    }),
  );
