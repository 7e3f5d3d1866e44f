import { TownFile, UnreadableTown } from "./server/game/TownFile.ts";
import { VETERAN } from "./server/index.ts";
import { createSandbox } from "./server/sandbox.ts";

const port = Number(process.env.PORT || 8080);
const players = new TownFile(process.env.PLAYERS || ".sandbox/players.json");
try {
  const file = players.claim() ? players : undefined;
  console.log(await createSandbox("dist/client", { file }).listen(port));
  console.log(`The account "${VETERAN}" has everything open; any other name starts a new hero.`);
  console.log(
    file
      ? `Players are kept in ${file.path}. To start anew, end the server and delete that file.`
      : `Another server has ${players.path}, so this one forgets its players. PLAYERS names another file.`,
  );
} catch (error) {
  const taken = (error as NodeJS.ErrnoException).code === "EADDRINUSE";
  if (taken) console.error(`Port ${port} is in use. Set PORT to another one.`);
  else console.error(error instanceof UnreadableTown ? error.message : error);
  process.exit(1);
}
