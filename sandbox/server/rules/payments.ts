import { shopCommands } from "../../../src/net/commands/shop.ts";
import { ErrorCode } from "../game/errorCodes.ts";
import { type Player, PlayerPart, playerPart } from "../game/Player.ts";
import { refuse } from "../game/Refusal.ts";
import { serve } from "../game/serve.ts";
import { deadline } from "../town/Calendar.ts";
import { SECOND } from "../town/time.ts";
import { serveGm } from "./gm.ts";

// The sandbox takes no money. A tester's command pays at once; an order counts as paid when the till would have said so.

declare module "../game/Player.ts" {
  interface Player {
    readonly orders: Orders;
  }
}

const GM_PAY = 14;
const AT_THE_TILL = 2 * SECOND;

export interface Payment {
  readonly goodsId: number;
  readonly count: number;
}

class Orders extends PlayerPart {
  readonly open = new Map<string, Payment>();
  placed = 0;
}
playerPart("orders", Orders);

const hooks: ((player: Player, payment: Payment) => void)[] = [];

/** This player has paid for that goods. When a hook refuses, nothing is sold, and no order is taken for it. */
export const onPaid = (hook: (player: Player, payment: Payment) => void): void => void hooks.push(hook);

export function pay(player: Player, payment: Payment): void {
  const { goodsId, count } = payment;
  const isSound = Number.isInteger(goodsId) && Number.isInteger(count) && count > 0;
  if (!isSound || hooks.length === 0) refuse(ErrorCode.paymentFailed);
  player.town.change(() => {
    for (const hook of hooks) hook(player, payment);
  });
}

function payAsTester(player: Player, [goodsId, count = 1, ...more]: readonly number[]): string | false {
  if (!goodsId || more.length > 0) return false;
  pay(player, { goodsId, count });
  return `商品${goodsId}已支付`;
}
serveGm(GM_PAY, payAsTester, { forEverybody: true });

const paid = deadline("order", (player, orderId: string) => {
  const payment = player.orders.open.get(orderId);
  player.orders.open.delete(orderId);
  if (payment) player.town.tryTo(() => pay(player, payment));
});

serve(shopCommands[3], (player, { shopGoodsId: goodsId, count }) => {
  player.town.journal.rehearse(() => pay(player, { goodsId, count }));
  const orderId = `${player.id}-${++player.orders.placed}`;
  player.orders.open.set(orderId, { goodsId, count });
  paid.set(player, player.clock.date() + AT_THE_TILL, orderId);
  return { orderId };
});
