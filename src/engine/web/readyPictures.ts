import type { Matrix, Size } from "../base/math.ts";
import { director } from "../core/Director.ts";
import { view } from "../core/view.ts";
import type { DrawCommand } from "../draw/commands.ts";
import { Surface } from "../draw/Surface.ts";
import { Lens } from "./Lens.ts";
import { drawnPixels, WebPicture } from "./WebPicture.ts";

/** All drawings together may fill the screen so many times, but never take more than 96 MB. */
const SCREENS = 12;
const MOST_PIXELS = 24_000_000;
/** Pixels. A back end also paints, and keeps, what lies right at the edge, and the edge of a camera's picture is rounded. */
const RIM = 2;

/**
 * Begins a frame on the screen. Answers whether all that it shows has its pixels: if not, the last frame shall stay until they are
 * there, so that nothing is missing or blurred. What stands in a list counts as used, drawn or not.
 */
export function hasAllPictures(commands: readonly DrawCommand[], canvas: Size): boolean {
  const { windowSize, scaleX, scaleY } = view;
  const [across, down] = [canvas.width / windowSize.width, canvas.height / windowSize.height];
  WebPicture.screenDensity = Math.max(scaleX * across, scaleY * down);
  drawnPixels.most = Math.min(MOST_PIXELS, SCREENS * canvas.width * canvas.height);
  drawnPixels.sweep();
  return missingIn(commands, canvas).length === 0;
}

/** Answers when all that a frame with these lists would show has its pixels. */
export async function preparePictures(commands: readonly DrawCommand[], canvas: Size): Promise<void> {
  await Promise.all(missingIn(commands, canvas));
}

/** Asks for the pixels that a frame lacks. What lies beside the screen is no part of it, and gets its own once nobody waits. */
function missingIn(commands: readonly DrawCommand[], canvas: Size): Promise<void>[] {
  const missing: Promise<void>[] = [];
  const lensOf = (): Lens => {
    const lens = new Lens();
    lens.aimAtWindow(canvas);
    return lens;
  };
  look(commands, lensOf, 1, missing);
  return missing;
}

function look(commands: readonly DrawCommand[], lensOf: () => Lens, zoom: number, missing: Promise<void>[]): void {
  let lens: Lens | undefined;
  for (let i = 0; i < commands.length; i++) {
    const command = commands[i]!;
    if (command.kind !== "picture") continue;
    const { picture, matrix, box } = command;
    if (picture instanceof WebPicture) {
      picture.lastUse = drawnPixels.time;
      const scale = zoom * scaleOf(matrix);
      if (picture.isReadyFor(command, scale)) continue;
      lens ??= lensOf();
      const isSeen = lens.reaches(matrix, box, {
        left: -RIM,
        top: -RIM,
        right: lens.width + RIM,
        bottom: lens.height + RIM,
      });
      if (isSeen) missing.push(picture.prepareFor(command, scale, true));
      else if (!director.busy) void picture.prepareFor(command, scale, false);
    } else if (picture instanceof Surface) {
      const lensOfCamera = (): Lens => {
        const camera = new Lens();
        camera.aimAtSurface(picture, lensOf(), Number.POSITIVE_INFINITY);
        return camera;
      };
      look(picture.commands, lensOfCamera, zoom * picture.zoom, missing);
    }
  }
}

const scaleOf = ({ a, b, c, d }: Matrix): number => Math.sqrt(Math.max(a * a + b * b, c * c + d * d));
