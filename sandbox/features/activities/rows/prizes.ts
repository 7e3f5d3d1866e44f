/** What the wheels give away. */
import { item } from "../../../tables/rows.ts";
import { WAX } from "../../../tables/world/items/currencies.ts";
import { fragmentItem, type GearLogic, UNLOCK_COST } from "../../../tables/world/looks/seniorPieces.ts";

/** Without a count, as many as make the whole piece. */
export const shards = (kind: GearLogic, pieceId: number, count = UNLOCK_COST) =>
  item(fragmentItem(kind, pieceId), count);

export const wax = (count: number) => item(WAX, count);
