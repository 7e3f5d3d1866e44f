import { packs } from "../../src/boot/loadAhead.ts";
import type { AssetSource } from "../../src/engine/assets/AssetSource.ts";
import { clock } from "../../src/engine/base/clock.ts";
import { HttpSource } from "../../src/engine/web/HttpSource.ts";
import { WebPicture } from "../../src/engine/web/WebPicture.ts";
import type { Fault } from "../server/game/Faults.ts";
import { assetFile } from "../server/http/assets.ts";
import { Outing, type Surroundings } from "../tour/Outing.ts";
import type { Stop } from "../tour/stop.ts";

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
  onRequest: (path: string) => Fault | undefined = () => undefined;
  private readonly before = globalThis.fetch;

  open(): AssetSource {
    // What an earlier client had unpacked is gone with its source.
    packs.clear();
    globalThis.fetch = (address, options) => this.fetch(String(address), options);
    return new HttpSource("/assets", () => Promise.resolve({ duration: 1 }));
  }

  close(): void {
    globalThis.fetch = this.before;
  }

  private fetch(address: string, { signal, method }: RequestInit = {}): Promise<Response> {
    const { pathname } = new URL(address, "http://sandbox");
    const path = decodeURIComponent(pathname).split("/").slice(3).join("/");
    // What asks for no content only wants to use up a connection.
    const { drop, silent, status, delay } = (method !== "HEAD" && this.onRequest(path)) || {};
    return new Promise((resolve, reject) => {
      signal?.addEventListener("abort", () => reject(signal.reason));
      if (silent) return;
      const answer = (): void => {
        if (drop) reject(new TypeError("Failed to fetch"));
        else resolve(status ? answerOf(status) : answerTo(pathname));
      };
      const pause = delay ?? this.delay;
      if (pause > 0) clock.after(pause, answer);
      else answer();
    });
  }
}

/** Seconds. Each file that names others may be silent for eight. */
const PATIENCE = 90;

export const over = (line: FileLine): Surroundings => ({
  source: line.open(),
  frameSeconds: 0.035,
  patience: PATIENCE,
  breathe: () => new Promise(setImmediate),
});

/** A stop's visit whose files come over this line. */
export const playOver = (line: FileLine, stop: Stop): Outing => new Outing(stop, "cn", over(line));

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
