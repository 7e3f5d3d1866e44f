/*
 * Registers the tour's stops at the fund windows and the purchase pop-up, each with the buttons
 * that lead there.
 */
import { stop } from "../../../../sandbox/tour/stop.ts";

const toFund = ["arenaBtn", "fundBtn"];
const toCrossFund = ["arenaBtn", "ladderToggle", "ladderFundBtn"];

stop("ArenaFundView", { way: toFund });
stop("ArenaFundView box", {
  way: toFund,
  // Starts with every base reward claimed.
  player: ({ warriorFund }) => {
    for (const { id } of warriorFund.terms().grades) warriorFund.claimed.base.add(id);
  },
});
stop("ArenaCrossFundView", { way: toCrossFund });
stop("ArenaCrossFundRewardView", { way: [...toCrossFund, "buyBtn"] });
