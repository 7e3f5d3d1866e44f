import type { Asset, AssetType } from "../../engine/assets/Asset.ts";
import { assetManager, type Bundle } from "../../engine/assets/AssetManager.ts";
import { LackingError } from "../../engine/assets/AssetSource.ts";
import { ASK_AGAIN_AFTER } from "../../engine/assets/Pauses.ts";
import { clock } from "../../engine/base/clock.ts";
import { output } from "../../engine/base/console.ts";
import { VTimer } from "../timers/VTimer.ts";

type Progress = (finished: number, total: number) => void;
type Done<T> = (error: Error | undefined, asset?: T) => void;
type Paths = string | readonly string[];
type Result<P extends Paths, T extends Asset> = P extends string ? T : T[];

/**
 * The bundle's name may be left out, and so may the type and the progress callback; a single callback is always the
 * completion.
 */
interface Load {
  <P extends Paths, T extends Asset>(paths: P, type: AssetType<T>, done?: Done<Result<P, T>>): void;
  <P extends Paths, T extends Asset>(paths: P, type: AssetType<T>, progress: Progress, done: Done<Result<P, T>>): void;
  <P extends Paths>(paths: P, done: Done<Result<P, Asset>>): void;
  <P extends Paths>(paths: P, progress: Progress, done: Done<Result<P, Asset>>): void;
  <P extends Paths, T extends Asset>(bundle: string, paths: P, type: AssetType<T>, done?: Done<Result<P, T>>): void;
  <P extends Paths, T extends Asset>(
    bundle: string,
    paths: P,
    type: AssetType<T>,
    progress: Progress,
    done: Done<Result<P, T>>,
  ): void;
  <P extends Paths>(bundle: string, paths: P, done?: Done<Result<P, Asset>>): void;
  <P extends Paths>(bundle: string, paths: P, progress: Progress, done: Done<Result<P, Asset>>): void;
}

const BUILT_IN = "resources";

/** The one way to pictures, prefabs, sounds and files: by path, from a named bundle or the default one. */
export class ResLoader {
  /** Seconds by which every answer is held back, to try how windows bear slow networks. */
  static TEST_DELAYLOAD = 0;
  static TEST_DELAYLOAD_TASKNAME_NUM = 0;

  defaultBundleName = BUILT_IN;
  /** Brings what the windows need that the player may tap for, as long as it isn't at hand. */
  fetchWindows: (() => Promise<unknown>) | undefined;

  /** Nothing when the bundle can't be loaded; the reason is in the log. */
  loadBundle(nameOrUrl: string, version?: string): Promise<Bundle | undefined> {
    return new Promise((resolve) => {
      assetManager.loadBundle(nameOrUrl, version, (error, bundle) => {
        if (error) output.error(error);
        resolve(bundle);
      });
    });
  }

  /** A picture or a file from the web. Its content says what it is, so the extension in the options tells nothing new. */
  loadRemote(address: string, options: { readonly ext?: string }, done: Done<Asset>): void;
  loadRemote(address: string, done: Done<Asset>): void;
  loadRemote(address: string, ...rest: unknown[]): void {
    const done = rest.at(-1) as Done<Asset>;
    assetManager.loadRemote(address, (error, asset) => this.answer(() => done(error, asset)));
  }

  /**
   * Fetches what the content has packed under that name, and answers whether it is there. Without it, its files come one by one. After
   * a try in vain, of which whoever is in a hurry hears, a later one may still bring what hasn't been asked for by then.
   */
  loadPack(name: string, onLoss?: () => void): Promise<boolean> {
    return new Promise((resolve) => {
      const { source } = assetManager;
      if (!source?.loadPack) return resolve(false);
      const done = (error: Error | undefined): void => {
        if (error) output.warn(`The pack ${name} can't be loaded: ${error.message}`);
        resolve(!error);
      };
      source.loadPack(this.defaultBundleName, `packs/${name}`, done, onLoss);
    });
  }

  preload(paths: string | readonly string[], onProgress?: Progress, onComplete?: Done<Asset>): void {
    if (!assetManager.getBundle(this.defaultBundleName)) {
      output.error(`预加载失败,无该Bundle包${this.defaultBundleName}`);
      return;
    }
    this.start<Asset>({ bundle: this.defaultBundleName, paths, folder: false, onProgress, onComplete });
  }

  readonly load: Load = (...values: unknown[]) => this.start(this.request(values, false));

