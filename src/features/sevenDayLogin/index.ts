/*
 * Registers the button that opens the window and stays active while the function is open and a day
 * is left to claim.
 */
import { models } from "../../game/kit.ts";
import { functionEntries } from "../../game/main/mainSlots.ts";
import "./SevenDayLoginModel.ts";
import { ProxySevenDayLogin } from "./SevenDayLoginWindow.ts";

functionEntries.BtnFunctionSevenDayLogin = {
  open: () => ProxySevenDayLogin.Open(),
  isActive: () => models.SevenDayLoginModel.IsOpen() && !models.SevenDayLoginModel.checkAllRewardDone(),
};
