// The two recharges and the tollgate rush: rewards that are claimed once a payment or a tollgate has earned them.
import { FunctionOpenEnum as Feature, ShopEnum } from "../../../../src/config/enums.ts";
import { limitChargeCommands, tollgateGiftCommands } from "../../../../src/net/commands/shop.ts";
import {
  activity,
  DAY,
  ErrorCode,
  grant,
  midnight,
  type Player,
  PlayerPart,
  playerPart,
  push,
  Reason,
  refuse,
  rowOf,
  rowsOf,
  serve,
  veteranShare,
} from "../../../server/index.ts";
import { onSold } from "../../shop/server/sale.ts";

declare module "../../../server/game/Player.ts" {
  interface Player {
    readonly earned: Earned;
  }
}

class Earned extends PlayerPart {
  /** In this round, in fen. */
  sum = 0;
  /**
   * Ids of the LimitCharge rows already paid out in this round.
   */
  sumClaims: number[] = [];
  /** The midnights of this round's days with a payment. */
  days = new Set<number>();
  dayClaims: number[] = [];
  /** A tollgate is passed only once, so these outlast the rounds. */
  giftClaims: number[] = [];
}
// The name must match the property declared on Player above, since the handlers reach the part as
// player.earned.
playerPart("earned", Earned);

/**
 * Refuses an unearned or repeated id and otherwise notes it in the list it was handed. Callers run
 * it before granting, so a refused claim pays nothing.
 */
function claim(claims: number[], id: number, isEarned: boolean): void {
  if (!isEarned || claims.includes(id)) refuse(ErrorCode.notClaimable);
  claims.push(id);
}

const bySum = activity({
  type: "OPERATE",
  id: Feature.LIMIT_CHARGE,
  days: 7,
  plans: [1, 2],
  // A new round swaps in a zero sum and a fresh list. The gift claims are left out on purpose of
  // this reset, as they belong to no round.
  onRound: ({ earned }) => void Object.assign(earned, { sum: 0, sumClaims: [] }),
});
const byDays = activity({
  type: "OPERATE",
  id: Feature.LIMIT_CHARGE_DAILY,
  days: 14,
  delay: 3,
  plans: [1, 2],
  onRound: ({ earned }) => void Object.assign(earned, { days: new Set(), dayClaims: [] }),
});

/**
 * BigInt throws on a fraction, so the sum has to stay a whole number. The claims are copied, so a
 * later claim can't change an answer already built.
 */
const tellSum = ({ earned }: Player) => ({ accumCharge: BigInt(earned.sum), receiveds: [...earned.sumClaims] });
const tellDays = ({ earned }: Player) => ({ accumDay: earned.days.size, receivedDailys: [...earned.dayClaims] });
serve(limitChargeCommands[1], tellSum);
serve(limitChargeCommands[3], tellDays);

serve(limitChargeCommands[2], (player, { value: id }) => {
  const { plan, count, rewards } = rowOf("LimitCharge", id);
  // A row of the other plan is refused even when the sum would reach its count.
  const isRunning = bySum.during(player).plan === plan;
  claim(player.earned.sumClaims, id, isRunning && player.earned.sum >= count);
  grant(player, rewards, Reason.LIMIT_CHARGE_ACCUM);
  return { value: true };
});

serve(limitChargeCommands[4], (player, { value: id }) => {
  const { plan, day, rewards } = rowOf("LimitChargeDaily", id);
  const isRunning = byDays.during(player).plan === plan;
  claim(player.earned.dayClaims, id, isRunning && player.earned.days.size >= day);
  grant(player, rewards, Reason.LIMIT_CHARGE_DAILY);
  return { value: true };
});

onSold((player, { paid }) => {
  if (paid === 0) return;
  // Joining comes before the counting: should it begin a round, onRound empties the sum and the
  // days, and a payment added earlier would be lost.
  for (const recharge of [bySum, byDays]) recharge.join(player);
  player.earned.sum += paid;
  // Two payments on one day give the same midnight, which the set keeps once.
  player.earned.days.add(midnight(player.clock.date()));
  push(player, limitChargeCommands[50], tellSum(player));
  push(player, limitChargeCommands[51], tellDays(player));
});

const rush = activity({
  type: "OPEN",
  id: Feature.PASS_TOLLGATE_GIFT,
  days: 14,
  onRound: ({ shop }) => shop.renew(({ belongShopId }) => belongShopId === ShopEnum.SHOP_207),
});

serve(tollgateGiftCommands[1], ({ earned }) => ({ receives: [...earned.giftClaims] }));

serve(tollgateGiftCommands[2], (player, { value: id }) => {
  const { tollgateId, reward } = rowOf("PassTollgateGift", id);
  rush.during(player);
  // The player must be beyond the tollgate, not at it: a gift for tollgate 120 can be claimed from
  // 121 on.
  claim(player.earned.giftClaims, id, player.idle.tollgateId > tollgateId);
  grant(player, [reward], Reason.PASS_TOLLGATE_GIFT);
  return { value: true };
});

veteranShare(
  "earned rewards",
  (player) => {
    const { earned, idle, clock } = player;
    for (const recharge of [bySum, byDays]) recharge.join(player);
    earned.sum = 4200;
    earned.sumClaims = [bySum.during(player).plan * 100 + 1];
    earned.days.add(midnight(clock.date() - DAY));
    // Every gift already passed is marked as claimed but the last in table order, which leaves one
    // to claim. With none passed the list stays empty.
    const passed = rowsOf("PassTollgateGift").filter(({ tollgateId }) => idle.tollgateId > tollgateId);
    earned.giftClaims = passed.slice(0, -1).map(({ id }) => id);
  },
  { late: true },
);
