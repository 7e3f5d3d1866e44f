/*
 * Writes all tables of the two passes from one short offer each. `pass` adds the shop once and
 * then, for both plans, the goods to buy, thirty grades, the missions and the box. Row ids carry
 * the plan in their hundreds, so the plans can share a table.
 */
import {
  FunctionOpenEnum as Feature,
  MissionLogicEnum as Goal,
  GeneralItemId as Id,
  ShopEnum,
} from "../../../../src/config/enums.ts";
import { BuyLimitEnum } from "../../../../src/config/openEnums.ts";
import { item, rows, text } from "../../../tables/rows.ts";
import { upTo } from "../../../tables/world/growth.ts";
import { type Goals, mission } from "../../../tables/world/progress/goals.ts";
import type { Words } from "../../../tables/world/words.ts";
import { forMoney, goods, limited } from "../../shop/rows/goods.ts";

export const PLANS = [1, 2];
/**
 * Has to stay below 100, or the ids of plan 1 would run into those of plan 2.
 */
export const GRADES = 30;
export const GRADE_EXP = 100;
export const BOX_EXP = 200;
/**
 * Missions are split by their place: the first six are for everybody, whatever follows is for
 * buyers.
 */
const FREE_MISSIONS = 6;

interface Offer {
  readonly name: Words;
  readonly yuan: number;
  /** The grades pay them in turn, and each plan begins with another. */
  readonly prizes: readonly (readonly [itemId: Id, count: number])[];
  /** The last two are for buyers. */
  readonly missions: readonly (readonly [goal: Goals, target: number])[];
}

function pass(table: "Active" | "Farm", functionOpen: Feature, shopId: ShopEnum, offer: Offer): void {
  const { name, yuan, prizes, missions } = offer;
  rows("Shop", [{ id: shopId, functionOpen, name: text(...name), order: shopId }]);
  for (const plan of PLANS) {
    const prize = (turn: number, times: number) => {
      // Adding the plan shifts the turn. Grade 1 of the battle plan pays speed-up tickets in plan
      // 1, at index 2, and peer tickets in plan 2, at index 3.
      const [itemId, count] = prizes[(turn + plan) % prizes.length]!;
      return item(itemId, count * times);
    };
    // The same id goes into the box row below, which ties a plan to the goods that unlock it.
    const shopGoodsId = shopId * 1000 + plan;
    const terms = [forMoney(yuan), limited(BuyLimitEnum.OP_ACTIVITY), { label: `title:${text(...name)}` }];
    rows("ShopGoods", [goods(shopId, shopGoodsId, name, [], ...terms)]);
    // Buyers get diamonds and, threefold, the prize that the next grade gives for free. Each fifth
    // grade raises the diamonds from 100 to 400 and adds a third prize, fivefold.
    rows(
      `${table}PassCardGrade`,
      upTo(GRADES).map((grade) => ({
        id: plan * 100 + grade,
        plan,
        grade,
        exp: GRADE_EXP,
        reward: [prize(grade, 1)],
        specificReward: [
          item(Id.DIAMOND, grade % 5 ? 100 : 400),
          prize(grade + 1, 3),
          ...(grade % 5 ? [] : [prize(grade + 2, 5)]),
        ],
      })),
    );
    rows(
      `${table}PassCardMission`,
      missions.map(([goal, target], index) => {
        // A free mission gives 20 and a buyer's 50, so one pass through all eight makes 6 * 20 + 2
        // * 50 = 220, a little over two grades.
        const specific = index >= FREE_MISSIONS;
        return { id: plan * 100 + index + 1, plan, specific, exp: specific ? 50 : 20, ...mission(goal, `${target}`) };
      }),
    );
    // Turns 0 and 1 are shifted by the plan too: plan 1 of the battle plan gets 6 skill tickets
    // and 8 speed-up tickets.
    const reward = [item(Id.DIAMOND, 100), prize(0, 2), prize(1, 2)];
    rows(`${table}PassCardBox`, [{ id: plan, plan, limitCount: 10, exp: BOX_EXP, reward, shopGoodsId }]);
  }
}

// The order of the missions matters, as it sets both their ids and who may do them. Opening boxes
// stands here twice: ten for everybody, and five more as a buyer's mission.
pass("Active", Feature.ACTIVE_PASS_CARD, ShopEnum.SHOP_213, {
  name: ["专属战斗计划", "專屬戰鬥計劃", "Battle plan"],
  yuan: 68,
  prizes: [
    [Id.RADISH, 30],
    [Id.SKILL_TICKET, 3],
    [Id.SPEED_UP_TICKET, 4],
    [Id.PEER_TICKET, 3],
  ],
  missions: [
    [Goal.LOGIN, 1],
    [Goal.OPEN_TREASURE_BOX, 10],
    [Goal.SELL_EQUIP, 10],
    [Goal.ONLINE_REWARD, 2],
    [Goal.DRAW_SKILL, 10],
    [Goal.SHOP_BUY, 1],
    [Goal.OPEN_TREASURE_BOX, 5],
    [Goal.DEC_DIAMOND, 100],
  ],
});

// Half of its missions need no farm, so that a hero can lay in seeds before he has one.
pass("Farm", Feature.FARM_PASS_CARD, ShopEnum.SHOP_214, {
  name: ["特邀行程", "特邀行程", "Farm tour"],
  yuan: 30,
  prizes: [
    [Id.LOW_SEED, 4],
    [Id.LOW_FERTILIZER, 2],
    [Id.MID_SEED, 2],
    [Id.HIGH_FERTILIZER, 1],
  ],
  missions: [
    [Goal.LOGIN, 1],
    [Goal.ONLINE_REWARD, 1],
    [Goal.HOME_ALTAR_ITEM, 5],
    [Goal.HOME_FARM_PLANT, 3],
    [Goal.HOME_FARM_RECEIVE, 3],
    [Goal.HOME_FARM_FERTILIZE, 2],
    [Goal.HOME_MINING_TIME, 10],
    [Goal.HOME_FARM_VEGETEAL, 1],
  ],
});
