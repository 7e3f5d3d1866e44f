import { GeneralItemId as Id } from "../../../../src/config/enums.ts";
import { errorCodes, item, rows } from "../../../tables/rows.ts";
import { upTo } from "../../../tables/world/growth.ts";

const FINDS = 5301;
const TIERS = 8;
const TOLLGATES_A_TIER = 50;

export const RetainerError = errorCodes({
  retainerProtected: [
    "他刚恢复自由，正在保护期",
    "他剛恢復自由，正在保護期",
    "This player has just gone free, and is protected",
  ],
  retainerBarred: ["不能抓捕这位玩家", "不能抓捕這位玩家", "This player can't be captured"],
  retainersFull: ["随从数量达到上限", "隨從數量達到上限", "You have no room for another retainer"],
});

rows("Reward", [
  {
    id: FINDS,
    rewardData: [
      item(Id.DIAMOND, 5),
      item(Id.SKILL_TICKET),
      item(Id.SPEED_UP_TICKET),
      item(Id.MID_SEED),
      item(Id.BIRD_COIN, 20),
    ].map((found) => ({ item: found })),
  },
]);

/** Intervals are in seconds, and such that the amounts of a minute are exact as 32-bit floats. */
const wages = (tier: number, slowness: number) => [
  { interval: 120 * slowness, item: item(Id.COIN, 25 * (2 * tier * tier - 1)) },
  { interval: 240 * slowness, item: item(Id.RADISH, tier) },
];

// By the tollgates that all of a player's retainers have passed together.
rows(
  "HomeSlaveRate",
  upTo(TIERS).map((tier) => ({
    id: tier,
    interval: { low: (tier - 1) * TOLLGATES_A_TIER, high: tier === TIERS ? 99_999 : tier * TOLLGATES_A_TIER - 1 },
    onlineReward: wages(tier, 1),
    offlineReward: wages(tier, 2),
    randomReward: { rewardId: FINDS },
    randomInterval: 1800,
  })),
);
