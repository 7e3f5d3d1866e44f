/** The one rule of sale. However a goods is paid, it passes the same checks and is delivered in the same way. */
import { ShopEnum } from "../../../../src/config/enums.ts";
import { BuyEnum, BuyLimitEnum, ItemPreConditionEnum as Kind } from "../../../../src/config/openEnums.ts";
import { shopCommands } from "../../../../src/net/commands/shop.ts";
import type { ShopGoodsRecordResult } from "../../../../src/net/messages/shop.ts";
import { serversAt } from "../../../server/game/servers.ts";
import {
  Deed,
  daysBetween,
  did,
  ErrorCode,
  grant,
  item,
  onPaid,
  type Player,
  push,
  Reason,
  refuse,
  rowOf,
  rowsOf,
  serve,
  take,
  times,
} from "../../../server/index.ts";
import type { Goods } from "./Purchases.ts";

export interface Sale {
  readonly goods: Goods;
  readonly count: number;
  /** The money that was paid for it, in fen; 0 for currencies and ads. */
  readonly paid: number;
}

const hooks: ((player: Player, sale: Sale) => void)[] = [];

/** Hears every sale, when it is recorded and before the client learns of it. When a hook refuses, nothing is sold. */
export const onSold = (hook: (player: Player, sale: Sale) => void): void => void hooks.push(hook);

type Precondition = readonly [isMet: (player: Player, param: string, goods: Goods) => boolean, refusal: number];
const preconditions = new Map<Kind, Precondition>();

/** Says when a kind of precondition holds. A kind that nobody has entered always does. */
export function precondition(kind: Kind, isMet: Precondition[0], refusal: number = ErrorCode.locked): void {
  if (preconditions.has(kind)) throw new Error(`The precondition ${Kind[kind]} is entered twice`);
  preconditions.set(kind, [isMet, refusal]);
}

precondition(Kind.PLAYER_LEVEL, ({ role }, level) => role.level >= Number(level), ErrorCode.levelTooLow);
precondition(Kind.VIP_LEVEL, ({ vip }, level) => vip.level >= Number(level), ErrorCode.vipTooLow);
precondition(Kind.HOME_LEVEL, () => false);
precondition(Kind.GOODS_SELL_OUT, ({ shop }, goodsId) => shop.left(rowOf("ShopGoods", Number(goodsId))) <= 0);
precondition(Kind.MAIN_HOOK_ID, ({ idle }, tollgateId) => idle.tollgateId >= Number(tollgateId));
// The ancient gifts ask for what was paid today.
precondition(
  Kind.PAY_MONEY_SUM,
  ({ shop }, fen, { belongShopId }) => (belongShopId === ShopEnum.SHOP_805 ? shop.paidToday : shop.paid) >= Number(fen),
);
precondition(Kind.SERVER_OPEN_DAY_GE, (player, day) => serverDayOf(player) >= Number(day));

/** 1 on the day on which the player's server opened. */
export function serverDayOf({ town, role, clock }: Player): number {
  const opened = serversAt(town.founded).find(({ id }) => id === role.serverId)?.openTime ?? town.founded;
  return daysBetween(opened, clock.date()) + 1;
}

/** The row of a goods of which this player may have so many now. */
function offered(player: Player, goodsId: number, count: number): Goods {
  const goods = rowOf("ShopGoods", goodsId);
  if (!goods.ifSale || !(count > 0)) refuse(ErrorCode.failed);
  for (const { conditionEnum, param } of goods.preCondition) {
    const [isMet, refusal = ErrorCode.locked] = preconditions.get(conditionEnum) ?? [];
    if (isMet && !isMet(player, param, goods)) refuse(refusal);
  }
  if (count > player.shop.left(goods)) refuse(ErrorCode.soldOut);
  return goods;
}

function deliver(player: Player, sale: Sale): ShopGoodsRecordResult {
  const { goods, count, paid } = sale;
  const record = player.shop.recordOf(goods.id);
  const extra = paid > 0 && record.payCount === 0 ? goods.firstPayGiveItem : [];
  record.buyCount += count;
  if (paid > 0) {
    record.payCount += count;
    player.shop.paid += paid;
    player.shop.paidToday += paid;
    player.vip.gain(goods.vipExp * count);
  }
  const items = [...times(goods.items, count), ...extra];
  if (items.length > 0) grant(player, items, paid > 0 ? Reason.BUY_CALLBACK_SHOP : Reason.BUY_SHOP);
  did(player, Deed.SHOP_BUY, count, goods.belongShopId);
  for (const hook of hooks) hook(player, sale);
  if (goods.buyLimitType !== BuyLimitEnum.NONE && player.shop.left(goods) <= 0) openFollowUps(player, goods);
  return { ...record };
}

function openFollowUps(player: Player, { id }: Goods): void {
  const recordResul = rowsOf("ShopGoods")
    .filter(({ preCondition: [first] }) => first?.conditionEnum === Kind.GOODS_SELL_OUT && Number(first.param) === id)
    .map((next) => ({ ...player.shop.recordOf(next.id) }));
  if (recordResul.length > 0) push(player, shopCommands[51], { recordResul });
}

serve(shopCommands[2], (player, { shopGoodsId, count }) => {
  const goods = offered(player, shopGoodsId, count);
  if (goods.buyEnum === BuyEnum.INTER_BUY && !goods.ifStarInterBuy) refuse(ErrorCode.paymentFailed);
  if (goods.buyEnum === BuyEnum.ADVERT && !player.ads.slots.get(goods.adId)?.count) refuse(ErrorCode.notClaimable);
  const price = Number(goods.buyNeedCount);
  if (price > 0) take(player, times([item(goods.money, price)], count), Reason.BUY_SHOP);
  return { goodsRecordResult: deliver(player, { goods, count, paid: 0 }) };
});

onPaid((player, { goodsId, count }) => {
  const goods = offered(player, goodsId, count);
  if (goods.buyEnum !== BuyEnum.INTER_BUY) refuse(ErrorCode.paymentFailed);
  const goodsRecordResult = deliver(player, { goods, count, paid: goods.payPrice * count });
  push(player, shopCommands[50], { shopBuyResult: { goodsRecordResult }, payMoneySum: BigInt(player.shop.paid) });
});