  /**
   * For what stays in sight. `done` hears at once that the line has lost it, and once more when it has come after all, unless nobody
   * wants it by then.
   */
  loadWhile<T extends Asset>(isWanted: () => boolean, path: string, type: AssetType<T>, done: Done<T>): void {
    this.load(path, type, (error, asset) => {
      done(error, asset);
      if (!error || error instanceof LackingError) return;
      clock.after(ASK_AGAIN_AFTER, () => isWanted() && this.loadWhile(isWanted, path, type, done));
    });
  }

  /** Never fails: without an asset it gives nothing, and the reason is in the log. */
  loadAsync<T extends Asset>(bundle: string, path: string, type?: AssetType<T>): Promise<T | undefined>;
  loadAsync<T extends Asset>(path: string, type?: AssetType<T>): Promise<T | undefined>;
  loadAsync(...values: unknown[]): Promise<Asset | undefined> {
    return new Promise((resolve) => {
      const request = this.request(values, false);
      request.onComplete = (error, asset) => {
        if (error) output.error(error.message);
        resolve(asset);
      };
      this.start(request);
    });
  }

  /** Everything below a folder; the result is a list. */
  loadDir<T extends Asset>(folder: string, type: AssetType<T>, done?: Done<T[]>): void;
  loadDir(folder: string, done: Done<Asset[]>): void;
  loadDir<T extends Asset>(bundle: string, folder: string, type: AssetType<T>, done?: Done<T[]>): void;
  loadDir(...values: unknown[]): void {
    this.start(this.request(values, true));
  }

  get<T extends Asset>(path: string, type?: AssetType<T>, bundleName = this.defaultBundleName): T | undefined {
    return assetManager.getBundle(bundleName)?.get(path, type);
  }

  release(path: string, bundleName = this.defaultBundleName): void {
    assetManager.getBundle(bundleName)?.release(path);
  }

  releaseDir(folder: string, bundleName = this.defaultBundleName): void {
    const bundle = assetManager.getBundle(bundleName);
    if (!bundle) return;
    bundle.releaseFolder(folder);
    if (folder === "" && bundleName !== BUILT_IN) assetManager.removeBundle(bundle);
  }

  dump(): void {
    const { assets } = assetManager;
    for (const asset of assets) output.log(asset.path);
    output.log("当前资源总数:", assets.length);
  }

  private request(values: unknown[], folder: boolean): Request<Asset> {
    const rest = [...values];
    const named = typeof rest[1] === "string" || Array.isArray(rest[1]);
    const bundle = (named ? (rest.shift() as string) : this.defaultBundleName) || BUILT_IN;
    const paths = rest.shift() as string | string[];
    const type = isAssetType(rest[0]) ? (rest.shift() as AssetType) : undefined;
    const callbacks = rest.filter((value) => typeof value === "function");
    const onComplete = callbacks.pop() as Done<Asset> | undefined;
    return { bundle, paths, type, folder, onProgress: callbacks.pop() as Progress | undefined, onComplete };
  }

  private start<T extends Asset>({ bundle: name, paths, type, folder, onProgress, onComplete }: Request<T>): void {
    const done: Done<never> = (error, asset) => this.answer(() => onComplete?.(error, asset));
    const bundle = assetManager.getBundle(name);
    if (!bundle) {
      assetManager.loadBundle(name, undefined, (error, loaded) => {
        if (loaded) this.start({ bundle: name, paths, type, folder, onProgress, onComplete });
        else done(error);
      });
    } else if (folder) bundle.loadFolder(paths as string, type, onProgress, done as never);
    else if (typeof paths === "string") bundle.load(paths, type, done as Done<T>);
    else bundle.loadAll(paths, type, onProgress, done as never);
  }

  private answer(callback: () => void): void {
    if (ResLoader.TEST_DELAYLOAD <= 0) return callback();
    const name = `TEST_DELAY_LOADASSET_CD_${++ResLoader.TEST_DELAYLOAD_TASKNAME_NUM}`;
    VTimer.instance.SetCd(name, ResLoader.TEST_DELAYLOAD, undefined, callback);
  }
}

interface Request<T extends Asset> {
  bundle: string;
  paths: string | readonly string[];
  type?: AssetType<T> | undefined;
  folder: boolean;
  onProgress?: Progress | undefined;
  onComplete?: Done<T> | undefined;
}

/** A class of assets, told apart from a callback. */
const isAssetType = (value: unknown): boolean =>
  typeof value === "function" &&
  (value.prototype as object | undefined) !== undefined &&
  "addRef" in (value.prototype as object);
