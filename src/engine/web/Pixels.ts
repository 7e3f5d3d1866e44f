import type { Size } from "../base/math.ts";
import type { PictureCommand } from "../draw/commands.ts";

export type Drawable = HTMLCanvasElement | HTMLImageElement | ImageBitmap;

/** An image that holds `density` pixels for each unit of a picture's width, `densityY` of its height. */
export class Pixels {
  readonly density: number;
  readonly densityY: number;

  constructor(
    /** Equal for equal pixels, also when they were made anew. */
    readonly key: string,
    picture: Size,
    readonly image: Drawable,
  ) {
    this.density = this.width / picture.width;
    this.densityY = this.height / picture.height;
  }

  get width(): number {
    return this.image.width;
  }
  get height(): number {
    return this.image.height;
  }

  /** Gives the memory back, which the browser itself would do late. */
  release(): void {
    const { image } = this;
    if ("close" in image) image.close();
    else if ("getContext" in image) image.width = 0;
  }
}

/** How often a command enlarges its picture, apart from its matrix. */
export const enlargement = ({ source, box, slice, tiled }: PictureCommand): number =>
  slice || tiled ? 1 : Math.max(box.width / source.width, box.height / source.height);
