import { TownFile, UnreadableTown } from "./server/game/TownFile.ts";
import { VETERAN } from "./server/index.ts";
import { createSandbox } from "./server/sandbox.ts";

const clientFolder = process.argv[2] ?? "dist/client";
const port = Number(process.env.PORT || 8080);
const players = new TownFile(process.env.PLAYERS || ".sandbox/players.json");
try {
  const file = players.claim() ? players : undefined;
  const server = createSandbox(clientFolder, { file });
  // Beside another run, any free port will do, unless one was asked for.
  console.log(
    await server.listen(port).catch((error) => (process.env.PORT ? Promise.reject(error) : server.listen(0))),
  );
  console.log(`The account "${VETERAN}" has everything open; any other name starts a new hero.`);
  console.log(
    file
      ? `Players are kept in ${file.path}. To start anew, end the server and delete that file.`
      : `Another server has ${players.path}, so this one forgets its players. PLAYERS names another file.`,
  );
} catch (error) {
  const { code, syscall, message } = error as NodeJS.ErrnoException;
  if (code === "EADDRINUSE") console.error(`Port ${port} is in use. Set PORT to another one.`);
  // The system says what it refuses: a port below 1024, a folder of somebody else's.
  else console.error(syscall || error instanceof UnreadableTown ? message : error);
  process.exit(1);
}
