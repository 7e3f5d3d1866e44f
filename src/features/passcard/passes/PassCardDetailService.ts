/*
 * Binds the subcommands of the active and the farm pass to named calls of one service. Eight rows
 * are requests, four per pass, set up here with nothing but a log text. The other two are for
 * pushes of changed missions: they also have an `apply`, through which the message goes straight
 * to PassCardDetailModel without a request having been made for it.
 */
import { models } from "../../../game/kit.ts";
import {
  PassCardDetail_Active_getBox_SubCMD,
  PassCardDetail_Active_getReward_SubCMD,
  PassCardDetail_Active_getTask_SubCMD,
  PassCardDetail_Active_Info_SubCMD,
  PassCardDetail_ActiveMission_Update_SubCMD,
  PassCardDetail_Farm_getBox_SubCMD,
  PassCardDetail_Farm_getReward_SubCMD,
  PassCardDetail_Farm_getTask_SubCMD,
  PassCardDetail_Farm_Info_SubCMD,
  PassCardDetail_FarmMission_Update_SubCMD,
} from "../../../net/commands/funds.ts";
import { loggedAs, row, serviceOf } from "../../../net/services/service.ts";

export const PassCardDetailService = serviceOf("PassCardDetailService", {
  passCardActiveInfo: row(PassCardDetail_Active_Info_SubCMD, loggedAs("查询活跃战令信息")),
  passCardActiveGetTask: row(PassCardDetail_Active_getTask_SubCMD, loggedAs("活跃战令领取任务奖励(完成任务)")),
  passCardActiveGetReward: row(PassCardDetail_Active_getReward_SubCMD, loggedAs("活跃战令领取奖励")),
  passCardActiveGetBox: row(PassCardDetail_Active_getBox_SubCMD, loggedAs("活跃战令领取宝箱奖励")),
  onPassCardActiveMissionChange: row(PassCardDetail_ActiveMission_Update_SubCMD, {
    log: "推送活跃战令任务信息",
    // `models` is read when a push comes in and not when the service is built, so loading this
    // module needs no finished model.
    apply: (missions) => models.PassCardDetailModel.PassCardActiveMissionChangeRet(missions),
  }),
  passCardFarmInfo: row(PassCardDetail_Farm_Info_SubCMD, loggedAs("查询农田战令信息")),
  passCardFarmGetTask: row(PassCardDetail_Farm_getTask_SubCMD, loggedAs("农田战令领取任务奖励(完成任务)")),
  passCardFarmGetReward: row(PassCardDetail_Farm_getReward_SubCMD, loggedAs("农田战令领取奖励")),
  passCardFarmGetBox: row(PassCardDetail_Farm_getBox_SubCMD, loggedAs("农田战令领取宝箱奖励")),
  onPassCardFarmMissionChange: row(PassCardDetail_FarmMission_Update_SubCMD, {
    log: "推送农田战令任务信息",
    apply: (missions) => models.PassCardDetailModel.PassCardFarmMissionChangeRet(missions),
  }),
});
