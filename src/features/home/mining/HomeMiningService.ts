/*
 * Ties each mining command to the method of the mining model that takes its result, along with the
 * texts for the log. It keeps no state of its own.
 */
import { models } from "../../../game/kit.ts";
import * as commands from "../../../net/commands/home.ts";
import { row, serviceOf } from "../../../net/services/service.ts";

/**
 * Looked up at each call and not on loading, so the model needn't be there yet when this module
 * loads.
 */
const model = () => models.MiningModel;
/**
 * "操作" gives "操作错误:" as the text for errors.
 */
const titled = (log: string) => ({ log, errorLog: `${log}错误:` });

export const HomeMiningService = serviceOf("HomeMiningService", {
  info: row(commands.Home_Mining_Info_SubCMD, { ...titled("挖矿信息"), apply: (mine) => model().infoRet(mine) }),
  operate: row(commands.Home_Mining_Operate_SubCMD, {
    ...titled("操作"),
    apply: (result) => model().operateRet(result),
  }),
  auto: row(commands.Home_Mining_Auto_SubCMD, { ...titled("自动挖矿"), apply: (result) => model().autoRet(result) }),
  recover: row(commands.Home_Mining_Recover_SubCMD, {
    ...titled("洛阳铲恢复信息返回"),
    // A missing value counts as zero, here as a bigint.
    apply: ({ value = 0n }) => model().recoverRet(value),
  }),
  receiveAccum: row(commands.Home_Mining_ReceiveAccum_SubCMD, {
    ...titled("领取探索目标奖励返回"),
    apply: ({ value = 0 }) => model().receiveAccumRet(value),
  }),
  autoAd: row(commands.Home_Mining_AutoAd_SubCMD, {
    ...titled("自动挖矿看广告推送"),
    // Handled like the answer to the auto command, so both end in the same method.
    apply: (result) => model().autoRet(result),
  }),
  addBuffPush: row(commands.Home_Mining_AddBuff_SubCMD, {
    ...titled("加成buff推送"),
    apply: (status) => model().addBuffRet(status),
  }),
});
