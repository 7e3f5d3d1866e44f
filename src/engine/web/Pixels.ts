import type { Size } from "../base/math.ts";
import type { PictureCommand } from "../draw/commands.ts";

export type Drawable = HTMLCanvasElement | HTMLImageElement | ImageBitmap;

/** No smaller copy is made with a shorter side. */
const LEAST_SIDE = 8;

/** An image that holds `density` pixels for each unit of a picture's width, `densityY` of its height. */
export class Pixels {
  /** Asked for again and again, and the browser takes its time to answer. */
  readonly width: number;
  readonly height: number;
  readonly density: number;
  readonly densityY: number;
  private half: Pixels | undefined = undefined;

  constructor(
    /** Equal for equal pixels, also when they were made anew. */
    readonly key: string,
    private readonly picture: Size,
    readonly image: Drawable,
  ) {
    this.width = image.width;
    this.height = image.height;
    this.density = this.width / picture.width;
    this.densityY = this.height / picture.height;
  }

  /** With all smaller copies. */
  get count(): number {
    return this.width * this.height + (this.half?.count ?? 0);
  }

  /**
   * How often they are to be halved for a place with so many pixels a unit. Quick smoothing only mixes neighbouring pixels:
   * shown at less than half its size, a picture would be ragged.
   */
  halvingsFor(shown: number): number {
    const most = Math.min(this.density / shown, Math.min(this.width, this.height) / LEAST_SIDE);
    return most >= 2 ? Math.floor(Math.log2(most)) : 0;
  }

  /** A copy, halved so often, which is kept. */
  halved(times: number): Pixels {
    if (times === 0) return this;
    this.half ??= new Pixels(`${this.key}/2`, this.picture, halfOf(this.image));
    return this.half.halved(times - 1);
  }

  /** Gives the memory back, which the browser itself would do late. */
  release(): void {
    const { image } = this;
    this.half?.release();
    if ("close" in image) image.close();
    else if ("getContext" in image) image.width = 0;
  }
}

/** How often a command enlarges its picture, apart from its matrix. */
export const enlargement = ({ source, box, slice, tiled }: PictureCommand): number =>
  slice || tiled ? 1 : Math.max(box.width / source.width, box.height / source.height);

/** Quick smoothing mixes all pixels, two by two. For the better kind the browser would make smaller copies, too, and keep them. */
export function halfOf(image: Drawable): HTMLCanvasElement {
  const canvas = document.createElement("canvas");
  canvas.width = Math.ceil(image.width / 2);
  canvas.height = Math.ceil(image.height / 2);
  const context = canvas.getContext("2d")!;
  context.imageSmoothingQuality = "low";
  context.drawImage(image, 0, 0, canvas.width, canvas.height);
  return canvas;
}
