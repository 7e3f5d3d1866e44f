// The two recharges and the tollgate rush.
import { FunctionOpenEnum as Feature, GeneralItemId as Id, ShopEnum } from "../../../../src/config/enums.ts";
import { BuyLimitEnum } from "../../../../src/config/openEnums.ts";
import { item, rows, text } from "../../../tables/rows.ts";
import type { Words } from "../../../tables/world/words.ts";
import { forMoney, goods, limited } from "../../shop/rows/goods.ts";

/** One plan pays in partners' tickets, the other in skills'. */
const tickets = [Id.PEER_TICKET, Id.SKILL_TICKET];

// Plan 1 pays in peer tickets and plan 2 in skill tickets, by their order in `tickets`.
tickets.forEach((ticket, index) => {
  const plan = index + 1;
  // `count` is the sum in hundredths of a yuan. Plan 1's third step has id 103 and count 9800, and
  // gives 490 diamonds, 30 tickets and 300 radishes.
  rows(
    "LimitCharge",
    [6, 30, 98, 198, 328, 648].map((yuan, step) => ({
      id: plan * 100 + step + 1,
      plan,
      count: yuan * 100,
      rewards: [item(Id.DIAMOND, yuan * 5), item(ticket, 10 * (step + 1)), item(Id.RADISH, 100 * (step + 1))],
    })),
  );
  // Ids end in the day itself, so they skip as the days do: 101, 102, 103, 105, 107.
  rows(
    "LimitChargeDaily",
    [1, 2, 3, 5, 7].map((day) => ({
      id: plan * 100 + day,
      plan,
      day,
      rewards: [item(ticket, 5 * day), item(Id.SPEED_UP_TICKET, 4 * day)],
    })),
  );
});

const rushRewards = [item(Id.RADISH, 100), item(Id.SKILL_TICKET, 15), item(Id.DIAMOND, 200), item(Id.PEER_TICKET, 15)];
// Ten stages share four rewards in turn, so the fifth, at stage 140, starts again with radishes.
rows(
  "PassTollgateGift",
  [5, 10, 20, 30, 40, 50, 60, 70, 85, 99].map((nth, index) => ({
    id: index + 1,
    sortId: index + 1,
    tollgateId: 100 + nth,
    reward: rushRewards[index % rushRewards.length],
  })),
);

/**
 * The last number before the name is how often a pack can be bought within one activity.
 */
const sizes: readonly (readonly [yuan: number, limit: number, name: Words])[] = [
  [6, 2, ["一小口袋", "一小口袋", "A pocketful"]],
  [30, 2, ["一整篮子", "一整籃子", "A basketful"]],
  [68, 2, ["一大麻袋", "一大麻袋", "A sackful"]],
  [128, 1, ["满满一车", "滿滿一車", "A cartload"]],
];

/** An activity's four packs; each brings what `contents` gives for its price. */
export function packs(
  shopId: number,
  functionOpen: Feature,
  name: number,
  contents: (yuan: number) => ReturnType<typeof item>[],
): void {
  rows("Shop", [{ id: shopId, functionOpen, name }]);
  // Diamonds come first, then the activity's own contents. Ids follow the same rule as `offerId`.
  rows(
    "ShopGoods",
    sizes.map(([yuan, limit, size], index) =>
      goods(
        shopId,
        shopId * 1000 + index + 1,
        size,
        [item(Id.DIAMOND, yuan * 10), ...contents(yuan)],
        forMoney(yuan),
        limited(BuyLimitEnum.OP_ACTIVITY, limit),
      ),
    ),
  );
}

// The basketful at 30 yuan thus holds 300 diamonds, 600 radishes and 30 speed-up tickets.
packs(ShopEnum.SHOP_207, Feature.PASS_TOLLGATE_GIFT, text("闯关补给", "闖關補給", "Supplies"), (yuan) => [
  item(Id.RADISH, yuan * 20),
  item(Id.SPEED_UP_TICKET, yuan),
]);
