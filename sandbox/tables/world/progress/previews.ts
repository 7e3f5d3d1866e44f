/*
 * Enters the previews of what a hero gets next, each with its condition, its reward and, for some,
 * a place on the screen and a guide step. The kind of condition picks the words, and the parameter
 * is kept as a string, with a colon between two values: "7:105" means server day 7 and tollgate
 * 105. Several thresholds repeat those of the function gates and are written out again here, such
 * as level 10 for the arena, so change both together.
 */
import { GeneralItemId as Id } from "../../../../src/config/enums.ts";
import { PredictionCondEnum as Condition } from "../../../../src/config/openEnums.ts";
import { item, rows, text } from "../../rows.ts";
import type { Words } from "../words.ts";
import { Step } from "./guides.ts";
import { Spot } from "./spots.ts";

/** A copy's preview words its own condition. */
const conditions = {
  [Condition.GRADE]: ["角色达到 %s 级", "角色達到 %s 級", "Reach level %s"],
  [Condition.TOLLGATE]: ["通过 %s", "通過 %s", "Clear %s"],
  [Condition.MAIN_MISSION]: ["完成任务：%s", "完成任務：%s", "Mission: %s"],
  [Condition.SERVER_DAY_AND_GRADE]: [
    "开服 %s 天，角色达到 %s 级",
    "開服 %s 天，角色達到 %s 級",
    "Server day %s, reach level %s",
  ],
  [Condition.SERVER_DAY_AND_TOLLGATE]: ["开服 %s 天，通过 %s", "開服 %s 天，通過 %s", "Server day %s, clear %s"],
  [Condition.COPY]: ["通过追捕小偷第 3 关", "通過追捕小偷第 3 關", "Clear level 3 of the thief hunt"],
} satisfies Partial<Record<Condition, Words>>;

/**
 * The optional places come last and in this order, so a preview can't name a guide without a spot.
 */
type Preview = readonly [
  name: Words,
  icon: string,
  condition: keyof typeof conditions,
  param: string,
  /** Where its icon flies. Without a place it isn't announced. */
  fly?: Spot,
  guide?: Step,
];

/** What comes next, in the order of the function gates. */
const previews: readonly Preview[] = [
  [
    ["挂机收益", "掛機收益", "Idle loot"],
    "hourglass-not-done",
    Condition.GRADE,
    "3",
    Spot.IDLE_REWARDS,
    Step.IDLE_REWARDS,
  ],
  [["宝箱升级", "寶箱升級", "Box upgrade"], "chest", Condition.MAIN_MISSION, "3", Spot.BOX_TAB, Step.GROW_THE_BOX],
  [["技能召唤", "技能召喚", "Skill summon"], "skillScroll", Condition.TOLLGATE, "101", Spot.SUMMON],
  [["自动开箱", "自動開箱", "Auto-open"], "box", Condition.GRADE, "5", Spot.BOX_TAB],
  [["战斗加速", "戰鬥加速", "Speed-up"], "energy", Condition.GRADE, "5", Spot.SPEED_UP, Step.SPEED_UP],
  [["伙伴召唤", "夥伴召喚", "Partner summon"], "partner", Condition.TOLLGATE, "102", Spot.PARTNER_TAB],
  [["省电模式", "省電模式", "Power saving"], "battery", Condition.GRADE, "7", Spot.MENU, Step.POWER_SAVING],
  [["竞技场", "競技場", "Arena"], "arena", Condition.GRADE, "10", Spot.ARENA],
  [["坐骑", "坐騎", "Mounts"], "mount", Condition.GRADE, "14", Spot.BOX_TAB],
  [["家族", "家族", "Family"], "family", Condition.GRADE, "16", Spot.FAMILY_TAB],
  [["家园", "家園", "Home"], "home", Condition.GRADE, "18", Spot.HOME_TAB],
  [["捉贼赏金", "捉賊賞金", "Thief's bounty"], "money-bag", Condition.COPY, "1:3"],
  [["远行补给", "遠行補給", "Supplies"], "backpack", Condition.SERVER_DAY_AND_TOLLGATE, "7:105"],
  [["森林长老", "森林長老", "Forest elder"], "deciduous-tree", Condition.SERVER_DAY_AND_GRADE, "60:70", Spot.ROLE_TAB],
];

// The diamonds rise by 10 with every second preview: the first two give 20, the next two 30, the
// fourteenth 80. A missing spot or guide becomes 0, which also turns `iconPush` off. Ids and sort
// follow the list.
rows(
  "Prediction",
  previews.map(([name, icon, cond, condParam, fly = 0, guideId = 0], index) => ({
    id: index + 1,
    name: text(...name),
    cond,
    condParam,
    reward: item(Id.DIAMOND, 20 + 10 * Math.floor(index / 2)),
    icon,
    iconPush: fly > 0,
    description: text(...(conditions[cond] as Words)),
    sort: index + 1,
    fly,
    guideId,
  })),
);
