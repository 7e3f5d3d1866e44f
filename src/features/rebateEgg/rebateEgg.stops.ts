/*
 * Lists the states of the egg page for the tour, each with the taps or calls that lead there and,
 * where needed, a prepared player.
 */
import { rowsOf } from "../../../sandbox/server/index.ts";
import { stop } from "../../../sandbox/tour/stop.ts";
import { ProxyRebateEgg } from "./RebateEggPage.ts";

const toPage = ["BtnFunctionLimitTimeActivity", "LimitTimeActivityView/toggle[1]"];

// Nothing opens the page as a window of its own.
stop("RebateEggView", { way: [() => ProxyRebateEgg.Open((page) => page.UpdateView())] });
stop("LimitTimeActivityView with an egg's sum missing", { player: ({ eggs }) => void (eggs.paid = 50), way: toPage });
stop("LimitTimeActivityView with all eggs claimed", {
  player({ eggs }) {
    // The ids of all plans are claimed, so it doesn't matter which plan is running.
    eggs.paid = 100_000;
    eggs.claimed = rowsOf("RebateEgg").map(({ id }) => id);
  },
  way: toPage,
});
stop("CommonRewardView of an egg", { way: [...toPage, "tipsBtn"] });
