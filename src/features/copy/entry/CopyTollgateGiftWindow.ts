/*
 * Lists the gifts of one copy type and sends the purchase when a row's button is tapped. The
 * opener passes the type to UpdateView, which asks the model for the gifts and fills one row for
 * each. The type is remembered so that a purchase or shop event can run the same method again,
 * which refreshes the remaining counts and buttons from the model's current state.
 */
import { BuyEnum, type CopyTypeEnum } from "../../../config/openEnums.ts";
import type { ShopGoods } from "../../../config/records/shop.ts";
import { currencyPrice, yuanText } from "../../../game/common/goodsTexts.ts";
import { unitsLeft } from "../../../game/common/offers/unitsLeft.ts";
import {
  Button,
  GameEvent,
  Label,
  models,
  Node,
  PropItem2Controller,
  proxyOf,
  say,
  texts,
  UIController,
  VirtualList,
  viewOf,
} from "../../../game/kit.ts";
import { isFreeGift } from "../CopyModel.ts";

const Text = { left: 900003609, free: 900010022 };

export class CopyTollgateGiftItem extends viewOf("CopyTollgateGiftItem", {
  nameLabel: Label,
  nameLabel2: Label,
  limitLabel: Label,
  rewardLayout: Node,
  rewardButton: Button,
  payIcon: Node,
  valueLabel: Label,
  RedNode: Node,
  noButton: Node,
}) {}

/**
 * The way of buying decides the text: a payment shows yuan, an item its count, and whatever
 * remains the ad label. An item count of 30 gives "30", while 0 is falsy and gives the text for
 * free.
 */
function priceOf(goods: ShopGoods): string {
  if (goods.buyEnum === BuyEnum.INTER_BUY) return yuanText(goods.payPrice);
  return goods.buyEnum === BuyEnum.ITEM
    ? String(currencyPrice(goods).itemCount || texts.get(Text.free))
    : say("看广告");
}

class CopyTollgateGiftItemController extends UIController<CopyTollgateGiftItem> {
  static override readonly View = CopyTollgateGiftItem;
  /**
   * The tap is registered once, but UpdateItem can give the row other goods. Going through this
   * field makes the tap buy what was shown last.
   */
  private buy: (() => void) | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("rewardButton", () => this.buy?.());
  }

  UpdateItem(goods: ShopGoods, copyType: CopyTypeEnum): void {
    const { view } = this;
    this.buy = () => models.CopyModel.C2SShopBuy(goods, copyType);
    const left = unitsLeft(goods);
    // A name such as "A##B" fills both labels. Without the separator the second label is emptied,
    // so it keeps nothing from earlier goods.
    const [name = "", aside = ""] = texts.get(goods.name).split("##");
    view.nameLabel.string = name;
    view.nameLabel2.string = aside;
    view.limitLabel.string = `${texts.get(Text.left)}${left}/${goods.limitStatusCount}`;
    view.valueLabel.string = priceOf(goods);
    view.RedNode.active = isFreeGift(goods);
    // A free gift is also of the ITEM kind here, and its price is a word, so the currency icon is
    // left out.
    view.payIcon.active = goods.buyEnum === BuyEnum.ITEM && !isFreeGift(goods);
    // The button and its sold-out counterpart are exact opposites: one unit left shows the first,
    // zero or less the second.
    view.rewardButton.node.active = left > 0;
    view.noButton.active = left <= 0;
    this.fillChildren("rewardLayout", goods.items, PropItem2Controller, (cell, item) => cell.onSetData(item));
  }
}

export class CopyTollgateGiftView extends viewOf("CopyTollgateGiftView", {
  BtnMask: Button,
  closeBtn: Button,
  listView: VirtualList,
  notHasGift: Node,
}) {}

/** The gift shop of one type of copy. */
export class CopyTollgateGiftController extends UIController<CopyTollgateGiftView> {
  private copyType: CopyTypeEnum | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("BtnMask", "Close");
    this.tap("closeBtn", "Close");
    for (const event of [GameEvent.CopyGiftBuyChange, GameEvent.ShopInfoUpdate])
      this.hear(event, () => this.copyType && this.UpdateView(this.copyType));
  }

  UpdateView(copyType: CopyTypeEnum): void {
    this.copyType = copyType;
    const gifts = models.CopyModel.giftsOf(copyType);
    this.fillList("listView", gifts, CopyTollgateGiftItemController, (row, goods) => row.UpdateItem(goods, copyType));
    // An empty list still goes through fillList, and this note appears in its place.
    this.view.notHasGift.active = gifts.length === 0;
  }
}

export class ProxyCopyTollgateGift extends proxyOf({
  view: CopyTollgateGiftView,
  controller: CopyTollgateGiftController,
  prefab: "uiprefab/CopyTollgateGiftView",
  close: "destroyRelease",
}) {}
