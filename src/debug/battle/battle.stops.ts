/*
 * Tour stops of the battle page, one reaching the arena by button.
 */
import { pause, stop } from "../../../sandbox/tour/stop.ts";

stop("BattleTrialView meadow", { page: "battle", battle: true, way: [pause(4)] });
stop("BattleTrialView arena", { page: "battle", battle: true, way: ["arenaBtn", pause(4)] });
