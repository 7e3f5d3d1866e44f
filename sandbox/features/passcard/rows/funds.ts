/*
 * Writes the shop, the goods and the reward steps of the five growth funds. A fund's steps are
 * tied together by their Track, which is both their type and the hundreds of their ids. Each step
 * has a base reward and an extra one, and is reached at its `grade`: a level, a box grade or a
 * tollgate, depending on the track.
 */
import { FunctionOpenEnum, GeneralItemId as Id, ShopEnum } from "../../../../src/config/enums.ts";
import { BuyLimitEnum } from "../../../../src/config/openEnums.ts";
import { item, rows, text } from "../../../tables/rows.ts";
import { upTo } from "../../../tables/world/growth.ts";
import { PassGoods } from "../../../tables/world/items/passGoods.ts";
import type { Words } from "../../../tables/world/words.ts";
import { forMoney, goods, limited } from "../../shop/rows/goods.ts";

/** The `type` of a fund's steps. */
export enum Track {
  /**
   * The numbers go 1, 2, 4, 5, 6 with 3 left out. Step ids are built from them, so renumbering a
   * track changes the ids of all its steps.
   */
  GRADE = 1,
  BOX,
  TOLLGATE_1 = 4,
  TOLLGATE_2,
  TOLLGATE_3,
}

/** No window lists this shop, and each fund's own state tells whether it is bought. */
rows("Shop", [
  {
    id: ShopEnum.SHOP_215,
    functionOpen: FunctionOpenEnum.ACTIVITY_PASS_CARD_MAIN,
    name: text("成长基金", "成長基金", "Growth funds"),
  },
]);
/**
 * Each fund can be bought once and for good, which the FOREVER limit sets.
 */
const sold = (id: PassGoods, yuan: number, name: Words) =>
  goods(ShopEnum.SHOP_215, id, name, [], forMoney(yuan), limited(BuyLimitEnum.FOREVER), {
    label: `title:${text(...name)}`,
  });

rows("ShopGoods", [
  sold(PassGoods.GRADE_FUND, 68, ["角色等级基金", "角色等級基金", "Level fund"]),
  sold(PassGoods.BOX_FUND, 30, ["宝箱等级基金", "寶箱等級基金", "Box fund"]),
  sold(PassGoods.TOLLGATE_FUND_1, 18, ["小径基金", "小徑基金", "Trail fund"]),
  sold(PassGoods.TOLLGATE_FUND_2, 68, ["山路基金", "山路基金", "Climb fund"]),
  sold(PassGoods.TOLLGATE_FUND_3, 128, ["巅峰基金", "巔峰基金", "Summit fund"]),
]);

/**
 * Odd steps give skill tickets and even ones peer tickets.
 */
const ticket = (n: number, count: number) => item(n % 2 ? Id.SKILL_TICKET : Id.PEER_TICKET, count);

// Levels run from 5 to 80 and box grades from 2 to 28. Level step 3, for example, has id 103 and
// grade 15, and pays 70 diamonds, with 450 more and 13 skill tickets as the extra.
rows("FundRewardConfig", [
  ...upTo(16).map((n) => ({
    id: Track.GRADE * 100 + n,
    type: Track.GRADE,
    grade: 5 * n,
    baseReward: [item(Id.DIAMOND, 40 + 10 * n)],
    extraReward: [item(Id.DIAMOND, 300 + 50 * n), ticket(n, 10 + n)],
  })),
  ...upTo(14).map((n) => ({
    id: Track.BOX * 100 + n,
    type: Track.BOX,
    grade: 2 * n,
    baseReward: [item(Id.RADISH, 20 + 10 * n)],
    extraReward: [item(Id.RADISH, 150 + 50 * n), item(Id.SPEED_UP_TICKET, 5 * n), item(Id.DIAMOND, 150)],
  })),
]);

/** Twelve steps each, so many tollgates apart. The last one lies before the last tollgate, which nobody leaves behind. */
const tiers = [
  [Track.TOLLGATE_1, 100, 2],
  [Track.TOLLGATE_2, 124, 4],
  [Track.TOLLGATE_3, 172, 2],
] as const;

// The tiers cover 102 to 124, 128 to 172 and 174 to 196, so each starts where the one before it
// ends. Step 3 of the second has id 503 and grade 124 + 3 * 4 = 136. Its worth of 2 makes the base
// reward 60 diamonds and 12000 coins.
for (const [index, [type, from, apart]] of tiers.entries()) {
  const worth = index + 1;
  const step = (n: number) => ({
    id: type * 100 + n,
    type,
    grade: from + n * apart,
    baseReward: [item(Id.DIAMOND, 30 * worth), item(Id.COIN, 2000 * worth * n)],
    extraReward: [item(Id.DIAMOND, 200 * worth + 20 * n), ticket(n, 10 * worth), item(Id.RADISH, 100 * worth)],
  });
  rows("FundRewardConfig", upTo(12).map(step));
}
