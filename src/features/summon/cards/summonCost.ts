import { DataCache, GeneralItemId, models, PlayerHelper } from "../../../game/kit.ts";
import { type SummonKind, summonKinds } from "../summonKinds.ts";

/** Under this key the player has asked not to be reminded of the price again today. */
export const REMINDER_KEY = "ShopSummonReminderNotShowToday";
export const LACKS_DIAMONDS = "钻石不够";

/** For a ticket whose row names no price. */
const USUAL_TICKET_PRICE = 50;

/** What a summon takes at this moment: the tickets at hand, and diamonds for the rest. */
export interface SummonCost {
  readonly kind: SummonKind;
  readonly ticketId: number;
  readonly ticketIcon: string | undefined;
  readonly tickets: number;
  readonly missing: number;
  readonly diamonds: number;
}

export function summonCost(kind: SummonKind, ticketCount: number): SummonCost {
  const { ticket } = summonKinds[kind];
  const ticketId = models.SummonModel.progressOf(kind).row?.itemId ?? ticket;
  const item = DataCache.tables.TbGeneralItem.get(ticketId);
  const tickets = Math.min(ticketCount, PlayerHelper.countOf(ticket));
  const missing = ticketCount - tickets;
  const diamonds = missing * Number(item?.price?.buy.itemCount ?? USUAL_TICKET_PRICE);
  return { kind, ticketId, ticketIcon: item?.icon, tickets, missing, diamonds };
}

export const canPay = ({ diamonds }: SummonCost): boolean => PlayerHelper.checkEnough(GeneralItemId.DIAMOND, diamonds);

export function summonAt({ kind, ticketId, tickets, diamonds }: SummonCost, onSummoned: () => void): void {
  models.SummonModel.summonReq(kind, ticketId, tickets, GeneralItemId.DIAMOND, diamonds, onSummoned);
}
