/*
 * Writes the VIP levels and the two goods that belong to each: a pack sold once and a free daily
 * reward. The Vip rows and the loop over the goods meet only through packOf and dailyOf, so both
 * must cover the same levels. A row's exp is where the next level begins, so level 1 carries 300,
 * while the last level has no next and repeats its own 100000.
 */
import { GeneralItemId as Id, ShopEnum } from "../../../../src/config/enums.ts";
import { BuyLimitEnum, ItemPreConditionEnum as Kind } from "../../../../src/config/openEnums.ts";
import { item, rows, text } from "../../../tables/rows.ts";
import type { Words } from "../../../tables/world/words.ts";
import { forItem, goods, limited, needs } from "./goods.ts";

/** From level 1 on, each with the experience at which it begins. */
const levels: readonly (readonly [from: number, picture: string, treatment: Words])[] = [
  [60, "chestnut", ["松鼠记住了你的脸。", "松鼠記住了你的臉。", "The squirrel remembers your face."]],
  [300, "basket", ["松鼠记住了你的名字。", "松鼠記住了你的名字。", "The squirrel remembers your name."]],
  [1000, "teapot", ["进门有茶，茶是热的。", "進門有茶，茶是熱的。", "There is tea when you come. It is hot."]],
  [1500, "honey-pot", ["茶里开始放蜂蜜了。", "茶裡開始放蜂蜜了。", "Now there is honey in the tea."]],
  [3000, "chair", ["店里有了你的专座。", "店裡有了你的專座。", "You have a chair of your own."]],
  [6000, "bellhop-bell", ["摇铃，松鼠会用跑的。", "搖鈴，松鼠會用跑的。", "Ring, and the squirrel runs."]],
  [12_000, "old-key", ["后门的钥匙归你。", "後門的鑰匙歸你。", "The key to the back door is yours."]],
  [
    25_000,
    "framed-picture",
    ["你的画像挂在柜台上方。", "你的畫像掛在櫃檯上方。", "Your portrait hangs over the counter."],
  ],
  [50_000, "trophy", ["松鼠的孩子以你命名。", "松鼠的孩子以你命名。", "The squirrel's children bear your name."]],
  [100_000, "crown", ["仍然概不赊账。", "仍然概不賒帳。", "Still no credit."]],
];

/**
 * Level 10 has its pack at 108010 and its daily reward at 108110. The two ranges stay apart as
 * long as there are fewer than 100 levels.
 */
const packOf = (level: number): number => 108000 + level;
const dailyOf = (level: number): number => 108100 + level;
/** How far ahead a player may look. */
const IN_SIGHT = 3;

// Level 0 is never shown: its row only tells where level 1 begins.
rows("Vip", [
  { id: 0, exp: levels[0]![0], unlockGoods: packOf(1), dailyGoods: dailyOf(1) },
  ...levels.map(([from, picture, treatment], index) => ({
    id: index + 1,
    exp: levels[index + 1]?.[0] ?? from,
    unlockGoods: packOf(index + 1),
    dailyGoods: dailyOf(index + 1),
    preUnlock: Math.max(0, index + 1 - IN_SIGHT),
    rewardShow: `uiatlas/atlas_shop2/pack_${picture}`,
    descId: text(...treatment),
  })),
]);

// Starts at 1, since level 0 has no goods of its own: its row points to those of level 1.
for (let level = 1; level <= levels.length; level++) {
  const gate = needs(Kind.VIP_LEVEL, level);
  const pack = [
    item(Id.SKILL_TICKET, 15 * level),
    item(Id.PEER_TICKET, 15 * level),
    item(Id.RADISH, 100 * level),
    item(Id.COIN, 50_000 * level),
  ];
  const daily = [item(Id.DIAMOND, 10 * level), item(Id.RADISH, 5 * level), item(Id.SPEED_UP_TICKET, level)];
  // Level 1 pays 188 diamonds and level 10 pays 1988. The sale charges buyNeedCount alone;
  // priceView plays no part in it.
  const price = { ...forItem(Id.DIAMOND, 200 * level - 12), priceView: 1000 * level };
  // The gate asks for at least this level, so a player of level 3 can still buy the packs of
  // levels 1 and 2 and collect all three daily rewards.
  rows("ShopGoods", [
    goods(
      ShopEnum.SHOP_108,
      packOf(level),
      ["VIP礼包", "VIP禮包", "VIP pack"],
      pack,
      gate,
      limited(BuyLimitEnum.FOREVER),
      price,
    ),
    goods(
      ShopEnum.SHOP_108,
      dailyOf(level),
      ["每日奖励", "每日獎勵", "Daily reward"],
      daily,
      gate,
      limited(BuyLimitEnum.DAILY),
    ),
  ]);
}
