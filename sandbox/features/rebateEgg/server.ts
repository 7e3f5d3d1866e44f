// Money that is paid during a round unlocks its eggs, which are claimed in their order.
import { FunctionOpenEnum as Feature } from "../../../src/config/enums.ts";
import { rebateEggCommands } from "../../../src/net/commands/shop.ts";
import type { RebateEggDto } from "../../../src/net/messages/shop.ts";
import {
  activity,
  ErrorCode,
  grant,
  PlayerPart,
  playerPart,
  push,
  Reason,
  refuse,
  rowsOf,
  serve,
  veteranShare,
} from "../../server/index.ts";
import { onSold } from "../shop/server/sale.ts";

/**
 * Gives `player.eggs` its type; the name has to match the one passed to `playerPart`.
 */
declare module "../../server/game/Player.ts" {
  interface Player {
    readonly eggs: Eggs;
  }
}

class Eggs extends PlayerPart {
  /** In this round, in fen. */
  paid = 0;
  claimed: number[] = [];

  /**
   * The list is copied, so that a later claim doesn't alter an answer already made.
   */
  tell(): RebateEggDto {
    return { accumCharge: BigInt(this.paid), receiveds: [...this.claimed] };
  }
}
playerPart("eggs", Eggs);

const rebate = activity({
  type: "OPERATE",
  id: Feature.REBATE_EGG,
  days: 7,
  plans: [1, 2],
  onRound({ eggs }) {
    eggs.paid = 0;
    eggs.claimed = [];
  },
});

serve(rebateEggCommands[1], (player) => {
  rebate.join(player);
  return player.eggs.tell();
});

serve(rebateEggCommands[2], (player, { value: eggId }) => {
  const { plan } = rebate.during(player);
  const { eggs } = player;
  // The first unclaimed egg of the plan in table order, so none can be skipped.
  const next = rowsOf("RebateEgg").find((egg) => egg.plan === plan && !eggs.claimed.includes(egg.id));
  // The price is compared with the round's total and not deducted: 3000 fen unlock the eggs at 600
  // and at 3000. Once all are claimed `next` is undefined, which matches no id.
  if (next?.id !== eggId || eggs.paid < next.count) refuse(ErrorCode.notClaimable);
  eggs.claimed.push(eggId);
  grant(player, next.rewards, Reason.REBATE_EGG);
  return { value: true };
});

onSold((player, { paid }) => {
  if (paid === 0 || rebate.roundOf(player)?.status !== "OPEN") return;
  // Joining precedes the addition, because a reset by `onRound` after it would lose this payment.
  rebate.join(player);
  player.eggs.paid += paid;
  push(player, rebateEggCommands[50], player.eggs.tell());
});

veteranShare("eggs", (player) => {
  rebate.join(player);
  // Enough for the first egg at 600, short of the second at 3000.
  player.eggs.paid = 1200;
});
