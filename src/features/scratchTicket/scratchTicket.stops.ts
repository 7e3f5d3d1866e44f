import { DAY } from "../../../sandbox/server/index.ts";
import { stop } from "../../../sandbox/tour/stop.ts";
import { ProxyScratchTicketPage } from "./ScratchTicketPage.ts";

const show = "BtnFunctionLimitTimeActivity";
const stake = [show, "putButton", "sureButton"];

// Nothing opens the page as a window of its own.
stop("ScratchTicketPageView", { way: [() => ProxyScratchTicketPage.Open((page) => page.UpdateView())] });
stop("LimitTimeActivityView with a ticket staked", { way: stake });
stop("LimitTimeActivityView with a ticket uncovered", {
  way: [...stake, "exitBtn", ({ server }) => server.skip(3 * DAY), "RewardsView", show],
});
stop("TipsView with the ticket's rules", { way: [show, "tipsBtn"] });
