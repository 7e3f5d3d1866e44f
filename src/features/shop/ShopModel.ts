import { BuyLimitEnum } from "../../config/openEnums.ts";
import type { ShopGoods } from "../../config/records/shop.ts";
import { output } from "../../engine/base/console.ts";
import { PooledSpot } from "../../framework/mvc/PooledSpot.ts";
import { GameOptimize } from "../../framework/settings/Config.ts";
import { inYuan } from "../../game/common/goodsTexts.ts";
import {
  BaseModel,
  DataCache,
  FunctionOpenEnum as Feature,
  FunctionManager,
  GameEvent,
  models,
  type Node,
  type OnError,
  type OnOk,
  RedDef,
  registerModel,
  ServerService,
  setDot,
  texts,
  vemo,
} from "../../game/kit.ts";
import { ProtoCmdData } from "../../net/commands/names.ts";
import { ProtoService } from "../../net/commands/ProtoService.ts";
import { shopCommands } from "../../net/commands/shop.ts";
import type {
  ShopAdAccumDto,
  ShopBuyResult,
  ShopGoodsAddPush,
  ShopGoodsRecordResult,
  ShopInfoResult,
  ShopInterBuyPush,
  ShopInterBuyResult,
} from "../../net/messages/index.ts";
import { row } from "../../net/services/service.ts";
import { getLimitBuyOne, LOCAL_STORE_NO_PROMPT_KEY, type OnBought, Purchase } from "./Purchase.ts";
import { follows, meetsPreconditions } from "./preconditions.ts";
import { FREE_DAILY_GOODS, FREE_WEEKLY_GOODS, Shops } from "./shopIds.ts";

export const FREE = 900010022;
export const MONEY_SIGN = 900010036;

const shopInfo = row(shopCommands[1]).build;

const limitNames: { readonly [kind: number]: number } = {
  [BuyLimitEnum.DAILY]: 900020073,
  [BuyLimitEnum.WEEK]: 900020074,
  [BuyLimitEnum.MONTH]: 900020075,
  [BuyLimitEnum.FOREVER]: 900020076,
};

const SHOP_FUNCTIONS = [
  Feature.TIME_LIMIT_SHOP,
  Feature.GROCERY_SHOP,
  Feature.GIFT_BAG_SHOP,
  Feature.STAR_DIAMOND_SHOP,
];

const goodsOf = (goodsId: number): ShopGoods | undefined => DataCache.tables.TbShopGoods.get(goodsId);
const rowsOfShop = (shopId: number): ShopGoods[] =>
  DataCache.tables.TbShopGoods.getDataList().filter(({ belongShopId }) => belongShopId === shopId);

/**
 * What the player has bought in every shop, and `buy`, through which every window of the game buys. The server counts the
 * periods of the limits: no record is ever reset here.
 */
export class ShopModel extends BaseModel {
  readonly LOCAL_STORE_NO_PROMPT_KEY = LOCAL_STORE_NO_PROMPT_KEY;
  /** Whether first purchases bring their extra. */
  readonly isFirstCharge = true;
  /** By shop, then by goods. */
  readonly shopMap = new Map<number, Map<number, ShopGoodsRecordResult>>();
  shopAdAccumDto: ShopAdAccumDto | undefined;
  private payMoneySum = 0n;
  /** Who waits for a payment to be delivered, by goods; the last order stands last. */
  private readonly awaited = new Map<number, OnBought[]>();
  private readonly askedAbout = new Set<number>();
  /** The server has told of whole shops. */
  private isInformed = false;
  private hasSeenAdPage = false;
  private dailyRewardEff: PooledSpot | undefined;

  override Setup(arg: null): void {
    super.Setup(arg);
    this.setPayMoneySum();
  }

  override AddMessageListener(): void {
    this.RegisterMessageListener(GameEvent.FunctionOpenInit, () => this.shopInfoAllReq());
    this.RegisterMessageListener(GameEvent.FunctionOpenChanged, (_event, { id, isInit }) => {
      if (isInit && SHOP_FUNCTIONS.includes(id)) this.shopInfoAllReq();
    });
    // The periods of the limits end with a day. And who pays is often away in another app, where the connection breaks: then the
    // push of the delivery is lost.
    this.catchUpBy(() => this.shopInfoAllReq());
    // A level that was reached during a break opens shops after that request, and their pushes are lost.
    this.RegisterMessageListener(GameEvent.CaughtUp, () => {
      const isNew = (id: number): boolean => !this.askedAbout.has(id);
      if (this.getOpenShopIds().some(isNew)) this.askSoon("Opened", () => this.shopInfoAllReq());
    });
  }

