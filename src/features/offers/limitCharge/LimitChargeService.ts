import { models } from "../../../game/kit.ts";
import {
  LimitCharge_chargePush_SubCMD,
  LimitCharge_dailyChargePush_SubCMD,
  LimitCharge_dailyInfo_SubCMD,
  LimitCharge_dailyReceive_SubCMD,
  LimitCharge_Info_SubCMD,
  LimitCharge_Receive_SubCMD,
} from "../../../net/commands/shop.ts";
import { labelled, row, serviceOf } from "../../../net/services/service.ts";

export const LimitChargeService = serviceOf("LimitChargeService", {
  LimitChargeInfo: row(LimitCharge_Info_SubCMD, labelled("累计消费【信息】")),
  LimitChargeReceive: row(LimitCharge_Receive_SubCMD, labelled("累计消费【领取】")),
  LimitChargeDailyInfo: row(LimitCharge_dailyInfo_SubCMD, labelled("【每日消费-信息】")),
  LimitChargeDailyReceive: row(LimitCharge_dailyReceive_SubCMD, labelled("【每日消费-领取奖励】")),
  LimitChargePush: row(LimitCharge_chargePush_SubCMD, {
    ...labelled("限时消费，累计消费充值后下发"),
    apply: (state) => models.LimitChargeModel.S2CLimitChargePush(state),
  }),
  LimitChargeDailyPush: row(LimitCharge_dailyChargePush_SubCMD, {
    log: "限时消费，每日消费充值后下发",
    errorLog: "限时消费，每日消费充值后下发 返回错误",
    apply: (state) => models.LimitChargeModel.S2CLimitChargeDailyPush(state),
  }),
});
