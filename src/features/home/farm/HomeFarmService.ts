import { models } from "../../../game/kit.ts";
import * as commands from "../../../net/commands/home.ts";
import { row, serviceOf } from "../../../net/services/service.ts";

const model = () => models.HomeFarmModel;

export const HomeFarmService = serviceOf("HomeFarmService", {
  homeFarmInfo: row(commands.Home_Farm_Info_SubCMD),
  homeFarmVegetealInfo: row(commands.Home_Farm_VegetealInfo_SubCMD),
  homeFarmLogInfo: row(commands.Home_Farm_LogInfo_SubCMD),
  homeFarmPlant: row(commands.Home_Farm_Plant_SubCMD),
  homeFarmReap: row(commands.Home_Farm_Reap_SubCMD),
  homeFarmReceive: row(commands.Home_Farm_Receive_SubCMD),
  homeFarmFertilize: row(commands.Home_Farm_Fertilize_SubCMD),
  homeFarmBuildUpgrade: row(commands.Home_Farm_BuildUpgrade_SubCMD),
  homeFarmBuildSpeedUp: row(commands.Home_Farm_BuildSpeedUp_SubCMD),
  homeFarmVegeteal: row(commands.Home_Farm_Vegeteal_SubCMD),
  homeFarmBattleBegin: row(commands.Home_Farm_BattleBegin_SubCMD),
  homeFarmBattleDone: row(commands.Home_Farm_BattleDone_SubCMD),
  homeFarmRefreshPlayers: row(commands.Home_Farm_RefreshPlayers_SubCMD),
  homeFarmGetFarmInfo: row(commands.Home_Farm_GetFarmInfo_SubCMD),
  homeFarmBuildSpeedUpProp: row(commands.Home_Farm_BuildSpeedUpProp_SubCMD),
  homeFarmBuy: row(commands.Home_Farm_Buy_SubCMD),
  homeFarmExtraInfo: row(commands.Home_Farm_ExtraInfo_SubCMD),
  homeFarmFriendInfo: row(commands.Home_Farm_FriendInfo_SubCMD),
  homeFarmBuildAdSpeedUp: row(commands.Home_Farm_BuildAdSpeedUp_SubCMD, {
    apply: (result) => model().updateBuildSpeedUpBackData(result),
  }),
  homeFarmLandInfoUpdate: row(commands.Home_Farm_LandInfoUpdate_SubCMD, {
    apply: (land) => model().updateLandInfo(land.id ?? 0, land),
  }),
  homeFarmLandDelete: row(commands.Home_Farm_LandDelete_SubCMD, {
    apply: ({ values = [] }) => model().landDeleteRet(values),
  }),
  homeFarmAddBuffPush: row(commands.Home_Farm_AddBuff_SubCMD, { apply: (status) => model().addBuffRet(status) }),
});
