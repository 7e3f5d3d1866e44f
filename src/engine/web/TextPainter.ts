import type { TextCommand } from "../draw/commands.ts";
import { measurer } from "../text/measurer.ts";
import type { BitmapCache, BitmapPlan } from "./BitmapCache.ts";
import { bitmapScale } from "./Lens.ts";
import type { Projection } from "./Projection.ts";
import { TextCanvas } from "./TextCanvas.ts";
import { extentOf, paintText, planText } from "./textBitmaps.ts";

const desk = new TextCanvas();

/** Draws texts. Outlines are slow in every frame, so an outlined text that stays is kept as a bitmap. */
export class TextPainter {
  constructor(
    private readonly context: CanvasRenderingContext2D,
    private readonly projection: Projection,
    private readonly bitmaps: BitmapCache,
  ) {}

  draw({ matrix, pieces, alpha }: TextCommand): void {
    const { context, projection } = this;
    const { box, outlined, long } = extentOf(pieces);
    if (outlined && !long) {
      const scale = bitmapScale(matrix);
      const [sx, sy] = [projection.scaleX * scale, projection.scaleY * scale];
      const plan = (): BitmapPlan => copied(planText(pieces, sx, sy), desk);
      const bitmap = this.bitmaps.getLasting(pieces, measurer.version, scale, plan);
      if (bitmap) {
        context.globalAlpha = alpha;
        projection.stamp(bitmap.canvas, matrix, box.x, box.y + box.height, scale);
        return;
      }
    }
    projection.enter(matrix);
    paintText(context, pieces, alpha);
  }
}

/** A bitmap is a copy, so that its own canvas has never seen a text. */
export function copied(plan: BitmapPlan, desk: TextCanvas): BitmapPlan {
  const paint = (context: CanvasRenderingContext2D): void => {
    const { width, height } = context.canvas;
    const text = desk.next();
    Object.assign(text.canvas, { width, height });
    plan.paint(text);
    context.drawImage(text.canvas, 0, 0);
  };
  return { ...plan, paint };
}
