import type { AssetContent, AssetSource, Sound } from "../assets/AssetSource.ts";
import { Patience } from "../assets/Patience.ts";
import { readUtf8 } from "../base/utf8.ts";
import { decodeDrawing, decodePicture } from "./WebPicture.ts";

const jsonKinds = ["json", "prefab", "animation", "skeleton"] as const;

/** A page itself gives a dead connection minutes, and lets the loading screen wait with it. */
const SILENCE = 30_000;

async function fetched(address: string): Promise<Response> {
  const response = await fetch(address);
  if (!response.ok) throw new Error(`the server answers ${response.status}`);
  // No asset is a page: a network that wants a sign-in answers every address with its own.
  if (typeOf(response).startsWith("text/html")) throw new Error("a web page came in its place");
  return response;
}

const typeOf = (response: Response): string => response.headers.get("Content-Type") ?? "";

/** What a file says, be it an answer of its own or a part of a pack. */
type Content = Pick<Response, "text" | "json" | "arrayBuffer" | "blob">;

/** One of the many files in a pack. */
class PackedFile implements Content {
  constructor(
    readonly type: string,
    private readonly bytes: Uint8Array<ArrayBuffer>,
  ) {}

  async text(): Promise<string> {
    return textOf(this.bytes);
  }
  async json(): Promise<unknown> {
    return JSON.parse(textOf(this.bytes));
  }
  async arrayBuffer(): Promise<ArrayBuffer> {
    return this.bytes.buffer;
  }
  async blob(): Promise<Blob> {
    return new Blob([this.bytes], { type: this.type });
  }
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
  private readonly patience = new Patience(SILENCE);
  /** What has come in packs and nobody has asked for yet. */
  private readonly unpacked = new Map<string, PackedFile>();

  constructor(
    private readonly base: string,
    private readonly decodeSound: (bytes: Uint8Array) => Promise<Sound>,
  ) {}

  open(bundle: string, version: string | undefined, done: (error: Error | undefined) => void): void {
    // Whether a bundle without a version is there shows at its first file.
    if (!version) return done(undefined);
    this.versions.set(bundle, version);
    this.patience.wait(this.get(bundle, "")).then(() => done(undefined), done);
  }

  list(bundle: string, folder: string, done: (error: Error | undefined, paths?: string[]) => void): void {
    const paths = this.get(bundle, folder === "" ? "" : `${folder}/`).then(
      (response) => response.json() as Promise<string[]>,
    );
    this.patience.wait(paths).then((found) => done(undefined, found), done);
  }

  load(bundle: string, path: string, done: (error: Error | undefined, content?: AssetContent) => void): void {
    const key = `${bundle}/${path}`;
    if (this.unpacked.has(key)) {
      this.takeOut(key).then((found) => done(undefined, found), done);
      return;
    }
    const content = this.get(bundle, path).then(async (response) => {
      const type = typeOf(response);
      if (!type.startsWith(PACK)) return this.read(type, response);
      this.openPack(bundle, new Uint8Array(await response.arrayBuffer()));
      return this.takeOut(key);
    });
    this.answer(content, done);
  }

  /** Takes it out: whoever asks once more wants what lies there by then. */
  private async takeOut(key: string): Promise<AssetContent> {
    const file = this.unpacked.get(key);
    if (!file) throw new Error("its pack doesn't hold it");
    this.unpacked.delete(key);
    return this.read(file.type, file);
  }

  loadPack(bundle: string, path: string, done: (error: Error | undefined) => void): void {
    const bytes = this.get(bundle, path).then((response) => response.arrayBuffer());
    this.patience
      .wait(bytes)
      .then((buffer) => this.openPack(bundle, new Uint8Array(buffer)))
      .then(() => done(undefined), done);
  }

  private openPack(bundle: string, pack: Uint8Array<ArrayBuffer>): void {
    let start = pack.indexOf(NEW_LINE) + 1;
    const list = JSON.parse(textOf(pack.subarray(0, start))) as [path: string, type: string, length: number][];
    for (const [path, type, length] of list) {
      this.unpacked.set(`${bundle}/${path}`, new PackedFile(type, pack.slice(start, (start += length))));
    }
  }

  loadRemote(address: string, done: (error: Error | undefined, content?: AssetContent) => void): void {
    const content = fetched(address).then((response) => this.read(typeOf(response), response));
    this.answer(content, done);
  }

  private answer(
    content: Promise<AssetContent>,
    done: (error: Error | undefined, content?: AssetContent) => void,
  ): void {
    this.patience.wait(content).then((found) => done(undefined, found), done);
  }

  private async get(bundle: string, path: string): Promise<Response> {
    const version = this.versions.get(bundle);
    const address = `${this.base}/${encodeURIComponent(bundle)}/${path.split("/").map(encodeURIComponent).join("/")}`;
    return fetched(version ? `${address}?version=${encodeURIComponent(version)}` : address);
  }

  private async read(type: string, content: Content): Promise<AssetContent> {
    if (type.startsWith("image/svg")) return { kind: "picture", picture: await decodeDrawing(await content.text()) };
    if (type.startsWith("image/")) return { kind: "picture", picture: await decodePicture(await content.blob()) };
    if (type.startsWith("application/json")) {
      const named = /;\s*kind=(\w+)/.exec(type)?.[1];
      return { kind: jsonKinds.find((kind) => kind === named) ?? "json", json: await content.json() };
    }
    const bytes = new Uint8Array(await content.arrayBuffer());
    if (type.startsWith("audio/")) return { kind: "sound", sound: await this.decodeSound(bytes) };
    return { kind: "bytes", bytes };
  }
}
