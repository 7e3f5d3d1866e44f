import { director } from "../core/Director.ts";
import type { ClipCommand, PictureCommand } from "../draw/commands.ts";
import { Surface } from "../draw/Surface.ts";
import { measurer } from "../text/measurer.ts";
import { BitmapCache, type BitmapPlan } from "./BitmapCache.ts";
import { prepareText } from "./fonts.ts";
import type { Edges } from "./Lens.ts";
import { PicturePainter } from "./PicturePainter.ts";
import type { Entry, Plate } from "./Plate.ts";
import { Projection } from "./Projection.ts";
import { paintShape, pathOf } from "./pathOf.ts";
import { Run, withRuns } from "./runs.ts";
import { resizeCanvas, Sheet } from "./Sheets.ts";
import { TextCanvas } from "./TextCanvas.ts";
import { copied, TextPainter } from "./TextPainter.ts";
import { WebPicture } from "./WebPicture.ts";

const desk = new TextCanvas();

/** Draws what one lens shows. */
class Brush {
  readonly pictures: PicturePainter;
  readonly texts: TextPainter;
  /** The scale for which the bitmaps are made. */
  private scaleX = 0;
  private scaleY = 0;

  constructor(
    readonly context: CanvasRenderingContext2D,
    readonly lens: Projection,
    readonly bitmaps = new BitmapCache(),
  ) {
    this.pictures = new PicturePainter(context, lens, this.bitmaps);
    this.texts = new TextPainter(context, lens, this.bitmaps);
  }

  begin(): void {
    const { scaleX, scaleY } = this.lens;
    if (this.scaleX !== scaleX || this.scaleY !== scaleY) this.bitmaps.clear();
    this.scaleX = scaleX;
    this.scaleY = scaleY;
  }
}

/** A clip that what is drawn next lies in, with the brush of its list. */
interface Level {
  readonly entry: Entry;
  readonly lens: Projection;
}

/** A canvas and its 2D context. Only what has changed is painted, and nothing that can't be seen. */
export class CanvasSheet extends Sheet<Projection> {
  private readonly context: CanvasRenderingContext2D;
  private readonly brushes = new Map<Plate, Brush>();
  /** The clips around the command at hand, and how many of them are in force: those without anything to draw never are. */
  private readonly levels: Level[] = [];
  private inForce = 0;
  /** The marks of the runs that have bitmaps, by their first entries. */
  private readonly ready = new WeakMap<Entry, number>();
  private hasMadeRun = false;

  constructor(
    private readonly canvas: HTMLCanvasElement,
    private readonly sheetOf: (surface: Surface) => CanvasSheet | undefined,
  ) {
    const context = canvas.getContext("2d")!;
    super(new Projection(context));
    this.context = context;
  }

  override newLens(): Projection {
    return new Projection(this.context);
  }

  override release(): void {
    for (const { bitmaps } of this.brushes.values()) bitmaps.clear();
    this.canvas.width = 0;
  }

  protected override paint(): void {
    const { context, canvas, lens, tiles, brushes } = this;
    resizeCanvas(canvas, lens);
    // Half the cost of the next better kind, and enough for pictures that come in about the size in which they show.
    context.imageSmoothingQuality = "low";
    prepareText(context);
    const list = withRuns(this.plate);
    this.hasMadeRun = false;
    for (const part of tiles.take()) {
      context.save();
      clipTo(context, part);
      context.clearRect(part.left, part.top, part.right - part.left, part.bottom - part.top);
      this.draw(list, this.plate, part);
      context.restore();
    }
    for (const [plate, { bitmaps }] of brushes) {
      if (plate === this.plate || this.plate.shows(plate)) continue;
      bitmaps.clear();
      brushes.delete(plate);
    }
  }

  private draw(list: readonly (Entry | Run | undefined)[], plate: Plate<Projection>, part: Edges): void {
    const { tiles, levels } = this;
    const { lens } = plate;
    const brush = this.brushFor(plate);
    for (const entry of list) {
      if (!entry) this.leaveClip();
      else if (entry instanceof Run) {
        if (!tiles.hides(entry, part) && !this.drawRun(entry, brush)) this.draw(entry.entries, plate, part);
      } else if (entry.command.kind === "clip") levels.push({ entry, lens });
      else if (tiles.hides(entry, part)) continue;
      else if (entry.film) {
        levels.push({ entry, lens });
        this.draw(entry.film.entries, entry.film as Plate<Projection>, part);
        this.leaveClip();
      } else {
        this.enterClips();
        const gaps = tiles.gapsOver(entry, part);
        if (gaps) for (const gap of gaps) this.drawIn(gap, entry, brush);
        else this.drawOne(entry, brush);
      }
    }
  }

