/*
 * Lists the stops of a tour through both activities: the taps that lead to each and, where needed,
 * how the player is prepared.
 */
import { ROAD_DAYS } from "../../../sandbox/features/activities/rows/road.ts";
import { DAY, type Player } from "../../../sandbox/server/index.ts";
import { stop } from "../../../sandbox/tour/stop.ts";

/** Everything is done, so that the grand prize is due. */
function toItsEnd({ road, clock }: Player): void {
  // With 7 days, a start 6 days ago makes today the seventh.
  road.since = clock.date() - (ROAD_DAYS - 1) * DAY;
  // Progress counts from this earlier mark, so one far below zero puts each mission past its goal.
  for (const id of road.before.keys()) road.before.set(id, -1e9);
}

stop("GrownRoadView", { way: ["BtnFunctionGrownRoad"] });
stop("GrownRoadMissionView of an earlier day", { player: toItsEnd, way: ["BtnFunctionGrownRoad", "ToggleDay2"] });
stop("GrownRoadShopView", { way: ["BtnFunctionGrownRoad", "GrownRoadView/shopToggle"] });

stop("CrazyPrimitiveView", { way: ["BtnFunctionCrazyPrimitive"] });
stop("CrazyPrimitiveView with its prize due", {
  player: ({ primitive }) => {
    for (const id of [102, 103, 104, 105]) {
      primitive.before.set(id, -1000);
      primitive.claimed.push(id);
    }
  },
  way: ["BtnFunctionCrazyPrimitive"],
});
