/*
 * Lists the tour's stops around the card, each with the way of node names that leads there. Ways
 * through the friends' list share one beginning, and the stop for another server prepares its
 * player first.
 */
import type { Player } from "../../../sandbox/server/index.ts";
import { stop } from "../../../sandbox/tour/stop.ts";

const toFriends = ["featureBtn", "FriendBtn"];

/** Whoever leads the ranking of all servers lives on another one. */
function aloneOnHisServer({ town, role: own }: Player): void {
  // The `!` relies on the town having somebody from another server; without one this line throws.
  const { serverId } = town.folk.find(({ role }) => role.serverId !== own.serverId)!.role;
  for (const { role } of town.folk) Object.assign(role, { serverId });
}

stop("VisitPlayerDetailView of a friend", { way: [...toFriends, "avatarFrameNode"] });
stop("VisitPlayerDetailView black-listed", { way: [...toFriends, "ToggleBlackList", "avatarFrameNode"] });
stop("VisitPlayerDetailView from another server", {
  player: aloneOnHisServer,
  way: ["featureBtn", "RankBtn", "ToggleCross", "SpineNodeBtn1"],
});
stop("EquipmentInfoView of another player", { way: [...toFriends, "avatarFrameNode", "equipmentLayout/lvLabel"] });
stop("AttributeCompareView", { way: [...toFriends, "avatarFrameNode", "attrBtn"] });
stop("ChatView from a card", { way: [...toFriends, "avatarFrameNode", "talkBtn"] });
