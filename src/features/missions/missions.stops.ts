/*
 * Sets up the mission screens for the sandbox tour: the finish tip held still, and the mission
 * window both as it opens and with nearly everything claimed.
 */
import { Deed, did, rowsOf } from "../../../sandbox/server/index.ts";
import { pause, stop } from "../../../sandbox/tour/stop.ts";
import { stopAllByTarget } from "../../engine/tween/index.ts";
import { UIModuleManager } from "../../framework/window/UIModuleManager.ts";
import type { MissionFinishTipsController } from "./MissionFinishTips.ts";

// Five kills complete the newcomer's mission. The pause matches the tip's rise, so the tween is
// stopped with the content up and its removal never runs.
stop("MissionFinishTips", {
  account: "newcomer",
  way: [
    ({ player }) => did(player, Deed.KILL_MONSTER, 5),
    pause(0.4),
    // It would be gone before its picture is taken.
    () => stopAllByTarget(UIModuleManager.GetCtrl<MissionFinishTipsController>("MissionFinishTips")!.view.contentNode),
  ],
});

const aMoment = pause(0.5);
stop("MissionAndHandbookView", { way: ["dailyMissionBtn", aMoment] });
stop("MissionView at its end", {
  player({ dailyMissions }) {
    // The last two rows stay unclaimed, so the page shows both kinds.
    for (const mission of rowsOf("DailyMission").slice(0, -2)) dailyMissions.claimed.add(mission.id);
  },
  way: ["dailyMissionBtn", aMoment],
});
