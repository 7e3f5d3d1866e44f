import { stop } from "../../../sandbox/tour/stop.ts";

stop("BattleTrialView meadow", { page: "battle", battle: true, way: [({ wait }) => wait(4)] });
stop("BattleTrialView arena", { page: "battle", battle: true, way: ["arenaBtn", ({ wait }) => wait(4)] });
