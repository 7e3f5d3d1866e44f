import { rankingCommands } from "../../../src/net/commands/arena.ts";
import { findRow, other, type Player, serve } from "../../server/index.ts";
import { boardOf, boards, neighboursOf, type Score } from "./boards.ts";

/** The last tollgate that was passed gives the score. */
function tollgateScore({ idle }: Player): Score {
  const passed = findRow("Tollgate", idle.passedId);
  return { val: passed?.rankCount ?? 0, cfgId: passed?.id ?? idle.tollgateId };
}

/** There is no platform to ask who the player's friends are there: those of the game stand in. */
const withFriends = (player: Player): Player[] => [player, ...player.friends.ids().map((id) => other(player, id))];

const scopes = [
  [neighboursOf, 1, 2, 3],
  [({ town }: Player) => town.everybody, 4, 5, 6],
  [withFriends, 7, 8, 9],
] as const;

for (const [among, tollgate, family, arena] of scopes) {
  serve(rankingCommands[tollgate], (player) => boardOf(player, among(player), tollgateScore));
  serve(rankingCommands[family], (player) => boards.family?.(player, among(player)));
  serve(rankingCommands[arena], (player) => boards.arena?.(player, among(player)));
}
