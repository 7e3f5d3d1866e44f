import type { Matrix, Size } from "../base/math.ts";
import { view } from "../core/view.ts";
import type { DrawCommand } from "../draw/commands.ts";
import { Surface } from "../draw/Surface.ts";
import { drawnPixels, WebPicture } from "./WebPicture.ts";

/** All drawings together may fill the screen so many times, but never take more than 96 MB. */
const SCREENS = 12;
const MOST_PIXELS = 24_000_000;

/**
 * Begins a frame on the screen. Answers whether all that its lists show has its pixels: if not, the last frame shall stay until
 * they are there, so that nothing is missing or blurred. What stands in a list counts as used, drawn or not.
 */
export function hasAllPictures(commands: readonly DrawCommand[], canvas: Size): boolean {
  const { windowSize, scaleX, scaleY } = view;
  const [across, down] = [canvas.width / windowSize.width, canvas.height / windowSize.height];
  WebPicture.screenDensity = Math.max(scaleX * across, scaleY * down);
  drawnPixels.most = Math.min(MOST_PIXELS, SCREENS * canvas.width * canvas.height);
  drawnPixels.sweep();
  return isComplete(commands, 1);
}

function isComplete(commands: readonly DrawCommand[], zoom: number): boolean {
  let isWhole = true;
  for (let i = 0; i < commands.length; i++) {
    const command = commands[i]!;
    if (command.kind !== "picture") continue;
    const { picture, matrix } = command;
    if (picture instanceof WebPicture) {
      picture.lastUse = drawnPixels.time;
      if (!picture.isReadyFor(command, zoom * scaleOf(matrix))) isWhole = false;
    } else if (picture instanceof Surface && !isComplete(picture.commands, zoom * picture.zoom)) isWhole = false;
  }
  return isWhole;
}

const scaleOf = ({ a, b, c, d }: Matrix): number => Math.sqrt(Math.max(a * a + b * b, c * c + d * d));
