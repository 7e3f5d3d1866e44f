import type { AssetContent } from "../../../src/engine/assets/AssetSource.ts";
import { contentOf, folderOf, type SandboxSound } from "../../content.ts";
import { packed, packs, withNeeds } from "../../packs.ts";
import type { Picture } from "../../pictures/svg.ts";
import { fail, type HttpServer, send } from "./HttpServer.ts";

/**
 * /assets/<bundle>/<path> gives an asset; its kind is told by the content type. A path that ends with "/" lists the paths
 * below that folder, and packs/<name> gives many assets at once.
 */
export function serveAssets(server: HttpServer): void {
  const made = new Map<string, Uint8Array>();
  server.onRequest("/assets/", (_request, response, address) => {
    const [bundle = "", ...parts] = address.pathname.slice("/assets/".length).split("/").map(decodeURIComponent);
    const path = parts.join("/");
    if (path === "" || path.endsWith("/")) {
      send(response, "application/json", JSON.stringify(folderOf(path.slice(0, -1))));
      return;
    }
    const find = (path: string): AssetContent | undefined => contentOf(bundle, path);
    const pack = /^packs\/(\w+)$/.exec(path)?.[1];
    if (pack && Object.hasOwn(packs, pack)) {
      const body = made.get(pack) ?? makePack(packed(pack, folderOf(""), find));
      made.set(pack, body);
      send(response, "application/octet-stream", body);
      return;
    }
    const content = find(path);
    if (!content) return fail(response, 404, `Nothing lies at ${bundle}/${path}`);
    if (content.kind === "skeleton") {
      // A figure has up to 21 pictures, and nobody else needs them.
      send(response, "application/x-pack", makePack(withNeeds([path], find)));
      return;
    }
    const { type, body } = encode(content);
    send(response, type, body);
  });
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

function encode(content: AssetContent): { type: string; body: string | Uint8Array } {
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
