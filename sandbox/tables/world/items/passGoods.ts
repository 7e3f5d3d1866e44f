/*
 * Numbers the cards of the pass and the funds, and puts the golden leaf pass in the shop with a
 * limit of one that lasts forever.
 */
import { BuyEnum, BuyLimitEnum } from "../../../../src/config/openEnums.ts";
import { rows, text } from "../../rows.ts";

/** Cards that open the second track of a pass or a fund. */
export enum PassGoods {
  GOLDEN_LEAF = 9001,
  GRADE_FUND = 9011,
  /**
   * Counts on from 9011, so this is 9012 and the last is 9018; a member added in between would
   * shift those after it.
   */
  BOX_FUND,
  TOLLGATE_FUND_1,
  TOLLGATE_FUND_2,
  TOLLGATE_FUND_3,
  ARENA_FUND,
  CROSS_FUND,
  CROSS_FUND_SUPPLIES,
}

const name = text("金叶通行证", "金葉通行證", "Golden leaf pass");

rows("ShopGoods", [
  {
    id: PassGoods.GOLDEN_LEAF,
    name,
    label: `title:${name},des:激活后可领取以下全部奖励`,
    ifSale: true,
    buyEnum: BuyEnum.INTER_BUY,
    buyLimitType: BuyLimitEnum.FOREVER,
    limitStatusCount: 1,
    payId: "pass_golden_leaf",
    payPrice: 1280,
  },
]);
