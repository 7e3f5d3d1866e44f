import { WebSocketServer } from "ws";
import { ManualClock } from "../../../src/engine/base/clock.ts";
import { WebClock } from "../../../src/engine/web/WebClock.ts";
import { fail, type HttpServer, readBody, send } from "../http/HttpServer.ts";
import { START } from "../town/time.ts";
import { GameServer } from "./GameServer.ts";
import { fromJson } from "./json.ts";
import type { TownFile } from "./TownFile.ts";
import { isOrder, obey } from "./testOrders.ts";

export type { FaultOrder } from "./testOrders.ts";

/** Bytes of a frame or a body; the client's largest has a few hundred. */
const LIMIT = 256 * 1024;
const FRESH = { "Cache-Control": "no-store" };

export interface GameSettings {
  /** Where the world is kept. Without one it lasts as long as the server. */
  readonly file?: TownFile;
  /**
   * A server for tests starts at the fixed moment, keeps its townsfolk quiet and takes orders at /faults. Its clock moves
   * only by order, or runs.
   */
  readonly tests?: "stepped" | "running";
}

/** Puts the login service at /account/ and the game server's socket at /game. */
export function serveGame(server: HttpServer, { file, tests }: GameSettings = {}): void {
  const current = tests ? serveOrders(server, tests) : played(file);

  server.onRequest("/account/", (request, response, address) => {
    current().request(new URL(address.pathname + address.search, `http://${request.headers.host}`), (reply) => {
      if (reply === "lost") request.socket.destroy();
      else if (reply !== "silent") {
        if (reply.status === 200) send(response, "application/json", reply.body, FRESH);
        else fail(response, reply.status);
      }
    });
  });

  const sockets = new WebSocketServer({ noServer: true, maxPayload: LIMIT });
  server.onUpgrade("/game", (request, socket, head) => {
    const game = current();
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
}

function played(file?: TownFile): () => GameServer {
  const game = new GameServer(new WebClock(), { lively: true, kept: file?.read() });
  file?.keep(game.town);
  return () => game;
}

/** For tests that play in a browser, in another process than the server. */
function serveOrders(server: HttpServer, kind: "stepped" | "running"): () => GameServer {
  const start = () => {
    const clock = kind === "stepped" ? new ManualClock(START) : new WebClock();
    return { clock, game: new GameServer(clock, { kept: { players: [], shift: START - clock.date() } }) };
  };
  let world = start();
  server.onRequest("/faults", async (request, response) => {
    if (request.method !== "POST") return fail(response, 405);
    const body = await readBody(request, LIMIT);
    if (body === undefined) return fail(response, 413);
    const order = parsed(body);
    if (!isOrder(order) || (order.step && kind !== "stepped")) return fail(response, 400, "That is no order");
    if (order.reset) {
      world.game.drop();
      world = start();
    }
    if (order.step && world.clock instanceof ManualClock) world.clock.advance(order.step);
    obey(world.game, order);
    send(response, "application/json", JSON.stringify({ now: world.game.clock.date() }), FRESH);
  });
  return () => world.game;
}

function parsed(body: string): unknown {
  try {
    return fromJson(body);
  } catch {
    return undefined;
  }
}
