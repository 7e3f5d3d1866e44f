import type { Color } from "../base/Color.ts";
import type { Rect } from "../base/math.ts";
import type { Fill, PictureCommand } from "../draw/commands.ts";
import type { BitmapCache, BitmapPlan } from "./BitmapCache.ts";
import { bitmapScale, isPlain, type Projection } from "./Projection.ts";
import { WebPicture } from "./WebPicture.ts";

/** A picture in the colour in which it is drawn. */
interface Toned {
  image: CanvasImageSource;
  density: number;
}

const PLAIN = 0xffffff;
const GRAY = 1 << 24;

/**
 * Draws pictures. A canvas knows neither tint nor nine-slices: tinted and grey pictures are kept as copies, and what is put
 * together from parts is kept as one bitmap for each size, which also leaves no seams. Other upright pictures are kept in
 * the size in which they show, too: copying pixel by pixel takes a third of the time of scaling.
 */
export class PicturePainter {
  constructor(
    private readonly context: CanvasRenderingContext2D,
    private readonly projection: Projection,
    private readonly bitmaps: BitmapCache,
  ) {}

  draw(command: PictureCommand): void {
    const { picture, matrix, box, color } = command;
    if (!(picture instanceof WebPicture) || box.width <= 0 || box.height <= 0) return;
    const tone = ((color.r << 16) | (color.g << 8) | color.b) + (command.gray ? GRAY : 0);
    this.context.globalAlpha = command.alpha;
    const inParts = command.slice !== undefined || command.tiled === true;
    if (inParts || (!command.fill && isPlain(matrix))) {
      const scale = bitmapScale(matrix);
      const bitmap = this.bitmaps.getLasting(command, tone, scale, () => this.planBox(command, picture, tone, scale));
      if (bitmap) {
        this.projection.stamp(bitmap.canvas, matrix, box.x, box.y + box.height, scale);
        return;
      }
    }
    this.projection.enter(matrix);
    const toned = this.toned(command, picture, tone);
    if (command.fill) drawFilled(this.context, command, command.fill, toned);
    else drawBox(this.context, command, toned, box.x, -box.y - box.height);
  }

  private toned(command: PictureCommand, picture: WebPicture, tone: number): Toned {
    if (tone === PLAIN) return picture;
    // The command itself owns the bitmap of its box.
    const owner = command.fill ?? command.box;
    const plan = (): BitmapPlan => planTone(picture, command.color, command.gray, tone);
    return { image: this.bitmaps.get(owner, tone, picture.id, plan).canvas, density: picture.density };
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

function planTone(picture: WebPicture, color: Color, gray: boolean, tone: number): BitmapPlan {
  const width = Math.ceil(picture.width * picture.density);
  const height = Math.ceil(picture.height * picture.density);
  const paint = (context: CanvasRenderingContext2D): void => {
    const cover = (mode: GlobalCompositeOperation, style: string): void => {
      context.globalCompositeOperation = mode;
      context.fillStyle = style;
      context.fillRect(0, 0, width, height);
    };
    context.drawImage(picture.image, 0, 0);
    if (gray) cover("saturation", "#808080");
    cover("multiply", color.toString());
    // Both have filled what was clear.
    context.globalCompositeOperation = "destination-in";
    context.drawImage(picture.image, 0, 0);
  };
  return { key: `tone ${picture.id} ${tone}`, width, height, paint };
}

/** One part of the picture, in its own units, into a box of the canvas. */
function drawPart(
  context: CanvasRenderingContext2D,
  { image, density }: Toned,
  { x, y, width, height }: Rect,
  left: number,
  top: number,
  boxWidth: number,
  boxHeight: number,
): void {
  if (width <= 0 || height <= 0 || boxWidth <= 0 || boxHeight <= 0) return;
  const [sx, sy, sw, sh] = [x * density, y * density, width * density, height * density];
  context.drawImage(image, sx, sy, sw, sh, left, top, boxWidth, boxHeight);
}

function drawBox(
  context: CanvasRenderingContext2D,
  { source, box, slice, tiled }: PictureCommand,
  toned: Toned,
  left: number,
  top: number,
): void {
  if (!slice && !tiled) return drawPart(context, toned, source, left, top, box.width, box.height);
  const columns = slice ? stretch(source.width, box.width, slice[0], slice[2]) : repeat(source.width, box.width);
  const rows = slice ? stretch(source.height, box.height, slice[1], slice[3]) : repeat(source.height, box.height);
  // Edges on whole pixels leave no seams between the parts.
  const { a, d, e, f } = context.getTransform();
  const snapX = (x: number): number => (Math.round((left + x) * a + e) - e) / a;
  const snapY = (y: number): number => (Math.round((top + y) * d + f) - f) / d;
  for (const row of rows) {
    const y = snapY(row.to);
    const height = snapY(row.to + row.toSize) - y;
    for (const column of columns) {
      const x = snapX(column.to);
      const part = { x: source.x + column.from, y: source.y + row.from, width: column.size, height: row.size };
      drawPart(context, toned, part, x, y, snapX(column.to + column.toSize) - x, height);
    }
  }
}

/** A stretch of the source along one axis, and where it goes in the box. */
interface Band {
  from: number;
  size: number;
  to: number;
  toSize: number;
}

/** Both borders in their size, or smaller where the box has no room for them, and the middle between them. */
function stretch(source: number, box: number, first: number, last: number): Band[] {
  const shrink = Math.min(1, box / (first + last || 1));
  const [a, b] = [first * shrink, last * shrink];
  return [
    { from: 0, size: first, to: 0, toSize: a },
    { from: first, size: source - first - last, to: a, toSize: box - a - b },
    { from: source - last, size: last, to: box - b, toSize: b },
  ];
}

function repeat(source: number, box: number): Band[] {
  const bands: Band[] = [];
  for (let to = 0; to < box && source > 0; to += source) {
    const size = Math.min(source, box - to);
    bands.push({ from: 0, size, to, toSize: size });
  }
  return bands;
}

function drawFilled(context: CanvasRenderingContext2D, command: PictureCommand, fill: Fill, toned: Toned): void {
  const { source, box } = command;
  const [left, top] = [box.x, -box.y - box.height];
  if (fill.kind === "radial") {
    if (fill.range === 0) return;
    context.save();
    if (Math.abs(fill.range) < 1) context.clip(sector(box, fill));
    drawPart(context, toned, source, left, top, box.width, box.height);
    context.restore();
    return;
  }
  const from = Math.max(0, Math.min(fill.start, fill.start + fill.range));
  const share = Math.min(1, Math.max(fill.start, fill.start + fill.range)) - from;
  if (fill.kind === "horizontal") {
    const part = { ...source, x: source.x + source.width * from, width: source.width * share };
    drawPart(context, toned, part, left + box.width * from, top, box.width * share, box.height);
  } else {
    const above = 1 - from - share;
    const part = { ...source, y: source.y + source.height * above, height: source.height * share };
    drawPart(context, toned, part, left, top + box.height * above, box.width, box.height * share);
  }
}

/** A piece of a cake larger than the box. */
function sector(box: Rect, { start, range, centerX, centerY }: Fill): Path2D {
  const path = new Path2D();
  const x = box.x + box.width * centerX;
  const y = -box.y - box.height * centerY;
  const [from, to] = [-start * Math.PI * 2, -(start + range) * Math.PI * 2];
  path.moveTo(x, y);
  path.arc(x, y, (box.width + box.height) * 2, from, to, range > 0);
  path.closePath();
  return path;
}
