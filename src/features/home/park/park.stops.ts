/*
 * Describes states of the car park screens for the tour: a name, the taps that lead there and,
 * where needed, a change to the player beforehand. The ways are built on one another and all begin
 * with toPark, so a renamed node there affects every stop.
 */
import { MINUTE, type Player } from "../../../../sandbox/server/index.ts";
import { stop } from "../../../../sandbox/tour/stop.ts";

const toPark = ["menuBtnItemHome", "Funtion5"];
const toSearch = [...toPark, "searchToggle"];
const toFriend = [...toSearch, "goBtn"];
const toPublic = [...toSearch, "commonToggle", "goBtn"];
const toAdorns = [...toPark, "adornToggle"];

/** The first friend has an empty car park at night, with a fee. */
function withHost(player: Player): void {
  const host = player.town.folk.findLast(({ id }) => player.friends.has(id))!;
  // The other friends drop to level 1 so that the host comes first and the plain goBtn of toFriend
  // leads to him.
  for (const id of player.friends.ids()) if (id !== host.id) player.town.players.get(id)!.role.level = 1;
  player.town.parked.spots = player.town.parked.spots.filter(({ parkId }) => parkId !== host.id);
  // Otherwise the wait after an earlier parking could still keep the player from parking there.
  player.park.lastParked.clear();
  host.park.management = { open: true, cond: 0, percent: 15 };
  // Maps the kind of an adorn to the id of the one in use.
  host.park.inUse = new Map([
    [1, 5103],
    [2, 5203],
    [3, 5303],
    [4, 5403],
  ]);
}

function afterARob(player: Player): void {
  // Recent enough that no layer has worn off, which is why beginning and last recovery are equal.
  const beginTime = player.clock.date() - 5 * MINUTE;
  player.park.fatigue = { layers: 1, beginTime, lastRecovery: beginTime };
  player.park.inUse = new Map([
    [1, 5102],
    [2, 5201],
    [3, 5302],
    [4, 5402],
  ]);
  // The mount on space 2 gets its own copy of the fatigue, so a later change to one leaves the
  // other alone.
  Object.assign(player.town.parked.at(player.id, 2)!, { health: 0.4, fatigue: { ...player.park.fatigue } });
}

/** An open tip covers the screen, and a visitor finds the adorn tab covered. */
const allow = [/is covered by HomeParkView\/(expTipsBg|adornToggleBlockInput)/];

stop("HomeParkView", { way: toPark });
// The list folds out by itself when a mount is parked, and is put away before the tap on buffBtn.
stop("HomeParkView weakened", { allow, player: afterARob, way: [...toPark, "hideCardListBtn", "buffBtn"] });
stop("HomeParkView visited", { allow, player: withHost, way: toFriend });
stop("HomeParkView public", { allow, way: toPublic });
stop("HomeParkView log", { way: [...toPark, "logToggle"] });
stop("HomeParkView adorns", { way: toAdorns });
stop("HomeParkView friends", { way: toSearch });
stop("HomeParkView friends, none yet", { player: ({ friends }) => friends.bonds.clear(), way: toSearch });
stop("HomeParkView search", {
  // One marked player gives the list of marked car parks an entry.
  player: ({ park, town }) => park.markedIds.push(town.folk[60]!.id),
  way: [...toSearch, "HomeParkSearchParkView/searchToggle", "refreshBtn"],
});
stop("HomeParkView public list", { way: [...toSearch, "commonToggle"] });
stop("HomeParkView shop", { way: [...toPark, "shopToggle", "toggle2"] });
stop("HomeParkAdornUpgradeView", { way: [...toAdorns, "HomeParkAdornView/bgBtn"] });
stop("HomeParkAdornUpgradeView default", { way: [...toAdorns, "toggle2", "HomeParkAdornView/bgBtn"] });
stop("HomeParkManagementFeeSetView", { way: [...toPark, "managementBtn"] });
stop("HomeParkManagementFeeSetView plans", { way: [...toPark, "managementBtn", "optionalPlanBtn"] });
stop("HomeParkSelfRewardView", { way: [...toPark, "parkingSpotBg1"] });
stop("HomeParkOtherRewardView", { player: afterARob, way: [...toPark, "parkingSpotBg2"] });
stop("HomeParkManageParkView", { player: withHost, way: [...toFriend, "parkingSpotBg1"] });
stop("HomeParkPayProtectionMoneyView", {
  player: withHost,
  way: [...toFriend, "parkingSpotBg1", "startParkBtn", "payYesToggle"],
});
// The function at the end of the way waits for the battle to play out, as no tap leads to the
// result.
stop("HomeParkBattleSuccessView", {
  battle: true,
  way: [...toPark, "parkingSpotBg2", "battleBtn", ({ until }) => until("HomeParkBattleSuccessView", 120)],
});
