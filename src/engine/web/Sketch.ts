import type { Size } from "../base/math.ts";

const PARTS =
  /^<svg [^>]*\bviewBox="0 0 ([\d.]+) ([\d.]+)"[^>]*><radialGradient id="(\w+)" gradientUnits="userSpaceOnUse" cx="([\d.]+)" cy="([\d.]+)" r="([\d.]+)">((?:<stop [^>]*\/>)+)<\/radialGradient><path d="((?:[ML][\d.]+ [\d.]+|Z)+)" fill="url\(#\3\)"\/><\/svg>\s*$/;
const STEP = /([MLZ])(?:([\d.]+) ([\d.]+))?/g;
const STOP = /<stop (?:offset="([\d.]+)" )?stop-color="(#\w{6})"(?: stop-opacity="([\d.]+)")?\/>/g;

/** As a share: rounding may stretch a picture so much. */
const STRETCH = 0.01;
/** Of the picture of a gradient, in pixels. It is so soft that nobody sees when they are repeated. */
const SIDE = 512;

interface Step {
  /** As the drawing names it: a move, a line, or back to the last move. */
  readonly kind: string;
  readonly x: number;
  readonly y: number;
}

/**
 * A drawing that is nothing but a shape of straight lines in a round gradient, like the light behind a reward. However it turns, its
 * gradient looks the same: so a canvas fills the turned shape with an upright picture of that, in a third of the time that it takes
 * to turn a picture or to mix the gradient anew.
 */
export class Sketch {
  private paint: CanvasPattern | undefined;
  /** From the middle of the gradient to the shape's furthest point. */
  private readonly reach: number;

  private constructor(
    private readonly steps: readonly Step[],
    private readonly stops: string,
    private readonly x: number,
    private readonly y: number,
    private readonly radius: number,
  ) {
    this.reach = Math.max(...steps.map((step) => (step.kind === "Z" ? 0 : Math.hypot(step.x - x, step.y - y))));
  }

  /** Undefined for a drawing that consists of more. */
  static of(drawing: string, { width, height }: Size): Sketch | undefined {
    const [, across, down, , x, y, radius, stops, path] = PARTS.exec(drawing) ?? [];
    if (!path || !stops || Number(across) !== width || Number(down) !== height) return undefined;
    const steps = [...path.matchAll(STEP)].map(([, kind, x, y]) => ({ kind: kind!, x: Number(x), y: Number(y) }));
    return new Sketch(steps, stops, Number(x), Number(y), Number(radius));
  }

  /** Fills it in the drawing's units, from its upper left corner. Answers false where these are stretched or mirrored: there it can't. */
  fill(context: CanvasRenderingContext2D): boolean {
    const { a, b, c, d, e, f } = context.getTransform();
    const scale = Math.hypot(a, b);
    if (Math.hypot(a - d, b + c) > STRETCH * scale) return false;
    this.paint ??= this.mix(context);
    context.beginPath();
    for (const { kind, x, y } of this.steps) {
      if (kind === "M") context.moveTo(x, y);
      else if (kind === "L") context.lineTo(x, y);
      else context.closePath();
    }
    const { x, y } = this;
    const reach = this.reach * scale;
    const pixel = (2 * reach) / SIDE;
    context.setTransform(pixel, 0, 0, pixel, a * x + c * y + e - reach, b * x + d * y + f - reach);
    context.fillStyle = this.paint;
    context.imageSmoothingEnabled = false;
    context.fill();
    context.imageSmoothingEnabled = true;
    return true;
  }

  private mix(context: CanvasRenderingContext2D): CanvasPattern {
    const canvas = document.createElement("canvas");
    canvas.width = canvas.height = SIDE;
    const pen = canvas.getContext("2d")!;
    const middle = SIDE / 2;
    const paint = pen.createRadialGradient(middle, middle, 0, middle, middle, (middle * this.radius) / this.reach);
    for (const [, offset = "0", color, opacity = "1"] of this.stops.matchAll(STOP)) {
      const alpha = Math.round(Number(opacity) * 255);
      paint.addColorStop(Number(offset), color + alpha.toString(16).padStart(2, "0"));
    }
    pen.fillStyle = paint;
    pen.fillRect(0, 0, SIDE, SIDE);
    // Browsers take far longer for one that isn't repeated.
    return context.createPattern(canvas, "repeat")!;
  }
}