  override AddNetListener(): void {
    const { CMD_21_1, CMD_21_2, CMD_21_3, CMD_21_4, CMD_21_5, CMD_21_50, CMD_21_51 } = ProtoCmdData;
    for (const request of [CMD_21_1, CMD_21_2, CMD_21_3, CMD_21_4, CMD_21_5])
      this.RegisterNetListener<unknown>(request);
    this.RegisterNetListener(CMD_21_50, this.shopInterBuyPush);
    this.RegisterNetListener(CMD_21_51, this.shopGoodsAddPushRet);
  }

  // Buying

  /**
   * Buys with a currency, an ad or money, as the row says. `onBought` is called at most once, when the queries already tell
   * of the purchase; never for one that is refused or given up. What must follow however the goods was bought, also by a
   * payment from before a restart, hears `ShopGoodsBought`; what shows goods hears `ShopInfoUpdate`.
   */
  buy(goods: ShopGoods, onBought?: OnBought): void {
    new Purchase(this, goods, onBought).begin();
  }

  /** Money is on its way for this goods. Whatever else is bought meanwhile, only its own delivery ends the wait. */
  awaitDelivery(goodsId: number, onBought: OnBought = () => {}): void {
    this.awaited.set(goodsId, [...(this.awaited.get(goodsId) ?? []), onBought]);
  }

  /** Ends the wait for the last order of this goods, which is refused or served. One that was given up may lie below it. */
  endWait(goodsId: number): OnBought | undefined {
    const callbacks = this.awaited.get(goodsId) ?? [];
    const onBought = callbacks.pop();
    if (callbacks.length === 0) this.awaited.delete(goodsId);
    return onBought;
  }

  /** One unit that was paid with money has arrived. */
  private deliver(goodsId: number): void {
    this.endWait(goodsId)?.();
    vemo.message.dispatchEvent(GameEvent.ShopGoodsBought, goodsId);
  }

  // One goods

  getbuyCount(goodsId: number): number {
    return this.recordOf(goodsId)?.buyCount ?? 0;
  }
  /** How often it was paid with money. */
  getPayCount(goodsId: number): number {
    return this.recordOf(goodsId)?.payCount ?? 0;
  }

  /** 0 for a goods without a limit too. */
  GetRemainCount(goodsId: number): number {
    const goods = goodsOf(goodsId);
    return !goods || goods.buyLimitType === BuyLimitEnum.NONE ? 0 : goods.limitStatusCount - this.getbuyCount(goodsId);
  }

  checkSellOut(goodsId: number): boolean {
    const goods = goodsOf(goodsId);
    if (!goods || goods.buyLimitType === BuyLimitEnum.NONE || goods.limitStatusCount === 0) return false;
    return this.getbuyCount(goodsId) >= goods.limitStatusCount;
  }

  /** Whether its preconditions hold. */
  checkShopGoodsOpen(goods: ShopGoods | undefined): boolean {
    return goods !== undefined && meetsPreconditions(goods);
  }

  /** Whether a list shows it. One that is still locked is shown, unless its row says otherwise. */
  checkShopGoods(goods: ShopGoods | undefined): boolean {
    if (!goods) return false;
    const shop = DataCache.tables.TbShop.get(goods.belongShopId);
    if (shop && !FunctionManager.instance.IsOpen(shop.functionOpen)) return false;
    return !this.checkSellOut(goods.id) && (!goods.ifHide || meetsPreconditions(goods));
  }

  /** The goods that has taken the place of this one, which is sold out. */
  getShopGoodsWhenBuySuccess({ id }: ShopGoods): ShopGoods | undefined {
    return DataCache.tables.TbShopGoods.getDataList().find((next) => follows(next, id) && this.checkShopGoods(next));
  }

  getLimitBuyOne(goodsId: number): boolean {
    return getLimitBuyOne(goodsId);
  }
  getGoodPrice(goods: ShopGoods): number {
    return goods.payPrice;
  }
  getGoodPriceStr({ payPrice }: ShopGoods): string {
    return payPrice === 0 ? texts.get(FREE) : `${texts.get(MONEY_SIGN)}${inYuan(payPrice)}`;
  }
  getLimitName(buyLimitType: BuyLimitEnum): string {
    const name = limitNames[buyLimitType];
    return name ? texts.get(name) : "";
  }

  // Shops

  /** What is on sale, in the table's order; when `filtered`, only what a list shows. */
  getGoodsByShopId(shopId: number, filtered = true): ShopGoods[] {
    return rowsOfShop(shopId).filter((goods) => goods.ifSale && (!filtered || this.checkShopGoods(goods)));
  }
  getGoodsByShopIds(shopIds: readonly number[]): ShopGoods[][] {
    return shopIds.map((shopId) => this.getGoodsByShopId(shopId));
  }

