/*
 * Lists the goods of the treasury's shop, each with its contents, limit and price. `UpdateView`
 * takes the sorted list from the model and fills a row for each goods. A tap on a row's button
 * goes back to the model, whose event after the purchase redraws the list, with sold-out goods at
 * the end.
 */
import { BuyEnum } from "../../../config/openEnums.ts";
import type { ShopGoods } from "../../../config/records/shop.ts";
import { currencyPrice } from "../../../game/common/goodsTexts.ts";
import {
  DataCache,
  GameEvent,
  Label,
  models,
  proxyOf,
  Sprite,
  texts,
  UIController,
  VirtualList,
  viewOf,
} from "../../../game/kit.ts";
import { PackRow, packRowFields } from "../shared/PackRow.ts";

/**
 * A text with two blanks: the number bought, then the limit.
 */
const BOUGHT = 900025600;

export class AncientTreasureGiftItem extends viewOf("AncientTreasureGiftItem", {
  ...packRowFields,
  enter1Icon: Sprite,
  enter1Label: Label,
}) {}

export class AncientTreasureGiftItemController extends PackRow<AncientTreasureGiftItem> {
  static override readonly View = AncientTreasureGiftItem;

  updateItems(goods: ShopGoods): void {
    const { titleLabel, limitLabel, enter1Icon, enter1Label } = this.view;
    const { id, name, buyEnum, limitStatusCount: limit } = goods;
    const shop = models.ShopModel;
    const isForItem = buyEnum === BuyEnum.ITEM;
    const price = currencyPrice(goods);
    // Also hands the goods to the base class, whose buy button does nothing until it has them.
    this.showPack(goods, models.AncientTreasureGiftModel.isSoldOut(goods));
    titleLabel.string = texts.get(name);
    // A limit of 0 means none, so the label stays empty; with a limit of 5 and 2 bought, 2 and 5
    // are filled in.
    limitLabel.string = limit > 0 ? texts.fill(BOUGHT, shop.getbuyCount(id), limit) : "";
    enter1Icon.node.active = isForItem;
    this.setPicture("enter1Icon", isForItem && DataCache.tables.TbGeneralItem.get(price.itemId)?.icon);
    // Goods paid for with an item show the amount beside its icon, those for real money their
    // price text, and other kinds nothing.
    if (isForItem) enter1Label.string = String(price.itemCount);
    else enter1Label.string = buyEnum === BuyEnum.INTER_BUY ? shop.getGoodPriceStr(goods) : "";
  }

  protected onBuyBtnHandler(goods: ShopGoods): void {
    models.AncientTreasureGiftModel.buy(goods);
  }
}

export class AncientTreasureGiftView extends viewOf("AncientTreasureGiftView", { itemList: VirtualList }) {}

export class AncientTreasureGiftController extends UIController<AncientTreasureGiftView> {
  static override readonly View = AncientTreasureGiftView;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.hear(GameEvent.AncientTreasureSupplyChange, this.UpdateView);
    this.hear(GameEvent.ShopInfoUpdate, this.UpdateView);
  }

  /**
   * Opening the page doesn't call this; whoever opens it must, as the treasury's window does on
   * selecting the tab.
   */
  UpdateView(): void {
    const { shopGoodsList } = models.AncientTreasureGiftModel;
    this.fillList("itemList", shopGoodsList, AncientTreasureGiftItemController, (row, goods) => row.updateItems(goods));
  }
}

export class ProxyAncientTreasureGift extends proxyOf({
  view: AncientTreasureGiftView,
  controller: AncientTreasureGiftController,
  prefab: "uiprefab/AncientTreasureGiftView",
  close: "destroyRelease",
}) {}
