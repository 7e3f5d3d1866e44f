import {
  MissionLogicEnum as Goal,
  GeneralItemId as Id,
  BattlePropertyType as Property,
} from "../../../../src/config/enums.ts";
import { item, rows, text } from "../../rows.ts";
import { heroAt, tollgateAt } from "../battle/curve.ts";
import { copyTollgateId, modes } from "../battle/fieldLevels.ts";
import { grown, readable, upTo } from "../growth.ts";
import { RuneItem } from "../items/runeGoods.ts";
import type { Words } from "../words.ts";
import { type Goals, mission } from "./goals.ts";
import { Step } from "./guides.ts";
import { trialTitles } from "./trials.ts";

/** How the next title is reached. */
export enum Upgrade {
  PROMOTION,
  NEW_CLASS,
  AWAKENING,
}

type Mission = readonly [goal: Goals, param: string, extra?: ReturnType<typeof item>];

const clocks = item(RuneItem.ALARM_CLOCK, 8);
const dust = item(RuneItem.DUST, 600);

/** A title's id is its place here, from 1. Each asks for a level, for the tollgate before that level's, and for its own missions. */
// biome-ignore format: a line a title
const titles: readonly (readonly [name: Words, level: number, upgradeType: Upgrade, missions: readonly Mission[], frameId?: number])[] = [
  [["林中新人", "林中新人", "New in the woods"], 10, Upgrade.NEW_CLASS, [[Goal.BOX_GRADE, "3"]]],
  [["树桩居民", "樹樁居民", "Stump resident"], 15, Upgrade.PROMOTION, [[Goal.OPEN_TREASURE_BOX, "50"]]],
  [["小径熟客", "小徑熟客", "Trail regular"], 20, Upgrade.NEW_CLASS, [[Goal.DRAW_SKILL_TOTAL, "40"]], 2],
  [["蘑菇邻居", "蘑菇鄰居", "Mushroom neighbour"], 27, Upgrade.PROMOTION, [[Goal.DRAW_PARTNER_TOTAL, "60"]]],
  [["溪边名人", "溪邊名人", "Talk of the brook"], 33, Upgrade.NEW_CLASS, [[Goal.SELL_EQUIP, "150"]]],
  [["橡果绅士", "橡果紳士", "Acorn gentry"], 40, Upgrade.NEW_CLASS, [[Goal.STRENGTHEN_SKILL, "20"]], 3],
  [["树冠贵客", "樹冠貴客", "Treetop guest"], 50, Upgrade.PROMOTION, [[Goal.OPEN_TREASURE_BOX, "300"]]],
  [["林间传说", "林間傳說", "Woodland legend"], 60, Upgrade.AWAKENING, [[Goal.STRENGTHEN_PARTNER, "40", clocks], [Goal.SELL_EQUIP, "300", dust]]],
  [["森林之光", "森林之光", "Light of the forest"], 80, Upgrade.PROMOTION, [[Goal.FACTION_AWAKEN, "1", dust], [Goal.OPEN_TREASURE_BOX, "1000", item(RuneItem.DUST, 6000)]], 4],
  [["一寸巨人", "一寸巨人", "Inch-tall giant"], 100, Upgrade.PROMOTION, []],
];

/** The level at which each title is meant to be left. */
export const titleLevels = titles.map(([, level]) => level);

const stageOf = (index: number): number =>
  titles.slice(0, index).filter(([, , way]) => way !== Upgrade.PROMOTION).length;

/** The first title that allows classes of that stage. */
export const titleOfStage = (stage: number): number => 1 + titles.findIndex((_, index) => stageOf(index) === stage);

/** What a complete title adds to the hero that is expected at its level. */
const SHARE = 0.02;
const FIRST_TOLLGATE = 100;

const ways: Partial<Record<Goals, Step>> = {
  [Goal.BOX_GRADE]: Step.TO_BOX_LEVEL,
  [Goal.OPEN_TREASURE_BOX]: Step.TO_BOX,
  [Goal.SELL_EQUIP]: Step.TO_BOX,
  [Goal.DRAW_SKILL_TOTAL]: Step.DRAW_SKILLS,
  [Goal.DRAW_PARTNER_TOTAL]: Step.DRAW_PARTNERS,
  [Goal.STRENGTHEN_SKILL]: Step.TO_SKILLS,
  [Goal.STRENGTHEN_PARTNER]: Step.TO_PARTNERS,
  [Goal.GRADE]: Step.IDLE_REWARDS,
  [Goal.TOLLGATE]: Step.TO_STAGE,
};

titles.forEach(([name, level, upgradeType, own, avatarFrameId = 0], index) => {
  const id = index + 1;
  const [isFirst, isLast] = [index === 0, id === titles.length];
  const cap = isFirst ? 5 : 10;
  const { hp, atk, def } = heroAt(tollgateAt(level));
  // Nothing is raised at the last title: it gives all at once.
  const formula = (value: number): string =>
    isLast ? `${readable(value * SHARE)}` : `${Math.max(1, readable((value * SHARE) / cap))}*LV`;
  const propertyRewards = [
    { type: Property.HP, formula: formula(hp) },
    { type: Property.ATK, formula: formula(atk) },
    { type: Property.DEF, formula: isFirst ? "-1" : formula(def) },
  ];
  const prices = isLast ? [] : upTo(cap).map((step) => grown(5 * id, 0.15, step - 1));
  const missions: Mission[] = [
    ...own,
    [Goal.GRADE, `${level}`],
    [Goal.TOLLGATE, `${FIRST_TOLLGATE + tollgateAt(level) - 1}`],
  ];
  // The missions pay for the title's levels, with a little to spare.
  const needed = prices.reduce((sum, price) => sum + price, 0) * propertyRewards.length;
  const pay = item(Id.POTENTIAL, readable((1.1 * needed) / missions.length));
  const trial = trialTitles.indexOf(id) + 1;
  // Who has no title left to reach is never shown the missions, and couldn't claim them.
  const missionRows = (isLast ? [] : missions).map(([goal, param, extra], number) => ({
    id: id * 10 + number + 1,
    ...mission(goal, param),
    rewardDatas: extra ? [extra, pay] : [pay],
    guideId: ways[goal] ?? 0,
  }));
  rows("Title", [
    {
      id,
      nextId: isLast ? 0 : id + 1,
      name: text(...name),
      missionIds: missionRows.map((row) => row.id),
      propertyRewards,
      avatarFrameId,
      titleResource: `title_${id}`,
      levelUpper: cap,
      upgradeType,
      tollgateId: trial && copyTollgateId(modes.transfer, trial),
      awakenId: stageOf(index),
    },
  ]);
  rows("TitleMission", missionRows);
  rows(
    "TitleLevel",
    prices.map((price, step) => ({
      id: id * 100 + step + 1,
      titleId: id,
      level: step + 1,
      cost: [item(Id.POTENTIAL, price)],
    })),
  );
});
