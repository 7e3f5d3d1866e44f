/*
 * Ties the feast to its entry button and to its activity: the start asks for the days, the end
 * closes the window.
 */
import { activityOwners } from "../../game/activities/activityOwners.ts";
import { FunctionOpenEnum, models } from "../../game/kit.ts";
import { functionEntries } from "../../game/main/mainSlots.ts";
import "./QiXiModel.ts";
import { ProxyQiXi } from "./QiXiWindow.ts";

functionEntries.BtnFunctionQiXi = { open: () => ProxyQiXi.Open() };
activityOwners[FunctionOpenEnum.OPERATE_SIGN] = {
  start: () => models.QiXiModel.onInfoReq(),
  end: () => models.QiXiModel.CloseView(),
};
