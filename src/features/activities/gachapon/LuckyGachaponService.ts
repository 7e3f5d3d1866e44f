/*
 * Ties each gachapon command to the texts logged for it. The two pushes also carry an apply
 * function that hands their payload to LuckyGachaponModel, which is how news the client didn't ask
 * for gets into its state.
 */
import { models } from "../../../game/kit.ts";
import {
  LuckyGachapon_Close_SubCMD,
  LuckyGachapon_CountReceive_SubCMD,
  LuckyGachapon_Draw_SubCMD,
  LuckyGachapon_Info_SubCMD,
  LuckyGachapon_MarqueeUpdate_SubCMD,
  LuckyGachapon_MissionReceive_SubCMD,
  LuckyGachapon_MissionUpdate_SubCMD,
  LuckyGachapon_Open_SubCMD,
  LuckyGachapon_SelectReward_SubCMD,
} from "../../../net/commands/activities.ts";
import { loggedAs, row, serviceOf } from "../../../net/services/service.ts";

/**
 * Builds the error text from the log text by adding a suffix, so 幸运扭蛋机打开界面 gives 幸运扭蛋机打开界面返回错误：.
 */
const notice = (log: string) => ({ log, errorLog: `${log}返回错误：` });

export const LuckyGachaponService = serviceOf("LuckyGachaponService", {
  luckyGachaponInfo: row(LuckyGachapon_Info_SubCMD, loggedAs("查询幸运扭蛋机信息")),
  luckyGachaponDraw: row(LuckyGachapon_Draw_SubCMD, loggedAs("幸运扭蛋机抽奖")),
  luckyGachaponSelectReward: row(LuckyGachapon_SelectReward_SubCMD, {
    log: "选择自选奖励",
    errorLog: "选择自选奖励错误:",
  }),
  luckyGachaponCountReceive: row(LuckyGachapon_CountReceive_SubCMD, loggedAs("幸运扭蛋机领取累计奖励")),
  luckyGachaponMissionReceive: row(LuckyGachapon_MissionReceive_SubCMD, loggedAs("幸运扭蛋机领取任务奖励")),
  luckyGachaponOpen: row(LuckyGachapon_Open_SubCMD, notice("幸运扭蛋机打开界面")),
  luckyGachaponClose: row(LuckyGachapon_Close_SubCMD, notice("幸运扭蛋机关闭界面")),
  luckyGachaponMissionUpdate: row(LuckyGachapon_MissionUpdate_SubCMD, {
    ...loggedAs("幸运扭蛋机任务刷新推送"),
    // The model is looked up when a push arrives, not when this table is built, so the table
    // doesn't depend on the model being registered first.
    apply: (missions): void => models.LuckyGachaponModel.luckyGachaponMissionUpdateRet(missions),
  }),
  luckyGachaponMarqueeUpdate: row(LuckyGachapon_MarqueeUpdate_SubCMD, {
    ...loggedAs("幸运扭蛋机跑马灯推送"),
    apply: (roll): void => models.LuckyGachaponModel.luckyGachaponMarqueeUpdateRet(roll),
  }),
});
