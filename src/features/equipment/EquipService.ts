/*
 * Describes the equipment requests and pushes of the server. Each row joins a command to its log
 * texts and, where the answer changes stored data, to the model method that takes it. Requests
 * with parameters also have a function that builds the message from the caller's arguments. The
 * model passes such a call, for example `EquipService.equipBox()`, to `ServerService`.
 */
import { models } from "../../game/kit.ts";
import {
  Equip_BuyBoxExp_SubCMD,
  Equip_EquipBox_SubCMD,
  Equip_EquipBoxInfoResult_SubCMD,
  Equip_EquipStaticPush_SubCMD,
  Equip_GetBoxInfo_SubCMD,
  Equip_Handbook_SubCMD,
  Equip_OpenBox_SubCMD,
  Equip_PutOn_SubCMD,
  Equip_Sell_SubCMD,
  Equip_SpeedUpTime_SubCMD,
  Equip_UpBoxLevel_SubCMD,
} from "../../net/commands/equipment.ts";
import { row, serviceOf } from "../../net/services/service.ts";

/**
 * Read at each call. `EquipmentModel.ts` imports this module and registers the model at its own
 * end, so a lookup while loading would come too early.
 */
const model = () => models.EquipmentModel;

export const EquipService = serviceOf("EquipService", {
  openBox: row(
    Equip_OpenBox_SubCMD,
    {
      apply: (rolled) => model().onOpenBoxRet(rolled),
      log: "多开、单开宝箱数据返回：",
      errorLog: "多开、单开宝箱错误：",
    },
    (auto: boolean = false, count?: number) => ({ auto, count }),
  ),
  putOn: row(
    Equip_PutOn_SubCMD,
    {
      log: "装备上、替换数据返回：",
      errorLog: "装备上、替换数据返回错误：",
    },
    (wearingId: bigint, replacedId: bigint) => ({ wearingId, replacedId }),
  ),
  sell: row(
    Equip_Sell_SubCMD,
    {
      log: "出售临时装备（单个、多个)：",
      errorLog: "出售临时装备（单个、多个)错误：",
    },
    (ids: readonly bigint[]) => ({ values: [...ids] }),
  ),
  equipBox: row(Equip_EquipBox_SubCMD, {
    // Replaces the whole state: plan, pieces, handbook and level. The model's `catchUp` compares
    // old and new in its `onOk`, so it counts on this having run by then.
    apply: (all) => model().onEquipBoxRet(all),
    log: "装备、宝箱界面数据返回：",
    errorLog: "获取宝箱信息错误：",
  }),
  buyBoxExp: row(Equip_BuyBoxExp_SubCMD, {
    // This answer, those to the upgrade and the speed-up, and `boxInfoPush` all end in the model's
    // `equipBoxInfo` setter.
    apply: (box) => model().onBuyBoxExpRet(box),
    log: "购买宝箱经验数据返回：",
    errorLog: "购买宝箱经验错误：",
  }),
  upBoxLevel: row(Equip_UpBoxLevel_SubCMD, {
    apply: (box) => model().onUpBoxLevelRet(box),
    log: "升级宝箱数据返回：",
    errorLog: "升级宝箱错误：",
  }),
  speedUpTime: row(
    Equip_SpeedUpTime_SubCMD,
    {
      apply: (box) => model().onSpeedUpTimeRet(box),
      log: "加速 消耗加速券数据返回：",
      errorLog: "加速 消耗加速券错误：",
    },
    (id: number, count: number) => ({ id, count }),
  ),
  getBoxInfo: row(Equip_GetBoxInfo_SubCMD, { log: "单独获取宝箱信息：", errorLog: "获取宝箱信息错误：" }),
  handbook: row(Equip_Handbook_SubCMD, {
    // The same handler also receives the `equipBox` answer, which carries the handbook among its
    // fields.
    apply: (handbook) => model().onHandbookRet(handbook),
    log: "【装备-图鉴信息返回】",
    errorLog: "【装备-图鉴信息返回错误】:",
  }),
  boxInfoPush: row(Equip_EquipBoxInfoResult_SubCMD, {
    apply: (box) => model().onEquipBoxInfoResultPush(box),
    log: "装备-广告宝箱升级加速下发",
  }),
  staticPush: row(Equip_EquipStaticPush_SubCMD, {
    apply: (granted) => model().onEquipStaticPush(granted),
    log: "【装备-固定装备获得推送返回】",
  }),
});
