import type { AssetContent } from "../../../src/engine/assets/AssetSource.ts";
import { contentOf, folderOf, type SandboxSound } from "../../content.ts";
import { packed, packs, withNeeds } from "../../packs.ts";
import type { Picture } from "../../pictures/svg.ts";
import { fail, type HttpServer, send } from "./HttpServer.ts";

export interface AssetFile {
  readonly type: string;
  readonly body: string | Uint8Array;
}

export function serveAssets(server: HttpServer): void {
  server.onRequest("/assets/", (_request, response, address) => {
    const file = assetFile(address.pathname);
    if (file) send(response, file.type, file.body);
    else fail(response, 404, `Nothing lies at ${address.pathname}`);
  });
}

const packsMade = new Map<string, Uint8Array>();

/**
 * /assets/<bundle>/<path> gives an asset; its kind is told by the content type. A path that ends with "/" lists the paths
 * below that folder, and packs/<name> gives many assets at once.
 */
export function assetFile(address: string): AssetFile | undefined {
  const [bundle = "", ...parts] = address.slice("/assets/".length).split("/").map(decodeURIComponent);
  const path = parts.join("/");
  if (path === "" || path.endsWith("/"))
    return { type: "application/json", body: JSON.stringify(folderOf(path.slice(0, -1))) };
  const find = (path: string): AssetContent | undefined => contentOf(bundle, path);
  const pack = /^packs\/(\w+)$/.exec(path)?.[1];
  if (pack && Object.hasOwn(packs, pack)) {
    const body = packsMade.get(pack) ?? makePack(packed(pack, folderOf(""), find));
    packsMade.set(pack, body);
    return { type: "application/octet-stream", body };
  }
  const content = find(path);
  // A figure has up to 21 pictures, and nobody else needs them.
  if (content?.kind === "skeleton") return { type: "application/x-pack", body: makePack(withNeeds([path], find)) };
  return content && encode(content);
}

/** A line of JSON lists the files, each with its path, content type and number of bytes; the bytes follow. */
function makePack(files: ReadonlyMap<string, AssetContent>): Uint8Array {
  const list: [path: string, type: string, length: number][] = [];
  const bodies: Uint8Array[] = [];
  for (const [path, content] of files) {
    const { type, body } = encode(content);
    const bytes = Buffer.from(body);
    list.push([path, type, bytes.length]);
    bodies.push(bytes);
  }
  return Buffer.concat([Buffer.from(`${JSON.stringify(list)}\n`), ...bodies]);
}

function encode(content: AssetContent): AssetFile {
  switch (content.kind) {
    case "picture":
      return { type: "image/svg+xml", body: (content.picture as Picture).svg };
    case "sound":
      return { type: "audio/wav", body: (content.sound as SandboxSound).bytes };
    case "bytes":
      return { type: "application/octet-stream", body: content.bytes };
    default:
      return { type: `application/json; kind=${content.kind}`, body: JSON.stringify(content.json) };
  }
}
