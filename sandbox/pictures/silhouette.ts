import { type Element, elementsIn, matrixOf } from "./markup.ts";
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

/**
 * All shapes of a drawing in one colour, with a margin of that width. Below the drawing it shows as an outline: in a fraction of
 * the time that a filter takes to find one, and as sharp as every line.
 */
export function silhouette(body: string, margin: number, colour: string): string {
  const outlines = new Set<string>();
  const written = new Set<string>();
  const draw = (element: Element, around: Style): string => {
    // A shine that is clipped to a shape adds nothing to it.
    if (element.isDefinition || outlines.has(clipOf(element, body) ?? "")) return "";
    const style = styleOf(element, around);
    if (element.name === "g") {
      const within = element.within.map((each) => draw(each, style)).join("");
      const transform = element.get("transform");
      return transform && within ? `<g transform="${transform}">${within}</g>` : within;
    }
    const isFilled = isSolid(style.fill, body);
    const isLine = isSolid(style.stroke, body);
    if (!isFilled && !isLine) return "";
    outlines.add(element.get("d") ?? "a shape");
    const geometry = element.attributes.match(GEOMETRY)!.join("");
    const rule = isFilled ? (style.fillRule === "evenodd" ? ' fill-rule="evenodd"' : "") : ' fill="none"';
    const width = (isLine ? style.lineWidth : 0) + (2 * margin) / style.scale;
    const shape = `<${element.name}${geometry}${rule} stroke-width="${n(width)}"/>`;
    // Many are painted several times, one shade above the other.
    const place = style.transforms + shape;
    if (written.has(place)) return "";
    written.add(place);
    return shape;
  };
  const shapes = elementsIn(body).map((element) => draw(element, PLAIN));
  return `<g fill="${colour}" stroke="${colour}" stroke-linejoin="round" stroke-linecap="round">${shapes.join("")}</g>`;
}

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
