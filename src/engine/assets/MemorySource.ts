import { type AssetContent, type AssetSource, LackingError } from "./AssetSource.ts";

/** Assets from memory, for tests and for worlds that are made by code. Entries may be functions that make them on request. */
export class MemorySource implements AssetSource {
  /** Contents by "bundle/path", or by their full address. */
  readonly entries = new Map<string, AssetContent | (() => AssetContent)>();
  /** Answers for paths without an entry. */
  fallback: ((bundle: string, path: string) => AssetContent | undefined) | undefined;

  open(_bundle: string, _version: string | undefined, done: (error: Error | undefined) => void): void {
    done(undefined);
  }

  load(bundle: string, path: string, done: (error: Error | undefined, content?: AssetContent) => void): void {
    const entry = this.entries.get(`${bundle}/${path}`);
    const content = typeof entry === "function" ? entry() : (entry ?? this.fallback?.(bundle, path));
    done(content ? undefined : new LackingError("nothing lies there"), content);
  }

  loadRemote(address: string, done: (error: Error | undefined, content?: AssetContent) => void): void {
    const entry = this.entries.get(address);
    done(undefined, typeof entry === "function" ? entry() : entry);
  }

  list(bundle: string, folder: string, done: (error: Error | undefined, paths?: string[]) => void): void {
    const start = `${bundle}/${folder === "" ? "" : `${folder}/`}`;
    const paths = [...this.entries.keys()].filter((path) => path.startsWith(start));
    done(
      undefined,
      paths.map((path) => path.slice(bundle.length + 1)),
    );
  }
}
