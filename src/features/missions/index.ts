/*
 * Plugs the missions into the rest of the game when it is loaded: the opening conditions get the
 * current mission and its text, the tip windows get the finish tip, and the main screen's button
 * gets its action.
 */
import { tipWindows } from "../../framework/dialogs/tipWindows.ts";
import { playerProgress } from "../../game/gate/openConditions.ts";
import { FunctionManager, FunctionOpenEnum, models } from "../../game/kit.ts";
import { functionEntries } from "../../game/main/mainSlots.ts";
import { ProxyMissionAndHandbook } from "./MissionAndHandbookWindow.ts";
import { MissionFinishTipsController } from "./MissionFinishTips.ts";
import "./MissionModel.ts";

// Reads 0 until the server has named a mission.
playerProgress.curMissionId = () => models.MissionModel.mainMissionInfo.curMissionId ?? 0;
playerProgress.getMainMissionDesc = (id, withProgress) => models.MissionModel.getMainMissionDesc(id, withProgress);
tipWindows.MissionFinishTips = MissionFinishTipsController;

const openWindow = (): void => ProxyMissionAndHandbook.Open((window) => window.onInitView());

// With the missions open but not yet loaded, the window waits for the answer. No error callback is
// passed, so a failed request leaves it shut.
functionEntries.dailyMissionBtn = {
  open() {
    const { MissionModel } = models;
    // While the missions are closed no answer comes, and the handbook needs none.
    if (MissionModel.dailyMissionInfo || !FunctionManager.instance.IsOpen(FunctionOpenEnum.DAILY_MISSION)) openWindow();
    else MissionModel.onDailyMissionInfoReq(openWindow);
  },
};
