import { stop, type Visit } from "../../../sandbox/tour/stop.ts";
import { openPlayerCard } from "../../game/common/openPlayerCard.ts";

const toFriends = ["featureBtn", "FriendBtn"];

function lookAbroad({ player }: Visit): void {
  const { id, serverId } = player.town.folk.findLast(({ role }) => role.serverId !== player.role.serverId)!.role;
  openPlayerCard({ id: BigInt(id), serverId });
}

stop("VisitPlayerDetailView of a friend", { way: [...toFriends, "avatarFrameNode"] });
stop("VisitPlayerDetailView black-listed", { way: [...toFriends, "ToggleBlackList", "avatarFrameNode"] });
stop("VisitPlayerDetailView from another server", { way: [lookAbroad] });
stop("AttributeCompareView", { way: [...toFriends, "avatarFrameNode", "attrBtn"] });
stop("ChatView from a card", { way: [...toFriends, "avatarFrameNode", "talkBtn"] });
