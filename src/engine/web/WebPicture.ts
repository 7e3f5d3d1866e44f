import type { Picture, PictureCommand, Slice } from "../draw/commands.ts";

/** Drawings have no pixels of their own. Small ones get them at once, in this density. */
const DENSITY = 2;
/** From this area on a drawing gets its pixels when it is shown, and no more of them than the screen has. */
const LARGE = 60_000;
const MOST_PIXELS = 4_000_000;

let lastId = 0;

/** No copy is made with a shorter side. */
const LEAST_PIXELS = 8;

/** A decoded picture; the image holds `density` pixels for each unit of the picture's width, `densityY` of its height. */
export class WebPicture implements Picture {
  readonly id = ++lastId;
  slice: Slice | undefined;
  /** By density, where the image is a drawing still. */
  bitmaps: Map<number, WebPicture> | undefined = undefined;
  private half: WebPicture | undefined = undefined;

  constructor(
    readonly width: number,
    readonly height: number,
    readonly image: CanvasImageSource,
    readonly density = 1,
    readonly densityY = density,
  ) {}

  /**
   * The copy to draw a command with, where a unit of the command takes so many pixels. Quick smoothing only mixes neighbouring
   * pixels: shown at less than half its size, the picture itself would be ragged.
   */
  fitting({ source, box, slice, tiled }: PictureCommand, scale: number): WebPicture {
    const shown = slice || tiled ? scale : scale * Math.max(box.width / source.width, box.height / source.height);
    let copy = this.withPixels(shown);
    while (copy.density >= shown * 2 && Math.min(copy.width, copy.height) * copy.density >= LEAST_PIXELS * 2) {
      copy = copy.half ??= copy.resized(copy.density / 2, copy.densityY / 2);
    }
    return copy;
  }

  private withPixels(shown: number): WebPicture {
    if (!this.bitmaps) return this;
    // In halves, with room for a window that bounces as it opens.
    const density = Math.min(DENSITY, Math.max(1, Math.ceil((shown - 0.1) * 2) / 2));
    let bitmap = this.bitmaps.get(density);
    if (!bitmap) this.bitmaps.set(density, (bitmap = this.drawnIn(density)));
    return bitmap;
  }

  /** Playing a drawing again in every frame would cost far more than a bitmap of it. */
  drawnIn(wanted: number): WebPicture {
    const density = Math.min(wanted, Math.sqrt(MOST_PIXELS / (this.width * this.height)));
    return this.resized(density, density);
  }

  private resized(density: number, densityY: number): WebPicture {
    const { width, height } = this;
    const canvas = document.createElement("canvas");
    canvas.width = Math.ceil(width * density);
    canvas.height = Math.ceil(height * densityY);
    canvas.getContext("2d")!.drawImage(this.image, 0, 0, canvas.width, canvas.height);
    return new WebPicture(width, height, canvas, canvas.width / width, canvas.height / height);
  }
}

/** Makes a picture from the content of a file. */
export async function decodePicture(blob: Blob): Promise<Picture> {
  const bitmap = await createImageBitmap(blob);
  return new WebPicture(bitmap.width, bitmap.height, bitmap);
}

/** The same from the text of an SVG file. The address of a blob, and `decode`, would each wait for another process. */
export async function decodeDrawing(text: string): Promise<Picture> {
  const image = new Image();
  await new Promise((resolve, reject) => {
    image.onload = resolve;
    image.onerror = () => reject(new Error("the drawing can't be read"));
    image.src = `data:image/svg+xml;charset=utf-8,${text.replace(/[%#\t\r\n]/g, encodeURIComponent)}`;
  });
  const { width, height } = image;
  if (width === 0 || height === 0) throw new Error("the drawing has no size");
  let picture = new WebPicture(width, height, image);
  if (width * height < LARGE) picture = picture.drawnIn(DENSITY);
  else picture.bitmaps = new Map();
  picture.slice = sliceOf(text.slice(0, 256));
  return picture;
}

/** A drawing names its borders in its first tag: data-slice="left top right bottom". */
function sliceOf(head: string): Slice | undefined {
  const found = /data-slice="([\d.]+) ([\d.]+) ([\d.]+) ([\d.]+)"/.exec(head);
  return found ? [Number(found[1]), Number(found[2]), Number(found[3]), Number(found[4])] : undefined;
}
