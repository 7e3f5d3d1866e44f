/*
 * Unlocks offers that run for some hours, tells the client of them and checks the time again at
 * the sale. Stages, box levels and item counts come in as events and set the state kept in
 * `LimitGifts`; the changes are then pushed to the player. Two kinds are kept apart: limited
 * gifts, which can run side by side, and box gifts, of which the newest replaces the one before.
 * The two commands answer from the same state, so a client that asks anew gets what still counts.
 */
import { FunctionOpenEnum as Feature } from "../../../../src/config/enums.ts";
import { LimitGiftEnum } from "../../../../src/config/openEnums.ts";
import { limitGiftCommands } from "../../../../src/net/commands/shop.ts";
import type { BoxLimitGiftInfoDto } from "../../../../src/net/messages/shop.ts";
import {
  Deed,
  ErrorCode,
  findRow,
  HOUR,
  onDeed,
  onItemCount,
  type Player,
  PlayerPart,
  playerPart,
  pushAfter,
  refuse,
  rowsOf,
  serve,
  type TableRow,
  veteranShare,
} from "../../../server/index.ts";
import { cardItem } from "../../../tables/world/battle/collections.ts";
import { partnerItem } from "../../../tables/world/battle/partners.ts";
import { onSold } from "../../shop/server/sale.ts";
import { isOpenFor } from "./gates.ts";

declare module "../../../server/game/Player.ts" {
  interface Player {
    readonly limitGifts: LimitGifts;
  }
}

type Gift = TableRow<"LimitGift">;

class LimitGifts extends PlayerPart {
  /** When each gift was unlocked, which happens once. */
  unlocked = new Map<number, number>();
  /** The latest box gift; those before it are gone. */
  boxId = 0;
  /**
   * In milliseconds, like the clock; `boxInfo` turns it into a bigint for the message.
   */
  boxEnd = 0;

  /**
   * A gift that wasn't unlocked isn't running. The end itself is already too late: with a limit of
   * 2, a gift stops exactly two hours after its unlocking.
   */
  isRunning({ id, limit }: Gift): boolean {
    const since = this.unlocked.get(id);
    return since !== undefined && since + limit * HOUR > this.player.clock.date();
  }

  /**
   * Empty until the first box gift, as `boxId` 0 finds no row.
   */
  get boxInfo(): BoxLimitGiftInfoDto {
    const row = findRow("BoxLimitGift", this.boxId);
    if (!row) return {};
    return { curGift: row.id, buyFlag: isBought(this.player, row), expireTime: BigInt(this.boxEnd) };
  }
}
playerPart("limitGifts", LimitGifts);

const isBought = ({ shop }: Player, { shopGoodsId }: { shopGoodsId: number }): boolean =>
  Boolean(shop.records.get(shopGoodsId)?.buyCount);

const told = ({ limitGifts }: Player, gifts: readonly Gift[]) => ({
  items: gifts.map(({ id }) => ({ id, unlockTime: BigInt(limitGifts.unlocked.get(id) ?? 0) })),
});

/**
 * Nothing is recorded while the player is offline or the function is closed, so a later trigger
 * can still unlock the gift. The time must be stored before the push, because `told` reads it from
 * the map.
 */
function unlock(player: Player, trigger: LimitGiftEnum, isMet: (param: number) => boolean): void {
  if (!player.client) return;
  const due = rowsOf("LimitGift").filter(
    (gift) =>
      gift.triggerLogic === trigger && isMet(Number(gift.triggerParam)) && !player.limitGifts.unlocked.has(gift.id),
  );
  if (due.length === 0 || !isOpenFor(player, Feature.LIMIT_GIFT)) return;
  for (const { id } of due) player.limitGifts.unlocked.set(id, player.clock.date());
  pushAfter(player, limitGiftCommands[50], told(player, due));
}

/**
 * Needs a row for exactly this box level and an id above the current one, so a gift already given
 * doesn't start its hours again.
 */
function unlockBoxGift(player: Player, boxLevel: number): void {
  const row = rowsOf("BoxLimitGift").find(({ level }) => level === boxLevel);
  if (!player.client || !row || row.id <= player.limitGifts.boxId || !isOpenFor(player, Feature.BOX_LIMIT_GIFT)) return;
  const { limitGifts } = player;
  // The client would go on listing the one before.
  if (limitGifts.boxId) pushAfter(player, limitGiftCommands[51], { curGift: limitGifts.boxId });
  // Both values have to be set before the second push, which reads them through `boxInfo`.
  limitGifts.boxId = row.id;
  limitGifts.boxEnd = player.clock.date() + row.limit * HOUR;
  pushAfter(player, limitGiftCommands[51], limitGifts.boxInfo);
}

onDeed((player, { deed, value }) => {
  if (deed === Deed.TOLLGATE) unlock(player, LimitGiftEnum.TOLLGATE, (id) => id === value);
  if (deed === Deed.BOX_GRADE) unlockBoxGift(player, value);
});
// The table names a skill or a partner, while the event brings an item. The id is therefore turned
// into its card or partner item before the two are compared.
onItemCount((player, itemId) => {
  unlock(player, LimitGiftEnum.SKILL, (id) => cardItem(id) === itemId);
  unlock(player, LimitGiftEnum.PARTNER, (id) => partnerItem(id) === itemId);
});

// Gifts that have run out or been bought are left out of the answer.
serve(limitGiftCommands[1], (player) =>
  told(
    player,
    rowsOf("LimitGift").filter((gift) => player.limitGifts.isRunning(gift) && !isBought(player, gift)),
  ),
);
serve(limitGiftCommands[2], ({ limitGifts }) => limitGifts.boxInfo);

// Goods that belong to neither table pass untouched. A box gift must be the current one as well as
// in time, so the one it replaced can't be bought any more, even within its first 24 hours.
onSold((player, { goods }) => {
  const sells = ({ shopGoodsId }: { shopGoodsId: number }): boolean => shopGoodsId === goods.id;
  const [gift, box] = [rowsOf("LimitGift").find(sells), rowsOf("BoxLimitGift").find(sells)];
  if (gift && !player.limitGifts.isRunning(gift)) refuse(ErrorCode.eventOver);
  if (box && (box.id !== player.limitGifts.boxId || player.limitGifts.boxEnd <= player.clock.date()))
    refuse(ErrorCode.eventOver);
});

// Starts the limited gifts together, so they end after 2, 6 and 12 hours by their own limits. The
// first box gift gets 24 hours, the same as in its row.
veteranShare("limitGifts", ({ limitGifts, clock }) => {
  for (const { id } of rowsOf("LimitGift")) limitGifts.unlocked.set(id, clock.date());
  limitGifts.boxId = 1;
  limitGifts.boxEnd = clock.date() + 24 * HOUR;
});
