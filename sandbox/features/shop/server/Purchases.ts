import { BuyLimitEnum } from "../../../../src/config/openEnums.ts";
import { shopCommands } from "../../../../src/net/commands/shop.ts";
import { every, findRow, inform, PlayerPart, playerPart, push, serve, type TableRow } from "../../../server/index.ts";

declare module "../../../server/game/Player.ts" {
  interface Player {
    readonly shop: Purchases;
  }
}

export type Goods = TableRow<"ShopGoods">;

interface GoodsRecord {
  readonly shopGoodsId: number;
  /** In the limit's present period. */
  buyCount: number;
  payCount: number;
  /** For an offer with a deadline of the player's own. */
  linkBuyExpireTime?: bigint;
}

/** What a player has bought, and the money that he has paid, in fen. */
class Purchases extends PlayerPart {
  records = new Map<number, GoodsRecord>();
  paid = 0;
  paidToday = 0;

  recordOf(shopGoodsId: number): GoodsRecord {
    const record = this.records.get(shopGoodsId) ?? { shopGoodsId, buyCount: 0, payCount: 0 };
    this.records.set(shopGoodsId, record);
    return record;
  }

  left({ id, buyLimitType, limitStatusCount }: Goods): number {
    if (buyLimitType === BuyLimitEnum.NONE || limitStatusCount === 0) return Number.POSITIVE_INFINITY;
    return limitStatusCount - (this.records.get(id)?.buyCount ?? 0);
  }

  /** Begins a new period for these goods. Their records stay: a shop without any leaves the client's old counts standing. */
  renew(which: (goods: Goods) => boolean): void {
    for (const record of this.recordsOf(which)) record.buyCount = 0;
  }

  /** The player has got in another way what he can own only once: it is no longer for sale. */
  withdraw(goodsId: number): void {
    if (!findRow("ShopGoods", goodsId)) return;
    const record = this.recordOf(goodsId);
    if (record.buyCount > 0) return;
    record.buyCount = 1;
    push(this.player, shopCommands[51], { recordResul: [{ ...record }] });
  }

  recordsOf(which: (goods: Goods) => boolean): GoodsRecord[] {
    return [...this.records.values()].filter(({ shopGoodsId }) => {
      const goods = findRow("ShopGoods", shopGoodsId);
      return goods !== undefined && which(goods);
    });
  }
}
playerPart("shop", Purchases);

const periods = [
  ["day", BuyLimitEnum.DAILY],
  ["week", BuyLimitEnum.WEEK],
  ["month", BuyLimitEnum.MONTH],
] as const;
for (const [period, limit] of periods) {
  every(period, ({ shop }) => shop.renew(({ buyLimitType }) => buyLimitType === limit));
}
every("day", ({ shop }) => {
  shop.paidToday = 0;
});

inform(({ shop }) => ({ payMoneySum: BigInt(shop.paid) }));

serve(shopCommands[1], ({ shop }, { values: shopIds }) => {
  const elementOf = (shopId: number) => {
    const records = shop.recordsOf(({ belongShopId }) => belongShopId === shopId);
    return { goodsRecordMap: new Map(records.map((record) => [record.shopGoodsId, record])) };
  };
  return {
    shopElementMap: new Map(shopIds.map((shopId) => [shopId, elementOf(shopId)])),
    shopPayMoneySumDaily: BigInt(shop.paidToday),
  };
});
