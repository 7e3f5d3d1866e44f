import { ManualClock } from "../../src/engine/base/clock.ts";
import { GameServer } from "../server/game/GameServer.ts";
import { START, VETERAN } from "../server/index.ts";
import type { KeptTown } from "../server/town/Town.ts";
import type { StopOptions } from "./stop.ts";

type Founding = (server: GameServer) => void;

const asUsual: Founding = () => {};
const kept = new Map<Founding, KeptTown>();

/**
 * The world in which a visit begins, if not a new one. Making the veteran and his town would take a sixth of most visits, so it
 * is done once, after `found` has set up the server. Each visit gets a copy: of the roles here, of all else when it is reached.
 */
export function startingWorld(
  { world, page, from, account = VETERAN }: StopOptions,
  found = asUsual,
): KeptTown | undefined {
  if (world || page || from || account !== VETERAN) return world;
  let veterans = kept.get(found);
  if (!veterans) {
    const server = new GameServer(new ManualClock(START));
    found(server);
    server.prepare(VETERAN);
    kept.set(found, (veterans = server.town.state()));
  }
  return { ...veterans, players: veterans.players.map(({ role, state }) => ({ role: { ...role }, state })) };
}
