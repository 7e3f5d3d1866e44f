/** Holds pixels, and can do without them until it is used again. */
export interface PixelHolder {
  readonly pixelCount: number;
  /** The frame. */
  lastUse: number;
  letGo(): void;
}

/** Counts the pixels of many. Beyond the limit those of the longest unused go; what is in use stays whatever it takes. */
export class PixelBudget {
  frame = 0;
  private readonly holders = new Set<PixelHolder>();
  private isGrown = false;

  /** What was used in so many of the last frames counts as in use. */
  constructor(
    public most: number,
    private readonly frames: number,
  ) {}

  get pixelCount(): number {
    let count = 0;
    for (const holder of this.holders) count += holder.pixelCount;
    return count;
  }

  add(holder: PixelHolder): void {
    holder.lastUse = this.frame;
    this.holders.add(holder);
    this.isGrown = true;
  }

  remove(holder: PixelHolder): void {
    if (this.holders.delete(holder)) holder.letGo();
  }

  /** Ends a frame. */
  sweep(): void {
    this.frame++;
    if (!this.isGrown) return;
    this.isGrown = false;
    let left = this.pixelCount;
    if (left <= this.most) return;
    for (const holder of [...this.holders].sort((a, b) => a.lastUse - b.lastUse)) {
      // Some room, so that the next one doesn't start all over.
      if (left <= this.most * 0.9) return;
      if (holder.lastUse >= this.frame - this.frames) break;
      left -= holder.pixelCount;
      this.remove(holder);
    }
    this.isGrown = true;
  }
}
