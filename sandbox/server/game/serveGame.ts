import { existsSync, readFileSync, renameSync, writeFileSync } from "node:fs";
import { WebSocketServer } from "ws";
import { WebClock } from "../../../src/engine/web/WebClock.ts";
import { fail, type HttpServer, send } from "../http/HttpServer.ts";
import type { Fault } from "./Faults.ts";
import { GameServer } from "./GameServer.ts";
import { fromJson } from "./json.ts";

const SAVE_INTERVAL = 5_000;

/**
 * Puts the login service at /account/, the game server's socket at /game, and the switches for tests at /faults. Players
 * are remembered while the server runs, or in a file.
 */
export function serveGame(server: HttpServer, file?: string): GameServer {
  const game = new GameServer(new WebClock());
  if (file) keep(game, file);

  server.onRequest("/account/", (request, response, address) => {
    game.request(new URL(address.pathname + address.search, `http://${request.headers.host}`), (reply) => {
      if (reply === "lost") request.socket.destroy();
      else if (reply !== "silent") {
        if (reply.status === 200) send(response, "application/json", reply.body);
        else fail(response, reply.status);
      }
    });
  });

  const sockets = new WebSocketServer({ noServer: true });
  server.onUpgrade("/game", (request, socket, head) => {
    if (game.faults.away) {
      socket.destroy();
      return;
    }
    sockets.handleUpgrade(request, socket, head, (link) => {
      const session = game.accept({ send: (bytes) => link.send(bytes), close: () => link.terminate() });
      link.on("message", (data: Buffer) => session.receive(data));
      link.on("close", () => game.closed(session));
      link.on("error", () => link.terminate());
    });
  });

  serveFaults(server, game);
  return game;
}

/** What a test may send to /faults; flags stay until they are sent again. */
export interface FaultOrder {
  readonly next?: Readonly<Record<string, Fault>>;
  readonly silent?: boolean;
  readonly away?: boolean;
  readonly withoutZeros?: boolean;
  /** Ends all connections. */
  readonly drop?: boolean;
  /** Goes to everybody who plays: the command as "6-55", and its message. */
  readonly push?: { readonly command: string; readonly message: object };
}

/** For tests that play in a browser, in another process than the server. */
function serveFaults(server: HttpServer, game: GameServer): void {
  server.onRequest("/faults", async (request, response) => {
    const parts: Buffer[] = [];
    for await (const part of request) parts.push(part);
    const { next = {}, drop, push, ...flags } = fromJson(Buffer.concat(parts).toString()) as FaultOrder;
    for (const [name, fault] of Object.entries(next)) game.faults.next(name, fault);
    Object.assign(game.faults, flags);
    if (push) game.pushToAll(push.command, push.message);
    if (drop) game.drop();
    send(response, "application/json", "{}");
  });
}

/** Remembers the players in a file; an interrupted write leaves the old one. */
function keep(game: GameServer, file: string): void {
  let saved = existsSync(file) ? readFileSync(file, "utf8") : "[]";
  game.players.restore(saved);
  const save = (): void => {
    const state = game.players.save();
    if (state === saved) return;
    writeFileSync(`${file}.new`, state);
    renameSync(`${file}.new`, file);
    saved = state;
  };
  setInterval(save, SAVE_INTERVAL).unref();
  process.once("exit", save);
  process.once("SIGINT", () => process.exit());
  process.once("SIGTERM", () => process.exit());
}