  /** On sale or not; those first of which most are left. */
  GetShopGoodsIdList(shopId: number, onlyOpen = false): number[] {
    const rows = rowsOfShop(shopId).filter((goods) => !onlyOpen || meetsPreconditions(goods));
    return this.mostLeftFirst(rows).map(({ id }) => id);
  }
  mostLeftFirst(goods: readonly ShopGoods[]): ShopGoods[] {
    return [...goods].sort((a, b) => this.GetRemainCount(b.id) - this.GetRemainCount(a.id));
  }

  /** The id of the gift that such a shop still has for today. */
  GetShopDailyReward(shopId: number): number | undefined {
    return this.getGoodsByShopId(shopId)[0]?.id;
  }

  getOpenShopIds(): number[] {
    const { TbShop, TbFunctionOpen } = DataCache.tables;
    return TbShop.getDataList()
      .filter(({ functionOpen: id }) => TbFunctionOpen.get(id) && FunctionManager.instance.checkFunctionOpen(id))
      .map(({ id }) => id);
  }

  /** All the money that the player has ever paid, in fen. */
  getPayMoneySum(): bigint {
    return this.payMoneySum;
  }
  setPayMoneySum(fen = 0n): void {
    this.payMoneySum = fen;
    vemo.message.dispatchEvent(GameEvent.ShopPayMoneyUpdate);
  }

  // Requests

  shopInfoAllReq(onOk?: OnOk<ShopInfoResult>): void {
    this.shopInfoReq(this.getOpenShopIds(), onOk);
  }
  /** What was bought is known since the login, so nobody waits for the answer. */
  shopInfoReq(shopIds: readonly number[], onOk?: OnOk<ShopInfoResult>): void {
    for (const id of shopIds) this.askedAbout.add(id);
    const apply = (info: ShopInfoResult): void => {
      this.shopInfoRet(info);
      onOk?.(info);
    };
    ServerService.reqQuietly(shopInfo({ values: [...shopIds] }), apply);
  }
  shopBuyReq(shopGoodsId: number, count: number, onOk?: OnOk<ShopBuyResult>, onErr?: OnError): void {
    ProtoService.C2S_21_2({ shopGoodsId, count }, onOk, onErr);
  }
  shopOrderReq(shopGoodsId: number, count: number, onOk?: OnOk<ShopInterBuyResult>, onErr?: OnError): void {
    ProtoService.C2S_21_3({ shopGoodsId, count }, onOk, onErr);
  }
  C2SShopAdAccumInfo(onDone?: () => void): void {
    ProtoService.C2S_21_4(this.keepingAdAccum(onDone));
  }
  /** Claims the step's reward. The answer holds the next step. */
  C2SGetShopAdAccum(onDone?: () => void): void {
    ProtoService.C2S_21_5(this.keepingAdAccum(onDone));
  }

  // Answers and pushes

  shopInfoRet({ shopElementMap = new Map(), shopPayMoneySumDaily }: ShopInfoResult): void {
    const delivered: number[] = [];
    for (const [shopId, { goodsRecordMap }] of shopElementMap) {
      if (!goodsRecordMap?.size) continue;
      const records = [...goodsRecordMap.values()].filter(({ shopGoodsId = 0 }) => knownGoods(shopGoodsId));
      for (const record of records) delivered.push(...this.unheardDeliveries(record));
      this.shopMap.set(shopId, new Map(records.map((record) => [record.shopGoodsId ?? 0, record])));
    }
    for (const goodsId of delivered) this.deliver(goodsId);
    if (shopPayMoneySumDaily !== undefined) models.AncientGiftModel.setShopPayMoneySumDaily(shopPayMoneySumDaily);
    this.isInformed = true;
    this.CheckRed();
    vemo.message.dispatchEvent(GameEvent.ShopInfoUpdate, [...shopElementMap.keys()]);
  }

  /** The goods, as often as it was paid for since its last record. One without a record tells nothing, unless it is awaited. */
  private unheardDeliveries({ shopGoodsId = 0, payCount = 0 }: ShopGoodsRecordResult): number[] {
    const isKnown = this.recordOf(shopGoodsId) !== undefined || this.awaited.has(shopGoodsId);
    const unheard = isKnown ? payCount - this.getPayCount(shopGoodsId) : 0;
    return Array<number>(Math.max(0, unheard)).fill(shopGoodsId);
  }

