import type { Picture } from "../draw/commands.ts";

/** Where assets come from: over HTTP in the browser, from files in a packed app, from memory in tests. */
export interface AssetSource {
  /** Calls back once, now or later, with an error or with what lies at that path. Paths carry no extension. */
  load(bundle: string, path: string, done: (error: Error | undefined, content?: AssetContent) => void): void;
  /** The paths below a folder. */
  list(bundle: string, folder: string, done: (error: Error | undefined, paths?: string[]) => void): void;
  /** Whether the bundle is there; its version is part of the request where the source keeps several. */
  open(bundle: string, version: string | undefined, done: (error: Error | undefined) => void): void;
  /**
   * Fetches many files at once, which `load` then has at hand. Not every source has packs. After a first try in vain others follow:
   * whoever won't wait for these is told.
   */
  loadPack?(bundle: string, path: string, done: (error: Error | undefined) => void, onLoss?: () => void): void;
  /** What lies at a full address outside the bundles; not every source gets there. */
  loadRemote?(address: string, done: (error: Error | undefined, content?: AssetContent) => void): void;
}

/** Nothing lies there. Any other error may be the line's, and asking once more may help. */
export class LackingError extends Error {}

/** Raw content with its kind; each kind has one asset class that is made from it. */
export type AssetContent =
  | { kind: "json"; json: unknown }
  | { kind: "bytes"; bytes: Uint8Array }
  | { kind: "picture"; picture: Picture }
  | { kind: "prefab"; json: unknown }
  | { kind: "animation"; json: unknown }
  | { kind: "skeleton"; json: unknown }
  | { kind: "sound"; sound: Sound };

/** A sound as the host keeps it. */
export interface Sound {
  /** Seconds. */
  readonly duration: number;
}
