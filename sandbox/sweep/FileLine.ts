import { packs } from "../../src/boot/loadAhead.ts";
import type { AssetSource } from "../../src/engine/assets/AssetSource.ts";
import { clock } from "../../src/engine/base/clock.ts";
import { HttpSource } from "../../src/engine/web/HttpSource.ts";
import { WebPicture } from "../../src/engine/web/WebPicture.ts";
import { assetFile } from "../server/http/assets.ts";
import { Outing } from "../tour/Outing.ts";
import type { Stop } from "../tour/stop.ts";

/** What may happen to a request for a file: nobody is reached, the server is in trouble, or nobody answers. */
export type FileFault = "no line" | "a 503" | "silence";

/** Without a screen nobody paints. */
WebPicture.prototype.wake = () => undefined;

/**
 * The files that the sandbox serves over HTTP, without a network and on the game's clock: they pass all that a browser's do,
 * up to the call of `fetch`.
 */
export class FileLine {
  /** Milliseconds that each file is on its way. */
  delay = 0;
  /** Spoils a request, which is told by its path in the bundle. */
  onRequest: (path: string) => FileFault | undefined = () => undefined;
  private readonly before = globalThis.fetch;

  open(): AssetSource {
    // What an earlier client had unpacked is gone with its source.
    packs.clear();
    globalThis.fetch = (address, options) => this.fetch(String(address), options?.signal ?? undefined);
    return new HttpSource("/assets", () => Promise.resolve({ duration: 1 }));
  }

  close(): void {
    globalThis.fetch = this.before;
  }

  private fetch(address: string, signal: AbortSignal | undefined): Promise<Response> {
    const { pathname } = new URL(address, "http://sandbox");
    const fault = this.onRequest(decodeURIComponent(pathname).split("/").slice(3).join("/"));
    return new Promise((resolve, reject) => {
      signal?.addEventListener("abort", () => reject(signal.reason));
      if (fault === "silence") return;
      const answer = (): void => {
        if (fault === "no line") reject(new TypeError("Failed to fetch"));
        else resolve(fault ? answerOf(503) : answerTo(pathname));
      };
      if (this.delay > 0) clock.after(this.delay, answer);
      else answer();
    });
  }
}

/** Seconds. Each file that names others may be silent for eight. */
const PATIENCE = 90;

/** A stop's visit whose files come over this line. */
export const playOver = (line: FileLine, stop: Stop): Outing =>
  new Outing(stop, "cn", {
    source: line.open(),
    frameSeconds: 0.035,
    patience: PATIENCE,
    breathe: () => new Promise(setImmediate),
  });

function answerTo(path: string): Response {
  const file = assetFile(path);
  if (!file) return answerOf(404);
  return answerOf(200, file.type, file.body);
}

/** Node's own would come true some frames later, and each time another number of them. */
const answerOf = (status: number, type = "text/plain", body: string | Uint8Array = ""): Response =>
  ({
    status,
    ok: status === 200,
    headers: new Headers({ "Content-Type": type }),
    arrayBuffer: async () => Uint8Array.from(typeof body === "string" ? new TextEncoder().encode(body) : body).buffer,
  }) as Response;
