import type { Matrix } from "../base/math.ts";
import { isPlain, Lens } from "./Lens.ts";
import type { Drawable } from "./Pixels.ts";

/**
 * A lens on a 2D context. Whatever a command draws is drawn with y pointing down, so that letters and pictures stand upright:
 * a box at (x, y) becomes one at (x, -y - height).
 */
export class Projection extends Lens {
  constructor(private readonly context: CanvasRenderingContext2D) {
    super();
  }

  /** Draws from now on in the coordinates of a command. */
  enter(m: Matrix): void {
    const { scaleX: sx, scaleY: sy } = this;
    this.context.setTransform(sx * m.a, -sy * m.b, -sx * m.c, sy * m.d, this.left + sx * m.tx, this.base - sy * m.ty);
  }

  /**
   * Draws a bitmap whose upper left corner lies at a point of a command. What rests lies pixel on pixel and is sharp; what
   * moves goes smoothly, between the pixels too.
   */
  stamp(image: Drawable, m: Matrix, x: number, y: number, scale: number): void {
    if (scale === 1 && isPlain(m)) {
      const left = this.left + this.scaleX * (x + m.tx);
      const top = this.base - this.scaleY * (m.ty + y);
      if (this.rests(m)) this.context.setTransform(1, 0, 0, 1, Math.round(left), Math.round(top));
      else this.context.setTransform(1, 0, 0, 1, left, top);
      this.context.drawImage(image, 0, 0);
      return;
    }
    this.enter(m);
    const width = image.width / (this.scaleX * scale);
    this.context.drawImage(image, x, -y, width, image.height / (this.scaleY * scale));
  }
}
