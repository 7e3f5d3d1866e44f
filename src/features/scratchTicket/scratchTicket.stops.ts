import { DAY } from "../../../sandbox/server/index.ts";
import { stop } from "../../../sandbox/tour/stop.ts";
import { ProxyRewards } from "../../game/kit.ts";
import { ProxyScratchTicketPage } from "./ScratchTicketPage.ts";

const show = (): void => ProxyScratchTicketPage.Open((page) => page.UpdateView());
const stake = [show, "putButton", "sureButton"];

stop("ScratchTicketPageView", { way: [show] });
stop("ScratchTicketPageView staked", { way: stake });
stop("ScratchTicketPageView uncovered", {
  way: [
    ...stake,
    () => ProxyScratchTicketPage.Close(),
    ({ server }) => server.skip(3 * DAY),
    ({ until }) => until("RewardsView"),
    () => ProxyRewards.Close(),
    show,
  ],
});
stop("TipsView with the ticket's rules", { way: [show, "tipsBtn"] });
