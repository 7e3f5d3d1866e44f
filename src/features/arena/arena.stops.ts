/*
 * Registers the arena's windows as stops of the sandbox tour, each with the taps that lead there
 * and, where needed, a prepared player. Fights can't be steered once they run, so their outcome is
 * set beforehand by choosing who the opponent will be.
 */
import { bind } from "../../../sandbox/features/home/server/retainers/bonds.ts";
import type { Player } from "../../../sandbox/server/index.ts";
import { pause, type Step, stop } from "../../../sandbox/tour/stop.ts";

const toOpponents = ["arenaBtn", "sureBtn"];
const toEscape = ["menuBtnItemHome", "Funtion6", "employBtn", "runawayBtn"];
/**
 * The limit when waiting for a result window, in the unit that visit.until takes.
 */
const LONGEST_FIGHT = 110;

const until =
  (result: string): Step =>
  (visit) =>
    visit.until(result, LONGEST_FIGHT);
/** Opponents are those of the nearest scores. */
const scoring = (score: number) => (player: Player) => void (player.arena.score = score);
/** The townsfolk are in the order of their levels. */
const serving = (townsman: number) => (player: Player) => bind(player.town.folk.at(townsman)!, player);

stop("ArenaView", { way: ["arenaBtn"] });
stop("ArenaPageView", { way: ["arenaBtn"] });
stop("ArenaMatchView", { way: toOpponents });
stop("ArenaRecordView", { way: ["arenaBtn", "recordBtn"] });
// Empties the existing list in place instead of replacing it.
stop("ArenaRecordView empty", { player: ({ arena }) => void arena.records.splice(0), way: ["arenaBtn", "recordBtn"] });
stop("ArenaRewardView", { way: ["arenaBtn", "rewardBtn"] });
stop("ArenaRewardView week", { way: ["arenaBtn", "rewardBtn", "weekToggle"] });
// Three seconds after the tap the countdown is still on screen; the next stop waits 6.5 to get
// past it.
stop("PvpView counting", { battle: true, way: [...toOpponents, "enterBtn", pause(3)] });
stop("PvpView", { battle: true, way: [...toOpponents, "enterBtn", pause(6.5)] });
// The player's score picks the opponents, and so decides the fight: 1200 brings ones he beats,
// 1720 ones he loses to.
for (const [result, score] of [
  ["ChallengeSuccessView", 1200],
  ["ChallengeFailView", 1720],
] as const) {
  stop(result, { battle: true, player: scoring(score), way: [...toOpponents, "enterBtn", until(result)] });
}
const escaped = [...toEscape, until("CommonBattleResultView")];
// Index 35 gives an opponent who is beaten; -1, the last of the townsfolk, one who isn't.
stop("CommonBattleResultView won", { battle: true, player: serving(35), way: escaped });
stop("CommonBattleResultView lost", { battle: true, player: serving(-1), way: escaped });
