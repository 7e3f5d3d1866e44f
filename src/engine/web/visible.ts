import type { Rect } from "../base/math.ts";
import { director } from "../core/Director.ts";
import type { PictureCommand } from "../draw/commands.ts";
import { SQUARES, squaresOf } from "./opaque.ts";
import type { Drawable } from "./Pixels.ts";
import type { WebPicture } from "./WebPicture.ts";

/** What of a command's picture shows, and where. */
type Visible = Pick<PictureCommand, "source" | "box">;

/** As shares of the picture. */
const parts = new WeakMap<WebPicture, Rect>();
const known = new WeakMap<PictureCommand, Visible>();

/** A picture is looked at only once, but a frame that shows many for the first time has other things to do. */
const MOST_LOOKS = 4;
let [frame, looks] = [0, 0];

function hasTime(): boolean {
  if (director.frame !== frame) [frame, looks] = [director.frame, 0];
  return looks++ < MOST_LOOKS;
}

/** A command's source and box without their clear rims: a canvas takes as long for these as for the rest. */
export function visibleIn(command: PictureCommand, picture: WebPicture): Visible {
  let visible = known.get(command);
  if (!visible && !parts.has(picture) && !hasTime()) return command;
  if (!visible) known.set(command, (visible = trim(command, picture)));
  return visible;
}

function trim({ source, box }: PictureCommand, picture: WebPicture): Visible {
  let part = parts.get(picture);
  if (!part) parts.set(picture, (part = visiblePart(picture.pixels.image)));
  const [x, right] = common(source.x, source.width, part.x * picture.width, part.width * picture.width);
  const [y, bottom] = common(source.y, source.height, part.y * picture.height, part.height * picture.height);
  const [across, down] = [box.width / source.width, box.height / source.height];
  const [width, height] = [right - x, bottom - y];
  return {
    source: { x, y, width, height },
    box: {
      x: box.x + (x - source.x) * across,
      y: box.y + (source.y + source.height - bottom) * down,
      width: width * across,
      height: height * down,
    },
  };
}

/** Beginning and end of what two stretches have in common. */
function common(from: number, size: number, otherFrom: number, otherSize: number): [number, number] {
  const start = Math.max(from, otherFrom);
  return [start, Math.max(start, Math.min(from + size, otherFrom + otherSize))];
}

/** With a square and a pixel of room on each side, for what is too faint for its square and for smoothing. */
function visiblePart(image: Drawable): Rect {
  const data = squaresOf(image);
  let [left, top, right, bottom] = [SQUARES, SQUARES, 0, 0];
  for (let at = 0; at < SQUARES * SQUARES; at++) {
    if (data[at * 4 + 3] === 0) continue;
    const [x, y] = [at % SQUARES, Math.floor(at / SQUARES)];
    left = Math.min(left, x);
    right = Math.max(right, x + 1);
    top = Math.min(top, y);
    bottom = Math.max(bottom, y + 1);
  }
  const [roomX, roomY] = [1 + SQUARES / image.width, 1 + SQUARES / image.height];
  return {
    x: (left - roomX) / SQUARES,
    y: (top - roomY) / SQUARES,
    width: (right - left + 2 * roomX) / SQUARES,
    height: (bottom - top + 2 * roomY) / SQUARES,
  };
}
