import { identity, type Matrix, multiply, type Rect, transformPoint } from "../../src/engine/base/math.ts";
import { pointsOf } from "./contours.ts";
import { type Element, elementsIn, matrixOf } from "./markup.ts";

/** Lines are wider than their path, and curves reach beyond the points along them. */
const MARGIN = 12;

/** The drawing without the shapes that lie outside the box. A browser would read and place them all the same. */
export function inSight(body: string, box: Rect): string {
  const look = (element: Element, around: Matrix): string => {
    if (element.isDefinition) return String(element);
    const matrix = multiply(identity(), around, matrixOf(element.get("transform")));
    if (element.name !== "g") return touches(element, matrix, box) ? String(element) : "";
    const within = element.within.map((each) => look(each, matrix));
    const isEmpty = within.every((drawn, index) => !drawn || element.within[index]!.isDefinition);
    return isEmpty ? "" : `<g${element.attributes}>${within.join("")}</g>`;
  };
  const seen = elementsIn(body)
    .map((element) => look(element, identity()))
    .join("");
  return seen.replace(/<clipPath id="([^"]+)">.*?<\/clipPath>/g, (clip, id) => (seen.includes(`(#${id})`) ? clip : ""));
}

function touches(element: Element, matrix: Matrix, { x, y, width, height }: Rect): boolean {
  const points = cornersOf(element).map(([x, y]) => transformPoint(matrix, x, y));
  const [xs, ys] = [points.map((point) => point.x), points.map((point) => point.y)];
  return (
    Math.max(...xs) > x - MARGIN &&
    Math.min(...xs) < x + width + MARGIN &&
    Math.max(...ys) > y - MARGIN &&
    Math.min(...ys) < y + height + MARGIN
  );
}

function cornersOf(element: Element): readonly (readonly [number, number])[] {
  if (element.name === "path") return pointsOf(element.get("d")!);
  const value = (name: string): number => Number(element.get(name) ?? 0);
  const [rx, ry] = element.name === "ellipse" ? [value("rx"), value("ry")] : [value("r"), value("r")];
  const [left, top, right, bottom] =
    element.name === "rect"
      ? [value("x"), value("y"), value("x") + value("width"), value("y") + value("height")]
      : [value("cx") - rx, value("cy") - ry, value("cx") + rx, value("cy") + ry];
  return [
    [left, top],
    [right, top],
    [left, bottom],
    [right, bottom],
  ];
}
