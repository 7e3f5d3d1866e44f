import type { Matrix, Rect } from "../base/math.ts";
import { view } from "../core/view.ts";

/** Edges in pixels of the canvas, from its upper left corner. */
export interface Edges {
  left: number;
  top: number;
  right: number;
  bottom: number;
}

/**
 * How the design area lies on the pixels of the canvas. Whatever a command draws is drawn with y pointing down, so that
 * letters and pictures stand upright: a box at (x, y) becomes one at (x, -y - height).
 */
export class Projection {
  /** Pixels for each design unit. */
  scaleX = 1;
  scaleY = 1;
  private frame = 0;
  private readonly places = new WeakMap<Matrix, { x: number; y: number; moved: number }>();
  private readonly edges: Edges = { left: 0, top: 0, right: 0, bottom: 0 };
  private left = 0;
  /** The pixel row of the design area's lower edge. */
  private base = 0;

  constructor(private readonly context: CanvasRenderingContext2D) {}

  /** Follows the window; answers whether the scale has changed. */
  follow(): boolean {
    this.frame++;
    const { canvas } = this.context;
    const { width, height } = view.windowSize;
    const port = view.viewport;
    const [scaleX, scaleY] = [(view.scaleX * canvas.width) / width, (view.scaleY * canvas.height) / height];
    this.left = (port.x * canvas.width) / width;
    this.base = ((port.y + port.height) * canvas.height) / height;
    if (scaleX === this.scaleX && scaleY === this.scaleY) return false;
    this.scaleX = scaleX;
    this.scaleY = scaleY;
    return true;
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
  stamp(canvas: HTMLCanvasElement, m: Matrix, x: number, y: number, scale: number): void {
    if (scale === 1 && isPlain(m)) {
      const left = this.left + this.scaleX * (x + m.tx);
      const top = this.base - this.scaleY * (m.ty + y);
      if (this.moves(m)) this.context.setTransform(1, 0, 0, 1, left, top);
      else this.context.setTransform(1, 0, 0, 1, Math.round(left), Math.round(top));
      this.context.drawImage(canvas, 0, 0);
      return;
    }
    this.enter(m);
    const width = canvas.width / (this.scaleX * scale);
    this.context.drawImage(canvas, x, -y, width, canvas.height / (this.scaleY * scale));
  }

  /** Whether a command's place isn't that of the frame before. */
  private moves(m: Matrix): boolean {
    const place = this.places.get(m);
    if (!place) {
      this.places.set(m, { x: m.tx, y: m.ty, moved: 0 });
      return false;
    }
    if (place.x !== m.tx || place.y !== m.ty) {
      place.x = m.tx;
      place.y = m.ty;
      place.moved = this.frame;
    }
    return place.moved === this.frame;
  }

  /** The pixels around a box; the next answer takes the place of this one. */
  edgesOf(m: Matrix, box: Rect): Readonly<Edges> {
    const x = m.a * box.x + m.c * box.y + m.tx;
    const y = m.b * box.x + m.d * box.y + m.ty;
    const ax = m.a * box.width;
    const ay = m.b * box.width;
    const cx = m.c * box.height;
    const cy = m.d * box.height;
    const { edges } = this;
    edges.left = this.left + (x + Math.min(0, ax) + Math.min(0, cx)) * this.scaleX;
    edges.right = this.left + (x + Math.max(0, ax) + Math.max(0, cx)) * this.scaleX;
    edges.top = this.base - (y + Math.max(0, ay) + Math.max(0, cy)) * this.scaleY;
    edges.bottom = this.base - (y + Math.min(0, ay) + Math.min(0, cy)) * this.scaleY;
    return edges;
  }
}

/** Neither turned nor scaled. */
export const isPlain = (m: Matrix): boolean =>
  m.b === 0 && m.c === 0 && Math.abs(m.a - 1) < 0.001 && Math.abs(m.d - 1) < 0.001;

/** In which size a bitmap is made for a matrix: steps, so that a growing window needn't new ones in every frame. */
export function bitmapScale(m: Matrix): number {
  const scale = Math.max(Math.hypot(m.a, m.b), Math.hypot(m.c, m.d));
  return scale <= 1.25 ? 1 : Math.min(4, Math.ceil(scale));
}
