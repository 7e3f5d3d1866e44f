import { output } from "../base/console.ts";
import { director, FrameRank } from "../core/Director.ts";
import { type Asset, type AssetType, BufferAsset, JsonAsset, SpriteFrame, Texture } from "./Asset.ts";
import { type AssetContent, type AssetSource, LackingError } from "./AssetSource.ts";
import { makePrefab, prefabPaths } from "./Prefab.ts";

export type LoadDone<T extends Asset = Asset> = (error: Error | undefined, asset?: T) => void;

interface AssetKind {
  make(path: string, content: AssetContent, assets: ReadonlyMap<string, Asset>): Asset;
  needs: ((content: AssetContent) => Iterable<string>) | undefined;
}

/** A picture's sprite frame is reached through this last part of its path. */
const FRAME = "/spriteFrame";

/**
 * Loads assets by bundle and path. An answer always comes in a later frame, those of one frame in the order of their
 * requests; a path that is loading is asked for once, however many wait for it.
 */
export class AssetManager {
  source: AssetSource | undefined;
  private readonly bundles = new Map<string, Bundle>();
  private readonly kinds = new Map<AssetContent["kind"], AssetKind>();
  private arrived: { order: number; answer: () => void }[] = [];
  private order = 0;
  /** What was asked before the last reset belongs to a world that has gone. */
  private firstOrder = 0;
  private unanswered = 0;

  constructor() {
    this.define("json", (path, content) => new JsonAsset(path, (content as { json: unknown }).json));
    this.define("bytes", (path, content) => new BufferAsset(path, (content as { bytes: Uint8Array }).bytes));
    this.define("picture", (path, content) => new Texture(path, (content as { picture: Texture["picture"] }).picture));
    this.define("prefab", makePrefab, prefabPaths);
    director.addStep(FrameRank.loads, () => this.deliver());
  }

  /** Says which asset is made from a kind of content, and which paths have to be loaded before it. */
  define(kind: AssetContent["kind"], make: AssetKind["make"], needs?: AssetKind["needs"]): void {
    this.kinds.set(kind, { make, needs });
  }

  loadBundle(
    name: string,
    version: string | undefined,
    done: (error: Error | undefined, bundle?: Bundle) => void,
  ): void {
    const known = this.bundles.get(name);
    const answer = this.ticket();
    if (known) {
      answer(() => done(undefined, known));
      return;
    }
    if (!this.source) throw new Error("No asset source is set");
    this.source.open(name, version, (error) =>
      answer(() => {
        if (error) return done(error);
        const bundle = this.bundles.get(name) ?? new Bundle(name, this);
        this.bundles.set(name, bundle);
        done(undefined, bundle);
      }),
    );
  }

  /** An asset from outside the bundles. Nobody keeps it but its caller. */
  loadRemote(address: string, done: LoadDone): void {
    const answer = this.ticket();
    const found = (error: Error | undefined, content?: AssetContent): void =>
      answer(() => {
        const kind = content && this.kinds.get(content.kind);
        const asset = kind ? attempt(() => kind.make(address, content, new Map())) : error;
        if (asset && !(asset instanceof Error)) done(undefined, asset);
        else done(asset ?? new Error(`${address} can't be loaded`));
      });
    if (this.source?.loadRemote) this.source.loadRemote(address, found);
    else found(undefined);
  }

  getBundle(name: string): Bundle | undefined {
    return this.bundles.get(name);
  }

  /** Releases everything of the bundle and forgets it. */
  removeBundle(bundle: Bundle): void {
    bundle.releaseAll();
    this.bundles.delete(bundle.name);
  }

  /** Every loaded asset of all bundles. */
  get assets(): Asset[] {
    return [...this.bundles.values()].flatMap((bundle) => bundle.assets);
  }

  /** Every loaded picture, with its bundle and path as its address. */
  get pictures(): { address: string; width: number; height: number }[] {
    return [...this.bundles.values()].flatMap(({ name, assets }) =>
      assets
        .filter((asset) => asset instanceof Texture)
        .map(({ path, width, height }) => ({ address: `${name}/${path}`, width, height })),
    );
  }

  /** Whether an answer is still to come. */
  get loading(): boolean {
    return this.unanswered > 0;
  }

  /** No bundles and no source, for a test that starts afresh. */
  reset(): void {
    for (const bundle of [...this.bundles.values()]) this.removeBundle(bundle);
    this.arrived = [];
    this.unanswered = 0;
    this.firstOrder = this.order;
    this.source = undefined;
  }

