import { output } from "../base/console.ts";
import type { Size } from "../base/math.ts";
import { director } from "../core/Director.ts";
import type { Picture, PictureCommand, Slice } from "../draw/commands.ts";
import { draw, readImage } from "./drawings.ts";
import { PixelBudget, type PixelHolder } from "./PixelBudget.ts";
import { type Drawable, enlargement, Pixels } from "./Pixels.ts";
import { Sketch } from "./Sketch.ts";
import { SpareText, type TextKeeper } from "./SpareText.ts";

/** Pixels for each unit, and of one picture. More would cost memory that nobody sees. */
const MOST_DENSITY = 2;
const MOST_PIXELS = 4_000_000;
/** A window may bounce so far as it opens, and a size be rounded so much, without new pixels. */
const [BOUNCE, HAIR] = [1.12, 1.01];

/** Of drawings. A window that has loaded appears within two seconds. */
export const drawnPixels = new PixelBudget(0, 2000);

let lastId = 0;

/**
 * A picture with its pixels. Those of a drawing come from its text, which is small: they are made when it is loaded, in the
 * screen's density, may go when it was unused for long, and are made again before it shows.
 */
export class WebPicture implements Picture, PixelHolder {
  /** The screen's pixels for each unit. */
  static screenDensity = 1;
  /** Whether sketches are drawn in the place of enlarged pixels. */
  static drawsSketches = false;

  readonly id = ++lastId;
  slice: Slice | undefined = undefined;
  sketch: Sketch | undefined = undefined;
  lastUse = 0;
  /** While the frame that shows it stands still for its pixels. */
  isAwaited = false;
  private own: Pixels | undefined;
  /** For which they were made. */
  private density = 0;
  private making: Promise<void> | undefined = undefined;

  constructor(
    readonly width: number,
    readonly height: number,
    /** An image, or the text of a drawing. */
    private readonly source: Drawable | TextKeeper,
  ) {
    if ("read" in source) return;
    this.own = new Pixels(`picture ${this.id}`, this, source);
    this.density = MOST_DENSITY;
  }

  /** Of a drawing that lacks them, a clear one. */
  get pixels(): Pixels {
    return this.own ?? nothing();
  }

  get pixelCount(): number {
    return this.own?.count ?? 0;
  }

  /** Whether a command whose matrix enlarges it so often can be drawn as sharp as the screen is. */
  isReadyFor(command: PictureCommand, scale: number): boolean {
    return this.own !== undefined && (this.density === MOST_DENSITY || this.density >= this.densityIn(command, scale));
  }

  /** So that it soon can: at once, if a frame stands still until then. */
  prepareFor(command: PictureCommand, scale: number, isAwaited: boolean): Promise<void> {
    this.isAwaited ||= isAwaited;
    return this.make(this.densityIn(command, scale)).catch((error) =>
      output.error(`A picture can't be drawn: ${error}`),
    );
  }

  /** Undefined when it has its pixels, which then stay until it shows. */
  wake(): Promise<void> | undefined {
    this.lastUse = drawnPixels.time;
    return this.own ? undefined : this.make(densityFor(1));
  }

  letGo(): void {
    this.own?.release();
    this.own = undefined;
    (this.source as TextKeeper).pack?.();
  }

  private densityIn(command: PictureCommand, scale: number): number {
    if (this.sketch && WebPicture.drawsSketches) return densityFor(1);
    const grows = scale > BOUNCE;
    const times = enlargement(command) * (grows ? scale : 1);
    // What grows may go on, and shall not need new pixels in each frame.
    const steps = grows ? 2 : 4;
    return densityFor(times > HAIR ? Math.ceil(times * steps) / steps : 1);
  }

  private make(density: number): Promise<void> {
    this.making ??= this.drawIn(Math.max(density, this.density)).finally(() => {
      this.making = undefined;
      this.isAwaited = false;
    });
    return this.making;
  }

  private async drawIn(density: number): Promise<void> {
    const { width, height } = this;
    const used = Math.min(density, Math.sqrt(MOST_PIXELS / (width * height)));
    const size = { width: Math.ceil(width * used - 0.01), height: Math.ceil(height * used - 0.01) };
    try {
      const image = await draw({ source: this.source as TextKeeper, units: this, ...size });
      this.own?.release();
      this.own = new Pixels(`picture ${this.id}×${density}`, this, image);
      this.density = density;
      drawnPixels.add(this);
    } catch (error) {
      // Nobody waits for it again and again.
      this.own = nothing();
      this.density = MOST_DENSITY;
      throw error;
    }
  }
}

const densityFor = (times: number): number => Math.min(MOST_DENSITY, WebPicture.screenDensity * times);

function nothing(): Pixels {
  const canvas = document.createElement("canvas");
  canvas.width = canvas.height = 1;
  return new Pixels("nothing", canvas, canvas);
}

/** Makes a picture from the content of a file. */
export async function decodePicture(blob: Blob): Promise<WebPicture> {
  const bitmap = await createImageBitmap(blob);
  return new WebPicture(bitmap.width, bitmap.height, bitmap);
}

/** The same from the text of an SVG file. */
export async function decodeDrawing(text: string): Promise<WebPicture> {
  const head = text.slice(text.indexOf("<svg")).split(">", 1)[0]!;
  const { width, height } = sizeIn(head) ?? (await readImage(text));
  if (width === 0 || height === 0) throw new Error("the drawing has no size");
  const picture = new WebPicture(width, height, new SpareText(text));
  picture.slice = sliceIn(head);
  picture.sketch = Sketch.of(text, picture);
  if (!director.drawsLater) await picture.wake();
  return picture;
}

/** In whole pixels, as the browser takes it. */
function sizeIn(head: string): Size | undefined {
  const [width, height] = ["width", "height"].map((side) => new RegExp(`\\s${side}="([\\d.]+)"`).exec(head)?.[1]);
  return width && height ? { width: Math.round(Number(width)), height: Math.round(Number(height)) } : undefined;
}

/** A drawing names its borders in its first tag: data-slice="left top right bottom". */
function sliceIn(head: string): Slice | undefined {
  const found = /data-slice="([\d.]+) ([\d.]+) ([\d.]+) ([\d.]+)"/.exec(head);
  return found ? [Number(found[1]), Number(found[2]), Number(found[3]), Number(found[4])] : undefined;
}
