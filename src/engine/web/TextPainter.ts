import type { TextCommand } from "../draw/commands.ts";
import { measurer } from "../text/measurer.ts";
import type { BitmapCache, BitmapPlan } from "./BitmapCache.ts";
import { bitmapScale } from "./Lens.ts";
import type { Projection } from "./Projection.ts";
import { extentOf, paintText, planText } from "./textBitmaps.ts";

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
      const plan = (): BitmapPlan => planText(pieces, projection.scaleX * scale, projection.scaleY * scale);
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
