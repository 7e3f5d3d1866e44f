import { MissionLogicEnum as Goal, GeneralItemId as Id } from "../../../../src/config/enums.ts";
import { GeneralQuality as Quality } from "../../../../src/config/openEnums.ts";
import { item, rows } from "../../rows.ts";
import { levelAt, powerAt } from "../battle/curve.ts";
import { type Goals, mission } from "./goals.ts";
import { Step } from "./guides.ts";
import { Source } from "./sources.ts";

const past = (n: number): string => `${100 + n}`;
const worn = (quality: Quality, pieces: number): string => `${quality}:${pieces}`;

/**
 * It follows the curve: no step asks for more than the hero has who is expected at the tollgate before it, and a reward pays
 * for what comes next. Summons and upgrades are counted in all, so that nobody is stuck for having used his tickets early.
 */
const story: readonly (readonly [goal: Goals, param: string, reward: Id, count: number])[] = [
  [Goal.KILL_MONSTER, "5", Id.RADISH, 20],
  // Done with the first piece on, so that the call to claim it doesn't push the piece aside.
  [Goal.EQUIP_QUALITY, worn(Quality.WHITE, 1), Id.COIN, 500],
  [Goal.OPEN_TREASURE_BOX, "10", Id.RADISH, 30],
  [Goal.BOX_GRADE, "2", Id.DIAMOND, 50],
  [Goal.TOLLGATE, past(1), Id.SKILL_TICKET, 10],
  [Goal.DRAW_SKILL_TOTAL, "10", Id.RADISH, 20],
  [Goal.RECEIVE_PREDICTION, "", Id.SPEED_UP_TICKET, 3],
  [Goal.TOLLGATE, past(2), Id.PEER_TICKET, 10],
  [Goal.DRAW_PARTNER_TOTAL, "10", Id.RADISH, 30],
  [Goal.EQUIP_QUALITY, worn(Quality.GREEN, 4), Id.COIN, 1000],
  [Goal.TOLLGATE, past(3), Id.DIAMOND, 50],
  // The first slot of a plan opens at this level.
  [Goal.GRADE, "5", Id.SPEED_UP_TICKET, 5],
  [Goal.SKILL_ON, "1", Id.DIAMOND, 30],
  [Goal.PARTNER_ON, "1", Id.RADISH, 30],
  [Goal.SELL_EQUIP, "10", Id.COIN, 1500],
  [Goal.BOX_GRADE, "3", Id.RADISH, 30],
  [Goal.TOLLGATE, past(4), Id.DIAMOND, 50],
  [Goal.ONLINE_REWARD, "1", Id.RADISH, 20],
  [Goal.SHOP_BUY, "1", Id.DIAMOND, 50],
  [Goal.TOLLGATE, past(5), Id.DIAMOND, 300],

  [Goal.KILL_MONSTER, "15", Id.SKILL_TICKET, 20],
  [Goal.STRENGTHEN_SKILL, "1", Id.RADISH, 40],
  [Goal.OPEN_TREASURE_BOX, "30", Id.COIN, 2000],
  [Goal.BOX_GRADE, "4", Id.RADISH, 40],
  [Goal.TOLLGATE, past(6), Id.PEER_TICKET, 20],
  [Goal.STRENGTHEN_PARTNER, "1", Id.RADISH, 40],
  [Goal.EQUIP_QUALITY, worn(Quality.BLUE, 2), Id.DIAMOND, 50],
  [Goal.TOLLGATE, past(7), Id.COIN, 3000],
  [Goal.FIGHT_POWER, `${powerAt(7)}`, Id.RADISH, 40],
  [Goal.TOLLGATE, past(8), Id.DIAMOND, 100],
  [Goal.GRADE, `${levelAt(8)}`, Id.SKILL_TICKET, 20],
  [Goal.DRAW_SKILL_TOTAL, "50", Id.SPEED_UP_TICKET, 5],
  [Goal.BOX_GRADE, "5", Id.RADISH, 50],
  [Goal.TOLLGATE, past(9), Id.PEER_TICKET, 20],
  [Goal.DRAW_PARTNER_TOTAL, "50", Id.RADISH, 50],
  [Goal.SELL_EQUIP, "30", Id.COIN, 4000],
  [Goal.TOLLGATE, past(10), Id.DIAMOND, 300],
  [Goal.KILL_MONSTER, "30", Id.RADISH, 60],
  [Goal.EQUIP_QUALITY, worn(Quality.BLUE, 5), Id.SPEED_UP_TICKET, 5],
  [Goal.BOX_GRADE, "6", Id.RADISH, 60],

  [Goal.TOLLGATE, past(11), Id.SKILL_TICKET, 30],
  [Goal.STRENGTHEN_SKILL, "10", Id.DIAMOND, 80],
  [Goal.TOLLGATE, past(12), Id.RADISH, 60],
  [Goal.GRADE, `${levelAt(12)}`, Id.PEER_TICKET, 30],
  [Goal.STRENGTHEN_PARTNER, "10", Id.RADISH, 60],
  [Goal.OPEN_TREASURE_BOX, "60", Id.COIN, 6000],
  [Goal.TOLLGATE, past(13), Id.DIAMOND, 100],
  [Goal.EQUIP_QUALITY, worn(Quality.PURPLE, 1), Id.SPEED_UP_TICKET, 8],
  [Goal.BOX_GRADE, "7", Id.RADISH, 80],
  [Goal.TOLLGATE, past(15), Id.DIAMOND, 300],
  [Goal.SKILL_ON, "2", Id.SKILL_TICKET, 20],
  [Goal.PARTNER_ON, "2", Id.PEER_TICKET, 20],
  [Goal.DRAW_SKILL_TOTAL, "100", Id.RADISH, 80],
  [Goal.DRAW_PARTNER_TOTAL, "100", Id.COIN, 8000],
  [Goal.TOLLGATE, past(17), Id.RADISH, 80],
  [Goal.FIGHT_POWER, `${powerAt(17)}`, Id.SPEED_UP_TICKET, 10],
  [Goal.BOX_GRADE, "8", Id.RADISH, 100],
  [Goal.GRADE, `${levelAt(19)}`, Id.DIAMOND, 150],
  [Goal.TOLLGATE, past(20), Id.DIAMOND, 500],
  [Goal.GRADE, "26", Id.FOSSIL, 30],
  [Goal.HOME_INSTITUTE_COMPLET, "1", Id.DIAMOND, 400],
  [Goal.HALIDOM_LV, "2:1", Id.DIAMOND, 100],
  [Goal.GRADE, "30", Id.DIAMOND, 300],
  [Goal.SOUL_ON, "1", Id.SOUL_KEY, 3],
  // The last one comes again and again: without a current mission the gates that wait for one would close.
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
  [Goal.DRAW_SKILL_TOTAL]: Step.DRAW_SKILLS,
  [Goal.DRAW_PARTNER_TOTAL]: Step.DRAW_PARTNERS,
  [Goal.SKILL_ON]: Step.TO_SKILLS,
  [Goal.STRENGTHEN_SKILL]: Step.TO_SKILLS,
  [Goal.PARTNER_ON]: Step.TO_PARTNERS,
  [Goal.STRENGTHEN_PARTNER]: Step.TO_PARTNERS,
  [Goal.FIGHT_POWER]: Step.TO_BOX,
  [Goal.RECEIVE_PREDICTION]: Step.TO_PREVIEWS,
  [Goal.ONLINE_REWARD]: Step.IDLE_REWARDS,
  [Goal.SHOP_BUY]: Step.TO_SHOP,
};

