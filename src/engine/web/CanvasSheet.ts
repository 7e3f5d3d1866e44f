import type { ClipCommand, DrawCommand, PictureCommand } from "../draw/commands.ts";
import { Surface } from "../draw/Surface.ts";
import { BitmapCache } from "./BitmapCache.ts";
import { prepareText } from "./fonts.ts";
import { type Edges, within } from "./Lens.ts";
import { PicturePainter } from "./PicturePainter.ts";
import { Projection } from "./Projection.ts";
import { paintShape, pathOf } from "./pathOf.ts";
import { Sheet } from "./Sheets.ts";
import { TextPainter } from "./TextPainter.ts";
import { extentOf } from "./textBitmaps.ts";
import { WebPicture } from "./WebPicture.ts";

/** A canvas and its 2D context. What lies outside of it or of the clips in force is left out. */
export class CanvasSheet extends Sheet {
  readonly lens: Projection;
  private readonly context: CanvasRenderingContext2D;
  private readonly bitmaps = new BitmapCache();
  private readonly pictures: PicturePainter;
  private readonly texts: TextPainter;
  /** What can be seen inside the clips in force, the innermost last. */
  private readonly visible: Edges[] = [];
  /** The scale for which the bitmaps are made. */
  private scaleX = 0;
  private scaleY = 0;

  constructor(
    private readonly canvas: HTMLCanvasElement,
    private readonly sheetOf: (surface: Surface) => CanvasSheet | undefined,
  ) {
    super();
    this.context = canvas.getContext("2d")!;
    this.lens = new Projection(this.context);
    this.pictures = new PicturePainter(this.context, this.lens, this.bitmaps);
    this.texts = new TextPainter(this.context, this.lens, this.bitmaps);
  }

  override release(): void {
    this.bitmaps.clear();
    this.canvas.width = 0;
  }

  protected override paint(commands: readonly DrawCommand[]): void {
    const { context, canvas, lens } = this;
    if (canvas.width !== lens.width) canvas.width = lens.width;
    if (canvas.height !== lens.height) canvas.height = lens.height;
    if (this.scaleX !== lens.scaleX || this.scaleY !== lens.scaleY) this.bitmaps.clear();
    this.scaleX = lens.scaleX;
    this.scaleY = lens.scaleY;
    context.setTransform(1, 0, 0, 1, 0, 0);
    context.clearRect(0, 0, canvas.width, canvas.height);
    // Half the cost of the next better kind, and enough for pictures that come in about the size in which they show.
    context.imageSmoothingQuality = "low";
    prepareText(context);
    this.visible.length = 0;
    this.visible.push({ left: 0, top: 0, right: canvas.width, bottom: canvas.height });
    for (const command of commands) this.draw(command);
    this.bitmaps.sweep();
  }

  private draw(command: DrawCommand): void {
    const seen = this.visible[this.visible.length - 1]!;
    switch (command.kind) {
      case "picture":
        if (this.lens.reaches(command.matrix, command.box, seen)) this.picture(command);
        return;
      case "text":
        if (this.lens.reaches(command.matrix, extentOf(command.pieces).box, seen)) this.texts.draw(command);
        return;
      case "shape":
        this.lens.enter(command.matrix);
        return paintShape(this.context, command, command.alpha);
      case "clip":
        return this.clip(command);
      case "unclip":
        this.context.restore();
        this.visible.pop();
    }
  }

  private picture(command: PictureCommand): void {
    const { picture } = command;
    if (picture instanceof WebPicture) return this.pictures.draw(command, picture);
    const canvas = picture instanceof Surface && this.sheetOf(picture)?.canvas;
    if (canvas) this.pictures.drawChanging(command, canvas);
  }

  private clip({ matrix, path, inverted }: ClipCommand): void {
    const { context, visible } = this;
    const outer = visible[visible.length - 1]!;
    const [only] = path;
    context.save();
    if (!inverted && path.length === 1 && only!.step === "rect") {
      const inner = within(outer, this.lens.edgesOf(matrix, only));
      visible.push(inner);
      if (only.radius === 0 && matrix.b === 0 && matrix.c === 0) {
        // An upright clip on whole pixels costs next to nothing; one between them is blended.
        context.setTransform(1, 0, 0, 1, 0, 0);
        context.beginPath();
        context.rect(
          inner.left,
          inner.top,
          Math.max(0, inner.right - inner.left),
          Math.max(0, inner.bottom - inner.top),
        );
        context.clip();
        return;
      }
    } else {
      visible.push(outer);
    }
    this.lens.enter(matrix);
    if (!inverted) return context.clip(pathOf(path));
    const outside = new Path2D();
    outside.rect(-1e5, -1e5, 2e5, 2e5);
    outside.addPath(pathOf(path));
    context.clip(outside, "evenodd");
  }
}