  private drawIn(gap: Edges, entry: Entry, brush: Brush): void {
    const { context } = this;
    context.save();
    clipTo(context, gap);
    this.drawOne(entry, brush);
    context.restore();
  }

  /**
   * Answers false as long as it has no bitmap: one is made in a frame, so that a screen that comes to rest doesn't stutter, and none
   * while the player waits for a window.
   */
  private drawRun(run: Run, brush: Brush): boolean {
    const { context, ready } = this;
    const first = run.entries[0]!;
    if (ready.get(first) !== run.mark) {
      if (this.hasMadeRun || director.isAwaited) return false;
      this.hasMadeRun = true;
      ready.set(first, run.mark);
    }
    const bitmap = brush.bitmaps.get(first, run.mark, measurer.version, () => this.planRun(run, brush));
    this.enterClips();
    context.setTransform(1, 0, 0, 1, run.left, run.top);
    context.globalAlpha = 1;
    context.drawImage(bitmap.canvas, 0, 0);
    return true;
  }

  private planRun({ entries, mark, left, top, right, bottom }: Run, { lens, bitmaps }: Brush): BitmapPlan {
    const paint = (context: CanvasRenderingContext2D): void => {
      const projection = new Projection(context);
      projection.aimFrom(lens, left, top);
      context.imageSmoothingQuality = "low";
      prepareText(context);
      const brush = new Brush(context, projection, bitmaps);
      for (const entry of entries) {
        if (!entry) context.restore();
        else if (entry.command.kind === "clip") enterClip(context, projection, entry, left, top);
        else this.drawOne(entry, brush);
      }
    };
    const key = `run ${measurer.version} ${entries[0]!.id} ${entries.length} ${mark}`;
    return copied({ key, width: right - left, height: bottom - top, paint }, desk);
  }

  private brushFor(plate: Plate<Projection>): Brush {
    let brush = this.brushes.get(plate);
    if (!brush) this.brushes.set(plate, (brush = new Brush(this.context, plate.lens)));
    brush.begin();
    return brush;
  }

  private drawOne({ command }: Entry, { context, lens, pictures, texts }: Brush): void {
    switch (command.kind) {
      case "picture":
        return this.picture(command, pictures);
      case "text":
        return texts.draw(command);
      case "shape":
        lens.enter(command.matrix);
        return paintShape(context, command, command.alpha);
    }
  }

  private picture(command: PictureCommand, pictures: PicturePainter): void {
    const { picture } = command;
    if (picture instanceof WebPicture) return pictures.draw(command, picture);
    const canvas = picture instanceof Surface && this.sheetOf(picture)?.canvas;
    if (canvas) pictures.drawChanging(command, canvas);
  }

  private leaveClip(): void {
    this.levels.pop();
    if (this.inForce <= this.levels.length) return;
    this.context.restore();
    this.inForce--;
  }

  private enterClips(): void {
    while (this.inForce < this.levels.length) {
      const { entry, lens } = this.levels[this.inForce++]!;
      enterClip(this.context, lens, entry);
    }
  }
}

/** Until the context is restored, what is drawn shows only in the clip. The context begins at some column and row of the sheet. */
function enterClip(context: CanvasRenderingContext2D, lens: Projection, entry: Entry, column = 0, row = 0): void {
  context.save();
  if (entry.isBox) {
    const { left, top, right, bottom } = entry;
    return clipTo(context, { left: left - column, top: top - row, right: right - column, bottom: bottom - row });
  }
  const { matrix, path, inverted } = entry.command as ClipCommand;
  lens.enter(matrix);
  if (!inverted) return context.clip(pathOf(path));
  const outside = new Path2D();
  outside.rect(-1e5, -1e5, 2e5, 2e5);
  outside.addPath(pathOf(path));
  context.clip(outside, "evenodd");
}

/** An upright clip on whole pixels costs next to nothing; one between them is blended. */
function clipTo(context: CanvasRenderingContext2D, { left, top, right, bottom }: Edges): void {
  context.setTransform(1, 0, 0, 1, 0, 0);
  context.beginPath();
  context.rect(left, top, Math.max(0, right - left), Math.max(0, bottom - top));
  context.clip();
}
