/** What the wheels give away. */
import { GeneralItemId as Id } from "../../../../src/config/enums.ts";
import { item } from "../../../tables/rows.ts";
import { fragmentItem, type GearLogic, UNLOCK_COST } from "../../../tables/world/looks/seniorPieces.ts";

/** Without a count, as many as make the whole piece. */
export const shards = (kind: GearLogic, pieceId: number, count = UNLOCK_COST) =>
  item(fragmentItem(kind, pieceId), count);

export const diamonds = (count: number) => item(Id.DIAMOND, count);
export const acorns = (count: number) => item(Id.COIN, count);
export const carrots = (count: number) => item(Id.RADISH, count);
export const hurry = (count: number) => item(Id.SPEED_UP_TICKET, count);
export const skillTickets = (count: number) => item(Id.SKILL_TICKET, count);
export const partnerTickets = (count: number) => item(Id.PEER_TICKET, count);
export const hammers = (count: number) => item(Id.DEITY_HAMMER, count);
