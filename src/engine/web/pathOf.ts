/*
 * Turns lists of outline steps, whose y points up, into canvas paths, whose y points down, and
 * paints them. paintShape fills first and strokes over that, taking the same cached path from
 * pathOf both times. boundsOf works on the steps themselves, so its box keeps y pointing up.
 */
import type { Rect } from "../base/math.ts";
import type { PathStep, ShapeCommand } from "../draw/commands.ts";

/**
 * Keyed by the list itself, not its contents. The length stored beside the path shows when steps
 * were added since; a step exchanged in place goes unnoticed, so such a change needs a new list.
 */
const paths = new WeakMap<readonly PathStep[], { length: number; path: Path2D }>();

/** The outline as the canvas wants it, with y pointing down; made once for each list of steps. */
export function pathOf(steps: readonly PathStep[]): Path2D {
  const known = paths.get(steps);
  if (known?.length === steps.length) return known.path;
  const path = new Path2D();
  for (const step of steps) trace(path, step);
  paths.set(steps, { length: steps.length, path });
  return path;
}

export type Shape = Pick<ShapeCommand, "path" | "fillColor" | "strokeColor" | "lineWidth">;

export function paintShape(context: CanvasRenderingContext2D, shape: Shape, alpha: number): void {
  const { path, fillColor, strokeColor, lineWidth } = shape;
  if (fillColor) {
    // Both opacities multiply: alpha 0.5 with a colour's a of 51 gives 0.1.
    context.globalAlpha = (alpha * fillColor.a) / 255;
    context.fillStyle = fillColor.toString();
    context.fill(pathOf(path));
  }
  if (strokeColor && lineWidth > 0) {
    context.globalAlpha = (alpha * strokeColor.a) / 255;
    context.strokeStyle = strokeColor.toString();
    context.lineWidth = lineWidth;
    // Round joins reach no farther than half the line width from the outline, which is the room
    // that stampShape asks of boundsOf. Mitred corners could stick out of it.
    context.lineJoin = "round";
    context.stroke(pathOf(path));
  }
}

function trace(path: Path2D, step: PathStep): void {
  switch (step.step) {
    case "move":
      return path.moveTo(step.x, -step.y);
    case "line":
      return path.lineTo(step.x, -step.y);
    case "curve":
      return path.bezierCurveTo(step.x1, -step.y1, step.x2, -step.y2, step.x, -step.y);
    case "arc":
      // Mirroring y negates the angles but keeps the turn as seen. From 0 to a quarter turn
      // counter-clockwise becomes 0 to minus a quarter, still counter-clockwise, which is what the
      // last argument asks for.
      return path.arc(step.x, -step.y, step.radius, -step.from, -step.to, !step.clockwise);
    case "rect":
      if (step.radius > 0) return traceRounded(path, step);
      // A step's y is its lower edge, the canvas wants the upper one: y 10 and height 20 start at
      // -30.
      return path.rect(step.x, -step.y - step.height, step.width, step.height);
    case "close":
      return path.closePath();
  }
}

/** `roundRect` would be newer than all else that the game asks of a browser. */
function traceRounded(path: Path2D, step: PathStep & { readonly step: "rect" }): void {
  const { x: left, width, height } = step;
  const [right, top, bottom] = [left + width, -step.y - height, -step.y];
  // Opposite corners mustn't overlap: a box of 40 by 10 with radius 8 gets 5.
  const radius = Math.min(step.radius, width / 2, height / 2);
  path.moveTo(left + radius, top);
  path.arcTo(right, top, right, bottom, radius);
  path.arcTo(right, bottom, left, bottom, radius);
  path.arcTo(left, bottom, left, top, radius);
  path.arcTo(left, top, right, top, radius);
  path.closePath();
}

/** The box around an outline, with so much room on each side. Curves stay between their control points, arcs within their circles. */
export function boundsOf(path: readonly PathStep[], room = 0): Rect {
  let [left, bottom, right, top] = [Infinity, Infinity, -Infinity, -Infinity];
  const add = (x: number, y: number, radius = 0): void => {
    left = Math.min(left, x - radius - room);
    right = Math.max(right, x + radius + room);
    bottom = Math.min(bottom, y - radius - room);
    top = Math.max(top, y + radius + room);
  };
  for (const step of path) {
    if (step.step === "close") continue;
    add(step.x, step.y, step.step === "arc" ? step.radius : 0);
    if (step.step === "rect") add(step.x + step.width, step.y + step.height);
    if (step.step !== "curve") continue;
    add(step.x1, step.y1);
    add(step.x2, step.y2);
  }
  // Without any point left is still Infinity and right -Infinity, and the box becomes an empty one
  // at the origin.
  return left <= right
    ? { x: left, y: bottom, width: right - left, height: top - bottom }
    : { x: 0, y: 0, width: 0, height: 0 };
}
