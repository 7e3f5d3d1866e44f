/*
 * Fills the reward table of the seven-day sign-in and adds the row for its subscription message.
 */
import { GeneralItemId as Id } from "../../../src/config/enums.ts";
import { SubscribeEnum } from "../../../src/config/openEnums.ts";
import { item, rows } from "../../tables/rows.ts";
import { Partner } from "../../tables/world/battle/ids.ts";
import { partnerItem } from "../../tables/world/battle/partners.ts";

/**
 * The place in the list is the day: the first gift gets id 1 and the raccoon id 7. The server
 * finds the row by the claimed day, so reordering changes what a day pays.
 */
const gifts = [
  item(Id.RADISH, 50),
  item(Id.SKILL_TICKET, 10),
  item(Id.DIAMOND, 200),
  item(Id.PEER_TICKET, 10),
  item(Id.SPEED_UP_TICKET, 10),
  item(Id.DIAMOND, 500),
  item(partnerItem(Partner.RACCOON)),
];
rows(
  "SevenDayReward",
  gifts.map((items, index) => ({ id: index + 1, items })),
);

rows("SubscribeConfig", [{ id: SubscribeEnum.SEVEN_DAY_SIGN, templateId: "a-gift-is-waiting" }]);
