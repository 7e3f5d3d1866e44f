import type { PathStep, ShapeCommand } from "../draw/commands.ts";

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
    context.globalAlpha = (alpha * fillColor.a) / 255;
    context.fillStyle = fillColor.toString();
    context.fill(pathOf(path));
  }
  if (strokeColor && lineWidth > 0) {
    context.globalAlpha = (alpha * strokeColor.a) / 255;
    context.strokeStyle = strokeColor.toString();
    context.lineWidth = lineWidth;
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
      return path.arc(step.x, -step.y, step.radius, -step.from, -step.to, !step.clockwise);
    case "rect":
      if (step.radius > 0) return path.roundRect(step.x, -step.y - step.height, step.width, step.height, step.radius);
      return path.rect(step.x, -step.y - step.height, step.width, step.height);
    case "close":
      return path.closePath();
  }
}
