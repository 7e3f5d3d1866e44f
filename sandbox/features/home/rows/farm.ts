/*
 * Fills the farm's tables: crops, seeds and fertilizers, fields, levels, buildings and the shop,
 * with the words that go with them. Much of it hangs on CROPS, where a crop's place in the list
 * becomes its id, its quality and the position of its chance in the rates of each seed. The tables
 * are filled on import, and the exported constants let other modules use the same numbers and log
 * lines.
 */
import { AdProfitEnum as Ad, GeneralItemId as Id, UseLogicType } from "../../../../src/config/enums.ts";
import {
  HomeFarmItemTypeEnum as Kind,
  HomeFarmBuildPropertyEnum as Property,
  GeneralQuality as Quality,
  HomeFarmItemRecoverLogicEnum as Recovery,
} from "../../../../src/config/openEnums.ts";
import { item, rows, sayings, text, texts } from "../../../tables/rows.ts";
import { upTo } from "../../../tables/world/growth.ts";
import { goods } from "../../../tables/world/items/goods.ts";
import type { Words } from "../../../tables/world/words.ts";

/**
 * The item id of the harvest boost. The car park's shop sells it by this constant.
 */
export const FARM_BUFF = 98;
/**
 * The limit and the recovery time of the low fertilizer, exported so that other code needn't
 * repeat them.
 */
export const FERTILIZER = { limit: 10, minutes: 30 };

/**
 * The order matters. Moving a crop changes its id, its icon, its yield and which seeds bring it,
 * and a sixth crop would also need a quality word with the id 6.
 */
export const CROPS: readonly (readonly [emoji: string, minutes: number, stealMinutes: number, name: Words])[] = [
  ["carrot", 2, 1, ["胡萝卜", "胡蘿蔔", "Carrot"]],
  ["tomato", 10, 2, ["番茄", "番茄", "Tomato"]],
  ["ear-of-corn", 20, 3, ["玉米", "玉米", "Corn"]],
  ["eggplant", 40, 5, ["茄子", "茄子", "Aubergine"]],
  ["watermelon", 60, 10, ["西瓜", "西瓜", "Watermelon"]],
];

// Everything but the name and the two times follows from the id. The carrot, id 1, yields 20 and
// gives 10 experience; the watermelon, id 5, yields 60 and gives 50. The emoji is skipped, as the
// rows use numbered pictures instead.
rows(
  "HomeFarmCrop",
  CROPS.map(([, groupTime, vegetealTime, name], index) => {
    const id = index + 1;
    return {
      id,
      nameId: text(...name),
      icon: `crop_${id}`,
      resource: `plant${id}`,
      quality: id,
      groupTime,
      vegetealTime,
      baseYield: 10 + 10 * id,
      yieldTransform: id,
      farmExp: 10 * id,
    };
  }),
);

// A crop's quality is also the id of the word for it.
texts({
  1: ["普通", "普通", "Plain "],
  2: ["优良", "優良", "Fine "],
  3: ["稀有", "稀有", "Rare "],
  4: ["史诗", "史詩", "Epic "],
  5: ["传说", "傳說", "Legendary "],
});

/**
 * The first rate belongs to crop 1, the second to crop 2, and so on. A crop that a seed never
 * brings needs a 0 if a later one follows, but can be left off at the end: seed(60, 30, 10) has no
 * entries for crops 4 and 5.
 */
const seed = (...rates: number[]) => ({
  type: Kind.SEED,
  seedRate: rates.map((rate, index) => ({ cropId: index + 1, rate })),
});
const fertilizer = (minutes: number) => ({ type: Kind.FERTILIZER, fertilizerSpeedUp: minutes });

