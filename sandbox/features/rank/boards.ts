/** How a feature makes a board of its players, and hands one to the ranking window. */
import type { RankingFamilyResult, RankingPlayersResult } from "../../../src/net/messages/rankings.ts";
import { briefOf, cardOf, type Player } from "../../server/index.ts";

export const BOARD_LENGTH = 100;

/** A player's value, perhaps with the row that it stands for. Who has none isn't on the board. */
export type Score = number | bigint | { readonly val: number | bigint; readonly cfgId: number };

/** The best of these players, with the viewer's own row. Of two equals the older role leads. */
export function boardOf(
  viewer: Player,
  among: readonly Player[],
  scoreOf: (player: Player) => Score,
): RankingPlayersResult {
  const entryOf = (owner: Player) => {
    const score = scoreOf(owner);
    return typeof score === "object" ? { owner, ...score, val: BigInt(score.val) } : { owner, val: BigInt(score) };
  };
  const rowOf = ({ owner, ...score }: ReturnType<typeof entryOf>, index: number) => ({
    ...score,
    player: briefOf(owner),
    rank: index + 1,
  });
  const best = among
    .map(entryOf)
    .filter(({ val }) => val > 0n)
    .sort((a, b) => Number(b.val - a.val) || a.owner.role.id - b.owner.role.id)
    .slice(0, BOARD_LENGTH);
  return {
    top3Player: best.slice(0, 3).map(({ owner }) => cardOf(owner)),
    rankingList: best.map(rowOf),
    self: rowOf(
      entryOf(viewer),
      best.findIndex(({ owner }) => owner === viewer),
    ),
  };
}

/** Everybody who lives on the player's server. */
export const neighboursOf = ({ town, role }: Player): Player[] =>
  town.everybody.filter((other) => other.role.serverId === role.serverId);

type Supply<Board> = (viewer: Player, among: readonly Player[]) => Board;

/**
 * The subjects of the ranking window that other features own. `among` are the players of the scope that was asked for. A board
 * that nobody supplies has no fields.
 */
export const boards: { family?: Supply<RankingFamilyResult>; arena?: Supply<RankingPlayersResult> } = {};
