import type { Rect } from "../base/math.ts";
import type { PictureCommand } from "../draw/commands.ts";
import { type Band, bandsOf } from "./bands.ts";
import { type Drawable, halfOf } from "./Pixels.ts";
import type { WebPicture } from "./WebPicture.ts";

/** Squares along each side of a picture of which one is told whether anything shines through it. */
export const SQUARES = 64;
const OPAQUE = 255;

/** As shares of the picture, by its pixels. */
const parts = new WeakMap<WebPicture, Rect | null>();
let scratch: CanvasRenderingContext2D | undefined;

/** The part of a command's box in which nothing shines through its picture, if there is any. */
export function opaqueBox(command: PictureCommand, picture: WebPicture): Rect | undefined {
  const { source, box, slice, tiled, shift, fill } = command;
  if (tiled || shift || fill) return undefined;
  let part = parts.get(picture);
  if (part === undefined) parts.set(picture, (part = opaquePart(picture.pixels.image)));
  if (!part) return undefined;
  const { width, height } = picture;
  const [columns, rows] = slice ? bandsOf(command) : [whole(source.width, box.width), whole(source.height, box.height)];
  const left = placeOf(part.x * width - source.x, columns);
  const right = placeOf((part.x + part.width) * width - source.x, columns);
  const top = placeOf(part.y * height - source.y, rows);
  const bottom = placeOf((part.y + part.height) * height - source.y, rows);
  return { x: box.x + left, y: box.y + box.height - bottom, width: right - left, height: bottom - top };
}

const whole = (size: number, toSize: number): Band[] => [{ from: 0, size, to: 0, toSize }];

/** Where a point of the source goes in the box. */
function placeOf(point: number, bands: readonly Band[]): number {
  const band = bands.find(({ from, size }) => point <= from + size) ?? bands[bands.length - 1]!;
  return band.to + (Math.max(0, Math.min(band.size, point - band.from)) * band.toSize) / band.size;
}

/** A copy in which each pixel is mixed of so many that one that is clear shows in its square. */
function mixed(image: Drawable): Drawable {
  if (Math.max(image.width, image.height) <= 2 * SQUARES) return image;
  const half = halfOf(image);
  const copy = mixed(half);
  if (copy !== half) half.width = 0;
  return copy;
}

/** The colours of an image's squares, row by row. */
export function squaresOf(image: Drawable): Uint8ClampedArray {
  scratch ??= Object.assign(document.createElement("canvas"), { width: SQUARES, height: SQUARES }).getContext("2d", {
    willReadFrequently: true,
  })!;
  scratch.clearRect(0, 0, SQUARES, SQUARES);
  scratch.imageSmoothingQuality = "low";
  scratch.drawImage(mixed(image), 0, 0, SQUARES, SQUARES);
  return scratch.getImageData(0, 0, SQUARES, SQUARES).data;
}

/** Takes sides away from the whole, always the one with the most holes, until no square with a hole is left. */
function opaquePart(image: Drawable): Rect | null {
  const data = squaresOf(image);
  let [left, top, right, bottom] = [0, 0, SQUARES, SQUARES];
  const holes = (x: number, y: number, dx: number, dy: number, count: number): number => {
    let found = 0;
    for (let i = 0; i < count; i++) if (data[((y + i * dy) * SQUARES + x + i * dx) * 4 + 3]! < OPAQUE) found++;
    return found / count;
  };
  while (left < right && top < bottom) {
    const sides = [
      holes(left, top, 0, 1, bottom - top),
      holes(left, top, 1, 0, right - left),
      holes(right - 1, top, 0, 1, bottom - top),
      holes(left, bottom - 1, 1, 0, right - left),
    ];
    const most = Math.max(...sides);
    if (most === 0) break;
    if (most === sides[0]) left++;
    else if (most === sides[1]) top++;
    else if (most === sides[2]) right--;
    else bottom--;
  }
  const isWhole = Array.from({ length: bottom - top }, (_, i) => holes(left, top + i, 1, 0, right - left)).every(
    (found) => found === 0,
  );
  if (left >= right || top >= bottom || !isWhole) return null;
  return { x: left / SQUARES, y: top / SQUARES, width: (right - left) / SQUARES, height: (bottom - top) / SQUARES };
}