// The rates of each seed add up to 100, so they read as percentages; keep the sum when changing
// one. The low fertilizer takes its limit and interval from FERTILIZER, with the interval turned
// into a string for recoverParam.
rows("HomeFarmItem", [
  { id: 1, itemId: Id.LOW_SEED, ...seed(60, 30, 10), limit: 5, adProfitId: Ad.HOME_SEED },
  { id: 2, itemId: Id.MID_SEED, ...seed(0, 30, 45, 20, 5) },
  { id: 3, itemId: Id.HIGH_SEED, ...seed(0, 0, 20, 45, 35) },
  {
    id: 4,
    itemId: Id.LOW_FERTILIZER,
    ...fertilizer(5),
    limit: FERTILIZER.limit,
    recoverLogic: Recovery.INTERVAL,
    recoverParam: `${FERTILIZER.minutes}`,
    adProfitId: Ad.HOME_FERTILIZER,
  },
  { id: 5, itemId: Id.HIGH_FERTILIZER, ...fertilizer(30) },
  { id: 6, itemId: Id.FRIEND_FERTILIZER, ...fertilizer(5), limit: 5, targetOther: true },
]);

// Two fields are open from level 1, and the sixth opens at 10, the last farm level.
rows(
  "HomeFarmLand",
  [1, 1, 2, 4, 6, 10].map((unlockLevel, index) => ({ id: index + 1, unlockLevel })),
);
// Level 9 needs 2430 experience. Level 10 needs none, because nothing comes after it, but it still
// has a reward in its row.
rows(
  "HomeFarmUpgrade",
  upTo(10).map((id) => ({ id, exp: id < 10 ? 30 * id * id : 0, reward: item(Id.FARM_BUILD_POINT, 10 * id) })),
);
// The first upgrade costs 5 points and the tenth 32, while the time grows with the square, from 10
// to 1000.
rows(
  "HomeFarmBuildUpgrade",
  upTo(10).map((id) => ({ id, upgradeConsume: 2 + 3 * id, timeConsume: 10 * id * id })),
);

/**
 * The formula is kept as a string, with LV standing for the building's level: LV*150 makes 600 at
 * level 4.
 */
const harvest = (formula: string) => ({ propertyId: Property.REAP_COUNT, formula });
rows("HomeFarmBuild", [
  {
    id: 1,
    nameId: text("稻草人", "稻草人", "Scarecrow"),
    tipId: text("乌鸦不怕它，但敬重它。", "烏鴉不怕牠，但敬重牠。", "The crows don't fear him, but they respect him."),
    properties: [harvest("LV*150")],
  },
  {
    id: 2,
    nameId: text("收割机", "收割機", "Harvester"),
    tipId: text("一蜗牛力，什么都不落下。", "一蝸牛力，什麼都不落下。", "One snailpower. It misses nothing."),
    properties: [harvest("LV*300")],
  },
  {
    id: 3,
    nameId: text("温室", "溫室", "Greenhouse"),
    tipId: text("种子在里面过得比你好。", "種子在裡面過得比你好。", "The seeds live better than you do."),
    properties: [{ propertyId: Property.SEED_RECOVER, formula: "LV" }, harvest("LV*50")],
  },
]);

const wares = [
  [Id.MID_SEED, 2, 20],
  [Id.HIGH_SEED, 1, 50],
  [Id.HIGH_FERTILIZER, 1, 30],
] as const;
// Each further purchase costs half the base price more: a mid seed offer goes 20, 30, 40, 50. The
// map is keyed by the purchase, from 1 to 4. Base prices should stay even, or the second and
// fourth prices would come out as fractions.
rows(
  "HomeFarmShop",
  wares.map(([itemId, count, price], index) => ({
    id: index + 1,
    itemMap: new Map(
      upTo(4).map((nth) => [nth, { obtain: item(itemId, count), consume: item(Id.DIAMOND, (price * (nth + 1)) / 2) }]),
    ),
  })),
);

// The 8 hours, the 10 harvests and the 50% are written out in all three languages, so a change to
// the boost has to be made in each.
goods([
  [
    FARM_BUFF,
    "four-leaf-clover",
    Quality.GOLD,
    ["丰收祝福", "豐收祝福", "Bumper crop"],
    [
      "8 小时内的 10 次收获增加 50%。",
      "8 小時內的 10 次收穫增加 50%。",
      "50% more from the next 10 harvests, for 8 hours.",
    ],
    { useLogic: { logic: UseLogicType.HOME_FARM_ADDITION, param: "" } },
  ],
]);

