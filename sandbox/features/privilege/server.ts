/*
 * Keeps which cards a player holds, pays their daily rewards and sums up their perks. A sale adds
 * a card through onSold, the commands claim from it, and the daily job resets the claims and drops
 * cards that have run out. The tribe's levels are stored as cards too, but share a single daily
 * gift with its own flag. Perks are not stored: they are summed from the table rows whenever asked
 * for, so they end with the card.
 */
import { FunctionOpenEnum as Feature, GeneralItemId as Id, type PrivilegeEnum } from "../../../src/config/enums.ts";
import { PrivilegeCardEnum as Card } from "../../../src/config/openEnums.ts";
import {
  PrivilegeCard_Info_SubCMD,
  PrivilegeCard_Receive_SubCMD,
  PrivilegeCard_ReceiveOneKey_SubCMD,
} from "../../../src/net/commands/funds.ts";
import type { PrivilegeCardInfoDto } from "../../../src/net/messages/funds.ts";
import {
  checkRecovery,
  DAY,
  daysBetween,
  ErrorCode,
  every,
  findRow,
  grant,
  inform,
  item,
  PlayerPart,
  playerPart,
  Reason,
  refuse,
  rowOf,
  rowsOf,
  serve,
  times,
  veteranShare,
} from "../../server/index.ts";
import { onSold } from "../shop/server/sale.ts";

/**
 * Adds only the type. The part itself is attached by the playerPart call below, under the same
 * name.
 */
declare module "../../server/game/Player.ts" {
  interface Player {
    readonly privileges: Privileges;
  }
}

/** For each level of the tribe that the player has. */
const TRIBAL_GIFT = [item(Id.DIAMOND, 10), item(Id.RADISH, 15)];

/**
 * An id without a row counts as not tribal instead of failing, which the lookup of the level
 * before the first one needs.
 */
const isTribal = (id: number): boolean => findRow("PrivilegeCard", id)?.functionOpenId === Feature.TRIBAL_PRIVILEGE;

/** The player's cards, the tribe's levels among them. */
class Privileges extends PlayerPart {
  /** When each was gained. Everybody has the daily gift. */
  cards = new Map<number, number>([[Card.DAILY_GIFT, 0]]);
  /** The cards that have paid today. */
  claimed = new Set<number>();
  /** One gift a day, even for who rises in between. */
  tookTribalGift = false;

  /**
   * Overwrites the date if the card is already held. A daysAgo above zero dates the card back and
   * so shortens what is left of it.
   */
  gain(cardId: number, daysAgo = 0): void {
    this.cards.set(cardId, this.player.clock.date() - daysAgo * DAY);
  }

  /** What all cards together grant of one kind. */
  sum(kind: PrivilegeEnum): number {
    return this.sums().get(kind) ?? 0;
  }

  /**
   * All levels of the tribe report the same received flag, since they share one gift.
   */
  tell(): PrivilegeCardInfoDto {
    const records = [...this.cards].map(([id, gained]) => {
      const received = isTribal(id) ? this.tookTribalGift : this.claimed.has(id);
      return [id, { id, received, durationDay: rowOf("PrivilegeCard", id).term, gainTime: BigInt(gained) }] as const;
    });
    return { itemMap: new Map(records), privilegeMap: this.sums() };
  }

  /**
   * Levels of the tribe have no dailyReward in their rows, so they are never due here.
   */
  isDue(cardId: number): boolean {
    return this.cards.has(cardId) && !this.claimed.has(cardId) && rowOf("PrivilegeCard", cardId).dailyReward.length > 0;
  }

  /**
   * Cards that are not due are passed over, and the claim is refused only if none is left. The
   * cards are marked before the grant, so a second claim on the same day finds nothing due.
   */
  claim(cardIds: readonly number[], reason: Reason): void {
    const due = cardIds.filter((id) => this.isDue(id));
    if (due.length === 0) refuse(ErrorCode.notClaimable);
    for (const id of due) this.claimed.add(id);
    const rewards = due.flatMap((id) => rowOf("PrivilegeCard", id).dailyReward);
    grant(this.player, rewards, reason);
  }

  /**
   * Any level held will do as the id, because the gift counts all of them: with three levels it is
   * 30 diamonds and 45 radishes.
   */
  claimTribalGift(levelId: number): void {
    if (!this.cards.has(levelId) || this.tookTribalGift) refuse(ErrorCode.notClaimable);
    this.tookTribalGift = true;
    const levels = [...this.cards.keys()].filter(isTribal).length;
    grant(this.player, times(TRIBAL_GIFT, levels), Reason.TRIBAL_PRIVILEGE_DAILY_REWARDS);
  }

  private sums(): Map<number, number> {
    const sums = new Map<number, number>();
    for (const id of this.cards.keys()) {
      for (const { type, value } of rowOf("PrivilegeCard", id).privilege) sums.set(type, (sums.get(type) ?? 0) + value);
    }
    return sums;
  }
}
playerPart("privileges", Privileges);

every("day", ({ privileges, clock }) => {
  privileges.claimed.clear();
  privileges.tookTribalGift = false;
  for (const [id, gained] of privileges.cards) {
    const { term } = rowOf("PrivilegeCard", id);
    // A card of 30 days bought on day 0 still runs on day 29 and goes on day 30. Permanent cards
    // have a negative term and are skipped. Deleting from a Map while walking through it is
    // allowed.
    if (term > 0 && daysBetween(gained, clock.date()) >= term) privileges.cards.delete(id);
  }
});

// Hears of sales in all shops and leaves goods that belong to no card alone. The refusals come
// before gain, so a refused sale adds no card. The first level has no tribal id before it and
// needs nothing.
onSold((player, { goods, count }) => {
  const { privileges } = player;
  const { id } = rowsOf("PrivilegeCard").find(({ shopGoodsId }) => shopGoodsId === goods.id) ?? {};
  if (id === undefined) return;
  if (count > 1 || privileges.cards.has(id)) refuse(ErrorCode.soldOut);
  if (isTribal(id) && isTribal(id - 1) && !privileges.cards.has(id - 1)) refuse(ErrorCode.locked);
  privileges.gain(id);
  // A card may raise the ceiling of the arena's tickets.
  checkRecovery(player, Id.CHALLENGE);
});

inform(({ privileges }) => ({ privilegeCardInfoDto: privileges.tell() }));
serve(PrivilegeCard_Info_SubCMD, ({ privileges }) => privileges.tell());

serve(PrivilegeCard_Receive_SubCMD, ({ privileges }, { value: cardId }) => {
  if (isTribal(cardId)) privileges.claimTribalGift(cardId);
  else privileges.claim([cardId], Reason.PRIVILEGE_CARD_RECEIVE);
  return { value: true };
});

// Passes on the tribe's levels as well, which isDue then filters out.
serve(PrivilegeCard_ReceiveOneKey_SubCMD, ({ privileges }) => {
  privileges.claim([...privileges.cards.keys()], Reason.PRIVILEGE_CARD_RECEIVE_ONE_KEY);
  return { value: true };
});

// The monthly card has 18 of its 30 days left, today included.
veteranShare("privileges", ({ privileges }) => {
  privileges.gain(Card.MONTH, 12);
  privileges.gain(Card.TRIBAL_PRIVILEGE_1, 20);
});
