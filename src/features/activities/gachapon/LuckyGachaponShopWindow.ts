/*
 * Sells the gachapon's packs in a list, with the sold-out ones moved back. A tap on a row goes
 * through a stock check to ShopModel; a successful purchase sends an event, and the window answers
 * it by sorting and filling the list anew. General shop updates lead to the same refill.
 */
import { BuyLimitEnum } from "../../../config/openEnums.ts";
import type { ShopGoods } from "../../../config/records/shop.ts";
import { inYuan } from "../../../game/common/goodsTexts.ts";
import {
  Button,
  GameEvent,
  Label,
  models,
  proxyOf,
  say,
  TipsManager,
  texts,
  UIController,
  VirtualList,
  vemo,
  viewOf,
} from "../../../game/kit.ts";
import { PackRow, packRowFields } from "../shared/PackRow.ts";
import { showRemainTime } from "./remainTime.ts";

/** So many places of the order a pack falls back when it is sold out. */
const SOLD_OUT_DROP = 100;

const hasLimit = ({ buyLimitType }: ShopGoods): boolean => buyLimitType !== BuyLimitEnum.NONE;
/**
 * Goods without a limit are never used up, whatever count ShopModel gives for them.
 */
const isUsedUp = (goods: ShopGoods): boolean => hasLimit(goods) && models.ShopModel.GetRemainCount(goods.id) <= 0;
/**
 * A sold-out pack of order 3 gets place 103, behind an available one of order 50 but still ahead
 * of one of order 200. Sold-out packs therefore all come last only while the orders lie less than
 * 100 apart.
 */
const placeOf = (goods: ShopGoods): number => goods.order + (isUsedUp(goods) ? SOLD_OUT_DROP : 0);

export class LuckyGachaponShopItem extends viewOf("LuckyGachaponShopItem", { ...packRowFields, btnLabel: Label }) {}

export class LuckyGachaponShopItemController extends PackRow<LuckyGachaponShopItem> {
  static override readonly View = LuckyGachaponShopItem;

  initData(goods: ShopGoods): void {
    const { titleLabel, limitLabel, btnLabel } = this.view;
    const remain = models.ShopModel.GetRemainCount(goods.id);
    this.showPack(goods, hasLimit(goods) && remain === 0);
    titleLabel.string = texts.get(goods.name);
    // For unlimited goods the label is hidden, so the counts written into it next don't matter.
    limitLabel.node.active = hasLimit(goods);
    limitLabel.string = say("限量:%s/%s", remain, goods.limitStatusCount);
    btnLabel.string = say("%s元", inYuan(goods.payPrice));
  }

  protected onBuyBtnHandler(goods: ShopGoods): void {
    // Asks for the stock again at the tap, since it may have changed after the row was drawn.
    if (isUsedUp(goods)) return TipsManager.toast(say("该商品已达购买上限"));
    models.ShopModel.buy(goods, () => vemo.message.dispatchEvent(GameEvent.LuckyGachaponShopBuySuccess));
  }
}

export class LuckyGachaponShopView extends viewOf("LuckyGachaponShopView", {
  maskBg: Button,
  remainTime: Label,
  closeBtn: Button,
  itemList: VirtualList,
}) {}

export class LuckyGachaponShopController extends UIController<LuckyGachaponShopView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("maskBg", "Close");
    this.tap("closeBtn", "Close");
    this.hear(GameEvent.LuckyGachaponShopBuySuccess, this.updateView);
    this.hear(GameEvent.ShopInfoUpdate, this.updateView);
    showRemainTime(this, this.view.remainTime);
    // The two events only report changes, so the first filling has to be made here.
    this.updateView();
  }

  private updateView(): void {
    // Sorts a copy, because sort works in place and would reorder the model's own list. Packs with
    // equal places keep their order.
    const packs = [...models.LuckyGachaponModel.packs].sort((a, b) => placeOf(a) - placeOf(b));
    this.fillList("itemList", packs, LuckyGachaponShopItemController, (row, goods) => row.initData(goods));
  }
}

export class ProxyLuckyGachaponShop extends proxyOf({
  view: LuckyGachaponShopView,
  controller: LuckyGachaponShopController,
  prefab: "uiprefab/LuckyGachaponShopView",
  close: "destroyRelease",
}) {}
