/*
 * Describes the institute's requests, one row for each command, and which method of
 * `InstituteModel` takes the answer. A row without `apply`, as `upgrade` has, leaves its answer to
 * the caller's callbacks.
 */
import { models } from "../../game/kit.ts";
import {
  Home_Institute_Info_SubCMD,
  Home_Institute_SpeedUpAd_SubCMD,
  Home_Institute_SpeedUpItem_SubCMD,
  Home_Institute_SpeedUpProp_SubCMD,
  Home_Institute_Upgrade_New_SubCMD,
  Home_Institute_Upgrade_SubCMD,
} from "../../net/commands/home.ts";
import type { HomeInstituteUpgradeResult } from "../../net/messages/home.ts";
import { loggedAs, row, serviceOf } from "../../net/services/service.ts";

/**
 * Looked up at each call: `InstituteModel` imports this module, so the model is not registered yet
 * while this one loads.
 */
const model = () => models.InstituteModel;
/**
 * Stores only the times; the callbacks of the model's requests start, move or end the countdown.
 */
const apply = (result: HomeInstituteUpgradeResult): void => model().updateUpgradeInfo(result);

export const HomeInstituteService = serviceOf("HomeInstituteService", {
  info: row(Home_Institute_Info_SubCMD, { apply: (info) => model().infoRet(info), ...loggedAs("研究所-信息") }),
  upgrade: row(Home_Institute_Upgrade_SubCMD, loggedAs("研究所-升级")),
  upgradeNew: row(Home_Institute_Upgrade_New_SubCMD, { apply, ...loggedAs("研究所-新版升级") }),
  speedUpItem: row(Home_Institute_SpeedUpItem_SubCMD, { apply, ...loggedAs("研究所-加速券加速") }),
  speedUpProp: row(Home_Institute_SpeedUpProp_SubCMD, { apply, ...loggedAs("研究所-道具加速") }),
  speedUpAd: row(Home_Institute_SpeedUpAd_SubCMD, {
    apply: (result) => model().speedUpAdRet(result),
    log: "广告加速研究下发",
  }),
});
