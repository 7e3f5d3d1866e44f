import { identity, type Matrix, multiply, type Rect, transformPoint } from "../../src/engine/base/math.ts";
import { Element, elementsIn, matrixOf, outlinesOf } from "./markup.ts";
import { stepsOf } from "./pathData.ts";
import { n } from "./svg.ts";

type Box = readonly [left: number, top: number, right: number, bottom: number];

/** Shapes of one paint, which can be drawn at one go. */
interface Layer {
  text: string;
  /** Their attributes; empty for what stays as it is. */
  readonly paint: string;
  readonly boxes: Box[];
  /** Round all boxes. */
  around: Box;
}

/** What becomes a part of a larger path, as long as it has these attributes alone. */
const SHAPE = /^(?:path|rect|circle|ellipse)$/;
const SIMPLE =
  /^(?:\s(?:d|x|y|width|height|rx|ry|cx|cy|r|transform|stroke-width|stroke-line\w+)="[^"]*"|\s(?:fill|stroke)="(?:none|#\w+)")*$/;

/** Curves reach a little beyond the points along them. */
const MARGIN = 2;
const NOWHERE: Box = [
  Number.POSITIVE_INFINITY,
  Number.POSITIVE_INFINITY,
  Number.NEGATIVE_INFINITY,
  Number.NEGATIVE_INFINITY,
];
const EVERYWHERE: Box = [
  Number.NEGATIVE_INFINITY,
  Number.NEGATIVE_INFINITY,
  Number.POSITIVE_INFINITY,
  Number.POSITIVE_INFINITY,
];

const meet = (a: Box, b: Box): boolean => a[0] < b[2] && b[0] < a[2] && a[1] < b[3] && b[1] < a[3];
const both = ([a, b, c, d]: Box, [e, f, g, h]: Box): Box => [
  Math.min(a, e),
  Math.min(b, f),
  Math.max(c, g),
  Math.max(d, h),
];

/**
 * What of a drawing lies in the box, in as few shapes as can be. A meadow has a thousand tufts and petals, and a browser takes longer
 * to read one than to paint it: so those of one colour become one path, unless something lies between them.
 */
export function inSight(body: string, { x, y, width, height }: Rect): string {
  const frame: Box = [x, y, x + width, y + height];
  const layers: Layer[] = [];
  const add = (element: Element, around: Matrix): void => {
    const matrix = multiply(identity(), around, matrixOf(element.get("transform")));
    if (element.name === "g" && /^(?: transform="[^"]*")?$/.test(element.attributes)) {
      for (const each of element.within) add(each, matrix);
    } else if (element.isDefinition) layers.push({ text: String(element), paint: "", boxes: [], around: NOWHERE });
    else {
      const box = boxOf(element, matrix);
      if (meet(box, frame)) draw(layers, element, matrix, box);
    }
  };
  for (const element of elementsIn(body)) add(element, identity());
  const seen = layers.map(({ paint, text }) => (paint ? `<path d="${text}"${paint}/>` : text)).join("");
  return seen.replace(/<clipPath id="([^"]+)">.*?<\/clipPath>/g, (clip, id) => (seen.includes(`(#${id})`) ? clip : ""));
}

function draw(layers: Layer[], element: Element, matrix: Matrix, box: Box): void {
  const paint =
    SHAPE.test(element.name) && SIMPLE.test(element.attributes) && isEven(matrix) && paintOf(element, matrix);
  if (!paint) {
    layers.push({ text: placed(element, matrix), paint: "", boxes: [box], around: box });
    return;
  }
  const text = dataOf(element, matrix);
  // Which of two things in one colour lies above the other shows only by its line.
  const isInked = /="#.*="#/.test(paint);
  // Lines may cross within a path, while shapes could leave holes.
  const mayCross = /="none" stroke="#\w{6}"/.test(paint);
  for (let index = layers.length - 1; index >= 0; index--) {
    const layer = layers[index]!;
    const isSame = layer.paint === paint;
    const meets = meet(layer.around, box) && layer.boxes.some((other) => meet(other, box));
    if (isSame && (mayCross || !meets)) {
      layer.text += text;
      layer.boxes.push(box);
      layer.around = both(layer.around, box);
      return;
    }
    if (meets && (isInked || !isSame)) break;
  }
  layers.push({ text, paint, boxes: [box], around: box });
}

/** Whether it keeps angles, so that a circle stays one, and a line as thick in all directions. */
const isEven = ({ a, b, c, d }: Matrix): boolean =>
  Math.abs(a * c + b * d) < 1e-6 && Math.abs(Math.hypot(a, b) - Math.hypot(c, d)) < 1e-6;