  /** A payment has arrived: one that is awaited, or one from before a restart. */
  shopInterBuyPush({ shopBuyResult, payMoneySum = 0n }: ShopInterBuyPush): void {
    if (!shopBuyResult) return;
    const { goodsRecordResult: record } = shopBuyResult;
    const goods = record && this.changeData_GoodsRecord(record.shopGoodsId ?? 0, record);
    if (goods) this.deliver(goods.id);
    const paid = Number(payMoneySum - this.payMoneySum);
    models.ChickPrivilegeModel.paySumUpdate(paid);
    models.AncientGiftModel.payMoneySumDailyUpdate(paid);
    this.setPayMoneySum(payMoneySum);
    if (goods) this.tellOfShop(goods);
  }

  /** Not before the first answer, from which many conclude what was never bought. */
  tellOfShop({ belongShopId }: ShopGoods): void {
    if (this.isInformed) vemo.message.dispatchEvent(GameEvent.ShopInfoUpdate, [belongShopId]);
  }

  shopGoodsAddPushRet({ recordResul = [] }: ShopGoodsAddPush): void {
    for (const record of recordResul) {
      const goods = knownGoods(record.shopGoodsId ?? 0);
      if (goods) this.shopMap.get(goods.belongShopId)?.set(goods.id, record);
    }
    vemo.message.dispatchEvent(GameEvent.ShopGoodsAddPush);
  }

  /** The row of the goods; none if the tables don't know it. */
  changeData_GoodsRecord(goodsId: number, record: ShopGoodsRecordResult): ShopGoods | undefined {
    const goods = knownGoods(goodsId);
    if (!goods) return undefined;
    const records = this.shopMap.get(goods.belongShopId) ?? new Map();
    this.shopMap.set(goods.belongShopId, records.set(goodsId, record));
    return goods;
  }

  // Dots and the shine of the daily gifts

  CheckRed(): void {
    const hasGift = (shopId: number): boolean => this.GetShopDailyReward(shopId) !== undefined;
    const sellsTimeLimited = FunctionManager.instance.IsOpen(Feature.TIME_LIMIT_SHOP);
    setDot(RedDef.Shop_Star_Daily_Free, hasGift(Shops.starsDailyGift));
    setDot(RedDef.Shop_LimitTime_Day_Free, sellsTimeLimited && !this.checkSellOut(FREE_DAILY_GOODS));
    setDot(RedDef.Shop_LimitTime_Week_Free, sellsTimeLimited && !this.checkSellOut(FREE_WEEKLY_GOODS));
    setDot(RedDef.Shop_Gift_Daily_Free, hasGift(Shops.giftsDailyGift));
    setDot(RedDef.Shop_Groceries_Daily_Free, hasGift(Shops.groceriesDailyGift));
    this.checkAdRed();
  }

  SetShopAdShow(): void {
    this.hasSeenAdPage = true;
    this.checkAdRed();
  }

  /** All pages share one shine. One that is still loading for a page that was left goes straight back to its pool. */
  addDailyRewardEff(parent: Node): void {
    this.removeDailyRewardEff();
    if (!GameOptimize.DYN_USE_UIEFFECT) return;
    this.dailyRewardEff = new PooledSpot(parent);
    this.dailyRewardEff.showEffect("effect/ui_eff_mainactive", {
      onShown: (shine) => {
        shine.siblingIndex = 0;
      },
    });
  }
  removeDailyRewardEff(): void {
    this.dailyRewardEff?.clear();
    this.dailyRewardEff = undefined;
  }

  private checkAdRed(): void {
    setDot(RedDef.Shop_Ad_Tab, !this.hasSeenAdPage && this.getGoodsByShopId(Shops.ads).length > 0);
  }

  private recordOf(goodsId: number): ShopGoodsRecordResult | undefined {
    const goods = goodsOf(goodsId);
    return goods && this.shopMap.get(goods.belongShopId)?.get(goodsId);
  }

  private keepingAdAccum(onDone: (() => void) | undefined): (accum: ShopAdAccumDto) => void {
    return (accum) => {
      this.shopAdAccumDto = accum;
      onDone?.();
    };
  }
}

/** The row of a goods that the server names. Its tables may be newer than the client's. */
function knownGoods(goodsId: number): ShopGoods | undefined {
  const goods = goodsOf(goodsId);
  if (!goods) output.warn(`The server tells of goods ${goodsId}, which the tables don't have`);
  return goods;
}

registerModel(ShopModel);

declare module "../../framework/models/ModelManager.ts" {
  interface Models {
    ShopModel: ShopModel;
  }
}
declare module "../../framework/events/MessageManager.ts" {
  interface EventData {
    /** The shops of which the server has told, whole or by a purchase. */
    [GameEvent.ShopInfoUpdate]: readonly number[];
    /** The goods, whoever has bought it, when its record already tells of it. */
    [GameEvent.ShopGoodsBought]: number;
  }
}
