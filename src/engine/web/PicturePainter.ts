import type { Rect } from "../base/math.ts";
import type { Fill, PictureCommand } from "../draw/commands.ts";
import type { BitmapCache, BitmapPlan } from "./BitmapCache.ts";
import { bandsOf } from "./bands.ts";
import { bitmapScale, isPlain } from "./Lens.ts";
import { enlargement } from "./Pixels.ts";
import type { Projection } from "./Projection.ts";
import type { Sketch } from "./Sketch.ts";
import { rimOf } from "./sector.ts";
import { visibleIn } from "./visible.ts";
import type { WebPicture } from "./WebPicture.ts";

/** A picture in the colour in which it is drawn. */
interface Toned {
  image: CanvasImageSource;
  density: number;
  densityY: number;
}

/** In pixels: smaller ones are turned as quickly as their outlines are filled. */
const LEAST_SKETCHED = 400;
const PLAIN = 0xffffff;
const GRAY = 1 << 24;

const toneOf = ({ color, gray }: PictureCommand): number =>
  ((color.r << 16) | (color.g << 8) | color.b) + (gray ? GRAY : 0);

/**
 * Draws pictures. A canvas knows neither tint nor nine-slices: tinted and grey pictures are kept as copies, and what is put
 * together from parts is kept as one bitmap for each size, which also leaves no seams. Other upright pictures are kept in
 * the size in which they show, too: copying pixel by pixel takes a third of the time of scaling.
 */
export class PicturePainter {
  private scratch: HTMLCanvasElement | undefined;

  constructor(
    private readonly context: CanvasRenderingContext2D,
    private readonly projection: Projection,
    private readonly bitmaps: BitmapCache,
  ) {}

  /** The first way that fits is the quickest one. */
  draw(command: PictureCommand, picture: WebPicture): void {
    const { matrix, box } = command;
    if (box.width <= 0 || box.height <= 0) return;
    const tone = toneOf(command);
    const { pixels } = picture;
    const { context, projection } = this;
    context.globalAlpha = command.alpha;
    // Most icons have just the pixels that they cover: they are copied, and need no bitmap beside their own.
    if (tone === PLAIN && projection.copies(command, pixels))
      return projection.stamp(pixels.image, matrix, box.x, box.y + box.height, 1);
    // A window's dimmed ground would make a bitmap as large as the screen, to show one colour.
    const paint = tone === PLAIN && !command.fill && isMuchLarger(command) && plainPaint(picture);
    if (paint) {
      projection.enter(matrix);
      context.fillStyle = paint;
      return context.fillRect(box.x, -box.y - box.height, box.width, box.height);
    }
    // What else stands upright, or is put together from parts, gets a bitmap in its size and tone, unless it always changes.
    const inParts = command.slice !== undefined || command.tiled === true;
    if (!command.shift && (inParts || (!command.fill && isPlain(matrix)))) {
      const scale = bitmapScale(matrix);
      const bitmap = this.bitmaps.getLasting(command, tone, scale, () => this.planBox(command, picture, tone, scale));
      if (bitmap) return projection.stamp(bitmap.canvas, matrix, box.x, box.y + box.height, scale);
    }
    // A large light that turns or grows: after the bitmaps, which are quicker as long as it rests upright.
    const scale = projection.scaleOf(matrix);
    const isSketched = picture.sketch && tone === PLAIN && box.width * scale >= LEAST_SKETCHED && isWhole(command);
    if (isSketched && this.drawSketch(command, picture.sketch!)) return;
    // All others are turned and scaled in this very frame, from a copy in about their size, which is also where tints are kept.
    const halvings = pixels.halvingsFor(enlargement(command) * scale);
    const toned = this.toned(command, picture, tone, halvings);
    // Rolling and partly filled ones, and new ones in parts, which aren't worth a bitmap yet, are several pieces.
    if (inParts || command.shift || command.fill) return this.drawDirectly(command, toned);
    // One piece: where a picture has clear borders, only what is between them.
    projection.enter(matrix);
    const { source: from, box: to } = visibleIn(command, picture);
    const { image, density: dx, densityY: dy } = toned;
    const [width, height] = [from.width * dx, from.height * dy];
    context.drawImage(image, from.x * dx, from.y * dy, width, height, to.x, -to.y - to.height, to.width, to.height);
  }

  /** Shows a canvas that is painted anew in every frame: nothing of it can be kept. */
  drawChanging(command: PictureCommand, canvas: HTMLCanvasElement): void {
    const { picture, box, matrix } = command;
    let image = canvas;
    if (toneOf(command) !== PLAIN) {
      image = this.scratch ??= document.createElement("canvas");
      image.width = canvas.width;
      image.height = canvas.height;
      paintTone(image.getContext("2d")!, canvas, command);
    }
    this.context.globalAlpha = command.alpha;
    if (this.projection.copies(command, canvas))
      return this.projection.stamp(image, matrix, box.x, box.y + box.height, 1);
    this.drawDirectly(command, {
      image,
      density: canvas.width / picture.width,
      densityY: canvas.height / picture.height,
    });
  }

  private drawSketch({ matrix, box, source }: PictureCommand, sketch: Sketch): boolean {
    const { context } = this;
    this.projection.enter(matrix);
    context.transform(box.width / source.width, 0, 0, box.height / source.height, box.x, -box.y - box.height);
    return sketch.fill(context);
  }

