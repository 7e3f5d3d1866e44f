/*
 * Carries one goods from the tap to the server's request. The row's buyEnum picks the way: an ad,
 * the count picker and a payment in star diamonds lead to payCurrency, real money to payMoney.
 * With payCurrency the answer itself brings the record; with payMoney the callback waits in the
 * shop until a push reports the delivery. In both cases the shop stores the record before the
 * buyer is called.
 */
import { SdkManager } from "../../boot/sdk/SdkManager.ts";
import { BuyEnum, BuyLimitEnum } from "../../config/openEnums.ts";
import type { ShopGoods } from "../../config/records/shop.ts";
import { skipToday } from "../../framework/dialogs/notAgainToday.ts";
import { ProxyTips3 } from "../../framework/dialogs/Tips3.ts";
import type { TipsDialogData } from "../../framework/dialogs/TipsDialogData.ts";
import { currencyPrice, inYuan } from "../../game/common/goodsTexts.ts";
import { ProxyUseProp2, type UseProp2Data } from "../../game/common/pickers/UseProp2Window.ts";
import { GmCommandId } from "../../game/gm/GmModel.ts";
import {
  Color,
  DataCache,
  GameEvent,
  GeneralItemId,
  LayerType,
  models,
  PlayerHelper,
  TipsManager,
  texts,
  vemo,
} from "../../game/kit.ts";
import { loginType, NetConfig } from "../../net/login/NetConfig.ts";
import type { BoolValue, ShopBuyResult, ShopInterBuyResult } from "../../net/messages/index.ts";
import { lacksVipLevel } from "./preconditions.ts";
import type { ShopModel } from "./ShopModel.ts";

/** Gets the server's answer, unless the goods was paid with money. */
export type OnBought = (answer?: ShopBuyResult) => void;

export const VIP_TOO_LOW = 900006107;
export const LOCAL_STORE_NO_PROMPT_KEY = "ShopModel.StarInterBuy.noPrompt";

const StarText = { notAgain: 900003017, question: 900003018, stars: 900003019, money: 900003020 } as const;
const PriceColor = { affordable: Color.hex("#91654F"), tooHigh: Color.hex("#FF0000") };
const MOST_OF_UNLIMITED = 10_000;
/** The park's boosts for the mine and the farm. */
const SOLD_SINGLY = [2031013, 2031014];

export const getLimitBuyOne = (goodsId: number): boolean => SOLD_SINGLY.includes(goodsId);

/** One goods on its way from the player's tap to the request: whatever has to be asked, watched or paid before. */
export class Purchase {
  constructor(
    private readonly shop: ShopModel,
    private readonly goods: ShopGoods,
    private readonly onBought: OnBought | undefined,
  ) {}

  /** Of the preconditions only the VIP level is checked here: each window decides what it offers. */
  begin(): void {
    const { goods } = this;
    // The order of the branches matters: the star diamond offer and the single sale are special
    // cases of the branch after them and would be swallowed by it. A row with some other buyEnum
    // does nothing.
    if (lacksVipLevel(goods)) TipsManager.toastText(VIP_TOO_LOW);
    else if (goods.buyEnum === BuyEnum.ADVERT) this.earnByAd();
    else if (goods.buyEnum === BuyEnum.INTER_BUY && goods.ifStarInterBuy) this.offerStarDiamonds();
    else if (goods.buyEnum === BuyEnum.INTER_BUY) this.payMoney();
    else if (goods.buyEnum === BuyEnum.ITEM && this.isSoldSingly) this.payCurrency();
    else if (goods.buyEnum === BuyEnum.ITEM) this.askHowMany();
  }

  /**
   * The limit here is the row's own, not what is left of it. Goods with a limit of 5 and 4 bought
   * still open the picker, with a maximum of 1.
   */
  private get isSoldSingly(): boolean {
    return (
      currencyPrice(this.goods).itemCount === 0 || this.goods.limitStatusCount === 1 || getLimitBuyOne(this.goods.id)
    );
  }

  private payCurrency(count = 1): void {
    const { shop, goods } = this;
    // The price is that of the whole count. Whoever can't pay it ends here, without a request.
    if (!PlayerHelper.canPay(currencyPrice(goods, count), true)) return;
    shop.shopBuyReq(goods.id, count, (answer) => {
      const record = answer.goodsRecordResult;
      // Stores the record before anyone is told, so a callback that asks for the remaining count
      // already gets the new one. An answer without a record, or for goods the tables don't know,
      // ends here without a callback.
      if (!record || !shop.changeData_GoodsRecord(record.shopGoodsId ?? 0, record)) return;
      this.onBought?.(answer);
      vemo.message.dispatchEvent(GameEvent.ShopGoodsBought, goods.id);
      shop.CheckRed();
      shop.tellOfShop(goods);
    });
  }