  /** A place in the order of answers; what is handed to it runs in a later frame. */
  ticket(): (answer: () => void) => void {
    const order = this.order++;
    this.unanswered++;
    return (answer) => {
      if (order >= this.firstOrder) this.arrived.push({ order, answer });
    };
  }

  /** Makes the asset once all that it names is there; its kind decides what it can do without. */
  make(path: string, content: AssetContent, bundle: Bundle, done: LoadDone): void {
    const kind = this.kinds.get(content.kind);
    if (!kind) return done(new Error(`${path}: nothing is made from "${content.kind}"`));
    const paths = attempt(() => [...(kind.needs?.(content) ?? [])]);
    if (paths instanceof Error) return done(paths);
    if (bundle.leadsTo(path, paths)) return done(new EndlessError(path));
    const assets = new Map<string, Asset>();
    let endless: Error | undefined;
    let hasHoles = false;
    const finish = (): void => {
      const asset = endless ?? attempt(() => kind.make(path, content, assets));
      if (asset instanceof Error) {
        for (const needed of assets.values()) needed.decRef();
        return done(asset);
      }
      asset.dependencies.push(...assets.values());
      asset.hasHoles = hasHoles;
      done(undefined, asset);
    };
    let open = paths.length;
    if (open === 0) return finish();
    for (const needed of paths) {
      bundle.fetch(needed, (error, asset) => {
        if (asset && !bundle.forgetStray(needed, asset)) {
          assets.set(needed, asset.addRef());
          if (asset.hasHoles) hasHoles = true;
        } else if (!(error instanceof LackingError)) hasHoles = true;
        if (error instanceof EndlessError) endless = error;
        if (--open === 0) finish();
      });
    }
  }

  private deliver(): void {
    if (this.arrived.length === 0) return;
    const ready = this.arrived.sort((a, b) => a.order - b.order);
    this.arrived = [];
    try {
      while (ready.length > 0) {
        this.unanswered--;
        ready.shift()!.answer();
      }
    } finally {
      // Whoever asked after one that failed over its answer gets his in the next frame.
      this.arrived.unshift(...ready);
    }
  }
}

export class Bundle {
  private readonly loaded = new Map<string, Asset>();
  private readonly waiting = new Map<string, LoadDone[]>();
  /** What the paths that are loading wait for themselves. */
  private readonly needs = new Map<string, readonly string[]>();

  constructor(
    readonly name: string,
    private readonly manager: AssetManager,
  ) {}

  /** Loads one asset; with a type, anything else at that path is an error. */
  load<T extends Asset>(path: string, type: AssetType<T> | undefined, done: LoadDone<T>): void {
    const answer = this.manager.ticket();
    const finish = (error: Error | undefined, asset: Asset | undefined): void =>
      answer(() => {
        if (!error && type && !(asset instanceof type)) {
          this.forgetStray(path, asset);
          done(new Error(`${this.name}/${path} is a ${asset?.constructor.name}, not a ${type.name}`));
        } else done(error, asset as T | undefined);
      });
    this.fetch(path, (error, asset) => {
      const waking = director.drawsLater ? undefined : asset?.wake();
      if (waking) waking.then(() => finish(error, asset));
      else finish(error, asset);
    });
  }

  /** Loads several; the first error is the answer, but only once all have come, and with those that did. */
  loadAll<T extends Asset>(
    paths: readonly string[],
    type: AssetType<T> | undefined,
    onProgress: ((finished: number, total: number) => void) | undefined,
    done: (error: Error | undefined, assets: T[]) => void,
  ): void {
    const assets: T[] = [];
    let finished = 0;
    let failure: Error | undefined;
    if (paths.length === 0) this.manager.ticket()(() => done(undefined, assets));
    paths.forEach((path, index) => {
      this.load(path, type, (error, asset) => {
        failure ??= error;
        if (asset) assets[index] = asset;
        finished++;
        onProgress?.(finished, paths.length);
        // One that was lost left its place empty.
        if (finished === paths.length) done(failure, assets.filter(Boolean));
      });
    });
  }

