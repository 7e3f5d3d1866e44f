import type { AssetContent, AssetSource, Sound } from "../assets/AssetSource.ts";
import { Patience } from "../assets/Patience.ts";
import { decodeDrawing, decodePicture } from "./WebPicture.ts";

const jsonKinds = ["json", "prefab", "animation", "skeleton"] as const;

/** A page itself gives a dead connection minutes, and lets the loading screen wait with it. */
const SILENCE = 30_000;

async function fetched(address: string): Promise<Response> {
  const response = await fetch(address);
  if (!response.ok) throw new Error(`the server answers ${response.status}`);
  // No asset is a page: a network that wants a sign-in answers every address with its own.
  if (response.headers.get("Content-Type")?.startsWith("text/html")) throw new Error("a web page came in its place");
  return response;
}

/**
 * Assets over HTTP: <base>/<bundle>/<path>. The content type tells the kind, and for JSON its parameter "kind" what the
 * data describes. A folder's address ends with "/" and answers with the paths below it.
 */
export class HttpSource implements AssetSource {
  private readonly versions = new Map<string, string>();
  private readonly patience = new Patience(SILENCE);

  constructor(
    private readonly base: string,
    private readonly decodeSound: (bytes: Uint8Array) => Promise<Sound>,
  ) {}

  open(bundle: string, version: string | undefined, done: (error: Error | undefined) => void): void {
    if (version) this.versions.set(bundle, version);
    this.patience.wait(this.get(bundle, "")).then(() => done(undefined), done);
  }

  list(bundle: string, folder: string, done: (error: Error | undefined, paths?: string[]) => void): void {
    const paths = this.get(bundle, folder === "" ? "" : `${folder}/`).then((response) => response.json());
    this.patience.wait<string[]>(paths).then((found) => done(undefined, found), done);
  }

  load(bundle: string, path: string, done: (error: Error | undefined, content?: AssetContent) => void): void {
    this.answer(this.get(bundle, path), done);
  }

  loadRemote(address: string, done: (error: Error | undefined, content?: AssetContent) => void): void {
    this.answer(fetched(address), done);
  }

  private answer(asked: Promise<Response>, done: (error: Error | undefined, content?: AssetContent) => void): void {
    const content = asked.then((response) => this.read(response));
    this.patience.wait(content).then((found) => done(undefined, found), done);
  }

  private async get(bundle: string, path: string): Promise<Response> {
    const version = this.versions.get(bundle);
    const address = `${this.base}/${encodeURIComponent(bundle)}/${path.split("/").map(encodeURIComponent).join("/")}`;
    return fetched(version ? `${address}?version=${encodeURIComponent(version)}` : address);
  }

  private async read(response: Response): Promise<AssetContent> {
    const type = response.headers.get("Content-Type") ?? "";
    if (type.startsWith("image/svg")) return { kind: "picture", picture: await decodeDrawing(await response.text()) };
    if (type.startsWith("image/")) return { kind: "picture", picture: await decodePicture(await response.blob()) };
    if (type.startsWith("application/json")) {
      const named = /;\s*kind=(\w+)/.exec(type)?.[1];
      return { kind: jsonKinds.find((kind) => kind === named) ?? "json", json: await response.json() };
    }
    const bytes = new Uint8Array(await response.arrayBuffer());
    if (type.startsWith("audio/")) return { kind: "sound", sound: await this.decodeSound(bytes) };
    return { kind: "bytes", bytes };
  }
}
