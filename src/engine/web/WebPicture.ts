import type { Picture, PictureCommand, Slice } from "../draw/commands.ts";

/** Drawings without pixels of their own are drawn once in this density, large ones in less. */
const DENSITY = 2;
const MOST_PIXELS = 4_000_000;

let lastId = 0;

/** No copy is made with a shorter side. */
const LEAST_PIXELS = 8;

/** A decoded picture; the image holds `density` pixels for each unit of the picture's width, `densityY` of its height. */
export class WebPicture implements Picture {
  readonly id = ++lastId;
  slice: Slice | undefined;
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
    let copy: WebPicture = this;
    while (copy.density >= shown * 2 && Math.min(copy.width, copy.height) * copy.density >= LEAST_PIXELS * 2) {
      copy = copy.half ??= copy.halve();
    }
    return copy;
  }

  private halve(): WebPicture {
    const { width, height } = this;
    const canvas = document.createElement("canvas");
    canvas.width = Math.ceil((width * this.density) / 2);
    canvas.height = Math.ceil((height * this.densityY) / 2);
    canvas.getContext("2d")!.drawImage(this.image, 0, 0, canvas.width, canvas.height);
    return new WebPicture(width, height, canvas, canvas.width / width, canvas.height / height);
  }
}

/** Makes a picture from the content of a file. */
export async function decodePicture(blob: Blob): Promise<Picture> {
  if (!blob.type.startsWith("image/svg")) {
    const bitmap = await createImageBitmap(blob);
    return new WebPicture(bitmap.width, bitmap.height, bitmap);
  }
  const address = URL.createObjectURL(blob);
  try {
    const image = new Image();
    image.src = address;
    await image.decode();
    const picture = drawOnce(image);
    picture.slice = sliceOf(await blob.slice(0, 256).text());
    return picture;
  } finally {
    URL.revokeObjectURL(address);
  }
}

/** A drawing names its borders in its first tag: data-slice="left top right bottom". */
function sliceOf(head: string): Slice | undefined {
  const found = /data-slice="([\d.]+) ([\d.]+) ([\d.]+) ([\d.]+)"/.exec(head);
  return found ? [Number(found[1]), Number(found[2]), Number(found[3]), Number(found[4])] : undefined;
}

/** Playing a drawing again in every frame would cost far more than a bitmap of it. */
function drawOnce(image: HTMLImageElement): WebPicture {
  const { naturalWidth: width, naturalHeight: height } = image;
  if (width === 0 || height === 0) throw new Error("the drawing has no size");
  const density = Math.min(DENSITY, Math.sqrt(MOST_PIXELS / (width * height)));
  const canvas = document.createElement("canvas");
  canvas.width = Math.ceil(width * density);
  canvas.height = Math.ceil(height * density);
  canvas.getContext("2d")!.drawImage(image, 0, 0, canvas.width, canvas.height);
  return new WebPicture(width, height, canvas, canvas.width / width, canvas.height / height);
}
