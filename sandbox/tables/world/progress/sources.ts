/*
 * Enters the places where things can be had, so that other tables can name one by its `Source`.
 * Each row joins an icon and words to a spot, which is the id of a ViewConfig row, and to the
 * feature that has to be open. The rows take their ids from the enum and not from their place in
 * the list, so the list may be sorted freely, as long as every member keeps its line.
 */
import { FunctionOpenEnum as Feature } from "../../../../src/config/enums.ts";
import { rows } from "../../rows.ts";
import { named, type Words } from "../words.ts";
import { Spot } from "./spots.ts";

/** Where things come from: items name them, and a lost battle recommends them. */
export enum Source {
  /**
   * Starts at 1 because the daily missions use 0 for no source at all. A member put in between
   * renumbers those after it.
   */
  TREASURE_BOX = 1,
  MAIN_SCREEN,
  DAILY_MISSIONS,
  SUMMON,
  SHOP,
  SKILLS,
  ARENA,
  PARTNER_SUMMON,
  FARM_SHOP,
  MINE,
  GACHAPON,
  TREASURY,
  FARM,
}

/**
 * The gate is given here apart from the spot's own, and the two may differ. The mine and the farm
 * both lead to the home tab, which has no gate in the table of spots, so only the feature named
 * here ties them to HOME_ALL and HOME_FARM. NONE stands for no gate, as for the treasure box.
 */
const sources: readonly (readonly [
  id: Source,
  icon: string,
  spot: Spot,
  gate: Feature,
  name: Words,
  description: Words,
])[] = [
  [
    Source.TREASURE_BOX,
    "box",
    Spot.BOX,
    Feature.NONE,
    ["开宝箱", "開寶箱", "Treasure box"],
    ["喂宝箱胡萝卜，换一身新装备。", "餵寶箱胡蘿蔔，換一身新裝備。", "Feed the box carrots, get dressed."],
  ],
  [
    Source.MAIN_SCREEN,
    "compass",
    Spot.IDLE_REWARDS,
    Feature.NONE,
    ["冒险", "冒險", "Adventure"],
    ["站着不动也算冒险，蜗牛在走。", "站著不動也算冒險，蝸牛在走。", "Sitting still counts. The snail moves."],
  ],
  [
    Source.DAILY_MISSIONS,
    "mission",
    Spot.DAILY_MISSIONS,
    Feature.DAILY_MISSION,
    ["每日任务", "每日任務", "Daily missions"],
    ["每日任务都是小事，攒起来是大事。", "每日任務都是小事，攢起來是大事。", "Daily missions are small, but add up."],
  ],
  [
    Source.SUMMON,
    "skillScroll",
    Spot.DRAW_SKILLS,
    Feature.SUMMON_SKILL,
    ["召唤", "召喚", "Summon"],
    ["召唤新的秘技，或者新的朋友。", "召喚新的秘技，或者新的朋友。", "Summon a new trick, or a new friend."],
  ],
  [
    Source.PARTNER_SUMMON,
    "partner",
    Spot.DRAW_PARTNERS,
    Feature.SUMMON_PARTNER,
    ["伙伴召唤", "夥伴召喚", "Partner summon"],
    ["摇摇铃铛，总有人会来。", "搖搖鈴鐺，總有人會來。", "Ring the bell. Somebody always comes."],
  ],
  [
    Source.SHOP,
    "shop",
    Spot.SHOP,
    Feature.SHOP_MAIN,
    ["商城", "商城", "Shop"],
    ["商城是松鼠开的，概不赊账。", "商城是松鼠開的，概不賒帳。", "A squirrel keeps the shop. No credit."],
  ],
  [
    Source.SKILLS,
    "book",
    Spot.SKILLS,
    Feature.SKILL_CONFIG,
    ["强化技能", "強化技能", "Strengthen skills"],
    ["同样的招式，更大的嗓门。", "同樣的招式，更大的嗓門。", "The same trick, only louder."],
  ],
  [
    Source.GACHAPON,
    "slot-machine",
    Spot.GACHAPON,
    Feature.LUCKY_GACHAPON,
    ["幸运扭蛋", "幸運扭蛋", "Lucky capsules"],
    ["扭蛋机的任务和礼包里都有。", "扭蛋機的任務和禮包裡都有。", "In the machine's tasks and packs."],
  ],
  [
    Source.TREASURY,
    "world-map",
    Spot.TREASURY,
    Feature.ANCIENT_TREASURY_LOCAL,
    ["远古宝库", "遠古寶庫", "Ancient treasury"],
    ["宝库门口就有卖，很贴心。", "寶庫門口就有賣，很貼心。", "Sold at the treasury's door. How kind."],
  ],
  [
    Source.ARENA,
    "arena",
    Spot.ARENA,
    Feature.ARENA,
    ["竞技场", "競技場", "Arena"],
    ["输了也有点心。", "輸了也有點心。", "There are biscuits for losers, too."],
  ],
  [
    Source.FARM_SHOP,
    "shop",
    Spot.FARM_SHOP,
    Feature.HOME_FARM,
    ["农场商店", "農場商店", "Farm shop"],
    ["买得越多，越不便宜。", "買得越多，越不便宜。", "The more you buy, the less you save."],
  ],
  [
    Source.MINE,
    "mining",
    Spot.HOME_TAB,
    Feature.HOME_ALL,
    ["矿洞", "礦洞", "Mine"],
    ["就在家园里，往下走。", "就在家園裡，往下走。", "At home, and then downwards."],
  ],
  [
    Source.FARM,
    "farm",
    Spot.HOME_TAB,
    Feature.HOME_FARM,
    ["农场", "農場", "Farm"],
    [
      "自己种，或者看看邻居种了什么。",
      "自己種，或者看看鄰居種了什麼。",
      "Grow your own, or see what the neighbours grow.",
    ],
  ],
];

// Only the treasure box is recommended. To recommend another source, this comparison has to
// change, as the list has no column for it.
rows(
  "ObtainSource",
  sources.map(([id, icon, viewConfigId, functionOpenId, name, description]) => ({
    id,
    ...named(name, description),
    icon,
    recommend: id === Source.TREASURE_BOX,
    viewConfigId,
    functionOpenId,
  })),
);
