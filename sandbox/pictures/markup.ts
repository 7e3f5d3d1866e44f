/*
 * Takes a drawing's text apart and finds where its shapes lie. elementsIn turns the text into a
 * tree of elements, whose attributes stay one raw string that get searches on demand. matrixOf
 * folds a transform list into one matrix, and outlinesOf brings a shape's points through the
 * matrix it is handed. It reads no transform itself, so a caller has to combine those of the shape
 * and its parents first.
 */
import { identity, type Matrix, multiply, transformPoint } from "../../src/engine/base/math.ts";
import { outlinesOfPath, type Point } from "./contours.ts";

/** An element of a drawing. Drawings are written as text; what works on finished shapes takes that apart. */
export class Element {
  constructor(
    readonly name: string,
    readonly attributes: string,
    readonly within: Element[] = [],
  ) {}

  get(attribute: string): string | undefined {
    // The leading space keeps a short name from matching the end of a longer one: "x" skips rx="4"
    // and finds x="2". The name goes into the pattern as it is.
    return new RegExp(`\\s${attribute}="([^"]*)"`).exec(this.attributes)?.[1];
  }

  /** Elements that only describe something for others. */
  get isDefinition(): boolean {
    return /^(?:defs|clipPath|mask|filter|linearGradient|radialGradient)$/.test(this.name);
  }

  toString(): string {
    const start = `<${this.name}${this.attributes}`;
    return this.within.length > 0 ? `${start}>${this.within.join("")}</${this.name}>` : `${start}/>`;
  }
}

export function elementsIn(markup: string): Element[] {
  const root = new Element("", "");
  // The innermost open element comes last. Closing tags pop it without comparing names, so the
  // markup has to be balanced.
  const open = [root];
  // The attributes keep their leading space, which both get and toString rely on. Text between
  // tags is dropped.
  for (const [, closes, name, attributes, isEmpty] of markup.matchAll(
    /<(\/?)(\w+)((?:\s+[\w:-]+="[^"]*")*)\s*(\/?)>/g,
  )) {
    if (closes) {
      open.pop();
      continue;
    }
    const element = new Element(name!, attributes!);
    open.at(-1)!.within.push(element);
    if (!isEmpty) open.push(element);
  }
  return root.within;
}

/** What a list of transforms does together. */
export function matrixOf(transforms = ""): Matrix {
  const matrix = identity();
  for (const [, kind, list] of transforms.matchAll(/(\w+)\(([^)]*)\)/g)) {
    const [first = 0, second, ...rest] = list!
      .trim()
      .split(/[\s,]+/)
      .map(Number);
    if (kind === "matrix") {
      const [c, d, tx, ty] = rest as [number, number, number, number];
      // The copy keeps the operand apart from the matrix that is being written.
      multiply(matrix, { ...matrix }, { a: first, b: second!, c, d, tx, ty });
    } else if (kind === "scale") multiply(matrix, { ...matrix }, { ...identity(), a: first, d: second ?? first });
    else if (kind === "translate") multiply(matrix, { ...matrix }, { ...identity(), tx: first, ty: second ?? 0 });
    else if (kind === "rotate") {
      const [sin, cos] = [Math.sin((first * Math.PI) / 180), Math.cos((first * Math.PI) / 180)];
      const [x, y] = [second ?? 0, rest[0] ?? 0];
      // This shift keeps the centre in place: 90 degrees about (10, 0) gives about (10, -10),
      // which brings (10, 0) back to itself.
      const [tx, ty] = [x - cos * x + sin * y, y - sin * x - cos * y];
      multiply(matrix, { ...matrix }, { a: cos, b: sin, c: -sin, d: cos, tx, ty });
    }
  }
  return matrix;
}

/** Points along the outlines of a shape, where the matrix brings them. */
export function outlinesOf(shape: Element, matrix: Matrix): readonly (readonly Point[])[] {
  return ownOutlines(shape).map((points) =>
    points.map(([x, y]): Point => {
      const point = transformPoint(matrix, x, y);
      return [point.x, point.y];
    }),
  );
}

function ownOutlines(shape: Element): readonly (readonly Point[])[] {
  const value = (name: string): number => Number(shape.get(name) ?? 0);
  if (shape.name === "path") return outlinesOfPath(shape.get("d") ?? "");
  if (shape.name === "rect") {
    const [x, y] = [value("x"), value("y")];
    const [right, bottom] = [x + value("width"), y + value("height")];
    return [
      [
        [x, y],
        [right, y],
        [right, bottom],
        [x, bottom],
      ],
    ];
  }
  if (shape.name !== "circle" && shape.name !== "ellipse") return [];
  // A missing rx or ry reads as 0, so a circle's r stands in for both.
  const [rx, ry] = [value("rx") || value("r"), value("ry") || value("r")];
  const at = (angle: number): Point => [value("cx") + rx * Math.cos(angle), value("cy") + ry * Math.sin(angle)];
  // Sixteen points 22.5 degrees apart; the straight lines between them run inside the curve by at
  // most 2% of the radius.
  return [Array.from({ length: 16 }, (_, index) => at((index * Math.PI) / 8))];
}
