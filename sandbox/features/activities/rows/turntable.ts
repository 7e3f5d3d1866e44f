/*
 * Lists the eight slots of the turntable with their weights and writes them to the reward table,
 * along with the advertisement row for a further turn. The weights add up to 100, so they read as
 * percentages: 2 for the 300 diamonds.
 */
import { AdProfitEnum } from "../../../../src/config/enums.ts";
import { acorns, carrots, diamonds, hurry, partnerTickets, skillTickets } from "../../../tables/amounts.ts";
import { rows, text } from "../../../tables/rows.ts";

/** Clockwise from the pointer, each with its weight, which only the server knows. */
export const turntableSlots = [
  [diamonds(300), 2],
  [carrots(20), 24],
  [skillTickets(5), 10],
  [acorns(25_000), 22],
  [diamonds(30), 14],
  [hurry(2), 12],
  [partnerTickets(5), 10],
  [carrots(80), 6],
] as const;

// The weight is dropped here, which keeps it out of the table. Ids run from 1 to 8 in slot order.
rows(
  "LuckyTurnReward",
  turntableSlots.map(([item], index) => ({ id: index + 1, rewardData: { item } })),
);

rows("AdProfit", [
  {
    id: AdProfitEnum.LUCKY_TURNTABLE,
    adRes: `bg_banner_${AdProfitEnum.LUCKY_TURNTABLE}`,
    btnName: text("再转一次", "再轉一次", "One more"),
    descId: text("看完后可以再转一次。", "看完後可以再轉一次。", "One more turn for watching."),
    dailyLimit: 5,
  },
]);
