import { stop } from "../../../sandbox/tour/stop.ts";

const toEntry = (index: number): string[] => [
  "BtnFunctionChargeGift",
  "ChargeGiftView/battleToggle",
  `PassCardView/summaryButton[${index}]`,
];
const [toActivePass, toTollgateFund] = [toEntry(2), toEntry(4)];

stop("PassCardFundView grade", { way: toEntry(0) });
stop("PassCardFundView box, bought", { way: [...toEntry(1), "buyBtn"] });
stop("PassCardTollgateFundView", { way: toTollgateFund });
stop("PassCardTollgateFundView finished tier", { way: [...toTollgateFund, "toggle4"] });
stop("PassCardDetailView", { way: toActivePass });
stop("PassCardDetailRewardView with a box", { way: toEntry(3) });
stop("PassCardDetailTaskView", { way: [...toActivePass, "PassCardDetailView/taskToggle"] });
stop("Tips2View of the tollgate fund", { way: [...toTollgateFund, "tipsBtn"] });
