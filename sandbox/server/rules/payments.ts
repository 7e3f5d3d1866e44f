import { shopCommands } from "../../../src/net/commands/shop.ts";
import { ErrorCode } from "../game/errorCodes.ts";
import { type Player, PlayerPart, playerPart } from "../game/Player.ts";
import { refuse } from "../game/Refusal.ts";
import { serve } from "../game/serve.ts";
import { deadline } from "../town/Calendar.ts";
import { SECOND } from "../town/time.ts";
import { serveGm } from "./gm.ts";

// The sandbox takes no money. An order, or a tester's command in its place, counts as paid when the till would have said so.

declare module "../game/Player.ts" {
  interface Player {
    readonly orders: Orders;
  }
}

const GM_PAY = 14;
/** From the order to the delivery. */
export const AT_THE_TILL = 2 * SECOND;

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

const paid = deadline("order", (player, orderId: string) => {
  const payment = player.orders.open.get(orderId);
  player.orders.open.delete(orderId);
  if (payment) player.town.tryTo(() => pay(player, payment));
});

/** What is on its way already counts as sold: the last one of a goods is paid only once. */
function order(player: Player, payment: Payment): string {
  const { town, orders } = player;
  town.journal.rehearse(() => {
    for (const earlier of orders.open.values()) town.tryTo(() => pay(player, earlier));
    pay(player, payment);
  });
  const orderId = `${player.id}-${++orders.placed}`;
  orders.open.set(orderId, payment);
  paid.set(player, player.clock.date() + AT_THE_TILL, orderId);
  return orderId;
}

function orderAsTester(player: Player, [goodsId, count = 1, ...more]: readonly number[]): string | false {
  if (!goodsId || more.length > 0) return false;
  order(player, { goodsId, count });
  return `商品${goodsId}支付中`;
}
serveGm(GM_PAY, orderAsTester, { forEverybody: true });

serve(shopCommands[3], (player, { shopGoodsId: goodsId, count }) => ({ orderId: order(player, { goodsId, count }) }));
