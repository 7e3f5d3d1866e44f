/*
 * Registers the summon windows as stops of the tour, each with the taps and waits that lead there.
 * A number in brackets counts from zero among nodes of one name, so bigSummonBtn[1] belongs to the
 * partners' card.
 */
import { stop } from "../../../sandbox/tour/stop.ts";

const toCards = ["summonBtn"];
/**
 * A step that only lets time pass, for the drawn cards to show.
 */
const toTheEnd =
  (seconds: number) =>
  ({ wait }: { wait(seconds: number): Promise<void> }) =>
    wait(seconds);

stop("SummonView", { way: toCards });
stop("SummonView of a new hero", {
  account: "newcomer",
  player: ({ idle }) => idle.standAt(102),
  way: toCards,
  allow: [/is covered by .*lockNode/],
});
stop("ShopSummonRewardView of skills", { way: [...toCards, "bigSummonBtn", toTheEnd(4)] });
// The larger summon brings up the reminder first, which enterBtn confirms.
stop("ShopSummonRewardView of many partners", { way: [...toCards, "bigSummon2Btn[1]", "enterBtn", toTheEnd(12)] });
stop("SkillDetailsView of a drawn card", { way: [...toCards, "bigSummonBtn", toTheEnd(4), "clickBtn"] });
stop("PartnerDetailsView of a drawn card", { way: [...toCards, "bigSummonBtn[1]", toTheEnd(4), "clickBtn"] });
stop("ShopSummonReminderView", { way: [...toCards, "bigSummon2Btn"] });
stop("ShopSummonTipView", { way: [...toCards, "TipsBtn"] });
stop("SpeedUpTipView for soul candles", { way: [...toCards, "bigSummonBtn[2]"] });
