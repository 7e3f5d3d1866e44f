import { GeneralItemId as Id } from "../../../src/config/enums.ts";
import { item, rows } from "../../tables/rows.ts";
import { Partner } from "../../tables/world/battle/ids.ts";
import { partnerItem } from "../../tables/world/battle/partners.ts";

/** The days bring these in turn, and with every week once more of it. */
const gifts = [
  item(Id.RADISH, 20),
  item(Id.DIAMOND, 30),
  item(Id.COIN, 10_000),
  item(Id.SKILL_TICKET, 2),
  item(Id.SPEED_UP_TICKET, 2),
  item(Id.PEER_TICKET, 2),
];

/** On these days a VIP of that level gets the reward a second time. */
const vipLevels: Readonly<Record<number, number>> = { 2: 1, 5: 2, 9: 3, 12: 4, 17: 2, 20: 3, 24: 5, 28: 6 };

rows(
  "SignReward",
  Array.from({ length: 31 }, (_, index) => {
    const day = index + 1;
    const { itemId, itemCount } = gifts[index % gifts.length]!;
    const items = [item(itemId, itemCount * Math.ceil(day / 7))];
    const viplevel = vipLevels[day] ?? 0;
    return { id: day, days: day, items, viplevel, viprewards: viplevel ? items : [] };
  }),
);

// The page's bar is laid out for these five numbers of days; 999 is the whole month.
rows("SignDaysReward", [
  { id: 1, days: 3, items: [item(Id.RADISH, 100)] },
  { id: 2, days: 6, items: [item(Id.SKILL_TICKET, 10)] },
  { id: 3, days: 10, items: [item(Id.PEER_TICKET, 10)] },
  { id: 4, days: 20, items: [item(Id.DIAMOND, 500)] },
  { id: 5, days: 999, items: [item(partnerItem(Partner.SLOTH))] },
]);

rows(
  "SignRewardConfig",
  [20, 40, 60, 100, 150].map((price, index) => ({ id: index + 1, consume: [item(Id.DIAMOND, price)] })),
);
