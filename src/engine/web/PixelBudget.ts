/** Holds pixels, and can do without them until it is used again. */
export interface PixelHolder {
  readonly pixelCount: number;
  /** By the budget's time. */
  lastUse: number;
  letGo(): void;
}

/** Counts the pixels of many. Beyond the limit those of the longest unused go; what is in use stays whatever it takes. */
export class PixelBudget {
  /** In milliseconds, when the frame began. */
  time = performance.now();
  private readonly holders = new Set<PixelHolder>();
  private nextSweep = 0;

  /** What was used in so many of the last milliseconds counts as in use. */
  constructor(
    public most: number,
    private readonly patience: number,
  ) {}

  get pixelCount(): number {
    let count = 0;
    for (const holder of this.holders) count += holder.pixelCount;
    return count;
  }

  add(holder: PixelHolder): void {
    holder.lastUse = this.time;
    this.holders.add(holder);
  }

  remove(holder: PixelHolder): void {
    if (this.holders.delete(holder)) holder.letGo();
  }

  /** Between two frames. */
  sweep(): void {
    const now = performance.now();
    // A frame may take longer than the patience lasts: what the last one used is in use all the same.
    const oldest = Math.min(this.time, now - this.patience);
    this.time = now;
    if (now < this.nextSweep) return;
    this.nextSweep = now + this.patience / 2;
    let left = this.pixelCount;
    if (left <= this.most) return;
    for (const holder of [...this.holders].sort((a, b) => a.lastUse - b.lastUse)) {
      if (left <= this.most || holder.lastUse >= oldest) return;
      left -= holder.pixelCount;
      this.remove(holder);
    }
  }
}
