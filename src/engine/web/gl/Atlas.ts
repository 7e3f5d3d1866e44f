import type { BitmapPlan } from "../BitmapCache.ts";
import { Shelves } from "../Shelves.ts";
import { TextCanvas } from "../TextCanvas.ts";
import type { Batch } from "./Batch.ts";
import { GlTexture, type Region } from "./GlTexture.ts";

/** Around each bitmap, so that smoothing never reaches its neighbour. A plan may paint on it. */
export const RIM = 1;

export interface AtlasLimits {
  /** Of the pages that small bitmaps share, and how many of those there may be. */
  side: number;
  pages: number;
  /** Of all large bitmaps together; those of the last frame stay whatever they take. */
  largePixels: number;
}

interface Page {
  readonly texture: GlTexture;
  readonly entries: Entry[];
  lastUse: number;
}

interface Entry extends Region {
  readonly key: string;
  readonly page: Page;
  dropped: boolean;
}

/** A bitmap that somebody draws again and again: it finds its place without a look-up, and is painted anew when that is gone. */
export interface Ticket {
  readonly plan: BitmapPlan;
  entry: Entry | undefined;
}

/**
 * Bitmaps on the graphics chip. Small ones share pages, so that one batch holds a whole window or battle; when the pages are
 * full, the one that was unused longest is emptied. A large bitmap has a texture to itself.
 */
export class Atlas {
  private readonly entries = new Map<string, Entry>();
  private readonly shared: (Page & { readonly shelves: Shelves })[] = [];
  private large: Page[] = [];
  private largePixels = 0;
  private uses = 0;
  private frameBegan = 0;
  private readonly longestSide: number;
  /** Kept in memory: a small canvas on the graphics chip costs more to hand over than to paint. */
  private readonly scratch = new TextCanvas({ willReadFrequently: true });

  constructor(
    private readonly gl: WebGLRenderingContext,
    private readonly batch: Batch,
    private readonly limits: AtlasLimits,
  ) {
    this.longestSide = longestSideOf(gl) - 2 * RIM;
  }

  /** Valid until the next call: draw it at once. */
  regionOf(ticket: Ticket): Region {
    let { entry } = ticket;
    if (!entry || entry.dropped) entry = ticket.entry = this.entries.get(ticket.plan.key) ?? this.add(ticket.plan);
    entry.page.lastUse = ++this.uses;
    return entry;
  }

  /** Ends a frame. */
  sweep(): void {
    const { frameBegan, limits } = this;
    this.frameBegan = this.uses;
    if (this.largePixels <= limits.largePixels || this.uses === frameBegan) return;
    this.large.sort(byAge);
    this.large = this.large.filter((page) => {
      if (this.largePixels <= limits.largePixels || page.lastUse > frameBegan) return true;
      this.largePixels -= page.texture.width * page.texture.height;
      this.empty(page);
      page.texture.release();
      return false;
    });
  }

  private add(plan: BitmapPlan): Entry {
    const scratch = this.scratch.next();
    const { canvas } = scratch;
    const width = Math.max(1, Math.min(this.longestSide, plan.width));
    const height = Math.max(1, Math.min(this.longestSide, plan.height));
    canvas.width = width + 2 * RIM;
    canvas.height = height + 2 * RIM;
    scratch.setTransform(width / plan.width, 0, 0, height / plan.height, RIM, RIM);
    plan.paint(scratch);
    const { page, x, y } = this.placeFor(canvas.width, canvas.height);
    const { texture } = page;
    texture.write(x, y, canvas);
    canvas.width = canvas.height = 1;
    const entry: Entry = {
      texture,
      u: (x + RIM) / texture.width,
      v: (y + RIM) / texture.height,
      width: width / texture.width,
      height: height / texture.height,
      key: plan.key,
      page,
      dropped: false,
    };
    page.entries.push(entry);
    this.entries.set(plan.key, entry);
    return entry;
  }

  private placeFor(width: number, height: number): { page: Page; x: number; y: number } {
    const { side, pages } = this.limits;
    const { gl, shared } = this;
    if (width > side || height > side / 4 || width * height > (side / 4) ** 2) {
      const page = { texture: new GlTexture(gl, width, height), entries: [], lastUse: 0 };
      this.large.push(page);
      this.largePixels += width * height;
      return { page, x: 0, y: 0 };
    }
    for (const page of shared) {
      const place = page.shelves.take(width, height);
      if (place) return { page, ...place };
    }
    if (shared.length < pages) {
      shared.push({ texture: new GlTexture(gl, side, side), entries: [], lastUse: 0, shelves: new Shelves(side) });
    } else {
      // Quads that wait may still need what lies there.
      this.batch.flush();
      const oldest = shared.sort(byAge)[0]!;
      this.empty(oldest);
      oldest.shelves.clear();
    }
    return this.placeFor(width, height);
  }

  private empty({ entries }: Page): void {
    for (const entry of entries) {
      entry.dropped = true;
      this.entries.delete(entry.key);
    }
    entries.length = 0;
  }
}

const byAge = (a: Page, b: Page): number => a.lastUse - b.lastUse;

/** A lost context knows no limit; what every device takes stands in. */
export const longestSideOf = (gl: WebGLRenderingContext): number =>
  Math.min(4096, gl.getParameter(gl.MAX_TEXTURE_SIZE) ?? 2048);
