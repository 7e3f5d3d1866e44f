/*
 * Registers three stops of the tour by the taps that lead to them; the last prepares a player at
 * level 9 and gets there by granting experience instead of tapping.
 */
import { grantQuietly, item, Reason, rowOf } from "../../../sandbox/server/index.ts";
import { stop } from "../../../sandbox/tour/stop.ts";
import { GeneralItemId } from "../../config/enums.ts";

stop("FunctionPreviewView", { way: ["BtnFunctionPreview"] });
stop("FunctionPreviewView claimed", { way: ["BtnFunctionPreview", "BtnPropItem", "RewardsView"] });
stop("FunctionUnlockView", {
  account: "newcomer",
  player: ({ role, mainMission }) => {
    role.level = 9;
    mainMission.begin(5);
  },
  way: [({ player }) => grantQuietly(player, [item(GeneralItemId.EXP, rowOf("Grade", 10).needExp)], Reason.MAIL)],
});
