import { PixelBudget, type PixelHolder } from "./PixelBudget.ts";

/** What a bitmap shows and how it is painted; equal keys share one. */
export interface BitmapPlan {
  key: string;
  /** In pixels. */
  width: number;
  height: number;
  paint(context: CanvasRenderingContext2D): void;
}

/** 16 MB for all sheets together. What shows without being painted anew may go, too. */
export const bitmapBudget = new PixelBudget(4_000_000, 100);

export class Bitmap implements PixelHolder {
  readonly canvas = document.createElement("canvas");
  readonly pixelCount: number;
  lastUse = 0;
  dropped = false;

  constructor(
    private readonly plan: BitmapPlan,
    private readonly shelf: Map<string, Bitmap>,
  ) {
    shelf.set(plan.key, this);
    this.canvas.width = Math.max(1, plan.width);
    this.canvas.height = Math.max(1, plan.height);
    this.pixelCount = this.canvas.width * this.canvas.height;
    plan.paint(this.canvas.getContext("2d")!);
  }

  letGo(): void {
    this.dropped = true;
    this.shelf.delete(this.plan.key);
    // Browsers free a canvas late; one without pixels costs nothing meanwhile.
    this.canvas.width = 0;
  }
}

interface Owned {
  tone: number;
  scale: number | string;
  plan: BitmapPlan;
  bitmap: Bitmap | undefined;
  /** The frame that first asked for it, by the budget's time. */
  since: number;
}

/**
 * Bitmaps of what takes long to draw: tinted pictures, nine-slices, outlined texts. They are found by their owner, an object
 * of the draw list, without a key being built in every frame.
 */
export class BitmapCache {
  private readonly bitmaps = new Map<string, Bitmap>();
  private owners = new WeakMap<object, Owned>();

  /** The owner's bitmap, made now if need be. Tone and scale tell apart what one owner asks for one after the other. */
  get(owner: object, tone: number, scale: number | string, plan: () => BitmapPlan): Bitmap {
    const owned = this.ownedBy(owner, tone, scale, plan);
    return this.use(owned) ?? this.make(owned);
  }

  /**
   * The same, but nothing in the first frame of something new, which may draw it several times: what changes in every frame isn't worth
   * a bitmap, and a new window has a lot of them.
   */
  getLasting(owner: object, tone: number, scale: number | string, plan: () => BitmapPlan): Bitmap | undefined {
    const owned = this.ownedBy(owner, tone, scale, plan);
    return this.use(owned) ?? (owned.since < bitmapBudget.time ? this.make(owned) : undefined);
  }

  clear(): void {
    for (const bitmap of this.bitmaps.values()) bitmapBudget.remove(bitmap);
    this.owners = new WeakMap();
  }

  private ownedBy(owner: object, tone: number, scale: number | string, plan: () => BitmapPlan): Owned {
    const known = this.owners.get(owner);
    if (known?.tone === tone && known.scale === scale) return known;
    const owned = { tone, scale, plan: plan(), bitmap: undefined, since: bitmapBudget.time };
    this.owners.set(owner, owned);
    return owned;
  }

  private use(owned: Owned): Bitmap | undefined {
    if (!owned.bitmap || owned.bitmap.dropped) owned.bitmap = this.bitmaps.get(owned.plan.key);
    if (owned.bitmap) owned.bitmap.lastUse = bitmapBudget.time;
    return owned.bitmap;
  }

  private make(owned: Owned): Bitmap {
    owned.bitmap = new Bitmap(owned.plan, this.bitmaps);
    bitmapBudget.add(owned.bitmap);
    return owned.bitmap;
  }
}
