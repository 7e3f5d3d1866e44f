/*
 * Registers the table rows, error codes and texts for capturing other players as retainers and
 * earning from them. Eight wage tiers are generated from one formula, and each of them refers to
 * the same reward row of random finds by its id. Which tier applies depends on a tollgate total,
 * matched against the interval of the row.
 */
import { GeneralItemId as Id } from "../../../../src/config/enums.ts";
import { errorCodes, item, rows, sayings } from "../../../tables/rows.ts";
import { upTo } from "../../../tables/world/growth.ts";

/**
 * Links the reward row to the `randomReward` of every tier, so both have to use this one id.
 */
const FINDS = 5301;
/**
 * The last tier is open-ended. Coins grow as 25 * (2 * tier * tier - 1): 25 at tier 1, 175 at tier
 * 2 and 3175 at tier 8.
 */
const TIERS = 8;
/**
 * Tier 1 covers 0 to 49, tier 2 covers 50 to 99, and tier 8 starts at 350, so the intervals
 * neither overlap nor leave gaps.
 */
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

// Keyed by the simplified text, followed by the traditional and the English one. Each translation
// keeps as many %s as its key.
sayings({
  "刷新太频繁,请%s后再刷新": ["重新整理太頻繁,請%s後再重新整理", "Too fast! Refresh again in %s."],
  抓捕战斗: ["抓捕戰鬥", "Capture"],
  叛逃战斗: ["叛逃戰鬥", "Escape"],
  抓捕成功: ["抓捕成功", "Captured!"],
  抓捕失败: ["抓捕失敗", "They got away"],
  叛逃成功: ["叛逃成功", "You are free!"],
  叛逃失败: ["叛逃失敗", "You couldn't get away"],
  "战斗胜利，成功助其脱离魔爪": ["戰鬥勝利，成功助其脫離魔爪", "You won, and set them free"],
  "战斗失败，无法助其脱离魔爪": ["戰鬥失敗，無法助其脫離魔爪", "You lost. They have to stay."],
  "收集时间：": ["收集時間：", "Gathered for: "],
  "离线时间：": ["離線時間：", "Away for: "],
  "(已达上限)": ["(已達上限)", " (full)"],
  无雇主: ["無雇主", "No employer"],
  暂无雇主: ["暫無雇主", "You have no employer"],
  随从: ["隨從", "Retainer"],
  暂无随从: ["暫無隨從", "No retainers"],
  成功修改备注: ["成功修改備註", "Note changed"],
  请输入随从的备注: ["請輸入隨從的備註", "A note on your retainer"],
  "互动冷却中,请稍后再试": ["互動冷卻中,請稍後再試", "Give them a moment to recover"],
  随从数量达到上限: ["隨從數量達到上限", "You can't have more retainers"],
  "需战胜该玩家的雇主才可抓捕，是否确认进行抓捕？": [
    "需戰勝該玩家的雇主才可抓捕，是否確認進行抓捕？",
    "You have to beat their employer first. Capture them?",
  ],
  "是否确认抓捕该玩家？": ["是否確認抓捕該玩家？", "Capture this player?"],
  是否确认释放该随从: ["是否確認釋放該隨從", "Release this retainer?"],
  成功释放随从: ["成功釋放隨從", "Retainer released"],
  "随从数：%s/%s": ["隨從數：%s/%s", "Retainers: %s/%s"],
  "玩家攻击、防御和同伴伤害各下降%s%": [
    "玩家攻擊、防禦和同伴傷害各下降%s%",
    "Attack, defence and partner damage are %s% lower",
  ],
  无衰减效果: ["無衰減效果", "Nothing is weakened"],
  "关卡：%s": ["關卡：%s", "%s"],
});
