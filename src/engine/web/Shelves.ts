import type { Vec2 } from "../base/math.ts";

/** Hands out places on a square, side by side on shelves of a few heights. Nothing is taken back but everything at once. */
export class Shelves {
  private readonly shelves: { y: number; height: number; used: number }[] = [];
  private used = 0;

  constructor(private readonly side: number) {}

  /** The upper left corner of a free place, if there is one. */
  take(width: number, height: number): Vec2 | undefined {
    const step = height > 64 ? 32 : 8;
    const rounded = Math.ceil(height / step) * step;
    const hasRoom = ({ used }: { used: number }): boolean => used + width <= this.side;
    let shelf = this.shelves.find((each) => each.height === rounded && hasRoom(each));
    if (!shelf && this.used + rounded <= this.side) {
      this.shelves.push((shelf = { y: this.used, height: rounded, used: 0 }));
      this.used += rounded;
    }
    shelf ??= this.shelves.find((each) => each.height >= height && hasRoom(each));
    if (!shelf) return undefined;
    shelf.used += width;
    return { x: shelf.used - width, y: shelf.y };
  }

  clear(): void {
    this.shelves.length = 0;
    this.used = 0;
  }
}
