import type { Size } from "../base/math.ts";
import type { DrawCommand } from "../draw/commands.ts";
import { bitmapBudget } from "./BitmapCache.ts";
import { CanvasSheet } from "./CanvasSheet.ts";
import { hasAllPictures, preparePictures } from "./readyPictures.ts";
import { type ScreenTarget, Sheets } from "./Sheets.ts";
import { WebPicture } from "./WebPicture.ts";

/** What every browser's canvas takes. */
const LONGEST_SIDE = 4096;

/** Plays the draw list with Canvas 2D, which every host has; where nothing is drawn, the page behind the canvas shows. */
export class CanvasTarget implements ScreenTarget {
  /** It pays for every pixel, often without the help of a graphics chip. */
  readonly mostDensity = 2;
  readonly busyStride = 6;
  size: Size | undefined;
  private readonly sheets: Sheets<CanvasSheet>;

  constructor(readonly canvas: HTMLCanvasElement) {
    WebPicture.drawsSketches = true;
    const sheetOn = (own: HTMLCanvasElement): CanvasSheet => new CanvasSheet(own, (surface) => this.sheets.of(surface));
    this.sheets = new Sheets(sheetOn(canvas), () => sheetOn(document.createElement("canvas")), LONGEST_SIDE);
    canvas.addEventListener?.("contextrestored", () => this.invalidate());
  }

  play(commands: readonly DrawCommand[]): void {
    bitmapBudget.sweep();
    const size = this.size ?? this.canvas;
    const seen = this.sheets.inSight(commands, size);
    if (hasAllPictures(seen, size)) this.sheets.play(seen, size);
  }

  prepare(commands: readonly DrawCommand[]): Promise<void> {
    return preparePictures(commands, this.size ?? this.canvas);
  }

  invalidate(): void {
    this.sheets.invalidate();
  }
}
