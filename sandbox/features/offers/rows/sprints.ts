/*
 * Turns a list of races into the tables of the sprints, then adds the medal shop and the mail with
 * the results. A race becomes an activity with rank rewards, and if it has `missions`, also rounds
 * of missions and a shop of packs. Its id is used throughout: as the activity, as the `type` of
 * its rows and as the function that opens its packs. Missions, ranks and packs pay in sprint
 * coins, and those are the price in the shop at the end.
 */
import {
  MissionLogicEnum as Deed,
  FunctionOpenEnum as Feature,
  GeneralItemId as Id,
  ShopEnum,
} from "../../../../src/config/enums.ts";
import { BuyLimitEnum } from "../../../../src/config/openEnums.ts";
import { item, rows, text } from "../../../tables/rows.ts";
import { SoulGoods } from "../../../tables/world/items/soulGoods.ts";
import type { Words } from "../../../tables/world/words.ts";
import { Letter } from "../../mail/rows.ts";
import { forItem, goods, limited, type Terms } from "../../shop/rows/goods.ts";
import { packs } from "./rewards.ts";

/**
 * One race's settings, from which its rows are computed. A new race needs an entry in `races` and
 * no further code, as long as it has `missions`.
 */
export interface Race {
  readonly id: Feature;
  readonly name: Words;
  readonly deed: Deed;
  /** The item that the deed is about. */
  readonly of?: number;
  /** From one mission's target to the next. */
  readonly step: number;
  /** What its missions and packs pay in. */
  readonly prize: number;
  /**
   * The shop of its packs and the wording of its missions, with `%s` where the number goes. A race
   * without them is ranked by family and gets neither missions nor packs.
   */
  readonly missions?: readonly [shop: ShopEnum, desc: Words];
}

/** In the order in which they begin. */
export const races: readonly Race[] = [
  {
    id: Feature.MOUNT_SPRINT,
    name: ["坐骑冲榜", "坐騎衝榜", "Mount sprint"],
    deed: Deed.MOUNT_UPGRADE,
    step: 1,
    prize: Id.MOUNT_REFIT_POINT,
    missions: [ShopEnum.SHOP_307, ["坐骑升级%s次", "坐騎升級%s次", "Mount upgrades: %s"]],
  },
  {
    id: Feature.FAMILY_WISH_SPRINT,
    name: ["家族许愿", "家族許願", "Family sprint"],
    deed: Deed.HOME_ALTAR_ITEM,
    step: 5,
    prize: Id.FAMILY_COIN,
  },
  {
    id: Feature.SKILL_SPRINT,
    name: ["技能冲榜", "技能衝榜", "Skill sprint"],
    deed: Deed.DRAW_SKILL,
    step: 15,
    prize: Id.SKILL_TICKET,
    missions: [ShopEnum.SHOP_305, ["召唤技能%s次", "召喚技能%s次", "Summon %s skills"]],
  },
  {
    id: Feature.TOLLGATE_SPRINT,
    name: ["闯关冲榜", "闖關衝榜", "Stage sprint"],
    deed: Deed.TOLLGATE,
    step: 1,
    prize: Id.SPEED_UP_TICKET,
    missions: [ShopEnum.SHOP_309, ["闯过%s个新关卡", "闖過%s個新關卡", "New stages cleared: %s"]],
  },
  {
    id: Feature.SOUL_SPRINT,
    name: ["魂环冲榜", "魂環衝榜", "Soul sprint"],
    deed: Deed.CONSUME_ITEM,
    of: SoulGoods.DUST,
    step: 50,
    prize: Id.SOUL_KEY,
    missions: [ShopEnum.SHOP_306, ["培养魂环，花费%s份材料", "培養魂環，花費%s份材料", "Spend %s dust on soul rings"]],
  },
  {
    id: Feature.PARTNER_SPRINT,
    name: ["伙伴冲榜", "夥伴衝榜", "Partner sprint"],
    deed: Deed.DRAW_PARTNER,
    step: 15,
    prize: Id.PEER_TICKET,
    missions: [ShopEnum.SHOP_304, ["召唤伙伴%s次", "召喚夥伴%s次", "Summon %s partners"]],
  },
  {
    id: Feature.TECHNOLOGY_SPRINT,
    name: ["科技冲榜", "科技衝榜", "Research sprint"],
    deed: Deed.HOME_INSTITUTE_COMPLET,
    step: 1,
    prize: Id.SPEED_UP_TICKET,
    missions: [ShopEnum.SHOP_302, ["完成%s次研究", "完成%s次研究", "Research finished: %s"]],
  },
  {
    id: Feature.WISH_SPRINT,
    name: ["许愿冲榜", "許願衝榜", "Altar sprint"],
    deed: Deed.HOME_ALTAR_ITEM,
    step: 5,
    prize: Id.VEGETABLE,
    missions: [ShopEnum.SHOP_301, ["在祭台获得%s积分", "在祭台獲得%s積分", "Earn %s points at the altar"]],
  },
  {
    id: Feature.HALIDOM_SPRINT,
    name: ["圣物冲榜", "聖物衝榜", "Relic sprint"],
    deed: Deed.HALIDOM_LV,
    step: 1,
    prize: Id.FOSSIL,
    missions: [ShopEnum.SHOP_303, ["圣物提升%s级", "聖物提升%s級", "Relic levels gained: %s"]],
  },
];

/**
 * Mission ids give the round and the mission one decimal digit each, so the rounds must stay below
 * ten and the missions of a round, with its reward, too.
 */
const ROUNDS = 4;
const MISSIONS = 4;
const coins = (count: number) => item(Id.LIMIT_SPRINT_COIN, count);
/**
 * Lowest place, highest place and share of the reward. The bands must join without gap or overlap:
 * 4 to 10 is followed by 11 to 50. The first five also serve the family race.
 */
