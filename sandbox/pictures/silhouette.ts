import { isInside, type Point } from "./contours.ts";
import { type Element, elementsIn, matrixOf, outlinesOf } from "./markup.ts";
import { n } from "./svg.ts";

/** What an element hands down to those within it. */
interface Style {
  fill: string;
  stroke: string;
  lineWidth: number;
  fillRule: string;
  /** Of all transforms around it together. */
  scale: number;
  transforms: string;
}

const PLAIN: Style = { fill: "black", stroke: "none", lineWidth: 1, fillRule: "nonzero", scale: 1, transforms: "" };
const GEOMETRY = /\s(?:d|x|y|width|height|rx|ry|cx|cy|r|points|transform|href)="[^"]*"/g;

interface Shape {
  readonly transforms: string;
  readonly markup: string;
  /** As far as it is painted. */
  readonly edge: readonly Point[];
  /** What it fills, if that is all in one piece. */
  readonly area: readonly Point[] | undefined;
}

/**
 * All shapes of a drawing in one colour, with a margin of that width. Below the drawing it shows as an outline: in a fraction of
 * the time that a filter takes to find one, and as sharp as every line.
 */
export function silhouette(body: string, margin: number, colour: string): string {
  const outlines = new Set<string>();
  const shapes = new Map<string, Shape>();
  const add = (element: Element, around: Style): void => {
    // A shine that is clipped to a shape adds nothing to it.
    if (element.isDefinition || outlines.has(clipOf(element, body) ?? "")) return;
    const style = styleOf(element, around);
    if (element.name === "g") {
      for (const each of element.within) add(each, style);
      return;
    }
    const isFilled = isSolid(style.fill, body);
    const isLine = isSolid(style.stroke, body);
    if (!isFilled && !isLine) return;
    outlines.add(element.get("d") ?? "a shape");
    const geometry = element.attributes.match(GEOMETRY)!.join("");
    const rule = isFilled ? (style.fillRule === "evenodd" ? ' fill-rule="evenodd"' : "") : ' fill="none"';
    const width = isLine ? style.lineWidth : 0;
    const markup = `<${element.name}${geometry}${rule} stroke-width="${n(width + (2 * margin) / style.scale)}"/>`;
    const points = outlinesOf(element, matrixOf(style.transforms));
    const edge = points.flat().flatMap((point) => pointsRound(point, (width * style.scale) / 2));
    const transforms = around.transforms;
    // Many are painted several times, one shade above the other.
    shapes.set(transforms + markup, { transforms, markup, edge, area: isFilled && !points[1] ? points[0] : undefined });
  };
  for (const element of elementsIn(body)) add(element, PLAIN);
  const outer = outermost([...shapes.values()]).map(({ transforms, markup }, index, all) => {
    const [before, after] = [all[index - 1]?.transforms, all[index + 1]?.transforms];
    if (!transforms) return markup;
    return `${before === transforms ? "" : `<g transform="${transforms}">`}${markup}${after === transforms ? "" : "</g>"}`;
  });
  return `<g fill="${colour}" stroke="${colour}" stroke-linejoin="round" stroke-linecap="round">${outer.join("")}</g>`;
}

/** What lies within another shape doesn't show in an outline. */
const outermost = (shapes: readonly Shape[]): Shape[] =>
  shapes.filter((shape, index) =>
    shapes.every((other, place) => other === shape || !covers(other, shape) || (index < place && covers(shape, other))),
  );

function covers({ area }: Shape, { edge }: Shape): boolean {
  if (!area || edge.length === 0) return false;
  // Parts of one thing share its edge.
  const [x, y] = [middleOf(edge, 0), middleOf(edge, 1)];
  return edge.every((point) => isInside(area, [point[0] + (x - point[0]) / 100, point[1] + (y - point[1]) / 100]));
}

const middleOf = (points: readonly Point[], axis: 0 | 1): number =>
  points.reduce((sum, point) => sum + point[axis], 0) / points.length;

const pointsRound = ([x, y]: Point, distance: number): Point[] =>
  distance === 0
    ? [[x, y]]
    : Array.from({ length: 8 }, (_, index) => {
        const angle = (index * Math.PI) / 4;
        return [x + distance * Math.cos(angle), y + distance * Math.sin(angle)];
      });

function styleOf(element: Element, around: Style): Style {
  const transform = element.get("transform") ?? "";
  return {
    fill: element.get("fill") ?? around.fill,
    stroke: element.get("stroke") ?? around.stroke,
    lineWidth: Number(element.get("stroke-width") ?? around.lineWidth),
    fillRule: element.get("fill-rule") ?? around.fillRule,
    scale: around.scale * scaleOf(transform),
    transforms: around.transforms + transform,
  };
}

function scaleOf(transform: string): number {
  const { a, b, c, d } = matrixOf(transform);
  return Math.sqrt(Math.abs(a * d - b * c));
}

/** The outline of the shape that an element is clipped to. */
function clipOf(element: Element, body: string): string | undefined {
  const clip = /^url\(#(.+)\)$/.exec(element.get("clip-path") ?? "")?.[1];
  return clip && new RegExp(`<clipPath id="${clip}"><path[^>]*? d="([^"]*)"`).exec(body)?.[1];
}

/** Glows fade out before they reach the edge of their shape. */
function isSolid(paint: string, body: string): boolean {
  if (paint === "none" || /^#\w{6}0\w$/.test(paint)) return false;
  const gradient = /^url\(#(.+)\)$/.exec(paint)?.[1];
  return !gradient || !new RegExp(`id="${gradient}"(?:(?!</)[^])*stop-opacity="0"`).test(body);
}
