/*
 * Registers the states of the sign-in that the tour visits, each with the taps that lead there
 * from the welfare button.
 */
import { stop } from "../../../sandbox/tour/stop.ts";
import { StatusEnum } from "../../config/openEnums.ts";

const open = "BtnFunctionWelfare";
const day = (day: number): string => `WelfareView/dayLabel[${day - 1}]`;

stop("WelfareView", { way: [open] });
stop("WelfareView whole month", {
  player: ({ month }) => {
    // All 30 days are signed, which leaves the whole month's reward to be claimed.
    for (let day = 1; day <= 30; day++) month.days.set(day, StatusEnum.SIGN_REWARD_SPECIAL);
    month.claimed = [1, 2, 3, 4];
  },
  way: [open],
});
stop("Tips2View rules of the sign-in", { way: [open, "tipsBtn"] });
stop("Tips3View for a missed day", { way: [open, day(6)] });
stop("TipsView for a day of a higher VIP level", { way: [open, day(12)] });
