/*
 * Enters the daily missions, and the prizes for the activity that they add up to. The wording and
 * logic of a mission come from `mission`; this table adds the reward, the activity and the place
 * to go to. All missions together give 130 points while the last prize asks for 100, so three of
 * the ten-point ones can be left out.
 */
import { MissionLogicEnum as Goal, GeneralItemId as Id } from "../../../../src/config/enums.ts";
import { item, rows } from "../../rows.ts";
import { type Goals, mission } from "./goals.ts";
import { Source } from "./sources.ts";

/**
 * Kills are no daily goal: the client reports them only while the main mission asks for them. Nor is sharing, which most hosts
 * can't do.
 */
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
  [Goal.DEC_DIAMOND, "50", Source.SUPPLIES, 10, Id.RADISH, 15],
  [Goal.CONSUME_ITEM, `${Id.SPEED_UP_TICKET}:1`, Source.BOX_LEVEL, 10, Id.COIN, 3000],
  [Goal.ARENA, "3", Source.ARENA, 10, Id.DIAMOND, 20],
  [Goal.CHAT, "1", Source.CHAT, 10, Id.RADISH, 5],
  [Goal.FRIEND_GIVE, "1", Source.FRIENDS, 10, Id.RADISH, 5],
];

// The id is the place in the list, so moving a mission renumbers it. A source of 0 means that
// there is nowhere to go, as for logging in.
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
// The diamonds grow with each mark: 20, 30, 40, 50 and 60.
rows(
  "DailyMissionActive",
  [20, 40, 60, 80, 100].map((activeValue, index) => ({
    id: index + 1,
    activeValue,
    rewardDatas: [item(Id.DIAMOND, 20 + 10 * index), item(Id.RADISH, 20)],
  })),
);
