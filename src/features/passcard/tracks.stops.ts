/*
 * Registers the tour's stops at the windows of passes and funds. A stop's way opens a pass or fund
 * and may go on with names to tap or a pause; two stops first change the server's player.
 */
import { toPass } from "../../../sandbox/tour/passList.ts";
import { pause, stop } from "../../../sandbox/tour/stop.ts";
import { PassCardEnum as Kind } from "./PassCardEnum.ts";

const [toActivePass, toTollgateFund] = [toPass(Kind.PASS_CARD_ACTIVE), toPass(Kind.TOLLGATE_FUND)];

stop("PassCardFundView grade", { way: [toPass(Kind.GRADE_FUND)] });
// The pause gives the purchase time to arrive.
stop("PassCardFundView box, bought", { way: [toPass(Kind.BOX_FUND), "buyBtn", pause(3)] });
stop("PassCardTollgateFundView", { way: [toTollgateFund] });
stop("PassCardTollgateFundView finished tier", { way: [toTollgateFund, "toggle4"] });
stop("PassCardDetailView", { way: [toActivePass] });
stop("PassCardDetailRewardView with a box", { way: [toPass(Kind.PASS_CARD_FARM)] });
stop("PassCardDetailRewardView at the top grade", {
  // Takes back the claim of the last grade, so that a reward waits at the very end of the list.
  player: ({ farmPass }) => void farmPass.claimed.reward.delete(farmPass.grades.at(-1)!.id),
  way: [toPass(Kind.PASS_CARD_FARM)],
});
stop("PassCardDetailTaskView", {
  player: ({ activePass, farmPass }) => void (activePass.exp = farmPass.exp),
  way: [toActivePass, "PassCardDetailView/taskToggle"],
});
stop("Tips2View of the tollgate fund", { way: [toTollgateFund, "tipsBtn"] });
stop("ActivateExtraRewardView", { way: [toPass(Kind.GRADE_FUND), "extraList/propItem"] });
