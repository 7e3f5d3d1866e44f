/*
 * Ties each command of the idle battle to the packing of its arguments, its log texts and the
 * handling of its answer. HookModel sends several of these rows through ServerService, and `apply`
 * hands the answer back to that model. No state is kept here.
 */
import { models } from "../../framework/models/ModelManager.ts";
import {
  Hook_HookAdReward_SubCMD,
  Hook_HookInfo_SubCMD,
  Hook_OfflineReward_SubCMD,
  Hook_OnlineReward_SubCMD,
  Hook_OpenOnlineReward_SubCMD,
  Hook_TollgateCollect_SubCMD,
  Hook_TollgateRepeatIt_SubCMD,
  Hook_TollgateReward_SubCMD,
  Hook_TollgateWaveReward_SubCMD,
  hangUpCommands,
} from "../../net/commands/battle.ts";
import { row, serviceOf } from "../../net/services/service.ts";

/**
 * Looked up per call: HookModel.ts imports this module and registers its class last, too late for
 * a lookup while the table is built.
 */
const model = () => models.HookModel;

export const HookService = serviceOf("HookService", {
  hookInfo: row(Hook_HookInfo_SubCMD, { apply: (info) => model().onHookInfoRet(info), errorLog: "挂机关卡信息错误：" }),
  /** The wave is counted from 0. */
  tollgateWaveReward: row(
    Hook_TollgateWaveReward_SubCMD,
    { log: "领取关卡每个波次奖励返回：", errorLog: "领取关卡每个波次奖励错误：" },
    (tollgateId: number, waveIndex: number, killPercent: number) => ({ values: [tollgateId, waveIndex, killPercent] }),
  ),
  tollgateReward: row(
    Hook_TollgateReward_SubCMD,
    { apply: () => model().onTollgateRewardRet(), log: "领取关卡通关奖励返回：", errorLog: "领取关卡通关奖励错误：" },
    (tollgateId: number) => ({ value: tollgateId }),
  ),
  tollgateRepeatIt: row(
    Hook_TollgateRepeatIt_SubCMD,
    { errorLog: "循环的关卡错误：" },
    (tollgateId: number, repeat: boolean) => ({ values: [repeat ? 1 : 0, tollgateId] }),
  ),
  /** A boss was lost. */
  C2S_10_11: row(hangUpCommands[11]),
  offlineReward: row(Hook_OfflineReward_SubCMD, {
    // Zeroes the offered minutes: after 30 were offered, a later 20 counts as an offer only once
    // this has run.
    apply: () => model().onOfflineRewardRet(),
    errorLog: "【领取离线奖励】错误：",
  }),
  onlineReward: row(Hook_OnlineReward_SubCMD, {
    // Stops the counter, so the answer to the follow-up openOnlineReward seeds it again.
    apply: () => model().onOnlineRewardRet(),
    errorLog: "【领取在线奖励】错误：",
  }),
  openOnlineReward: row(Hook_OpenOnlineReward_SubCMD, {
    // Minutes become seconds, 5 giving 300, but a running counter that isn't outdated keeps its
    // own time.
    apply: (info) => model().onOpenOnlineRewardRet(info),
    log: "【挂机-打开在线收益奖励】：",
    errorLog: "【打开在线收益奖励】错误：",
  }),
  tollgateCollect: row(
    Hook_TollgateCollect_SubCMD,
    { errorLog: "【关卡杀怪收集】错误：" },
    (tollgateId: number, killCount: number) => ({ values: [tollgateId, killCount] }),
  ),
  hookAdReward: row(Hook_HookAdReward_SubCMD, {
    apply: (items) => model().onHookAdRewardRet(items),
    log: "【挂机奖励】返回：",
    errorLog: "【挂机加速】错误：",
  }),
});
