/*
 * Lets the welfare button ask for the sign-in info first and open the window from the callback.
 */
import { models } from "../../game/kit.ts";
import { functionEntries } from "../../game/main/mainSlots.ts";
import "./WelfareModel.ts";
import { ProxyWelfare } from "./WelfareWindow.ts";

functionEntries.BtnFunctionWelfare = {
  open: () => models.WelfareModel.onSignInfoReq(() => ProxyWelfare.openFunctionByFuncId()),
};