const bands = [
  [1, 1, 10],
  [2, 2, 8],
  [3, 3, 6],
  [4, 10, 4],
  [11, 50, 3],
  [51, 100, 2],
  [101, 9999, 1],
] as const;

function missionsOf({ id: type, deed, of, step, prize }: Race, descId: number) {
  // A round takes five rows: four missions and, as the fifth, its closing reward.
  return Array.from({ length: ROUNDS * (MISSIONS + 1) }, (_, index) => {
    // Index 7 is round 2, mission 3. Targets go on rising through the rounds: with a step of 15
    // that mission asks 15 × (4 + 3) = 105, and both the fourth and the round's reward ask 120.
    const round = Math.floor(index / (MISSIONS + 1)) + 1;
    const nth = (index % (MISSIONS + 1)) + 1;
    // The round's reward asks what its last mission does.
    const target = step * ((round - 1) * MISSIONS + Math.min(nth, MISSIONS));
    // The closing reward of round 2 is 200 coins, 20 of the prize and 200 diamonds; an ordinary
    // mission of that round gives 40 coins and 4 of the prize.
    const rewardDatas =
      nth > MISSIONS
        ? [coins(100 * round), item(prize, 10 * round), item(Id.DIAMOND, 100 * round)]
        : [coins(20 * round), item(prize, 2 * round)];
    // A deed about a certain item puts that item's id before the target, parted by a colon. The
    // others give the bare number.
    const logicParam = of ? `${of}:${target}` : `${target}`;
    // The last two digits are round and mission, from 11 to 45, so ids of different races don't
    // meet.
    return { id: type * 100 + round * 10 + nth, type, plan: 1, round, descId, logicId: deed, logicParam, rewardDatas };
  });
}

for (const race of races) {
  const { id: type, prize, missions } = race;
  const name = text(...race.name);
  rows("OperateActivity", [{ id: type, name }]);
  // First place, with a share of 10, gets 1000 coins, 1000 diamonds and 100 of the prize.
  const paid = (share: number) => [coins(100 * share), item(Id.DIAMOND, 100 * share), item(prize, 10 * share)];
  // These rows carry no race id and are numbered 1 to 5, so there is room for just one race
  // without `missions`. A member gets half the leader's share. The smallest here is 3, and its
  // half still comes out whole: 150 coins, 150 diamonds and 15 of the prize.
  if (!missions) {
    rows(
      "FamilyWishRankReward",
      bands.slice(0, 5).map(([min, max, share], index) => ({
        id: index + 1,
        plan: 1,
        min,
        max,
        rewardShaikh: paid(share),
        rewardMember: paid(share / 2),
      })),
    );
    // What follows needs `missions`, so the family race ends here.
    continue;
  }
  const [shop, desc] = missions;
  rows("SprintOpActivityMission", missionsOf(race, text(...desc)));
  // Numbered from 0 within a race, in a table apart from the missions.
  rows(
    "SprintOpActivityRankReward",
    bands.map(([min, max, share], index) => ({ id: type * 100 + index, type, plan: 1, min, max, reward: paid(share) })),
  );
  // For 30 yuan a pack adds 60 of the prize and 150 coins to the 300 diamonds that `packs` puts
  // in.
  packs(shop, type, name, (yuan) => [item(prize, yuan * 2), coins(yuan * 5)]);
}

/**
 * Goods paid for in sprint coins. Without `limit` no purchase limit is set, as with the carrots
 * and the acorn coins.
 */
const sold = (nth: number, name: Words, bought: ReturnType<typeof item>, price: number, limit: Terms = {}) =>
  goods(ShopEnum.SHOP_308, 308_000 + nth, name, [bought], forItem(Id.LIMIT_SPRINT_COIN, price), limit);

rows("Shop", [
  { id: ShopEnum.SHOP_308, functionOpen: Feature.SPRINT_SHOP, name: text("冲榜商店", "衝榜商店", "Sprint shop") },
]);
rows("ShopGoods", [
  sold(1, ["魂环钥匙", "魂環鑰匙", "Soul tower key"], item(Id.SOUL_KEY), 200, limited(BuyLimitEnum.DAILY)),
  sold(2, ["技能券", "技能券", "Secret scrolls"], item(Id.SKILL_TICKET, 10), 100, limited(BuyLimitEnum.WEEK, 5)),
  sold(3, ["伙伴券", "夥伴券", "Company bells"], item(Id.PEER_TICKET, 10), 100, limited(BuyLimitEnum.WEEK, 5)),
  sold(4, ["加速券", "加速券", "Hurry glasses"], item(Id.SPEED_UP_TICKET, 5), 60, limited(BuyLimitEnum.DAILY, 5)),
  sold(5, ["钻石", "鑽石", "Diamonds"], item(Id.DIAMOND, 200), 300, limited(BuyLimitEnum.MONTH, 3)),
  sold(6, ["化石", "化石", "Fossils"], item(Id.FOSSIL, 20), 80, limited(BuyLimitEnum.WEEK, 10)),
  sold(7, ["胡萝卜", "胡蘿蔔", "Carrots"], item(Id.RADISH, 50), 40),
  sold(8, ["金币", "金幣", "Acorn coins"], item(Id.COIN, 20_000), 20),
]);

// `%s` takes the final place and has to stay in all three wordings.
rows("MailConfig", [
  {
    id: Letter.SPRINT,
    nameId: text("冲榜结算", "衝榜結算", "Sprint results"),
    descId: text(
      "比赛结束，名次是第%s名。蜗牛还在路上。",
      "比賽結束，名次是第%s名。蝸牛還在路上。",
      "The race is over: place %s. The snail is still on its way.",
    ),
  },
]);
