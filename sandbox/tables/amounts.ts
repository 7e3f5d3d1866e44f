// Amounts of the items that many rows give away.
import { GeneralItemId as Id } from "../../src/config/enums.ts";
import { item } from "./rows.ts";

export const diamonds = (count: number) => item(Id.DIAMOND, count);
/**
 * The name and the id differ here: `acorns(5)` gives `{ itemId: Id.COIN, itemCount: 5 }`. The
 * count has to be given, although `item` alone would take 1.
 */
export const acorns = (count: number) => item(Id.COIN, count);
export const carrots = (count: number) => item(Id.RADISH, count);
export const hurry = (count: number) => item(Id.SPEED_UP_TICKET, count);
export const skillTickets = (count: number) => item(Id.SKILL_TICKET, count);
export const partnerTickets = (count: number) => item(Id.PEER_TICKET, count);
