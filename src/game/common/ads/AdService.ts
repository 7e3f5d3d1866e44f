/*
 * Describes the ad requests and leads their answers into `AdModel`. The info and the daily reset
 * replace the whole table of slots, the end of an ad updates a single slot, and the answer to a
 * load changes nothing in the model.
 */
import { models } from "../../../framework/models/ModelManager.ts";
import {
  Ad_Close_SubCMD,
  Ad_Info_SubCMD,
  Ad_InfoReset_SubCMD,
  Ad_Load_SubCMD,
} from "../../../net/commands/activities.ts";
import type { AdProfitInfoDto } from "../../../net/messages/activities.ts";
import { row, serviceOf } from "../../../net/services/service.ts";

/**
 * Looked up at each call: `AdModel.ts` imports this module and registers its model only
 * afterwards.
 */
const model = () => models.AdModel;
const apply = (info: AdProfitInfoDto): void => model().onAdInfoRet(info);

export const AdService = serviceOf("AdService", {
  info: row(Ad_Info_SubCMD, { apply, log: "【广告-信息返回】", errorLog: "【广告-信息返回错误】:" }),
  adLoad: row(Ad_Load_SubCMD, { log: "【广告-加载返回】", errorLog: "【广告-加载返回错误】:" }, (adId: number) => ({
    value: adId,
  })),
  adClose: row(
    Ad_Close_SubCMD,
    { apply: (slot) => model().onAdCloseRet(slot), log: "【广告-关闭返回】", errorLog: "【广告-关闭错误】:" },
    (id: number, ended: boolean, share: boolean, consume: boolean) => ({ id, ended, share, consume }),
  ),
  infoReset: row(Ad_InfoReset_SubCMD, {
    apply,
    log: "【广告-每日重置推送】",
    errorLog: "【广告-每日重置推送错误】:",
  }),
});
