/*
 * Registers the places where a tour of the game stops to show the ladder's windows. A stop names
 * the buttons that lead there and, where the state matters, a function that changes the sandbox
 * player's ladder record.
 */
import type { Player } from "../../../../sandbox/server/index.ts";
import { stop } from "../../../../sandbox/tour/stop.ts";

const toLadder = ["arenaBtn", "ladderToggle"];
/**
 * Returns a function, so the change is applied to the player that is passed in later. Fields that
 * aren't named keep their values.
 */
const standing = (changes: Partial<Player["ladder"]>) => (player: Player) => void Object.assign(player.ladder, changes);
/**
 * A player in the middle of his placement fights: no dan, not enrolled, two fights done, nothing
 * in the log.
 */
const unplaced = standing({ dan: 0, enrolled: false, placedAt: undefined, fights: 2, records: [] });

stop("LadderArenaPageView", { way: toLadder });
stop("LadderArenaPageView promotion", { way: [...toLadder, "upToggle"], player: standing({ score: 1200 }) });
stop("LadderArenaPageView top dan", { way: toLadder, player: standing({ dan: 8 }) });
stop("LadderArenaPageView placement", { way: toLadder, player: unplaced });
stop("LadderArenaPageView off", { way: toLadder, player: standing({ enrolled: false }) });
stop("LadderArenaRankView", { way: [...toLadder, "rankBtn"] });
stop("LadderArenaRankView outside the list", { way: [...toLadder, "rankBtn"], player: unplaced });
stop("LadderArenaRewardView", { way: [...toLadder, "rewardBtn"] });
stop("LadderArenaRewardView unplaced", { way: [...toLadder, "rewardBtn"], player: unplaced });
stop("LadderArenaPvPLogView", { way: [...toLadder, "logBtn"] });
stop("LadderArenaShopView", { way: [...toLadder, "shopBtn"] });
