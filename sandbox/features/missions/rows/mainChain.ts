/**
 * The main missions, from the first monster to the last gate. `npm run playthrough` plays them, and mainChain.test.ts sees to
 * it that none asks for what the hero can't have yet.
 */
import { MissionLogicEnum as Goal, GeneralItemId as Id } from "../../../../src/config/enums.ts";
import { CopyTypeEnum as Copy, GeneralQuality as Quality } from "../../../../src/config/openEnums.ts";
import { item, rows } from "../../../tables/rows.ts";
import { powerAt } from "../../../tables/world/battle/curve.ts";
import { WAX } from "../../../tables/world/items/currencies.ts";
import { RuneItem } from "../../../tables/world/items/runeGoods.ts";
import { type Goals, mission } from "../../../tables/world/progress/goals.ts";
import { Step } from "../../../tables/world/progress/guides.ts";
import { ENERGY_BERRY, HORSESHOE } from "../../gear/rows/mount.ts";
import { DOWN } from "../../gear/rows/wing.ts";
import { OLD_MAP, POLISH } from "../../halidom/rows.ts";
import { SOUL_CANDLE } from "../../summon/rows.ts";
import { lessons, reminders } from "./lessons.ts";

const past = (n: number): string => `${100 + n}`;
const worn = (quality: Quality, pieces: number): string => `${quality}:${pieces}`;
const of = (kind: number, count: number): string => `${kind}:${count}`;
/** The client reads a title's tier from the third place. */
const tier = (title: number): string => `0:0:${title}`;

type Mission = readonly [goal: Goals, param: string, reward: number, count: number, guideId?: number];

/**
 * It follows the curve: no step asks for more than the hero has who is expected at the tollgate before it, and a reward pays
 * for what comes next. Summons and upgrades are counted in all, so that nobody is stuck for having used his tickets early.
 */
