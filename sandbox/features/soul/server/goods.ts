import type { ItemAmount } from "../../../../src/game/common/itemAmounts.ts";
import type { PropListResult } from "../../../../src/net/messages/index.ts";
import { ErrorCode, item, type Player, refuse, rowOf, take, times } from "../../../server/index.ts";

/** Takes candles or keys; those that are missing are bought at the item's price. */
export function pay(player: Player, itemId: number, count: number, reason: number): void {
  const held = Math.min(count, Number(player.backpack.count(itemId)));
  const price = rowOf("GeneralItem", itemId).price?.buy ?? refuse(ErrorCode.failed);
  take(player, [item(itemId, held), ...times([price], count - held)], reason);
}

export const propListOf = (items: readonly ItemAmount[]): PropListResult => ({
  list: items.map(({ itemId, itemCount }) => ({ itemId, itemCount: BigInt(itemCount) })),
});