/** Shown step by step when such a goal comes for the first time. */
const lessons: Partial<Record<Goals, Step>> = {
  [Goal.DRAW_SKILL_TOTAL]: Step.TO_SKILL_SUMMON,
  [Goal.DRAW_PARTNER_TOTAL]: Step.TO_PARTNER_SUMMON,
  [Goal.STRENGTHEN_SKILL]: Step.BETTER_SKILL,
  [Goal.STRENGTHEN_PARTNER]: Step.BETTER_PARTNER,
  [Goal.SKILL_ON]: Step.FIRST_SKILL,
  [Goal.PARTNER_ON]: Step.FIRST_PARTNER,
};

function guideOf(goal: Goals, index: number): Step {
  const isFirst = story.findIndex(([other]) => other === goal) === index;
  return opening[index] ?? (isFirst ? lessons[goal] : undefined) ?? ways[goal] ?? Step.TO_STAGE;
}

rows(
  "MainMission",
  story.map(([goal, param, reward, count], index) => ({
    id: index + 1,
    nextId: Math.min(index + 2, story.length),
    ...mission(goal, param),
    rewardDatas: [item(reward, count)],
    guideId: guideOf(goal, index),
    // Not for the first: the battle may complete it while its dialogue is still being read.
    finishGuideId: index === 1 ? Step.CLAIM_MISSION : 0,
  })),
);

/** Kills are no daily goal: the client reports them only while the main mission asks for them. */
const daily: readonly (readonly [
  goal: Goals,
  param: string,
  source: Source | 0,
  activity: number,
  reward: Id,
  count: number,
])[] = [
  [Goal.LOGIN, "1", 0, 10, Id.DIAMOND, 10],
  [Goal.OPEN_TREASURE_BOX, "50", Source.TREASURE_BOX, 20, Id.RADISH, 20],
  [Goal.ONLINE_REWARD, "1", Source.MAIN_SCREEN, 10, Id.COIN, 2000],
  [Goal.SELL_EQUIP, "30", Source.TREASURE_BOX, 10, Id.RADISH, 10],
  [Goal.DRAW_SKILL, "5", Source.SUMMON, 10, Id.PEER_TICKET, 2],
  [Goal.DRAW_PARTNER, "5", Source.PARTNER_SUMMON, 10, Id.SKILL_TICKET, 2],
  [Goal.SHOP_BUY, "1", Source.SHOP, 10, Id.SPEED_UP_TICKET, 1],
  [Goal.DEC_DIAMOND, "50", Source.SHOP, 10, Id.RADISH, 15],
  [Goal.CONSUME_ITEM, `${Id.SPEED_UP_TICKET}:1`, Source.TREASURE_BOX, 10, Id.COIN, 3000],
  [Goal.ARENA, "3", Source.ARENA, 10, Id.DIAMOND, 20],
  [Goal.CHAT, "1", 0, 10, Id.RADISH, 5],
  [Goal.FRIEND_GIVE, "1", 0, 10, Id.RADISH, 5],
  [Goal.SHARE, "1", 0, 10, Id.RADISH, 5],
];

rows(
  "DailyMission",
  daily.map(([goal, param, obtainSourceId, activeReward, reward, count], index) => ({
    id: index + 1,
    ...mission(goal, param),
    rewardDatas: [item(reward, count)],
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