const story: readonly Mission[] = [
  [Goal.KILL_MONSTER, "5", Id.RADISH, 20, Step.WELCOME],
  // Done with the first piece on, so that the call to claim it doesn't push the piece aside.
  [Goal.EQUIP_QUALITY, worn(Quality.WHITE, 1), Id.COIN, 500, Step.FEED_THE_BOX],
  [Goal.OPEN_TREASURE_BOX, "10", Id.RADISH, 30],
  [Goal.BOX_GRADE, "2", Id.DIAMOND, 50],
  [Goal.TOLLGATE, past(1), Id.SKILL_TICKET, 10],
  [Goal.DRAW_SKILL_TOTAL, "10", Id.RADISH, 20, Step.TO_SKILL_SUMMON],
  [Goal.RECEIVE_PREDICTION, "", Id.SPEED_UP_TICKET, 3],
  [Goal.TOLLGATE, past(2), Id.PEER_TICKET, 10],
  [Goal.DRAW_PARTNER_TOTAL, "10", Id.RADISH, 30, Step.TO_PARTNER_SUMMON],
  [Goal.EQUIP_QUALITY, worn(Quality.GREEN, 4), Id.COIN, 1000],
  [Goal.TOLLGATE, past(3), Id.DIAMOND, 50],
  // The first slot of a plan opens at this level.
  [Goal.GRADE, "5", Id.SPEED_UP_TICKET, 5],
  [Goal.SKILL_ON, "1", Id.DIAMOND, 30, Step.FIRST_SKILL],
  [Goal.PARTNER_ON, "1", Id.RADISH, 30, Step.FIRST_PARTNER],
  [Goal.SELL_EQUIP, "10", Id.COIN, 1500],
  [Goal.BOX_GRADE, "3", Id.RADISH, 30],
  [Goal.TOLLGATE, past(4), Id.DIAMOND, 50],
  [Goal.ONLINE_REWARD, "1", Id.RADISH, 20],
  [Goal.SHOP_BUY, "1", Id.DIAMOND, 50],
  [Goal.TOLLGATE, past(5), Id.DIAMOND, 300],

  [Goal.KILL_MONSTER, "15", Id.SKILL_TICKET, 20],
  [Goal.STRENGTHEN_SKILL, "1", Id.RADISH, 40, Step.BETTER_SKILL],
  [Goal.OPEN_TREASURE_BOX, "30", Id.COIN, 2000],
  [Goal.BOX_GRADE, "4", Id.RADISH, 40],
  [Goal.TOLLGATE, past(6), Id.PEER_TICKET, 20],
  [Goal.STRENGTHEN_PARTNER, "1", Id.RADISH, 40, Step.BETTER_PARTNER],
  [Goal.EQUIP_QUALITY, worn(Quality.BLUE, 2), Id.DIAMOND, 50],
  [Goal.TOLLGATE, past(7), Id.COIN, 3000],
  [Goal.FIGHT_POWER, `${powerAt(7)}`, Id.RADISH, 40],
  [Goal.TOLLGATE, past(8), Id.DIAMOND, 100],

  // The arena and the first class
  [Goal.GRADE, "10", Id.SKILL_TICKET, 20],
  [Goal.ARENA, "1", Id.DIAMOND, 50, lessons.arena],
  [Goal.FACTION_TRANSFER_STAGE, "1", Id.SKILL_TICKET, 10, lessons.firstClass],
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
  [Goal.SKILL_ON, "2", Id.PEER_TICKET, 20],
  [Goal.PARTNER_ON, "2", Id.SKILL_TICKET, 20],
  [Goal.STRENGTHEN_SKILL, "10", Id.DIAMOND, 80],
  [Goal.TOLLGATE, past(12), Id.PEER_TICKET, 30],
  [Goal.STRENGTHEN_PARTNER, "10", Id.RADISH, 60],

  // A mount, the wilds and a family
  [Goal.GRADE, "14", HORSESHOE, 10],
  [Goal.MOUNT_UPGRADE, "3", Id.RADISH, 60, lessons.mount],
  [Goal.OPEN_TREASURE_BOX, "60", Id.COIN, 6000],
  [Goal.TOLLGATE, past(13), Id.DIAMOND, 100],
  [Goal.GRADE, "15", Id.SPEED_UP_TICKET, 8],
  [Goal.COPY, of(Copy.CHASE_THIEF, 1), Id.RADISH, 60, lessons.thieves],
  [Goal.TITLE_LEVEL, tier(3), Id.DIAMOND, 100, lessons.title],
  [Goal.EQUIP_QUALITY, worn(Quality.PURPLE, 1), Id.COIN, 6000],
  [Goal.TOLLGATE, past(14), Id.RADISH, 80],
  [Goal.GRADE, "16", Id.DIAMOND, 100],
  [Goal.FAMILY_CONTRIBUTE, "1", Id.DIAMOND, 100, lessons.family],
  [Goal.BOX_GRADE, "7", Id.RADISH, 80],
  [Goal.TOLLGATE, past(15), Id.DIAMOND, 300],
  [Goal.GRADE, "17", ENERGY_BERRY, 5],
  [Goal.CONSUME_ITEM, of(ENERGY_BERRY, 3), Id.RADISH, 60, lessons.empower],

  // The home
  [Goal.GRADE, "18", Id.SPEED_UP_TICKET, 5],
  [Goal.HOME_MINING_TIME, "10", Id.FOSSIL, 30, lessons.mine],
  [Goal.HOME_INSTITUTE_COMPLET, "1", Id.LOW_SEED, 3, lessons.institute],
  [Goal.HOME_FARM_PLANT, "1", Id.SKILL_TICKET, 20, lessons.sowing],
  [Goal.TOLLGATE, past(16), Id.PEER_TICKET, 20],
  [Goal.HOME_FARM_RECEIVE, "1", Id.RADISH, 80, lessons.harvest],
  [Goal.GRADE, "19", Id.VEGETABLE, 60],
  [Goal.HOME_ALTAR_ITEM, "1", Id.DIAMOND, 100, lessons.altar],
  [Goal.HOME_PARK, "1", Id.SKILL_TICKET, 20, lessons.park],
  [Goal.DRAW_SKILL_TOTAL, "100", Id.RADISH, 80],
  [Goal.DRAW_PARTNER_TOTAL, "100", Id.COIN, 8000],
  [Goal.TOLLGATE, past(17), Id.RADISH, 80],
  [Goal.SKILL_ON, "3", Id.DIAMOND, 50],
  [Goal.PARTNER_ON, "3", Id.DIAMOND, 50],

  // The first trial, and the artifact
  [Goal.GRADE, "20", Id.SPEED_UP_TICKET, 10],
  [Goal.COPY, of(Copy.MONSTER_INVADE, 1), Id.DIAMOND, 100, lessons.invasion],
  [Goal.FACTION_TRANSFER_STAGE, "2", Id.DIAMOND, 300, lessons.trial],
  [Goal.BOX_GRADE, "8", Id.RADISH, 100],
  [Goal.TOLLGATE, past(19), Id.DIAMOND, 150],
  [Goal.GRADE, "22", WAX, 10],
  [Goal.ARTIFACT_LV, "3", Id.RADISH, 80, lessons.artifact],
  [Goal.TOLLGATE, past(20), Id.DIAMOND, 500],
  [Goal.GRADE, "24", HORSESHOE, 20],
  [Goal.MOUNT_UPGRADE, "6", Id.COIN, 15_000],
  [Goal.COPY, of(Copy.REFIT_FACTORY, 1), Id.MOUNT_REFIT_GUIDE, 3, lessons.factory],
  [Goal.CONSUME_ITEM, of(Id.MOUNT_REFIT_GUIDE, 1), Id.RADISH, 100, lessons.refit],
  [Goal.BOX_GRADE, "9", Id.RADISH, 100],
  [Goal.TOLLGATE, past(22), POLISH, 30],

  // Relics, the world boss and soul rings
  [Goal.GRADE, "26", OLD_MAP, 2],
  [Goal.HALIDOM_LV, of(2, 1), Id.DIAMOND, 100, lessons.relics],
  [Goal.ARENA, "2", Id.SKILL_TICKET, 30],
  [Goal.TOLLGATE, past(24), Id.PEER_TICKET, 30],
  [Goal.GRADE, "28", Id.RADISH, 100],
  [Goal.TITLE_LEVEL, tier(5), Id.DIAMOND, 200, lessons.title],
  [Goal.COPY_TIMES, of(Copy.MULTI_BOSS, 1), Id.COIN, 25_000, lessons.worldBoss],
  [Goal.BOX_GRADE, "10", Id.RADISH, 120],
  [Goal.TOLLGATE, past(26), Id.DIAMOND, 200],
  [Goal.GRADE, "30", Id.SOUL_KEY, 3],
  [Goal.COPY, of(Copy.SOULTOWER, 1), SOUL_CANDLE, 3, lessons.tower],
  [Goal.CONSUME_ITEM, of(SOUL_CANDLE, 1), Id.RADISH, 100, lessons.soulDraw],
  [Goal.SOUL_ON, "1", Id.DIAMOND, 100, lessons.soulRing],
  [Goal.EQUIP_QUALITY, worn(Quality.PURPLE, 5), Id.SPEED_UP_TICKET, 15],

  // The princess, and wings
  [Goal.TOLLGATE, past(28), Id.RADISH, 120],
  [Goal.GRADE, "32", Id.COIN, 40_000],
  [Goal.COPY, of(Copy.GUARD_PRINCESS, 1), WAX, 20, lessons.guard],
  [Goal.ARTIFACT_LV, "6", Id.RADISH, 120],
  [Goal.BOX_GRADE, "11", Id.RADISH, 150],
  [Goal.TOLLGATE, past(30), Id.DIAMOND, 500],
  [Goal.GRADE, "34", Id.SKILL_TICKET, 40],
  [Goal.FACTION_TRANSFER_STAGE, "3", Id.PEER_TICKET, 40, lessons.title],
  [Goal.COPY, of(Copy.CHASE_THIEF, 3), Id.RADISH, 150],
  [Goal.GRADE, "36", DOWN, 10],
  [Goal.CONSUME_ITEM, of(DOWN, 3), Id.COIN, 60_000, lessons.wings],
  [Goal.BOX_GRADE, "12", Id.RADISH, 150],
  [Goal.TOLLGATE, past(32), HORSESHOE, 40],
  [Goal.MOUNT_UPGRADE, "10", Id.SPEED_UP_TICKET, 20],

  // The ladder, and the runes
  [Goal.TOLLGATE, past(34), Id.RADISH, 150],
  [Goal.GRADE, "40", Id.DIAMOND, 300],
  // Long after the joining, since nobody hunts on his first day in a family.
  [Goal.FAMILY_SINGLE_BOSS, "1", Id.COIN, 60_000, lessons.hunt],
  [Goal.JOIN_ADVERSARIAL, "1", Id.COIN, 80_000, lessons.ladder],
  [Goal.FACTION_TRANSFER_STAGE, "4", Id.DIAMOND, 500, lessons.trial],
  [Goal.BOX_GRADE, "14", Id.RADISH, 200],
  [Goal.TOLLGATE, past(37), Id.SKILL_TICKET, 50],
  [Goal.GRADE, "45", Id.PEER_TICKET, 50],
  [Goal.FIGHT_POWER, `${powerAt(37)}`, RuneItem.ALARM_CLOCK, 1],
  [Goal.CONSUME_ITEM, of(RuneItem.ALARM_CLOCK, 1), Id.DIAMOND, 1000, lessons.runes],
  // The last one comes again and again: without a current mission the gates that wait for one would close.
  [Goal.KILL_MONSTER, "500", Id.RADISH, 50],
];

/** Where a tap on one without a guide of its own leads, if not to the stage. */
const ways: Partial<Record<Goals, number>> = {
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
  [Goal.ARENA]: reminders.arena,
  [Goal.MOUNT_UPGRADE]: reminders.mount,
  [Goal.ARTIFACT_LV]: reminders.artifact,
  [Goal.COPY]: reminders.wilds,
};

rows(
  "MainMission",
  story.map(([goal, param, reward, count, guideId], index) => ({
    id: index + 1,
    nextId: Math.min(index + 2, story.length),
    ...mission(goal, param),
    rewardDatas: [item(reward, count)],
    guideId: guideId ?? ways[goal] ?? Step.TO_STAGE,
    // Not for the first: the battle may complete it while its dialogue is still being read.
    finishGuideId: index === 1 ? Step.CLAIM_MISSION : 0,
  })),
);
