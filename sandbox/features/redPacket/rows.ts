/*
 * Defines the kinds of red packet with their audience, texts, amount, limits for the number of
 * shares and periods.
 */
import { Audience } from "../../../src/features/redPacket/Audience.ts";
import { rows, text } from "../../tables/rows.ts";

/**
 * The numbers are the ids of the rows and travel in messages as `configId`, so a new kind belongs
 * at the end.
 */
export enum Packet {
  LEVEL = 1,
  PAYMENT,
  FEAST,
  FAMILY,
}

/** In seconds: how long a packet waits to be sent, and then to be opened. */
const periods = { usePeriod: 3 * 86_400, receivePeriod: 86_400 };

// An amount must be no less than its `maxCount`, because `takeShare` keeps 1 for each seat. Where
// both limits are 8, the sender has no choice.
rows("RedPacketConfig", [
  {
    id: Packet.LEVEL,
    type: Audience.WORLD,
    name: text("成长红包", "成長紅包", "Growing up"),
    triggerDesc: text("又长高了十级，请大家吃糖", "又長高了十級，請大家吃糖", "Ten levels taller. Sweets for all!"),
    ...{ amount: 60, minCount: 3, maxCount: 10, ...periods },
  },
  {
    id: Packet.PAYMENT,
    type: Audience.WORLD,
    name: text("好运红包", "好運紅包", "Good luck"),
    triggerDesc: text("逛完商店，还剩些零钱", "逛完商店，還剩些零錢", "Small change from the shop"),
    ...{ amount: 100, minCount: 5, maxCount: 15, ...periods },
  },
  {
    id: Packet.FEAST,
    type: Audience.WORLD,
    name: text("盛宴红包", "盛宴紅包", "Grand feast"),
    triggerDesc: text("八个座位，先到先得", "八個座位，先到先得", "Eight seats, first come first served"),
    ...{ amount: 888, minCount: 8, maxCount: 8, ...periods },
  },
  {
    id: Packet.FAMILY,
    type: Audience.FAMILY,
    name: text("团圆红包", "團圓紅包", "Get-together"),
    triggerDesc: text("自家人，别客气", "自家人，別客氣", "It stays in the family"),
    ...{ amount: 200, minCount: 2, maxCount: 10, ...periods },
  },
]);
