/*
 * Builds the tables of the capsule wheel for two plans: the slots, the rewards for a number of
 * draws, the tasks and the shop packs. The steps, tasks and pack prices are the same for both
 * plans; the big prize's options, the scarce prizes and one item in each pack differ. A row's id
 * carries its plan and its position in the list, so the order of the lists matters to whatever
 * refers to the ids.
 */
import {
  MissionLogicEnum as Deed,
  FunctionOpenEnum as Feature,
  GeneralItemId as Id,
  ShopEnum,
  UseLogicType as Use,
} from "../../../../src/config/enums.ts";
import { BuyLimitEnum, LuckyGachaponEnum as Kind } from "../../../../src/config/openEnums.ts";
import { acorns, carrots, diamonds, hurry, partnerTickets, skillTickets } from "../../../tables/amounts.ts";
import { item, rows, text } from "../../../tables/rows.ts";
import { Artifact, Mount, Wing } from "../../../tables/world/looks/ids.ts";
import type { Words } from "../../../tables/world/words.ts";
import { forMoney, goods, limited } from "../../shop/rows/goods.ts";
import { shards, wax } from "./prizes.ts";

export const capsuleCoins = (count: number) => item(Id.LUCKY_GACHAPON_COIN, count);

/**
 * From the options a player picks one as his big prize, by its index, so reordering them changes
 * what an existing pick means. Scarce prizes are dealt out beside the normal ones, and more of
 * them than there are normal prizes would be dropped without a word.
 */
const plans = [
  {
    plan: 1,
    options: [shards(Use.MOUNT, Mount.LAMB), shards(Use.ARTIFACT, Artifact.BLOSSOM), shards(Use.WING, Wing.EMBER)],
    scarce: [diamonds(1888), shards(Use.MOUNT, Mount.FOX, 3), skillTickets(100), shards(Use.WING, Wing.BAT, 3)],
  },
  {
    plan: 2,
    options: [shards(Use.MOUNT, Mount.WALNUT_WAGON), shards(Use.WING, Wing.SWAN), diamonds(8888)],
    scarce: [
      hurry(120),
      shards(Use.ARTIFACT, Artifact.TORCH, 3),
      partnerTickets(100),
      shards(Use.MOUNT, Mount.LADYBIRD, 3),
    ],
  },
];
/**
 * Needs at least as many entries as the normal list, because they are paired by index and the
 * exclamation mark below hides a missing one from the type check.
 */
const rare = [diamonds(188), skillTickets(15), wax(20), partnerTickets(15), hurry(20)];
const normal = [carrots(30), acorns(20_000), hurry(3), diamonds(20), carrots(60)];

/**
 * Draws needed, counted from the start of the round, and the reward. The position gives the id: 30
 * draws is row 102 in plan 1 and 202 in plan 2.
 */
const steps = [
  [10, carrots(200)],
  [30, capsuleCoins(5)],
  [60, diamonds(600)],
  [100, skillTickets(80)],
  [150, shards(Use.MOUNT, Mount.LADYBIRD, 5)],
] as const;

const opening = text("开启宝箱%s次", "開啟寶箱%s次", "Open the box %s times");
/**
 * Deed, target, wording and coins. The wording keeps its placeholder, as the target travels
 * separately in logicParam. Two tasks share a deed, so opening one box can move both.
 */
const tasks = [
  [Deed.OPEN_TREASURE_BOX, 20, opening, 1],
  [Deed.OPEN_TREASURE_BOX, 300, opening, 3],
  [Deed.DRAW_SKILL, 30, text("召唤技能%s次", "召喚技能%s次", "Summon %s skills"), 2],
  [Deed.DRAW_PARTNER, 30, text("召唤伙伴%s次", "召喚夥伴%s次", "Summon %s partners"), 2],
  [Deed.ARENA, 5, text("挑战竞技场%s次", "挑戰競技場%s次", "Fight %s times in the arena"), 2],
  [Deed.SELL_EQUIP, 50, text("出售%s件装备", "出售%s件裝備", "Sell %s pieces of gear"), 1],
] as const;

/**
 * A limit of 0 stands for a pack without a limit.
 */
const packs: readonly (readonly [name: Words, yuan: number, coins: number, limit: number])[] = [
  [["口袋里的零钱", "口袋裡的零錢", "Pocket change"], 6, 5, 2],
  [["一小把扭蛋币", "一小把扭蛋幣", "A handful of coins"], 30, 20, 3],
  [["打碎的存钱罐", "打碎的撲滿", "The broken piggy bank"], 68, 45, 5],
  [["搬空柜台", "搬空櫃檯", "The whole till"], 128, 80, 0],
];

rows("Shop", [
  { id: ShopEnum.SHOP_211, functionOpen: Feature.LUCKY_GACHAPON, name: text("扭蛋礼包", "扭蛋禮包", "Capsule packs") },
]);

for (const { plan, options, scarce } of plans) {
  // One slot with weight 20, beside five normal at 1536, five rare at 420 and four scarce at 50:
  // 10,000 together, so 0.2% for the big prize while nothing has run out.
  const big = { type: Kind.LIMIT_COUNT_1, limitCount: 1, weight: 20, floor: 150, selectRewards: options, rewardTip: 1 };
  // The kinds take turns round the wheel.
  const others = normal.flatMap((reward, index) => [
    { type: Kind.NORMAL, weight: 1536, reward },
    { type: Kind.RARE, weight: 420, reward: rare[index]! },
    ...scarce
      .slice(index, index + 1)
      .map((prize) => ({ type: Kind.LIMIT_COUNT, limitCount: 2, weight: 50, floor: 30, reward: prize, rewardTip: 1 })),
  ]);
  // The big prize comes first and so has id 101 or 201; the other fourteen slots follow. A plan
  // has room for 99 rows before its ids run into the next plan's.
  const numbered = <T>(list: readonly T[]) => list.map((row, index) => ({ id: plan * 100 + index + 1, plan, ...row }));

  rows("LuckyGachaponReward", numbered([big, ...others]));
  rows("LuckyGachaponCountReward", numbered(steps.map(([count, reward]) => ({ count, reward }))));
  rows(
    "LuckyGachaponMission",
    numbered(
      tasks.map(([logicId, target, descId, coins]) => ({
        logicId,
        logicParam: `${target}`,
        descId,
        reward: capsuleCoins(coins),
      })),
    ),
  );
  rows(
    "ShopGoods",
    packs.map(([name, yuan, coins, limit], index) => {
      // The third pack of plan 2 ends in 023. With one digit for the position, a plan can have
      // nine packs at most.
      const id = ShopEnum.SHOP_211 * 1000 + plan * 10 + index + 1;
      // The 68 yuan pack holds 45 coins and 680 diamonds, with 340 carrots in plan 1 or 68 of
      // hurry in plan 2.
      const items = [capsuleCoins(coins), diamonds(yuan * 10), plan === 1 ? carrots(yuan * 5) : hurry(yuan)];
      const terms = [forMoney(yuan), limited(limit ? BuyLimitEnum.FOREVER : BuyLimitEnum.NONE, limit)];
      return goods(ShopEnum.SHOP_211, id, name, items, ...terms, { activityPlan: plan });
    }),
  );
}
