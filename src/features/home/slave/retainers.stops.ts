/*
 * Lists the screens of the retainers' windows for the tour, each with the way that leads to it. A
 * way is a row of button names, mixed with functions where a wait or a halt is needed. Some stops
 * first change the player, so that the empty windows or a certain fight can be reached.
 */
import { release, retainersOf } from "../../../../sandbox/features/home/server/retainers/bonds.ts";
import type { Player } from "../../../../sandbox/server/index.ts";
import { nodeNamed } from "../../../../sandbox/tour/screen.ts";
import { pause, stop, type Visit } from "../../../../sandbox/tour/stop.ts";
import { Skeleton } from "../../../engine/skeleton/Skeleton.ts";

const toYard = ["menuBtnItemHome", "Funtion6"];
const toSearch = [...toYard, "slaveMgrBtn", "searchBtn"];

/**
 * Frees the player from his employer and his retainers from him. The spread lists them all before
 * the first release, so the loop does not depend on a list that changes under it.
 */
function alone(player: Player): void {
  for (const freed of [player, ...retainersOf(player)]) release(freed);
}

stop("HomeSlaveView", { way: toYard });
stop("HomeSlaveView second", { way: [...toYard, "rightArrowBtn"] });
// An effect is halted where it has reached the retainer, or it would be over before the picture is taken.
for (const [teasing, seconds] of [
  ["tickle", 0.5],
  ["throw", 0.3],
  ["hit", 0.85],
] as const) {
  // The hit waits 0.85 seconds and the throw 0.3, just past their reaction delays of 0.8 and 0.2;
  // the tickle stops at 0.5, before its reaction at 1. A time scale of 0 freezes the skeletons
  // where they are.
  const halt = async ({ wait }: Visit): Promise<void> => {
    await wait(seconds);
    for (const skeleton of nodeNamed("HomeSlaveView")!.getComponentsInChildren(Skeleton)) skeleton.timeScale = 0;
  };
  // The halt is the last step, after the tap that starts the effect.
  stop(`HomeSlaveView ${teasing}`, { way: [...toYard, `${teasing}Btn`, halt] });
}
stop("HomeSlaveView empty", { player: alone, way: toYard });
stop("HomeSlavePlayerDetailView", { way: [...toYard, "slaveMgrBtn"] });
stop("HomeSlavePlayerDetailView empty", { player: alone, way: [...toYard, "slaveMgrBtn"] });
stop("HomeSlaveOtherPlayerDetailView employer", { way: [...toYard, "employBtn"] });
stop("HomeSlaveOtherPlayerDetailView stranger", { way: [...toSearch, "goBtn"] });
stop("HomeSlaveSearchSlaveView", { way: [...toSearch, "refreshBtn"] });
stop("HomeSlaveSearchSlaveView friends", { way: [...toSearch, "friendToggle"] });
stop("HomeSlaveSearchSlaveView rank", { way: [...toSearch, "rankToggle"] });
stop("HomeSlaveRecordView", { way: [...toYard, "battleRecordBtn"] });
stop("HomeSlaveRewardView", { way: [...toYard, "rewardBtn"] });
stop("HomeSlaveRewardView offline", { way: [...toYard, "rewardBtn", "offlineToggle"] });
stop("CommonBattleResultView of a capture", {
  battle: true,
  // Starts without bonds, so the limit on retainers cannot refuse the capture, and leaves a single
  // candidate.
  player(player) {
    alone(player);
    player.retinue.others = [player.town.folk.at(35)!.id];
  },
  way: [...toSearch, "goBtn", "arrestBtn", "sureButton", ({ until }) => until("CommonBattleResultView", 110)],
});
// Needs a player who has an employer, so alone is not used here; the pause lets the fight get
// under way.
stop("PvpView against an employer", {
  battle: true,
  way: [...toYard, "employBtn", "runawayBtn", pause(6.5)],
});
