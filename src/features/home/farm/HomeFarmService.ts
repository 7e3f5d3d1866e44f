/*
 * Ties the farm's server commands to named rows through which HomeFarmModel sends its requests and
 * receives the pushes. A row with nothing but a log label leaves the answer to the callback given
 * with the request. A row with apply hands what arrives to the model itself, since no caller is
 * waiting for it.
 */
import { models } from "../../../game/kit.ts";
import * as commands from "../../../net/commands/home.ts";
import { loggedAs, row, serviceOf } from "../../../net/services/service.ts";

/**
 * Looked up at every call and not once at loading. The model's module imports this one and
 * registers the model only at its own end, so a lookup made while this module loads would come too
 * early.
 */
const model = () => models.HomeFarmModel;

export const HomeFarmService = serviceOf("HomeFarmService", {
  homeFarmInfo: row(commands.Home_Farm_Info_SubCMD, loggedAs("查询农场信息")),
  homeFarmVegetealInfo: row(commands.Home_Farm_VegetealInfo_SubCMD, loggedAs("查询偷菜标签页信息")),
  homeFarmLogInfo: row(commands.Home_Farm_LogInfo_SubCMD, loggedAs("查询日志标签页信息")),
  homeFarmPlant: row(commands.Home_Farm_Plant_SubCMD, loggedAs("请求种植")),
  homeFarmReap: row(commands.Home_Farm_Reap_SubCMD, loggedAs("收割")),
  homeFarmReceive: row(commands.Home_Farm_Receive_SubCMD, loggedAs("收获")),
  homeFarmFertilize: row(commands.Home_Farm_Fertilize_SubCMD, loggedAs("施肥")),
  homeFarmBuildUpgrade: row(commands.Home_Farm_BuildUpgrade_SubCMD, loggedAs("建筑升级")),
  homeFarmBuildSpeedUp: row(commands.Home_Farm_BuildSpeedUp_SubCMD, loggedAs("建筑升级加速")),
  homeFarmVegeteal: row(commands.Home_Farm_Vegeteal_SubCMD, loggedAs("请求偷菜返回")),
  homeFarmBattleBegin: row(commands.Home_Farm_BattleBegin_SubCMD, loggedAs("战斗开始返回")),
  homeFarmBattleDone: row(commands.Home_Farm_BattleDone_SubCMD, loggedAs("战斗结算返回")),
  homeFarmRefreshPlayers: row(commands.Home_Farm_RefreshPlayers_SubCMD, loggedAs("刷新可偷菜玩家返回")),
  homeFarmGetFarmInfo: row(commands.Home_Farm_GetFarmInfo_SubCMD, loggedAs("获取指定玩家农场信息")),
  homeFarmBuildSpeedUpProp: row(commands.Home_Farm_BuildSpeedUpProp_SubCMD, loggedAs("新版建筑升级加速")),
  homeFarmBuy: row(commands.Home_Farm_Buy_SubCMD, loggedAs("请求购买返回")),
  homeFarmExtraInfo: row(commands.Home_Farm_ExtraInfo_SubCMD, loggedAs("查询农场额外信息")),
  homeFarmFriendInfo: row(commands.Home_Farm_FriendInfo_SubCMD, loggedAs("查询好友标签信息返回")),
  homeFarmBuildAdSpeedUp: row(commands.Home_Farm_BuildAdSpeedUp_SubCMD, {
    ...loggedAs("农场建筑广告加速推送"),
    // Ends in the same method as the answer to homeFarmBuildSpeedUpProp, so both ways of speeding
    // up are stored alike.
    apply: (result) => model().updateBuildSpeedUpBackData(result),
  }),
  homeFarmLandInfoUpdate: row(commands.Home_Farm_LandInfoUpdate_SubCMD, {
    ...loggedAs("农场信息刷新推送"),
    // There is no request to tell which land is meant, so the id is taken from the record itself.
    apply: (land) => model().updateLandInfo(land.id ?? 0, land),
  }),
  homeFarmLandDelete: row(commands.Home_Farm_LandDelete_SubCMD, {
    ...loggedAs("农田移除推送"),
    // A push without values becomes an empty list, so the model can count on an array.
    apply: ({ values = [] }) => model().landDeleteRet(values),
  }),
  homeFarmAddBuffPush: row(commands.Home_Farm_AddBuff_SubCMD, {
    ...loggedAs("加成buff更新推送"),
    apply: (status) => model().addBuffRet(status),
  }),
});
