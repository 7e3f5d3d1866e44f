/*
 * Fills three tables on loading: the prices of extra challenges, the rewards by rank for a day and
 * a week, and the two letters that carry them. A Period value is at once the type of a reward row,
 * the hundreds of its id and the key of its letter, so the three have to change together.
 */
import { GeneralItemId as Id } from "../../../../src/config/enums.ts";
import { item, rows, text } from "../../../tables/rows.ts";

export enum Period {
  DAY = 1,
  WEEK = 2,
}

/** The letters that bring a rank's reward. */
export const settlementLetter = { [Period.DAY]: 1401, [Period.WEEK]: 1402 };

/**
 * The nth challenge bought in a day costs the nth price, so the length of this list is also the
 * daily limit.
 */
const prices = [10, 20, 30, 50, 50, 80, 80, 100, 150, 200];
rows(
  "ArenaShop",
  prices.map((price, index) => ({ id: index + 1, consume: item(Id.DIAMOND, price) })),
);

/** The last rank of each band, and its diamonds for a day. A week pays five times as much. */
const bands = [
  [1, 200],
  [2, 160],
  [3, 130],
  [10, 100],
  [20, 80],
  [50, 60],
  [100, 40],
  [99_999, 20],
] as const;

// A band begins one past the end of the band before: [10, 100] covers ranks 4 to 10, and its ids
// are 104 and 204.
for (const type of [Period.DAY, Period.WEEK]) {
  const factor = type === Period.WEEK ? 5 : 1;
  rows(
    "ArenaRankReward",
    bands.map(([max, diamonds], index) => ({
      id: 100 * type + index + 1,
      type,
      min: (bands[index - 1]?.[0] ?? 0) + 1,
      max,
      reward: [
        item(Id.DIAMOND, diamonds * factor),
        item(Id.COIN, 50 * diamonds * factor),
        item(Id.RADISH, (diamonds * factor) / 10),
      ],
    })),
  );
}

rows("MailConfig", [
  {
    id: settlementLetter[Period.DAY],
    nameId: text("竞技场每日奖励", "競技場每日獎勵", "The arena's daily reward"),
    descId: text(
      "今天收场时你排第 %s 名。树桩已经扫干净了，明天见。",
      "今天收場時你排第 %s 名。樹樁已經掃乾淨了，明天見。",
      "You ended the day at rank %s. The stump has been swept. See you tomorrow.",
    ),
  },
  {
    id: settlementLetter[Period.WEEK],
    nameId: text("竞技场每周奖励", "競技場每週獎勵", "The arena's weekly reward"),
    descId: text(
      "本周你排第 %s 名。裁判数了两遍。",
      "本週你排第 %s 名。裁判數了兩遍。",
      "You ended the week at rank %s. The referee counted twice.",
    ),
  },
]);
