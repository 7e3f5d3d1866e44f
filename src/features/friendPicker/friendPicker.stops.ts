/*
 * Two stops at the same window: with friends in it, and without.
 */
import { toGuardLobby } from "../../../sandbox/tour/copies.ts";
import { stop } from "../../../sandbox/tour/stop.ts";

const way = [...toGuardLobby, "inviteFriendBtn"];

stop("SimpleFriendView", { way });
// Without bonds, the list is empty.
stop("SimpleFriendView empty", { player: ({ friends }) => friends.bonds.clear(), way });
