/*
 * Names the friends screens a tour stops at, with the taps that lead there and any change to the
 * player beforehand.
 */
import { stop } from "../../../sandbox/tour/stop.ts";

const toFriends = ["featureBtn", "FriendBtn"];

stop("FriendView", { way: toFriends });
stop("FriendView empty", { player: ({ friends }) => friends.bonds.clear(), way: toFriends });
stop("FriendView recommended", { way: [...toFriends, "ToggleAdd", "BtnAdd[1]"] });
stop("FriendView applications", { way: [...toFriends, "ToggleApply"] });
stop("FriendView black list", {
  player({ friends, town }) {
    // Friends are left out, so nobody is both befriended and black-listed.
    const strangers = town.folk.filter(({ id }) => !friends.bonds.has(id));
    for (const { id } of strangers.slice(-4)) friends.blackList.add(id);
  },
  way: [...toFriends, "ToggleBlackList"],
});
