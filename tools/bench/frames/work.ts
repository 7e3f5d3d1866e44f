import { blankCanvas } from "../../../e2e/page/Screen.ts";

let ground: CanvasRenderingContext2D | undefined;
let picture: HTMLCanvasElement | undefined;

/** Draws a thousand pictures on a canvas, without the engine: what that takes tells how fast the machine is. */
export function work(): void {
  const [width, height] = [720, 1280];
  ground ??= blankCanvas(width, height);
  picture ??= blankCanvas(96, 96).canvas;
  for (let drawn = 0; drawn < 1000; drawn++) {
    const [angle, scale] = [drawn % 7, 0.5 + (drawn % 5) / 4];
    const [cos, sin] = [scale * Math.cos(angle), scale * Math.sin(angle)];
    ground.setTransform(cos, sin, -sin, cos, (drawn * 67) % width, (drawn * 151) % height);
    ground.drawImage(picture, 0, 0);
  }
  // Until somebody reads it, a canvas only notes what it is to draw.
  ground.getImageData(0, 0, 1, 1);
}
