import { createHash } from "node:crypto";
import { createServer, type IncomingMessage, type Server, type ServerResponse } from "node:http";
import type { AddressInfo } from "node:net";
import type { Duplex } from "node:stream";
import { gzipSync } from "node:zlib";

export type RequestHandler = (request: IncomingMessage, response: ServerResponse, address: URL) => void | Promise<void>;
export type UpgradeHandler = (request: IncomingMessage, socket: Duplex, head: Buffer) => void;

/**
 * The one server of the sandbox. Pages, assets, the login service and the game server enter their handlers by path here;
 * a path that ends with "/" takes everything below it, and the longest one that fits answers.
 */
export class HttpServer {
  private readonly requests = new Map<string, RequestHandler>();
  private readonly upgrades = new Map<string, UpgradeHandler>();
  private readonly server: Server = createServer((request, response) => void this.answer(request, response));

  /** All that are open, those of WebSockets too, which the server itself loses sight of. */
  private readonly sockets = new Set<Duplex>();

  constructor() {
    // A client that has just worked for some seconds would else ask on a connection that is being closed.
    this.server.keepAliveTimeout = 60_000;
    this.server.on("connection", (socket) => {
      this.sockets.add(socket);
      socket.once("close", () => this.sockets.delete(socket));
    });
    this.server.on("upgrade", (request: IncomingMessage, socket: Duplex, head: Buffer) => {
      // From here on the socket is ours, and so are its errors.
      socket.on("error", () => socket.destroy());
      const handler = find(this.upgrades, addressOf(request)?.pathname ?? "");
      const refusal = isOurs(request) ? "404 Not Found" : "403 Forbidden";
      if (handler && isOurs(request)) handler(request, socket, head);
      else socket.end(`HTTP/1.1 ${refusal}\r\n\r\n`, () => socket.destroy());
    });
  }

  onRequest(path: string, handler: RequestHandler): void {
    this.requests.set(path, handler);
  }

  /** For WebSocket servers. */
  onUpgrade(path: string, handler: UpgradeHandler): void {
    this.upgrades.set(path, handler);
  }

  /** Listens on the loopback address alone and answers with the page's address; port 0 takes a free one. */
  listen(port: number): Promise<string> {
    return new Promise((resolve, reject) => {
      this.server.once("error", reject);
      this.server.listen(port, "127.0.0.1", () => {
        resolve(`http://127.0.0.1:${(this.server.address() as AddressInfo).port}/`);
      });
    });
  }

  close(): Promise<void> {
    return new Promise((resolve) => {
      this.server.close(() => resolve());
      for (const socket of this.sockets) socket.destroy();
    });
  }

  private async answer(request: IncomingMessage, response: ServerResponse): Promise<void> {
    const address = addressOf(request);
    const handler = address && find(this.requests, address.pathname);
    try {
      if (!isOurs(request)) fail(response, 403);
      else if (handler) await handler(request, response, address);
      else fail(response, 404);
    } catch (error) {
      if (error instanceof URIError) return fail(response, 400);
      console.error(`${request.method} ${address?.pathname}:`, error);
      fail(response, 500);
    }
  }
}

/** Below this many bytes, and for what is packed already, compressing gains nothing. */
const SMALL = 512;
const packed = /^(?:font\/woff2|image\/png)/;

/** The browser may keep it, and asks each time whether it has changed. */
export function send(response: ServerResponse, type: string, body: string | Uint8Array, headers = {}): void {
  const { "if-none-match": known, "accept-encoding": encodings = "" } = response.req.headers;
  const ETag = `W/"${createHash("sha1").update(type).update(body).digest("base64url")}"`;
  const all = { "Content-Type": type, "Cache-Control": "no-cache", ETag, Vary: "Accept-Encoding", ...headers };
  if (known === ETag) response.writeHead(304, all).end();
  else if (body.length < SMALL || packed.test(type) || !/\bgzip\b/.test(String(encodings)))
    response.writeHead(200, all).end(body);
  else response.writeHead(200, { ...all, "Content-Encoding": "gzip" }).end(gzipSync(body));
}

/** Nothing when it is longer than the limit, or breaks off. What comes beyond the limit isn't kept. */
export function readBody(request: IncomingMessage, limit: number): Promise<string | undefined> {
  return new Promise((resolve) => {
    const parts: Buffer[] = [];
    let length = 0;
    request.on("data", (part: Buffer) => {
      length += part.length;
      if (length > limit) resolve(undefined);
      else parts.push(part);
    });
    request.on("end", () => resolve(Buffer.concat(parts).toString()));
    request.on("error", () => resolve(undefined));
  });
}

export function fail(response: ServerResponse, status: number, reason = ""): void {
  // The rest of a body that is too long isn't waited for.
  if (status === 413) response.setHeader("Connection", "close");
  if (!response.headersSent) response.writeHead(status, { "Content-Type": "text/plain; charset=utf-8" });
  response.end(reason);
}

/**
 * Any page that the player has open can send requests to the loopback address, also under a name of its own that it lets
 * point there. Only the game's own page, a link that leads to it, and programs that are no browser are served.
 */
function isOurs({ headers }: IncomingMessage): boolean {
  const { host = "", origin, "sec-fetch-site": site = "none", "sec-fetch-dest": destination } = headers;
  const [, name, port = "0"] = /^(127\.0\.0\.1|localhost)(?::(\d+))?$/.exec(host) ?? [];
  if (!name || Number(port) > 65_535 || (origin !== undefined && origin !== `http://${host}`)) return false;
  return site === "none" || site === "same-origin" || destination === "document";
}

function addressOf(request: IncomingMessage): URL | undefined {
  const address = `http://127.0.0.1${request.url}`;
  return request.url?.startsWith("/") && URL.canParse(address) ? new URL(address) : undefined;
}

function find<T>(handlers: ReadonlyMap<string, T>, path: string): T | undefined {
  let best = "";
  for (const known of handlers.keys()) {
    const fits = known === path || (known.endsWith("/") && path.startsWith(known));
    if (fits && known.length > best.length) best = known;
  }
  return handlers.get(best);
}
