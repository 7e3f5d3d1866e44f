import type { SpriteFrame } from "../assets/Asset.ts";
import { Color } from "../base/Color.ts";
import type { Matrix, Rect } from "../base/math.ts";
import type { PictureCommand } from "./commands.ts";

/** Draws a frame into a box, as it is. */
export const pictureCommand = (matrix: Matrix, { texture, rect }: SpriteFrame, box: Rect): PictureCommand => ({
  kind: "picture",
  matrix,
  alpha: 1,
  picture: texture.picture,
  source: rect,
  box,
  color: Color.white,
  gray: false,
  // All fields from the start: back ends read thousands of these a frame, faster when they are of one shape.
  slice: undefined,
  tiled: false,
  shift: 0,
  fill: undefined,
});
