import { createServer, type IncomingMessage, type Server, type ServerResponse } from "node:http";
import type { AddressInfo } from "node:net";
import type { Duplex } from "node:stream";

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
    this.server.on("connection", (socket) => {
      this.sockets.add(socket);
      socket.once("close", () => this.sockets.delete(socket));
    });
    this.server.on("upgrade", (request: IncomingMessage, socket: Duplex, head: Buffer) => {
      const handler = find(this.upgrades, addressOf(request)?.pathname ?? "");
      if (handler) handler(request, socket, head);
      else socket.end("HTTP/1.1 404 Not Found\r\n\r\n");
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
      if (handler) await handler(request, response, address);
      else fail(response, 404);
    } catch (error) {
      if (error instanceof URIError) return fail(response, 400);
      console.error(`${request.method} ${address?.pathname}:`, error);
      fail(response, 500);
    }
  }
}

export function send(response: ServerResponse, type: string, body: string | Uint8Array, headers = {}): void {
  response.writeHead(200, { "Content-Type": type, "Cache-Control": "no-cache", ...headers });
  response.end(body);
}

export function fail(response: ServerResponse, status: number, reason = ""): void {
  if (!response.headersSent) response.writeHead(status, { "Content-Type": "text/plain; charset=utf-8" });
  response.end(reason);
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
