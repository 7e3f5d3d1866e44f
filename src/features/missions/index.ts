import { tipWindows } from "../../framework/dialogs/tipWindows.ts";
import { playerProgress } from "../../game/gate/openConditions.ts";
import { models } from "../../game/kit.ts";
import { MissionFinishTipsController } from "./MissionFinishTips.ts";
import "./MissionModel.ts";

playerProgress.curMissionId = () => models.MissionModel.mainMissionInfo.curMissionId ?? 0;
playerProgress.getMainMissionDesc = (id, withProgress) => models.MissionModel.getMainMissionDesc(id, withProgress);
tipWindows.MissionFinishTips = MissionFinishTipsController;
