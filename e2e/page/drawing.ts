/*
 * Gives a driver numbers to compare instead of pictures: PNG and SVG files are decoded onto a
 * blank canvas and read back pixel by pixel. It also tells which back end draws, and takes the
 * WebGL context away for a while. The game's canvas is looked up anew at each use, and frames are
 * painted by the function that the caller hands in.
 */
import { director } from "../../src/engine/core/Director.ts";
import { WebPicture } from "../../src/engine/web/WebPicture.ts";
import type { DrawingAccess } from "./access.ts";
import { blankCanvas } from "./Screen.ts";

/**
 * The timeout lets the event's other listeners finish before the promise resolves. Call this
 * before the event is provoked, or it may pass unheard.
 */
const next = (canvas: HTMLCanvasElement, event: string): Promise<unknown> =>
  new Promise((resolve) => canvas.addEventListener(event, () => setTimeout(resolve), { once: true }));

export function drawingAccess(canvas: () => HTMLCanvasElement, paint: () => Promise<void>): DrawingAccess {
  return {
    // A canvas gives null for "2d" once it has a WebGL context, but makes a 2D context if it has
    // none yet, so ask only after the renderer has started.
    backEnd: () => (canvas().getContext("2d") ? "canvas" : "webgl"),
    async loseContext() {
      for (const command of director.commands) {
        if (command.kind === "picture" && command.picture instanceof WebPicture) command.picture.letGo();
      }
      const control = canvas().getContext("webgl")!.getExtension("WEBGL_lose_context")!;
      const lost = next(canvas(), "webglcontextlost");
      control.loseContext();
      await paint();
      await lost;
      // This paints with the loss already announced, while the paint before it began without
      // waiting for the event. A context can be restored only after its loss was delivered, so
      // `lost` has to be awaited first.
      await paint();
      const restored = next(canvas(), "webglcontextrestored");
      control.restoreContext();
      await restored;
    },
    async mosaic(png, side) {
      const image = await createImageBitmap(await (await fetch(`data:image/png;base64,${png}`)).blob());
      const { width, height } = image;
      const context = blankCanvas(width, height);
      context.drawImage(image, 0, 0);
      const { data } = context.getImageData(0, 0, width, height);
      const columns = Math.ceil(width / side);
      const sums = new Array<number>(columns * Math.ceil(height / side) * 3).fill(0);
      for (let pixel = 0; pixel < width * height; pixel++) {
        // With a width of 100 and a side of 40 there are 3 columns; pixel 250 lies in row 2 at x
        // 50, so it counts for tile 0 * 3 + 1 = 1.
        const tile = Math.floor(pixel / width / side) * columns + Math.floor((pixel % width) / side);
        for (let part = 0; part < 3; part++) sums[tile * 3 + part]! += data[pixel * 4 + part]! / side ** 2;
      }
      return sums.map(Math.round);
    },
    async column(svg, x) {
      const image = new Image();
      image.src = `data:image/svg+xml,${encodeURIComponent(svg)}`;
      await image.decode();
      const context = blankCanvas(image.width, image.height);
      context.drawImage(image, 0, 0);
      return [...context.getImageData(x < 0 ? image.width + x : x, 0, 1, image.height).data];
    },
  };
}
