import { models } from "../../game/kit.ts";
import {
  Mission_MainMissionInfo_SubCMD,
  Mission_MainMissionInfoPush_SubCMD,
  Mission_MainMissionRewards_SubCMD,
} from "../../net/commands/missions.ts";
import { row, serviceOf } from "../../net/services/service.ts";

const model = () => models.MissionModel;

export const MissionService = serviceOf("MissionService", {
  mainMissionInfo: row(Mission_MainMissionInfo_SubCMD, {
    apply: (info) => model().onMainMissionInfoRet(info),
    log: "主线任务信息",
    errorLog: "主线任务信息错误：",
  }),
  receiveMainMissionRewards: row(Mission_MainMissionRewards_SubCMD, {
    apply: (next) => model().receiveMainMissionRewardsRet(next),
    log: "领取当前任务奖励",
    errorLog: "领取当前任务奖励错误：",
  }),
  mainMissionInfoPush: row(Mission_MainMissionInfoPush_SubCMD, {
    apply: (info) => model().onMainMissionInfoRet(info),
    log: "主线任务信息推送",
    errorLog: "主线任务信息推送错误：",
  }),
});
