import { type AssetContent, type AssetSource, LackingError, type Sound } from "../assets/AssetSource.ts";
import { readUtf8 } from "../base/utf8.ts";
import { Downloads } from "./Downloads.ts";
import { decodeDrawing, decodePicture } from "./WebPicture.ts";

const jsonKinds = ["json", "prefab", "animation", "skeleton"] as const;

/** An answer of its own, or a part of a pack, whose bytes it shares: to copy them all would hold up the battle. */
interface AssetFile {
  readonly type: string;
  readonly bytes: Uint8Array<ArrayBuffer>;
}

/** Not every host has a decoder. */
const textOf = (bytes: Uint8Array): string =>
  typeof TextDecoder === "undefined" ? readUtf8(bytes) : new TextDecoder().decode(bytes);

const NEW_LINE = 10;
/** The type of an answer that begins with the file that was asked for, and brings along what this one needs. */
const PACK = "application/x-pack";

/**
 * Assets over HTTP: <base>/<bundle>/<path>. The content type tells the kind, and for JSON its parameter "kind" what the
 * data describes. A folder's address ends with "/" and answers with the paths below it. A pack begins with a line of JSON: the
 * path, content type and length of each of its files, whose bytes follow. A file may come as a pack, too, with all that it needs.
 */
export class HttpSource implements AssetSource {
  private readonly versions = new Map<string, string>();
  private readonly downloads = new Downloads();
  /** What has come in packs and nobody has asked for yet. */
  private readonly unpacked = new Map<string, AssetFile>();
  /** Hands a file from a pack to whoever waits for it. */
  private readonly awaited = new Map<string, () => void>();

  constructor(
    private readonly base: string,
    private readonly decodeSound: (bytes: Uint8Array) => Promise<Sound>,
  ) {}

  open(bundle: string, version: string | undefined, done: (error: Error | undefined) => void): void {
    // Whether a bundle without a version is there shows at its first file.
    if (!version) return done(undefined);
    this.versions.set(bundle, version);
    this.get(bundle, "").then(() => done(undefined), done);
  }

  list(bundle: string, folder: string, done: (error: Error | undefined, paths?: string[]) => void): void {
    const paths = this.get(bundle, folder === "" ? "" : `${folder}/`).then(
      ({ bytes }) => JSON.parse(textOf(bytes)) as string[],
    );
    paths.then((found) => done(undefined, found), done);
  }

  load(bundle: string, path: string, done: (error: Error | undefined, content?: AssetContent) => void): void {
    const key = `${bundle}/${path}`;
    const content = new Promise<AssetContent>((resolve, reject) => {
      if (this.unpacked.has(key)) return resolve(this.takeOut(key));
      // A pack that is on its way may bring it sooner.
      this.awaited.set(key, () => resolve(this.takeOut(key)));
      this.get(bundle, path)
        .then((file) => {
          if (!this.awaited.has(key)) return;
          if (!file.type.startsWith(PACK)) return resolve(this.read(file));
          this.openPack(bundle, file);
          reject(new Error("its pack doesn't hold it"));
        })
        .catch(reject);
    });
    content.finally(() => this.awaited.delete(key)).then((found) => done(undefined, found), done);
  }

  /** Takes it out: whoever asks once more wants what lies there by then. */
  private takeOut(key: string): Promise<AssetContent> {
    const file = this.unpacked.get(key)!;
    this.unpacked.delete(key);
    return this.read(file);
  }

  loadPack(bundle: string, path: string, done: (error: Error | undefined) => void, onLoss?: () => void): void {
    this.get(bundle, path, onLoss)
      .then((file) => this.openPack(bundle, file))
      .then(() => done(undefined), done);
  }

  private openPack(bundle: string, { bytes: pack }: AssetFile): void {
    let start = pack.indexOf(NEW_LINE) + 1;
    const list = JSON.parse(textOf(pack.subarray(0, start))) as [path: string, type: string, length: number][];
    for (const [path, type, length] of list) {
      const key = `${bundle}/${path}`;
      this.unpacked.set(key, { type, bytes: pack.subarray(start, (start += length)) });
      const hand = this.awaited.get(key);
      this.awaited.delete(key);
      hand?.();
    }
  }

  loadRemote(address: string, done: (error: Error | undefined, content?: AssetContent) => void): void {
    this.download(address)
      .then((file) => this.read(file))
      .then((found) => done(undefined, found), done);
  }

  private get(bundle: string, path: string, onLoss?: () => void): Promise<AssetFile> {
    const version = this.versions.get(bundle);
    const address = `${this.base}/${encodeURIComponent(bundle)}/${path.split("/").map(encodeURIComponent).join("/")}`;
    return this.download(version ? `${address}?version=${encodeURIComponent(version)}` : address, onLoss);
  }

  private async download(address: string, onLoss?: () => void): Promise<AssetFile> {
    const { status, type, bytes } = await this.downloads.get(address, onLoss);
    if (status >= 400) throw new LackingError(`the server answers ${status}`);
    // No asset is a page: a network that wants a sign-in answers every address with its own.
    if (type.startsWith("text/html")) throw new Error("a web page came in its place");
    return { type, bytes };
  }

  private async read({ type, bytes }: AssetFile): Promise<AssetContent> {
    if (type.startsWith("image/svg")) return { kind: "picture", picture: await decodeDrawing(textOf(bytes)) };
    if (type.startsWith("image/"))
      return { kind: "picture", picture: await decodePicture(new Blob([bytes], { type })) };
    if (type.startsWith("application/json")) {
      const named = /;\s*kind=(\w+)/.exec(type)?.[1];
      return { kind: jsonKinds.find((kind) => kind === named) ?? "json", json: JSON.parse(textOf(bytes)) };
    }
    if (type.startsWith("audio/")) return { kind: "sound", sound: await this.decodeSound(bytes) };
    return { kind: "bytes", bytes };
  }
}
