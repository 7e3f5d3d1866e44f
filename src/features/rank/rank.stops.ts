/*
 * Names the taps that lead a tour to the first board and to three others, each one toggle further.
 */
import { stop } from "../../../sandbox/tour/stop.ts";

const toRankings = ["featureBtn", "RankBtn"];

stop("RankView", { way: toRankings });
stop("RankView of all servers", { way: [...toRankings, "ToggleCross"] });
stop("RankView of families", { way: [...toRankings, "ToggleFamily"] });
stop("RankView of the arena", { way: [...toRankings, "ToggleArena"] });
