import { GeneralItemId as Id } from "../../../../src/config/enums.ts";
import { PredictionCondEnum as Condition } from "../../../../src/config/openEnums.ts";
import { item, rows, text } from "../../rows.ts";
import type { Words } from "../words.ts";

const conditions = {
  [Condition.GRADE]: ["角色达到 %s 级", "角色達到 %s 級", "Reach level %s"],
  [Condition.TOLLGATE]: ["通过 %s", "通過 %s", "Get past %s"],
} satisfies Partial<Record<Condition, Words>>;

/** What comes next, in the order of the function gates. */
const previews: readonly (readonly [name: Words, icon: string, condition: keyof typeof conditions, param: string])[] = [
  [["技能召唤", "技能召喚", "Skill summon"], "skillScroll", Condition.TOLLGATE, "101"],
  [["自动开箱", "自動開箱", "Automatic box"], "box", Condition.GRADE, "5"],
  [["伙伴召唤", "夥伴召喚", "Partner summon"], "partner", Condition.TOLLGATE, "102"],
  [["竞技场", "競技場", "Arena"], "arena", Condition.GRADE, "10"],
  [["职业", "職業", "Classes"], "role", Condition.GRADE, "12"],
  [["坐骑", "坐騎", "Mounts"], "mount", Condition.GRADE, "14"],
  [["家族", "家族", "Family"], "family", Condition.GRADE, "16"],
  [["家园", "家園", "Home"], "home", Condition.GRADE, "18"],
];

rows(
  "Prediction",
  previews.map(([name, icon, cond, condParam], index) => ({
    id: index + 1,
    name: text(...name),
    cond,
    condParam,
    reward: item(Id.DIAMOND, 20),
    icon,
    iconPush: true,
    description: text(...(conditions[cond] as Words)),
    sort: index + 1,
  })),
);
