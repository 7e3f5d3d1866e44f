/*
 * Fills the AdProfit table, which says for each ad slot how often it may be watched a day, how
 * long to wait in between and what it yields. The slots are written as short tuples, and the call
 * at the end turns them into full rows with common defaults. A reward of items stands in the row
 * itself, whereas profitCount is only a number for the code that applies the slot's effect.
 */
import { GeneralItemId as Id, AdProfitEnum as Slot } from "../../../src/config/enums.ts";
import { DIG_TOOL } from "../../../src/features/home/mining/ground.ts";
import { item, type RowOf, rows, text } from "../../tables/rows.ts";
import type { Words } from "../../tables/world/words.ts";
import { BOMB, DRILL } from "../home/rows/mine.ts";

/**
 * One label for the button of every slot, in the order simplified Chinese, traditional Chinese,
 * English.
 */
const watch: Words = ["看一段", "看一段", "Watch"];

/**
 * The last member holds whatever differs from the common columns. It is left out for the two mole
 * slots, whose rows therefore name neither items nor a profitCount. The type omits the id, so that
 * an entry cannot replace the one it is listed under.
 */
const slots: readonly (readonly [
  id: Slot,
  dailyLimit: number,
  description: Words,
  more?: Omit<RowOf<"AdProfit">, "id">,
])[] = [
  [
    Slot.DOUBLE_BATTLE,
    5,
    [
      "看完后战斗加速 10 分钟。蜗牛已系好安全带。",
      "看完後戰鬥加速 10 分鐘。蝸牛已繫好安全帶。",
      "Faster battles for 10 minutes. The snail has buckled up.",
    ],
    { profitCount: 10 },
  ],
  [
    Slot.HOOK_REWARD,
    3,
    ["看完后立即获得一小时的收益。", "看完後立即獲得一小時的收益。", "An hour's income at once."],
    { profitCount: 60 },
  ],
  [
    Slot.SUMMON_SKILL,
    3,
    ["看完后免费召唤技能。", "看完後免費召喚技能。", "A free draw of skills."],
    { useInterval: 0 },
  ],
  [
    Slot.SUMMON_PARTNER,
    3,
    ["看完后免费召唤伙伴。", "看完後免費召喚夥伴。", "A free draw of partners."],
    { useInterval: 0 },
  ],
  [
    Slot.SUMMON_SOUL,
    3,
    ["看完后免费召唤魂环。", "看完後免費召喚魂環。", "A free draw of soul rings."],
    { useInterval: 0 },
  ],
  [
    Slot.TREASURE_BOX_UPGRADE,
    5,
    ["看完后宝箱升级缩短 30 分钟。", "看完後寶箱升級縮短 30 分鐘。", "The box is ready 30 minutes sooner."],
    { profitCount: 30 },
  ],
  [
    Slot.RESEARCH_ACCELERATION,
    5,
    ["看完后研究缩短 30 分钟。", "看完後研究縮短 30 分鐘。", "The research is done 30 minutes sooner."],
    { profitCount: 30 },
  ],
  [
    Slot.HOME_SEED,
    3,
    ["看完后获得三颗普通种子。", "看完後獲得三顆普通種子。", "Three plain seeds."],
    { reward: [item(Id.LOW_SEED, 3)] },
  ],
  [
    Slot.HOME_FERTILIZER,
    3,
    ["看完后获得三份普通肥料。", "看完後獲得三份普通肥料。", "Three helpings of fertiliser."],
    { reward: [item(Id.LOW_FERTILIZER, 3)] },
  ],
  [
    Slot.HOME_BUILDING_UPGRADE,
    5,
    ["看完后建筑升级缩短 30 分钟。", "看完後建築升級縮短 30 分鐘。", "The building is ready 30 minutes sooner."],
    { profitCount: 30 },
  ],
  [
    Slot.HOME_MINING_SHOVEL,
    3,
    ["看完后获得十把洛阳铲。", "看完後獲得十把洛陽鏟。", "Ten pickaxes."],
    { reward: [item(DIG_TOOL, 10)] },
  ],
  [
    Slot.HOME_MINING_BOMB,
    3,
    ["看完后获得一颗炸弹。", "看完後獲得一顆炸彈。", "A bomb. Carry it gently."],
    { reward: [item(BOMB, 1)] },
  ],
  [
    Slot.HOME_MINING_DRILL,
    3,
    ["看完后获得一个钻头。", "看完後獲得一個鑽頭。", "A drill."],
    { reward: [item(DRILL, 1)] },
  ],
  [
    Slot.HOME_MINING_AUTO_1,
    3,
    [
      "看完后鼹鼠用你的洛阳铲一路向下。",
      "看完後鼴鼠用你的洛陽鏟一路向下。",
      "A mole takes your pickaxes straight down.",
    ],
  ],
  [
    Slot.HOME_MINING_AUTO_2,
    3,
    [
      "看完后鼹鼠用你的洛阳铲专挖宝贝。",
      "看完後鼴鼠用你的洛陽鏟專挖寶貝。",
      "A mole takes your pickaxes treasure hunting.",
    ],
  ],
  [
    Slot.DIAMOND,
    5,
    [
      "炸弹里装的是钻石，引线是装饰。",
      "炸彈裡裝的是鑽石，引線是裝飾。",
      "The bomb is full of diamonds. The fuse is for show.",
    ],
    { reward: [item(Id.DIAMOND, 30)] },
  ],
];

// The spread comes last, so a slot's own values win over the defaults: the three summoning slots
// set useInterval to 0 and have no wait, while the rest keep 1, which the server counts in
// minutes. The picture name ends in the slot's number, for example bg_banner_6, and the pattern
// for banners reads it back from there.
rows(
  "AdProfit",
  slots.map(([id, dailyLimit, description, more]) => ({
    id,
    adRes: `bg_banner_${id}`,
    btnName: text(...watch),
    descId: text(...description),
    dailyLimit,
    useInterval: 1,
    ...more,
  })),
);
