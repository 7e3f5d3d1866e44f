import type { Rect } from "../base/math.ts";
import type { Picture } from "../draw/commands.ts";

/**
 * Something that was loaded. A loaded asset starts without references; who wants it kept adds one and gives it back later.
 * The last one given back, or the release of a path without references, destroys it. What shows it meanwhile goes on
 * showing it: the memory itself is the host's to free.
 */
export abstract class Asset {
  refCount = 0;
  /** Assets that this one holds a reference of. */
  readonly dependencies: Asset[] = [];
  /** Something that it names was lost on the way. It serves for now, and is loaded anew for the next who asks. */
  hasHoles = false;
  private alive = true;

  constructor(readonly path: string) {}

  get isValid(): boolean {
    return this.alive;
  }

  addRef(): this {
    this.refCount++;
    return this;
  }

  /** Gives one reference back; the last one destroys the asset. */
  decRef(): void {
    this.refCount--;
    if (this.refCount <= 0) this.destroy();
  }

  /** Brings back the pixels that the host has let go, before the asset is shown. Undefined when all are there. */
  wake(): Promise<unknown> | undefined {
    const waking: Promise<unknown>[] = [];
    const seen = new Set<Asset>([this]);
    for (const asset of seen) {
      const wait = asset.wakeOwn();
      if (wait) waking.push(wait);
      for (const dependency of asset.dependencies) seen.add(dependency);
    }
    return waking.length > 0 ? Promise.allSettled(waking) : undefined;
  }

  protected wakeOwn(): Promise<unknown> | undefined {
    return undefined;
  }

  destroy(): void {
    if (!this.alive) return;
    this.alive = false;
    for (const dependency of this.dependencies) dependency.decRef();
    this.dependencies.length = 0;
  }
}

export type AssetType<T extends Asset = Asset> = abstract new (...args: never[]) => T;

export class JsonAsset extends Asset {
  constructor(
    path: string,
    readonly json: unknown,
  ) {
    super(path);
  }
}

export class BufferAsset extends Asset {
  constructor(
    path: string,
    readonly bytes: Uint8Array,
  ) {
    super(path);
  }
}

/** A picture as a whole, in the host's form. */
export class Texture extends Asset {
  constructor(
    path: string,
    readonly picture: Picture,
  ) {
    super(path);
  }

  get width(): number {
    return this.picture.width;
  }
  get height(): number {
    return this.picture.height;
  }

  protected override wakeOwn(): Promise<unknown> | undefined {
    return this.picture.wake?.();
  }
}

/** What a sprite shows: a picture or a part of one. */
export class SpriteFrame extends Asset {
  readonly rect: Rect;

  constructor(
    path: string,
    readonly texture: Texture,
    rect?: Rect,
  ) {
    super(path);
    this.rect = rect ?? { x: 0, y: 0, width: texture.width, height: texture.height };
    this.dependencies.push(texture.addRef());
  }

  /** That of its file: "idle_3" of "hero/idle/idle_3/spriteFrame". */
  get name(): string {
    const file = this.path.replace(/\/spriteFrame$/, "");
    return file.slice(file.lastIndexOf("/") + 1);
  }

  get originalSize(): { width: number; height: number } {
    return { width: this.rect.width, height: this.rect.height };
  }
}