  private drawDirectly(command: PictureCommand, toned: Toned): void {
    const { context } = this;
    const { box, fill } = command;
    const partly = fill?.kind === "radial" && Math.abs(fill.range) < 1;
    this.projection.enter(command.matrix);
    if (partly) {
      context.save();
      context.clip(sector(box, fill));
    }
    drawBox(context, command, toned, box.x, -box.y - box.height);
    if (partly) context.restore();
  }

  private toned(command: PictureCommand, picture: WebPicture, tone: number, halvings = 0): Toned {
    const pixels = picture.pixels.halved(halvings);
    if (tone === PLAIN) return pixels;
    const { key, density, densityY } = pixels;
    const plan = (): BitmapPlan => ({
      key: `tone ${key} ${tone}`,
      width: pixels.width,
      height: pixels.height,
      // By then the picture may have new ones.
      paint: (context) => paintTone(context, picture.pixels.halved(halvings).image, command),
    });
    // The command itself owns the bitmap of its box.
    return { image: this.bitmaps.get(command.fill ?? command.box, tone, key, plan).canvas, density, densityY };
  }

  private planBox(command: PictureCommand, picture: WebPicture, tone: number, scale: number): BitmapPlan {
    const { source, box, slice } = command;
    const [sx, sy] = [this.projection.scaleX * scale, this.projection.scaleY * scale];
    // Rounded up, so that neighbours leave no gap; the hair's breadth is too little for another pixel.
    const width = Math.ceil(box.width * sx - 0.01);
    const height = Math.ceil(box.height * sy - 0.01);
    const part = `${source.x},${source.y},${source.width},${source.height}`;
    return {
      key: `box ${picture.id} ${tone} ${part} ${slice ?? command.tiled} ${box.width}×${box.height} ${scale}`,
      width,
      height,
      paint: (context) => {
        context.setTransform(width / box.width, 0, 0, height / box.height, 0, 0);
        context.imageSmoothingQuality = "high";
        drawBox(context, command, this.toned(command, picture, tone), 0, 0);
      },
    };
  }
}

const isWhole = ({ picture, source, slice, tiled, shift, fill }: PictureCommand): boolean =>
  source.width === picture.width && source.height === picture.height && !slice && !tiled && !shift && !fill;

/** The ground behind a window is a few pixels that fill the screen. */
const isMuchLarger = ({ source, box }: PictureCommand): boolean =>
  box.width * box.height > 1000 * source.width * source.height;

const paints = new WeakMap<WebPicture, string>();

/** The colour of a picture that has only one. */
function plainPaint(picture: WebPicture): string {
  let paint = paints.get(picture);
  if (paint !== undefined) return paint;
  const { image, width, height } = picture.pixels;
  const canvas = document.createElement("canvas");
  canvas.width = width;
  canvas.height = height;
  const context = canvas.getContext("2d")!;
  context.drawImage(image, 0, 0);
  const { data } = context.getImageData(0, 0, width, height);
  const [r, g, b, alpha] = data as unknown as [number, number, number, number];
  const isPlain = data.every((value, index) => value === data[index % 4]);
  paint = isPlain ? `rgba(${r},${g},${b},${alpha / 255})` : "";
  paints.set(picture, paint);
  return paint;
}

/** Fills the context's canvas with the image in the command's colour. */
function paintTone(context: CanvasRenderingContext2D, image: CanvasImageSource, { color, gray }: PictureCommand): void {
  const cover = (mode: GlobalCompositeOperation, style: string): void => {
    context.globalCompositeOperation = mode;
    context.fillStyle = style;
    context.fillRect(0, 0, context.canvas.width, context.canvas.height);
  };
  context.drawImage(image, 0, 0);
  if (gray) cover("saturation", "#808080");
  cover("multiply", color.toString());
  // Both have filled what was clear.
  context.globalCompositeOperation = "destination-in";
  context.drawImage(image, 0, 0);
}

function drawBox(
  context: CanvasRenderingContext2D,
  command: PictureCommand,
  toned: Toned,
  left: number,
  top: number,
): void {
  const { source, box, slice, tiled, shift, fill } = command;
  const { image, density: dx, densityY: dy } = toned;
  if (!slice && !tiled && !shift && !fill) {
    const { x, y, width, height } = source;
    context.drawImage(image, x * dx, y * dy, width * dx, height * dy, left, top, box.width, box.height);
    return;
  }
  const [columns, rows] = bandsOf(command);
  // Edges on whole pixels leave no seams between the parts, as long as those stand upright.
  const { a, b, c, d, e, f } = context.getTransform();
  const snaps = !fill && b === 0 && c === 0;
  const snapX = (x: number): number => (snaps ? (Math.round((left + x) * a + e) - e) / a : left + x);
  const snapY = (y: number): number => (snaps ? (Math.round((top + y) * d + f) - f) / d : top + y);
  for (const row of rows) {
    const y = snapY(row.to);
    const height = snapY(row.to + row.toSize) - y;
    for (const column of columns) {
      const x = snapX(column.to);
      const width = snapX(column.to + column.toSize) - x;
      const [sx, sy] = [(source.x + column.from) * dx, (source.y + row.from) * dy];
      context.drawImage(image, sx, sy, column.size * dx, row.size * dy, x, y, width, height);
    }
  }
}

/** A piece of a cake, a little larger than the box, whose own edges are smooth already. The browser takes far longer for an arc. */
function sector(box: Rect, fill: Fill): Path2D {
  const path = new Path2D();
  const x = box.x + box.width * fill.centerX;
  const y = -box.y - box.height * fill.centerY;
  path.moveTo(x, y);
  for (const [dx, dy] of rimOf(box, fill, 1)) path.lineTo(x + dx, y - dy);
  path.closePath();
  return path;
}