/** The lines of the log. */
export const Line = {
  robbed: text(
    "##PLAYER_NAME##偷走了你的 ##NUMBER## 个##LANGUAGE_ID##",
    "##PLAYER_NAME##偷走了你的 ##NUMBER## 個##LANGUAGE_ID##",
    "##PLAYER_NAME## stole from you: ##LANGUAGE_ID## ×##NUMBER##",
  ),
  stole: text(
    "你从##PLAYER_NAME##那里偷到 ##NUMBER## 个##LANGUAGE_ID##",
    "你從##PLAYER_NAME##那裡偷到 ##NUMBER## 個##LANGUAGE_ID##",
    "You stole from ##PLAYER_NAME##: ##LANGUAGE_ID## ×##NUMBER##",
  ),
  droveOff: text("你赶走了小偷##PLAYER_NAME##", "你趕走了小偷##PLAYER_NAME##", "You drove ##PLAYER_NAME## off"),
  drivenOff: text("你被##PLAYER_NAME##赶了出来", "你被##PLAYER_NAME##趕了出來", "##PLAYER_NAME## drove you off"),
  defended: text(
    "##PLAYER_NAME##替你赶走了小偷",
    "##PLAYER_NAME##替你趕走了小偷",
    "##PLAYER_NAME## drove a thief off your land",
  ),
  fertilized: text(
    "##PLAYER_NAME##给你的##LANGUAGE_ID##施了肥",
    "##PLAYER_NAME##給你的##LANGUAGE_ID##施了肥",
    "##PLAYER_NAME## fertilised your ##LANGUAGE_ID##",
  ),
  grew: text("农场升到了 ##NUMBER## 级", "農場升到了 ##NUMBER## 級", "The farm has reached level ##NUMBER##"),
};

// The keys are the simplified texts themselves, and each brings its traditional and English
// versions. The %s marks carry no names, so they must keep their number and order in every
// language, unlike the ##NAME## marks in the log lines, which the English moves around. "%scrop"
// has no space because the English quality words end in one: "Plain " makes "Plain crop".
sayings({
  当前有建筑正在升级: ["當前有建築正在升級", "Another building is being upgraded"],
  建筑点不足: ["建築點不足", "Not enough building points"],
  目标已被偷取: ["目標已被偷取", "Somebody has stolen from this one already"],
  目标正在被偷取: ["目標正在被偷取", "Another thief is at work here"],
  同时偷取农田达到上限: ["同時偷取農田達到上限", "You can't steal from more fields at once"],
  "%s农作物，可转化%s个": ["%s農作物，可轉化%s個", "%scrop. Vegetables each: %s"],
  施肥加速: ["施肥加速", "Fertilise"],
  "收取中...": ["收取中...", "Reaping..."],
  "偷取中...": ["偷取中...", "Stealing..."],
  偷取: ["偷取", "Steal"],
  发芽中: ["發芽中", "Sprouting"],
  生长中: ["生長中", "Growing"],
  采摘中: ["採摘中", "Reaping"],
  "农场达到%s级解锁": ["農場達到%s級解鎖", "Opens at farm Lv.%s"],
  还未发芽: ["還未發芽", "It hasn't sprouted yet"],
  "目标正在被偷取,不可收割": ["目標正在被偷取,不可收割", "You can't reap while a thief is at work"],
  驱赶成功: ["驅趕成功", "You chased the thief off"],
  驱赶失败: ["驅趕失敗", "The thief got away"],
  "战斗胜利,成功追回丢失的农作物": ["戰鬥勝利,成功追回丟失的農作物", "You won, and brought the crops back"],
  "战斗失败,无法助其追回农作物": ["戰鬥失敗,無法助其追回農作物", "You lost, and so are the crops"],
  "%s的家园": ["%s的家園", "%s's home"],
  "收获农作物获得经验，升级获得%s个建筑点": [
    "收穫農作物獲得經驗，升級獲得%s個建築點",
    "Harvests bring experience. The next level brings %s building points.",
  ],
  种子数量不足: ["種子數量不足", "Not enough seeds"],
  可偷取: ["可偷取", "Ripe to steal"],
  不可偷取: ["不可偷取", "Nothing to steal"],
  "%s后可偷取": ["%s後可偷取", "Ripe in %s"],
  "%s的庄园 LV.%s": ["%s的莊園 LV.%s", "%s Lv.%s"],
  "我的庄园 LV.%s": ["我的莊園 LV.%s", "You Lv.%s"],
});
