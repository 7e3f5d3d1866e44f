import type { Matrix, Rect, Size } from "../base/math.ts";
import { view } from "../core/view.ts";
import type { PictureCommand } from "../draw/commands.ts";
import type { Surface } from "../draw/Surface.ts";

/** Edges in pixels, from the upper left corner. */
export interface Edges {
  left: number;
  top: number;
  right: number;
  bottom: number;
}

/** How the world lies on the pixels of the screen or of a camera's texture. */
export class Lens {
  width = 0;
  height = 0;
  /** Pixels for each unit of the world. */
  scaleX = 1;
  scaleY = 1;
  /** The pixel column and row of the world's origin; rows count downwards. */
  left = 0;
  base = 0;
  /** Whether the last aim differs from the one before it. */
  changed = true;
  private frame = 0;
  private readonly places = new WeakMap<Matrix, { x: number; y: number; moved: number }>();
  private readonly edges: Edges = { left: 0, top: 0, right: 0, bottom: 0 };

  /** Shows the design area on a canvas that fills the window. */
  aimAtWindow(canvas: Size): void {
    this.resize(canvas.width, canvas.height);
    this.aim(...aimFor(canvas));
  }

  /** Whether that would change nothing. */
  showsWindow(canvas: Size): boolean {
    return canvas.width === this.width && canvas.height === this.height && !this.isOther(...aimFor(canvas));
  }

  /** Shows what a camera sees, with pixels as fine as the screen's. */
  aimAtSurface(surface: Surface, screen: Lens, longestSide: number): void {
    const pixels = (size: number): number => Math.max(1, Math.min(longestSide, Math.round(size)));
    this.resize(pixels(surface.width * screen.scaleX), pixels(surface.height * screen.scaleY));
    const x = (surface.zoom * this.width) / surface.width;
    const y = (surface.zoom * this.height) / surface.height;
    this.aim(x, y, this.width / 2 - surface.centerX * x, this.height / 2 + surface.centerY * y);
  }

  /** Shows what a camera sees where the screen shows its picture pixel by pixel. */
  aimThrough({ picture, matrix, box }: PictureCommand, screen: Lens): void {
    const { width, height, zoom, centerX, centerY } = picture as Surface;
    const { left, top } = screen.edgesOf(matrix, box);
    const x = (zoom * Math.round(width * screen.scaleX)) / width;
    const y = (zoom * Math.round(height * screen.scaleY)) / height;
    this.resize(screen.width, screen.height);
    const [middle, centre] = [(width * x) / zoom / 2, (height * y) / zoom / 2];
    this.aim(x, y, Math.round(left) + middle - centerX * x, Math.round(top) + centre + centerY * y);
  }

  /** Shows what another lens shows from one of its pixels on. */
  aimFrom({ width, height, scaleX, scaleY, left, base }: Lens, x: number, y: number): void {
    this.resize(width, height);
    this.aim(scaleX, scaleY, left - x, base - y);
  }

  /** Pixels for each unit of a command, along its longer axis. */
  scaleOf({ a, b, c, d }: Matrix): number {
    return Math.sqrt(Math.max(a * a + b * b, c * c + d * d)) * Math.max(this.scaleX, this.scaleY);
  }

  /** Whether a command lies where it lay in the frame before. What rests is put on whole pixels, where it is sharp. */
  rests(m: Matrix): boolean {
    const place = this.places.get(m);
    if (!place) this.places.set(m, { x: m.tx, y: m.ty, moved: 0 });
    else if (place.x !== m.tx || place.y !== m.ty) {
      place.x = m.tx;
      place.y = m.ty;
      place.moved = this.frame;
    }
    return !place || (!this.changed && place.moved !== this.frame);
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

  /** Whether any of a box lies within some edges. */
  reaches(m: Matrix, box: Rect, seen: Edges): boolean {
    const edges = this.edgesOf(m, box);
    return edges.right > seen.left && edges.left < seen.right && edges.bottom > seen.top && edges.top < seen.bottom;
  }

  /** Whether a command shows all of a picture of so many pixels in just that size, so that it can be copied pixel on pixel. */
  copies({ matrix, picture, source, box, fill, shift }: PictureCommand, pixels: Size): boolean {
    const whole = source.width === picture.width && source.height === picture.height && !fill && !shift;
    const wide = Math.round(box.width * this.scaleX) === pixels.width;
    return whole && wide && Math.round(box.height * this.scaleY) === pixels.height && isPlain(matrix);
  }

  private resize(width: number, height: number): void {
    this.changed = width !== this.width || height !== this.height;
    this.width = width;
    this.height = height;
  }

  private aim(scaleX: number, scaleY: number, left: number, base: number): void {
    this.frame++;
    this.changed ||= this.isOther(scaleX, scaleY, left, base);
    this.scaleX = scaleX;
    this.scaleY = scaleY;
    this.left = left;
    this.base = base;
  }

  private isOther(scaleX: number, scaleY: number, left: number, base: number): boolean {
    return scaleX !== this.scaleX || scaleY !== this.scaleY || left !== this.left || base !== this.base;
  }
}

type Aim = [scaleX: number, scaleY: number, left: number, base: number];

function aimFor(canvas: Size): Aim {
  const { windowSize, viewport, scaleX, scaleY } = view;
  const x = canvas.width / windowSize.width;
  const y = canvas.height / windowSize.height;
  return [scaleX * x, scaleY * y, viewport.x * x, (viewport.y + viewport.height) * y];
}

/** What two sets of edges have in common, on whole pixels. */
export const within = (outer: Edges, inner: Edges): Edges => ({
  left: Math.max(outer.left, Math.round(inner.left)),
  top: Math.max(outer.top, Math.round(inner.top)),
  right: Math.min(outer.right, Math.round(inner.right)),
  bottom: Math.min(outer.bottom, Math.round(inner.bottom)),
});

/** Neither turned nor scaled. */
export const isPlain = (m: Matrix): boolean =>
  m.b === 0 && m.c === 0 && Math.abs(m.a - 1) < 0.001 && Math.abs(m.d - 1) < 0.001;

/** In which size a bitmap is made for a matrix: steps, so that a growing window needn't new ones in every frame. */
export function bitmapScale({ a, b, c, d }: Matrix): number {
  const scale = Math.sqrt(Math.max(a * a + b * b, c * c + d * d));
  return scale <= 1.25 ? 1 : Math.min(4, Math.ceil(scale));
}
