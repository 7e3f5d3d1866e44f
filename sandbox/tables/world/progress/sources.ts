import { FunctionOpenEnum as Feature } from "../../../../src/config/enums.ts";
import { rows } from "../../rows.ts";
import { named, type Words } from "../words.ts";

/** Where things come from: items name them, and a lost battle recommends them. */
export enum Source {
  TREASURE_BOX = 1,
  MAIN_SCREEN,
  DAILY_MISSIONS,
  SUMMON,
  SHOP,
  SKILLS,
  ARENA,
}

const sources: readonly (readonly [
  id: Source,
  icon: string,
  window: string,
  gate: Feature,
  name: Words,
  description: Words,
])[] = [
  [
    Source.TREASURE_BOX,
    "box",
    "MainView/bottomNode",
    Feature.NONE,
    ["开宝箱", "開寶箱", "Treasure box"],
    ["喂它胡萝卜，换一身新装备。", "餵牠胡蘿蔔，換一身新裝備。", "Feed it carrots, get dressed."],
  ],
  [
    Source.MAIN_SCREEN,
    "compass",
    "MainView",
    Feature.NONE,
    ["冒险", "冒險", "Adventure"],
    ["站着不动也算冒险，蜗牛在走。", "站著不動也算冒險，蝸牛在走。", "Sitting still counts. The snail moves."],
  ],
  [
    Source.DAILY_MISSIONS,
    "mission",
    "MainView",
    Feature.DAILY_MISSION,
    ["每日任务", "每日任務", "Daily missions"],
    ["每天都是小事，攒起来就是大事。", "每天都是小事，攢起來就是大事。", "Small things every day add up."],
  ],
  [
    Source.SUMMON,
    "skillScroll",
    "SummonView",
    Feature.SUMMON_SKILL,
    ["召唤", "召喚", "Summon"],
    ["新的秘技，或者新的朋友。", "新的秘技，或者新的朋友。", "A new trick, or a new friend."],
  ],
  [
    Source.SHOP,
    "shop",
    "ShopView",
    Feature.SHOP_MAIN,
    ["商城", "商城", "Shop"],
    ["松鼠开的，概不赊账。", "松鼠開的，概不賒帳。", "Kept by a squirrel. No credit."],
  ],
  [
    Source.SKILLS,
    "book",
    "SkillView",
    Feature.SKILL_CONFIG,
    ["强化技能", "強化技能", "Strengthen skills"],
    ["同样的招式，更大的嗓门。", "同樣的招式，更大的嗓門。", "The same trick, only louder."],
  ],
  [
    Source.ARENA,
    "arena",
    "ArenaView",
    Feature.ARENA,
    ["竞技场", "競技場", "Arena"],
    ["输了也有点心。", "輸了也有點心。", "There are biscuits for losers, too."],
  ],
];

rows(
  "ViewConfig",
  sources.map(([id, , jumpToName, gate]) => ({ id, jumpToName, functionOpenId: gate })),
);
rows(
  "ObtainSource",
  sources.map(([id, icon, , functionOpenId, name, description]) => ({
    id,
    ...named(name, description),
    icon,
    recommend: id === Source.TREASURE_BOX,
    viewConfigId: id,
    functionOpenId,
  })),
);
