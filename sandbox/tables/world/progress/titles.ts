import {
  MissionLogicEnum as Goal,
  GeneralItemId as Id,
  BattlePropertyType as Property,
} from "../../../../src/config/enums.ts";
import { item, rows, text } from "../../rows.ts";
import { grown, upTo } from "../growth.ts";
import type { Words } from "../words.ts";
import { type Goals, mission } from "./goals.ts";

/** The title of a new hero, and the first with which it may choose a class. */
export const [newcomer, resident] = [1, 2];

/** How the next title is reached. */
enum Upgrade {
  PROMOTION,
  NEW_CLASS,
}

const cap = 10;

const titles: readonly (readonly [
  id: number,
  name: Words,
  upgradeType: Upgrade,
  missions: readonly (readonly [goal: Goals, param: string])[],
])[] = [
  [
    newcomer,
    ["林中新人", "林中新人", "New in the woods"],
    Upgrade.NEW_CLASS,
    [
      [Goal.GRADE, "10"],
      [Goal.TOLLGATE, "102"],
      [Goal.BOX_GRADE, "3"],
    ],
  ],
  [
    resident,
    ["树桩居民", "樹樁居民", "Resident of the stump"],
    Upgrade.PROMOTION,
    [
      [Goal.GRADE, "25"],
      [Goal.TOLLGATE, "105"],
    ],
  ],
];

titles.forEach(([id, name, upgradeType, missions], index) => {
  const missionIds = missions.map((_, number) => id * 10 + number + 1);
  rows("Title", [
    {
      id,
      nextId: titles[index + 1]?.[0] ?? 0,
      name: text(...name),
      missionIds,
      propertyRewards: [
        { type: Property.HP, formula: `${50 * id}*LV` },
        { type: Property.ATK, formula: `${5 * id}*LV` },
        { type: Property.DEF, formula: `${id}*LV` },
      ],
      titleResource: `title_${id}`,
      levelUpper: cap,
      upgradeType,
      awakenId: index,
    },
  ]);
  rows(
    "TitleMission",
    missions.map(([goal, param], number) => ({
      id: missionIds[number]!,
      ...mission(goal, param),
      rewardDatas: [item(Id.DIAMOND, 30)],
    })),
  );
  rows(
    "TitleLevel",
    upTo(cap).map((level) => ({
      id: id * 100 + level,
      titleId: id,
      level,
      cost: [item(Id.COIN, grown(500 * id, 0.3, level - 1))],
    })),
  );
});
