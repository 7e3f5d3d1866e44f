/*
 * Names two tour stops for the window, both reached through the same button.
 */
import { stop } from "../../../sandbox/tour/stop.ts";

const way = ["BtnFunctionSevenDayLogin"];

stop("SevenDayLoginView", { way });
// All seven days are reached and 5 and 7 are still unclaimed.
stop("SevenDayLoginView last day", {
  player: ({ sevenDays }) => Object.assign(sevenDays, { loginDays: 7, claimed: [1, 2, 3, 4, 6] }),
  way,
});