  loadFolder<T extends Asset>(
    folder: string,
    type: AssetType<T> | undefined,
    onProgress: ((finished: number, total: number) => void) | undefined,
    done: (error: Error | undefined, assets: T[]) => void,
  ): void {
    const answer = this.manager.ticket();
    this.manager.source!.list(this.name, folder, (error, paths) =>
      answer(() => {
        if (error || !paths) done(error ?? new Error(`${folder} is no folder`), []);
        else this.loadAll(paths, type, onProgress, done);
      }),
    );
  }

  get<T extends Asset>(path: string, type?: AssetType<T>): T | undefined {
    const asset = this.loaded.get(path);
    return asset?.isValid && (!type || asset instanceof type) ? (asset as T) : undefined;
  }

  get assets(): Asset[] {
    return [...this.loaded.values()].filter((asset) => asset.isValid);
  }

  /** Forgets the loaded asset; while others hold references of it, it lives on for them. */
  release(path: string): void {
    const asset = this.loaded.get(path);
    if (!asset) return;
    this.loaded.delete(path);
    if (asset.refCount <= 0) asset.destroy();
  }

  /**
   * For what was wanted as something else. Bare bytes and data are whatever came in its place, such as a busy server's excuse:
   * the next who asks shall get the real one.
   */
  forgetStray(path: string, asset: Asset | undefined): boolean {
    const isStray = asset instanceof BufferAsset || asset instanceof JsonAsset;
    if (isStray) this.release(path);
    return isStray;
  }

  releaseFolder(folder: string): void {
    const prefix = folder === "" ? "" : `${folder}/`;
    for (const path of [...this.loaded.keys()]) if (path.startsWith(prefix)) this.release(path);
  }

  releaseAll(): void {
    this.releaseFolder("");
  }

  /** Answers as soon as the asset is there, which may be now; prefabs collect what they need this way. */
  fetch(path: string, done: LoadDone): void {
    const present = this.get(path);
    if (present && !present.hasHoles) return done(undefined, present);
    const waiting = this.waiting.get(path);
    if (waiting) {
      waiting.push(done);
      return;
    }
    this.waiting.set(path, [done]);
    if (!isInside(path)) return this.settle(path, new Error(`${path} leaves the bundle ${this.name}`));
    if (path.endsWith(FRAME)) {
      const texturePath = path.slice(0, -FRAME.length);
      this.fetch(texturePath, (error, texture) => {
        if (texture instanceof Texture) this.settle(path, undefined, new SpriteFrame(path, texture));
        else {
          this.forgetStray(texturePath, texture);
          this.settle(path, error ?? new Error(`${this.name}/${path}: no picture lies there`));
        }
      });
      return;
    }
    this.manager.source!.load(this.name, path, (error, content) => {
      if (error || !content) this.settle(path, error ?? new Error(`${this.name}/${path} is empty`));
      else this.manager.make(path, content, this, (failure, asset) => this.settle(path, failure, asset));
    });
  }

  /** Notes what a path needs, and answers whether any of that waits for the path itself. */
  leadsTo(path: string, needed: readonly string[]): boolean {
    this.needs.set(path, needed);
    const seen = new Set(needed);
    for (const at of seen) for (const next of this.needs.get(at) ?? []) seen.add(next);
    return seen.has(path);
  }

  /** A further try that fails leaves what an earlier one has brought, with its holes. */
  private settle(path: string, error: Error | undefined, asset = this.get(path)): void {
    const waiting = this.waiting.get(path) ?? [];
    this.waiting.delete(path);
    this.needs.delete(path);
    if (!asset) output.error(`${this.name}/${path} can't be loaded: ${error?.message}`);
    else if (asset !== this.loaded.get(path)) {
      this.release(path);
      this.loaded.set(path, asset);
    }
    for (const done of waiting) done(asset ? undefined : error, asset);
  }
}

/** Whatever holds such a prefab can't be built either. */
class EndlessError extends Error {
  constructor(path: string) {
    super(`${path} contains itself`);
  }
}

/** Paths come from tables that can be refreshed from outside: none may lead out of its bundle. */
const isInside = (path: string): boolean =>
  path !== "" &&
  !/[\\:?#%]/.test(path) &&
  path.split("/").every((part) => part !== "" && part !== "." && part !== "..");

/** Content comes from outside: a broken one is an answer to whoever asked for it. */
function attempt<T>(run: () => T): T | Error {
  try {
    return run();
  } catch (error) {
    return error instanceof Error ? error : new Error(String(error));
  }
}

export const assetManager = new AssetManager();