  /** The goods comes with a push, whenever the till has told the server. */
  private payMoney(): void {
    const { shop, goods } = this;
    // Takes back the wait that this method registers at its end; otherwise a later delivery of the
    // same goods would call a buyer whose order was refused.
    const onRefused = (): void => void shop.endWait(goods.id);
    const onOrder = ({ orderId }: ShopInterBuyResult): void => {
      // An answer with a missing or empty order id counts as a refusal, and the till isn't opened.
      if (!orderId) return onRefused();
      vemo.log.logModel2(orderId, "内购生成订单");
      // payPrice goes to the till as the row has it, in fen: 648 stands for ￥6.48.
      SdkManager.instance.onCharge(orderId, String(goods.id), texts.get(goods.name), goods.payPrice);
    };
    // A true value means that the command was accepted, so the wait stays until the delivery is
    // pushed.
    const onTestOrder = ({ value: isTaken }: BoolValue): void => (isTaken ? undefined : onRefused());
    const isTest = NetConfig.instance.login_type === loginType.TEST;
    if (isTest) models.GmModel.onGmReq(GmCommandId.PAY, `${goods.id} 1`, onTestOrder, onRefused);
    else shop.shopOrderReq(goods.id, 1, onOrder, onRefused);
    // Registered as soon as the request is out, without waiting for its answer, so that a refusal
    // finds something to end and a push finds whom to call.
    shop.awaitDelivery(goods.id, this.onBought);
  }

  /** An ad that was closed early leads to the request too: the server judges. */
  private earnByAd(): void {
    const { adId } = this.goods;
    // With a count above zero the request goes out at once and no ad is loaded. Otherwise the ad's
    // row is needed, and without one nothing happens.
    if (models.AdModel.getAdCount(adId) > 0) return this.payCurrency();
    const ad = DataCache.tables.TbAdProfit.get(adId);
    if (ad) models.AdModel.doAdLoadReq(ad.id, ad.descId, () => this.payCurrency());
  }

  /** A star diamond is worth a yuan. The dialog's other button pays with money; only a tap beside it buys nothing. */
  private offerStarDiamonds(): void {
    const itemId = GeneralItemId.STAR_DIAMOND;
    // payPrice is in fen, so 600 asks for 6 star diamonds.
    const itemCount = inYuan(this.goods.payPrice);
    const question: TipsDialogData = {
      itemId,
      itemCount,
      todayNoPromptKey: LOCAL_STORE_NO_PROMPT_KEY,
      noPromptText: texts.get(StarText.notAgain),
      contentText: texts.fill(StarText.question, itemId, itemCount),
      sureBtnText: texts.get(StarText.stars),
      cancelBtnText: texts.get(StarText.money),
      sureCallBack: (notAgain) => {
        // Noted before the payment, so the choice holds even if the player turns out to have too
        // few star diamonds. The money button doesn't note it.
        if (notAgain) skipToday(LOCAL_STORE_NO_PROMPT_KEY);
        this.payCurrency();
      },
      cancelCallBack: () => this.payMoney(),
      closeCallBack: () => {},
    };
    ProxyTips3.Open(question, (dialog) => dialog.onSetData(question), null, LayerType.PopUp);
  }

  private askHowMany(): void {
    const { id, items, money, buyLimitType } = this.goods;
    // Goods without items fall back to id 0 and count 1. The maximum is what the limit leaves, so
    // 20 with 1 bought gives 19. Unlimited goods need the constant instead, since GetRemainCount
    // returns 0 for them and the range would be empty.
    const picker: UseProp2Data = {
      itemId: items[0]?.itemId ?? 0,
      count: items[0]?.itemCount ?? 1,
      money,
      nMin: 1,
      nMax: buyLimitType === BuyLimitEnum.NONE ? MOST_OF_UNLIMITED : this.shop.GetRemainCount(id),
      showBtn10: true,
      // Prices the whole count anew at each change. The red is just a hint: payCurrency checks
      // again when the player confirms.
      changeCountCallBack: (count, priceLabel) => {
        const price = currencyPrice(this.goods, count);
        priceLabel.string = String(price.itemCount);
        priceLabel.color = PlayerHelper.canPay(price) ? PriceColor.affordable : PriceColor.tooHigh;
      },
      suerCallBack: (count) => this.payCurrency(count),
    };
    ProxyUseProp2.Open((window) => window.onData(picker));
  }
}
