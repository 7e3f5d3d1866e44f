/*
 * Draws the leader of the world boss's ranking into a view that has the shared fields, whose types
 * are derived from leaderFields so that view and function agree.
 */
import { putLeader } from "../../../game/common/ranks/putLeader.ts";
import { Label, models, Node, texts } from "../../../game/kit.ts";

const LEADER = 900005616;

export const leaderFields = {
  SpineNode: Node,
  FoundationSpineNode: Node,
  PlayerSpineNode: Node,
  playerNameLabel: Label,
};
type LeaderParts = { readonly [Field in keyof typeof leaderFields]: InstanceType<(typeof leaderFields)[Field]> };

/** Who leads the world boss's ranking, on its card and in its window. */
export function showLeader(owner: Parameters<typeof putLeader>[0], view: LeaderParts): void {
  const leader = models.CopyMultiBossModel.bossData.bossInfoDto?.topPlayer;
  view.playerNameLabel.node.active = view.SpineNode.active = leader !== undefined;
  if (leader) view.playerNameLabel.string = texts.fill(LEADER, leader.briefPlayer?.userName ?? "");
  // Called even without a leader, so that putLeader also learns when there is none.
  putLeader(owner, { hero: view.PlayerSpineNode, foundation: view.FoundationSpineNode }, leader);
}
