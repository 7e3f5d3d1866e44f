// For tests and stops of the family's multi boss.
import { familyCommands as commands } from "../../../src/net/commands/family.ts";
import type { GameServer } from "../../server/game/GameServer.ts";
import { type Player, perform, type Round } from "../../server/index.ts";
import { familyOf, membersOf } from "./server/families.ts";
import { rounds } from "./server/multiBoss.ts";

/** Moves the date to the first moment of that phase. */
export function skipTo(status: Round["status"], player: Player, server: GameServer): void {
  for (let round = rounds.roundOf(player)!; round.status !== status; round = rounds.roundOf(player)!) {
    server.skip(round.endTime - player.clock.date());
  }
}

/** So many townsfolk of the player's family register and enter. */
export function crowdInto(player: Player, count: number): Player[] {
  const crowd = membersOf(player.town, familyOf(player))
    .filter(({ isTownsman }) => isTownsman)
    .slice(0, count);
  for (const member of crowd) {
    perform(member, commands[37]);
    perform(member, commands[38]);
  }
  return crowd;
}
