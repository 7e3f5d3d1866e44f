import type { Size } from "../base/math.ts";

const PARTS =
  /^<svg [^>]*\bviewBox="0 0 ([\d.]+) ([\d.]+)"[^>]*><radialGradient id="(\w+)" gradientUnits="userSpaceOnUse" cx="([\d.]+)" cy="([\d.]+)" r="([\d.]+)">((?:<stop [^>]*\/>)+)<\/radialGradient><path d="((?:[ML][\d.]+ [\d.]+|Z)+)" fill="url\(#\3\)"\/><\/svg>\s*$/;
const STEP = /([MLZ])(?:([\d.]+) ([\d.]+))?/g;
const STOP = /<stop (?:offset="([\d.]+)" )?stop-color="(#\w{6})"(?: stop-opacity="([\d.]+)")?\/>/g;

/**
 * A drawing that is nothing but a shape of straight lines in a round gradient, like the light behind a reward. A canvas fills it in
 * two thirds of the time in which it turns as large a picture.
 */
export class Sketch {
  private shape: Path2D | undefined;
  private paint: CanvasGradient | undefined;

  private constructor(
    private readonly path: string,
    private readonly stops: string,
    private readonly round: readonly [x: number, y: number, radius: number],
  ) {}

  /** Undefined for a drawing that consists of more. */
  static of(drawing: string, { width, height }: Size): Sketch | undefined {
    const [, across, down, , x, y, radius, stops, path] = PARTS.exec(drawing) ?? [];
    if (!path || !stops || Number(across) !== width || Number(down) !== height) return undefined;
    return new Sketch(path, stops, [Number(x), Number(y), Number(radius)]);
  }

  /** In the drawing's units, from its upper left corner. */
  fill(context: CanvasRenderingContext2D): void {
    this.shape ??= this.trace();
    context.fillStyle = this.paint ??= this.mix(context);
    context.fill(this.shape);
  }

  /** Not every host's paths can read a drawing's own text. */
  private trace(): Path2D {
    const shape = new Path2D();
    for (const [, step, x, y] of this.path.matchAll(STEP)) {
      if (step === "M") shape.moveTo(Number(x), Number(y));
      else if (step === "L") shape.lineTo(Number(x), Number(y));
      else shape.closePath();
    }
    return shape;
  }

  private mix(context: CanvasRenderingContext2D): CanvasGradient {
    const [x, y, radius] = this.round;
    const paint = context.createRadialGradient(x, y, 0, x, y, radius);
    for (const [, offset = "0", color, opacity = "1"] of this.stops.matchAll(STOP)) {
      const alpha = Math.round(Number(opacity) * 255);
      paint.addColorStop(Number(offset), color + alpha.toString(16).padStart(2, "0"));
    }
    return paint;
  }
}
