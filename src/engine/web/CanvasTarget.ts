import type { Matrix, Rect } from "../base/math.ts";
import type { DrawTarget } from "../core/Director.ts";
import type { ClipCommand, DrawCommand, ShapeCommand } from "../draw/commands.ts";
import { BitmapCache } from "./BitmapCache.ts";
import { prepareText } from "./fonts.ts";
import { PicturePainter } from "./PicturePainter.ts";
import { type Edges, Projection } from "./Projection.ts";
import { pathOf } from "./pathOf.ts";
import { TextPainter } from "./TextPainter.ts";

/**
 * Plays the draw list on a canvas, whose size is the page's to set; where nothing is drawn, the page behind it shows. What
 * lies outside the canvas or the clips in force is left out.
 */
export class CanvasTarget implements DrawTarget {
  private readonly context: CanvasRenderingContext2D;
  private readonly projection: Projection;
  private readonly bitmaps = new BitmapCache();
  private readonly pictures: PicturePainter;
  private readonly texts: TextPainter;
  /** What can be seen inside the clips in force, the innermost last. */
  private readonly visible: Edges[] = [];

  constructor(readonly canvas: HTMLCanvasElement) {
    this.context = canvas.getContext("2d")!;
    this.projection = new Projection(this.context);
    this.pictures = new PicturePainter(this.context, this.projection, this.bitmaps);
    this.texts = new TextPainter(this.context, this.projection, this.bitmaps);
  }

  play(commands: readonly DrawCommand[]): void {
    const { context, canvas } = this;
    if (this.projection.follow()) this.bitmaps.clear();
    context.setTransform(1, 0, 0, 1, 0, 0);
    context.clearRect(0, 0, canvas.width, canvas.height);
    context.imageSmoothingQuality = "medium";
    prepareText(context);
    this.visible.length = 0;
    this.visible.push({ left: 0, top: 0, right: canvas.width, bottom: canvas.height });
    for (const command of commands) this.draw(command);
    this.bitmaps.sweep();
  }

  private draw(command: DrawCommand): void {
    switch (command.kind) {
      case "picture":
        if (this.shows(command.matrix, command.box)) this.pictures.draw(command);
        return;
      case "text":
        if (this.shows(command.matrix, this.texts.boxOf(command))) this.texts.draw(command);
        return;
      case "shape":
        return this.shape(command);
      case "clip":
        return this.clip(command);
      case "unclip":
        this.context.restore();
        this.visible.pop();
    }
  }

  private shows(matrix: Matrix, box: Rect): boolean {
    const edges = this.projection.edgesOf(matrix, box);
    const seen = this.visible[this.visible.length - 1]!;
    return edges.right > seen.left && edges.left < seen.right && edges.bottom > seen.top && edges.top < seen.bottom;
  }

  private shape({ matrix, alpha, path, fillColor, strokeColor, lineWidth }: ShapeCommand): void {
    const { context } = this;
    this.projection.enter(matrix);
    if (fillColor) {
      context.globalAlpha = (alpha * fillColor.a) / 255;
      context.fillStyle = fillColor.toString();
      context.fill(pathOf(path));
    }
    if (strokeColor && lineWidth > 0) {
      context.globalAlpha = (alpha * strokeColor.a) / 255;
      context.strokeStyle = strokeColor.toString();
      context.lineWidth = lineWidth;
      context.stroke(pathOf(path));
    }
  }

  private clip({ matrix, path, inverted }: ClipCommand): void {
    const { context, visible } = this;
    const outer = visible[visible.length - 1]!;
    const [only] = path;
    context.save();
    if (!inverted && path.length === 1 && only!.step === "rect") {
      const inner = this.projection.edgesOf(matrix, only);
      visible.push({
        left: Math.max(outer.left, inner.left),
        top: Math.max(outer.top, inner.top),
        right: Math.min(outer.right, inner.right),
        bottom: Math.min(outer.bottom, inner.bottom),
      });
      if (only.radius === 0 && matrix.b === 0 && matrix.c === 0) {
        // An upright clip on whole pixels costs next to nothing; one between them is blended.
        context.setTransform(1, 0, 0, 1, 0, 0);
        context.beginPath();
        const [left, top] = [Math.round(inner.left), Math.round(inner.top)];
        context.rect(left, top, Math.round(inner.right) - left, Math.round(inner.bottom) - top);
        context.clip();
        return;
      }
    } else {
      visible.push(outer);
    }
    this.projection.enter(matrix);
    if (!inverted) return context.clip(pathOf(path));
    const outside = new Path2D();
    outside.rect(-1e5, -1e5, 2e5, 2e5);
    outside.addPath(pathOf(path));
    context.clip(outside, "evenodd");
  }
}