const lineWidth = (element: Element, { a, b }: Matrix): number =>
  element.get("stroke") ? Number(element.get("stroke-width") ?? 1) * Math.hypot(a, b) : 0;

function paintOf(element: Element, matrix: Matrix): string {
  const fill = ` fill="${element.get("fill") ?? "black"}"`;
  const width = lineWidth(element, matrix);
  if (!width) return fill;
  const ends = element.attributes.match(/ stroke-line\w+="\w+"/g)?.join("") ?? "";
  // What is scattered in many sizes would have as many lines: a few do as well.
  const isScattered = element.get("fill") === "none" && matrix.a !== 1;
  const close = isScattered ? 2 ** (Math.round(4 * Math.log2(width)) / 4) : width;
  return `${fill} stroke="${element.get("stroke")}" stroke-width="${n(close)}"${ends}`;
}

/** The element as it is, in that place. */
function placed({ name, attributes, within }: Element, { a, b, c, d, tx, ty }: Matrix): string {
  const fine = (value: number): number => Math.round(value * 1e4) / 1e4;
  const turn =
    b || c || a !== d ? `matrix(${[a, b, c, d, tx, ty].map(fine).join(" ")})` : `translate(${n(tx)} ${n(ty)})`;
  const transform = turn + (b || c || a !== d || a === 1 ? "" : `scale(${fine(a)})`);
  const own = attributes.replace(/ transform="[^"]*"/, "");
  return String(new Element(name, transform === "translate(0 0)" ? own : ` transform="${transform}"${own}`, within));
}

function boxOf(element: Element, matrix: Matrix): Box {
  if (element.isDefinition) return NOWHERE;
  if (element.name === "g") {
    const boxes = element.within.map((each) =>
      boxOf(each, multiply(identity(), matrix, matrixOf(each.get("transform")))),
    );
    return boxes.reduce(both, NOWHERE);
  }
  const points = outlinesOf(element, matrix).flat();
  if (points.length === 0) return EVERYWHERE;
  const margin = MARGIN + lineWidth(element, matrix);
  let [left, top, right, bottom] = NOWHERE;
  for (const [x, y] of points) {
    left = Math.min(left, x);
    top = Math.min(top, y);
    right = Math.max(right, x);
    bottom = Math.max(bottom, y);
  }
  return [left - margin, top - margin, right + margin, bottom + margin];
}

/** The path round the shape, where the matrix brings it. */
function dataOf(element: Element, matrix: Matrix): string {
  const { a, b, c, d } = matrix;
  const isMirrored = a * d < b * c;
  let [x, y] = [0, 0];
  let text = "";
  for (const { kind, values } of stepsOf(pathOf(element))) {
    const numbers: number[] = [];
    let [toX, toY] = [x, y];
    for (let index = kind === "A" ? 5 : 0; index < values.length; index += 2) {
      const point = transformPoint(matrix, values[index]!, values[index + 1]!);
      [toX, toY] = [Math.round(point.x * 100) / 100, Math.round(point.y * 100) / 100];
      numbers.push(...(kind === "M" ? [toX, toY] : [toX - x, toY - y]));
    }
    if (kind === "A") {
      const [rx, ry, turn, isLarge, isRight] = values as [number, number, number, number, number];
      const around = (Math.atan2(b, a) * 180) / Math.PI + (isMirrored ? -turn : turn);
      const scale = Math.hypot(a, b);
      numbers.unshift(rx * scale, ry * scale, rx === ry ? 0 : around, isLarge, isMirrored ? 1 - isRight : isRight);
    }
    [x, y] = [toX, toY];
    text += (kind === "M" ? kind : kind.toLowerCase()) + numbers.map(n).join(" ").replaceAll(" -", "-");
  }
  return text;
}

function pathOf(shape: Element): string {
  if (shape.name === "path") return shape.get("d")!;
  const value = (name: string): number => Number(shape.get(name) ?? 0);
  if (shape.name === "rect") {
    const [width, height] = [value("width"), value("height")];
    const radius = Math.min(value("rx"), width / 2, height / 2);
    const corner = (x: number, y: number): string => `a${radius} ${radius} 0 0 1 ${x * radius} ${y * radius}`;
    const [across, along] = [width - 2 * radius, height - 2 * radius];
    const upper = `M${value("x") + radius} ${value("y")}h${across}${corner(1, 1)}v${along}`;
    return `${upper}${corner(-1, 1)}h${-across}${corner(-1, -1)}v${-along}${corner(1, -1)}z`;
  }
  const [rx, ry] = [value("rx") || value("r"), value("ry") || value("r")];
  return `M${value("cx") - rx} ${value("cy")}a${rx} ${ry} 0 1 1 ${2 * rx} 0a${rx} ${ry} 0 1 1 ${-2 * rx} 0z`;
}
