import { stop } from "../../../sandbox/tour/stop.ts";
import { ProxySimpleFriend } from "./SimpleFriendWindow.ts";

const way = [() => ProxySimpleFriend.Open()];

stop("SimpleFriendView", { way });
stop("SimpleFriendView empty", { player: ({ friends }) => friends.bonds.clear(), way });
