/** What a bitmap shows and how it is painted; equal keys share one. */
export interface BitmapPlan {
  key: string;
  /** In pixels. */
  width: number;
  height: number;
  paint(context: CanvasRenderingContext2D): void;
}

export interface Bitmap {
  readonly canvas: HTMLCanvasElement;
  lastUse: number;
  dropped: boolean;
}

interface Owned {
  tone: number;
  scale: number;
  plan: BitmapPlan;
  bitmap: Bitmap | undefined;
}

/** 96 MB, about what 20 full screens of bitmaps take. */
const MOST_PIXELS = 24_000_000;

/**
 * Bitmaps of what takes long to draw: tinted pictures, nine-slices, outlined texts. They are found by their owner, an object
 * of the draw list, without a key being built in every frame. When there are too many, the longest unused go.
 */
export class BitmapCache {
  private readonly bitmaps = new Map<string, Bitmap>();
  private owners = new WeakMap<object, Owned>();
  private frame = 0;
  private pixels = 0;

  /** The owner's bitmap, made now if need be. Tone and scale tell apart what one owner asks for one after the other. */
  get(owner: object, tone: number, scale: number, plan: () => BitmapPlan): Bitmap {
    const owned = this.ownedBy(owner, tone, scale, plan);
    return this.use(owned) ?? this.make(owned);
  }

  /** The same, but nothing in the first frame of something new: what changes in every frame isn't worth a bitmap. */
  getLasting(owner: object, tone: number, scale: number, plan: () => BitmapPlan): Bitmap | undefined {
    const known = this.owners.get(owner);
    const owned = this.ownedBy(owner, tone, scale, plan);
    return this.use(owned) ?? (owned === known ? this.make(owned) : undefined);
  }

  /** Ends a frame. */
  sweep(): void {
    this.frame++;
    if (this.pixels <= MOST_PIXELS) return;
    const oldest = [...this.bitmaps].sort(([, a], [, b]) => a.lastUse - b.lastUse);
    for (const [key, bitmap] of oldest) {
      if (this.pixels <= MOST_PIXELS * 0.75 || bitmap.lastUse === this.frame - 1) return;
      this.drop(key, bitmap);
    }
  }

  clear(): void {
    for (const [key, bitmap] of this.bitmaps) this.drop(key, bitmap);
    this.owners = new WeakMap();
  }

  private ownedBy(owner: object, tone: number, scale: number, plan: () => BitmapPlan): Owned {
    const known = this.owners.get(owner);
    if (known?.tone === tone && known.scale === scale) return known;
    const owned = { tone, scale, plan: plan(), bitmap: undefined };
    this.owners.set(owner, owned);
    return owned;
  }

  private use(owned: Owned): Bitmap | undefined {
    if (!owned.bitmap || owned.bitmap.dropped) owned.bitmap = this.bitmaps.get(owned.plan.key);
    if (owned.bitmap) owned.bitmap.lastUse = this.frame;
    return owned.bitmap;
  }

  private make(owned: Owned): Bitmap {
    const { key, width, height, paint } = owned.plan;
    const canvas = document.createElement("canvas");
    canvas.width = Math.max(1, width);
    canvas.height = Math.max(1, height);
    paint(canvas.getContext("2d")!);
    this.pixels += canvas.width * canvas.height;
    owned.bitmap = { canvas, lastUse: this.frame, dropped: false };
    this.bitmaps.set(key, owned.bitmap);
    return owned.bitmap;
  }

  private drop(key: string, bitmap: Bitmap): void {
    this.pixels -= bitmap.canvas.width * bitmap.canvas.height;
    bitmap.dropped = true;
    // Browsers free a canvas late; one without pixels costs nothing meanwhile.
    bitmap.canvas.width = 0;
    this.bitmaps.delete(key);
  }
}
