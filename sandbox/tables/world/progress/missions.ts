import { MissionLogicEnum as Goal, GeneralItemId as Id } from "../../../../src/config/enums.ts";
import { GeneralQuality as Quality } from "../../../../src/config/openEnums.ts";
import { item, rows } from "../../rows.ts";
import { type Goals, mission } from "./goals.ts";
import { Step } from "./guides.ts";
import { Source } from "./sources.ts";

const story: readonly (readonly [goal: Goals, param: string, reward: Id, count: number])[] = [
  [Goal.KILL_MONSTER, "5", Id.RADISH, 20],
  [Goal.OPEN_TREASURE_BOX, "1", Id.COIN, 500],
  [Goal.OPEN_TREASURE_BOX, "10", Id.RADISH, 30],
  [Goal.BOX_GRADE, "2", Id.DIAMOND, 50],
  [Goal.TOLLGATE, "101", Id.SKILL_TICKET, 10],
  [Goal.DRAW_SKILL, "10", Id.DIAMOND, 50],
  // The first slot of a plan opens at this level.
  [Goal.GRADE, "5", Id.SPEED_UP_TICKET, 5],
  [Goal.SKILL_ON, "1", Id.RADISH, 40],
  [Goal.EQUIP_QUALITY, `${Quality.GREEN}:5`, Id.RADISH, 40],
  [Goal.TOLLGATE, "102", Id.PEER_TICKET, 10],
  [Goal.DRAW_PARTNER, "10", Id.DIAMOND, 50],
  [Goal.PARTNER_ON, "1", Id.RADISH, 50],
  [Goal.SELL_EQUIP, "30", Id.COIN, 5000],
  [Goal.TOLLGATE, "103", Id.DIAMOND, 100],
  [Goal.GRADE, "12", Id.SKILL_TICKET, 10],
  [Goal.STRENGTHEN_SKILL, "5", Id.RADISH, 80],
  [Goal.TOLLGATE, "104", Id.DIAMOND, 100],
  [Goal.EQUIP_QUALITY, `${Quality.BLUE}:5`, Id.RADISH, 80],
  [Goal.KILL_MONSTER, "300", Id.COIN, 20_000],
  [Goal.TOLLGATE, "105", Id.DIAMOND, 300],
  // The last one comes again and again.
  [Goal.KILL_MONSTER, "500", Id.RADISH, 50],
];

/** The first missions take a new hero by the hand. */
const opening = [Step.WELCOME, Step.FEED_THE_BOX];

/** Where a tap on a later one leads, if not to the stage. */
const ways: Partial<Record<Goals, Step>> = {
  [Goal.OPEN_TREASURE_BOX]: Step.TO_BOX,
  [Goal.BOX_GRADE]: Step.TO_BOX_LEVEL,
  [Goal.EQUIP_QUALITY]: Step.TO_BOX,
  [Goal.SELL_EQUIP]: Step.TO_BOX,
  [Goal.DRAW_SKILL]: Step.TO_SKILL_SUMMON,
  [Goal.DRAW_PARTNER]: Step.TO_PARTNER_SUMMON,
  [Goal.SKILL_ON]: Step.FIRST_SKILL,
  [Goal.STRENGTHEN_SKILL]: Step.TO_SKILLS,
  [Goal.PARTNER_ON]: Step.FIRST_PARTNER,
};

rows(
  "MainMission",
  story.map(([goal, param, reward, count], index) => ({
    id: index + 1,
    nextId: Math.min(index + 2, story.length),
    ...mission(goal, param),
    rewardDatas: [item(reward, count)],
    guideId: opening[index] ?? ways[goal] ?? Step.TO_STAGE,
    // Not for the first: the battle may complete it while its dialogue is still being read.
    finishGuideId: index === 1 ? Step.CLAIM_MISSION : 0,
  })),
);

const daily: readonly (readonly [goal: Goals, param: string, source: Source, activity: number])[] = [
  [Goal.LOGIN, "1", Source.MAIN_SCREEN, 10],
  [Goal.OPEN_TREASURE_BOX, "50", Source.TREASURE_BOX, 20],
  [Goal.KILL_MONSTER, "200", Source.MAIN_SCREEN, 20],
  [Goal.SELL_EQUIP, "30", Source.TREASURE_BOX, 10],
  [Goal.DRAW_SKILL, "5", Source.SUMMON, 10],
  [Goal.DRAW_PARTNER, "5", Source.SUMMON, 10],
  [Goal.ARENA, "3", Source.ARENA, 10],
  [Goal.CONSUME_ITEM, `${Id.SPEED_UP_TICKET}:1`, Source.TREASURE_BOX, 10],
  [Goal.CHAT, "1", Source.MAIN_SCREEN, 10],
];

rows(
  "DailyMission",
  daily.map(([goal, param, obtainSourceId, activeReward], index) => ({
    id: index + 1,
    ...mission(goal, param),
    rewardDatas: [item(Id.RADISH, 10)],
    obtainSourceId,
    activeReward,
  })),
);
rows(
  "DailyMissionActive",
  [20, 40, 60, 80, 100].map((activeValue, index) => ({
    id: index + 1,
    activeValue,
    rewardDatas: [item(Id.DIAMOND, 20 + 10 * index), item(Id.RADISH, 20)],
  })),
);
