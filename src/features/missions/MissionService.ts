/*
 * Ties each mission command to the `MissionModel` method that takes in its answer or push, with
 * the texts to log. Requests start in the model, and their results come back to it through
 * `apply`. The two daily claims also turn an id into the request's body.
 */
import { models } from "../../game/kit.ts";
import {
  DailyMission_DailyMissionStatusPush_SubCMD,
  DailyMission_Info_SubCMD,
  DailyMission_RewardActive_SubCMD,
  DailyMission_RewardMission_SubCMD,
  Mission_MainMissionInfo_SubCMD,
  Mission_MainMissionInfoPush_SubCMD,
  Mission_MainMissionRewards_SubCMD,
} from "../../net/commands/missions.ts";
import { row, serviceOf } from "../../net/services/service.ts";

/**
 * Looked up at each call, not at load: the model imports this module, so it isn't registered yet
 * when the table is built.
 */
const model = () => models.MissionModel;

export const MissionService = serviceOf("MissionService", {
  mainMissionInfo: row(Mission_MainMissionInfo_SubCMD, {
    // An asked answer goes through the comparison with the known mission, while the push below is
    // taken as it is and announced even if nothing differs.
    apply: (info) => model().onMainMissionAsked(info),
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
  dailyMissionInfo: row(DailyMission_Info_SubCMD, {
    apply: (info) => model().onDailyMissionInfoRet(info),
    log: "每日任务信息",
    errorLog: "每日任务信息错误：",
  }),
  dailyRewardMission: row(
    DailyMission_RewardMission_SubCMD,
    { apply: (info) => model().onDailyRewardMissionRet(info), log: "每日任务信息", errorLog: "每日任务信息错误：" },
    (missionId: number) => ({ value: missionId }),
  ),
  dailyRewardActive: row(
    DailyMission_RewardActive_SubCMD,
    { apply: () => model().onDailyRewardActiveRet(), log: "领取每日活跃奖励信息", errorLog: "领取每日活跃奖励错误：" },
    (chestId: number) => ({ value: chestId }),
  ),
  dailyMissionStatusPush: row(DailyMission_DailyMissionStatusPush_SubCMD, {
    // Changes a single mission's entry; the other daily answers replace the whole state.
    apply: (push) => model().onDailyMissionStatusPush(push),
    log: "每日任务状态推送",
    errorLog: "每日任务状态推送：",
  }),
});
