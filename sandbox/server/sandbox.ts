import "../features/index.ts";
import { type GameSettings, serveGame } from "./game/serveGame.ts";
import { serveAssets } from "./http/assets.ts";
import { files } from "./http/files.ts";
import { serveFonts } from "./http/fonts.ts";
import { HttpServer } from "./http/HttpServer.ts";

/**
 * All that the client is given by others, behind one address. Each service enters its own paths.
 */
export function createSandbox(clientFolder: string, settings: GameSettings = {}): HttpServer {
  const server = new HttpServer();
  server.onRequest("/", files("/", clientFolder));
  serveAssets(server);
  serveFonts(server);
  serveGame(server, settings);
  return server;
}
