/*
 * Puts the ancient gift shop and its goods in the tables, all from one list of thresholds, prices
 * and wordings. The price decides both what is paid and how much the gift holds, while the
 * threshold becomes the condition for buying it. The list is exported because the server reads a
 * threshold from it as well, so the two can't drift apart.
 */
import { FunctionOpenEnum as Feature, ShopEnum } from "../../../../src/config/enums.ts";
import { BuyLimitEnum, ItemPreConditionEnum } from "../../../../src/config/openEnums.ts";
import { carrots, diamonds, hurry } from "../../../tables/amounts.ts";
import { rows, text } from "../../../tables/rows.ts";
import type { Words } from "../../../tables/world/words.ts";
import { forMoney, goods, limited, needs } from "../../shop/rows/goods.ts";
import { orders } from "./treasury.ts";

const shop = ShopEnum.SHOP_805;

/** Both amounts are yuan: what has to be paid on one day, and the gift's own price. */
export const ancientGifts: readonly (readonly [threshold: number, price: number, name: Words, title: Words])[] = [
  [
    30,
    6,
    ["陶罐", "陶罐", "Clay pot"],
    ["埋了三千年，\n还没过期。", "埋了三千年，\n還沒過期。", "Buried for ages, and still in date."],
  ],
  [
    68,
    30,
    ["铜壶", "銅壺", "Bronze jug"],
    ["祖先留的，\n把手是后配的。", "祖先留的，\n把手是後配的。", "From the ancestors. The handles are new."],
  ],
  [
    328,
    68,
    ["金瓮", "金甕", "Golden urn"],
    ["里面没有人，\n我们敲过了。", "裡面沒有人，\n我們敲過了。", "Nobody is in it. We knocked."],
  ],
];

rows("Shop", [{ id: shop, functionOpen: Feature.ANCIENT_GIFT, name: text("远古馈赠", "遠古饋贈", "Ancient gift") }]);
// The second gift, with threshold 68 and price 30, gets an id ending in 002 and holds 60 orders,
// 900 diamonds, 600 carrots and 60 of hurry. Its condition is 6800, since the day's sum is held in
// hundredths of a yuan. Ids follow the position, so a gift put in the middle renumbers those after
// it.
rows(
  "ShopGoods",
  ancientGifts.map(([threshold, price, name, title], index) =>
    goods(
      shop,
      shop * 1000 + index + 1,
      name,
      [orders(price * 2), diamonds(price * 30), carrots(price * 20), hurry(price * 2)],
      forMoney(price),
      limited(BuyLimitEnum.DAILY),
      needs(ItemPreConditionEnum.PAY_MONEY_SUM, threshold * 100),
      { label: `title:${text(...title)}` },
    ),
  ),
);
