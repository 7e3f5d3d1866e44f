/*
 * Draws one offer of the time-limited list and buys it on a tap. The list reuses cells, so
 * initData may put other goods into a cell that has shown some before, and each part of the
 * drawing has to undo what the last goods left behind. When an offer moves up after a purchase,
 * the button is bound anew so that a hasty second tap doesn't buy it.
 */
import { BuyEnum } from "../../../config/openEnums.ts";
import type { ShopGoods } from "../../../config/records/shop.ts";
import { UITransform } from "../../../engine/core/UITransform.ts";
import { Layout } from "../../../engine/widgets/Layout.ts";
import { underFinger } from "../../../framework/window/underFinger.ts";
import { currencyPrice } from "../../../game/common/goodsTexts.ts";
import {
  Button,
  GameEvent,
  isDotLit,
  Label,
  models,
  Node,
  PropItem2Controller,
  RedDef,
  ResHelper,
  Sprite,
  texts,
  UIController,
  viewOf,
} from "../../../game/kit.ts";
import { firstPurchaseTip, nameWithLimit } from "../goodsCaptions.ts";
import { FREE } from "../ShopModel.ts";
import { FREE_DAILY_GOODS, FREE_WEEKLY_GOODS } from "../shopIds.ts";

const WATCH_AD = 900020061;
const TIP_X = 145;
const GRID_SIZE = 210;

/**
 * Goods without an entry here have no dot of their own.
 */
const dots: { readonly [goodsId: number]: string } = {
  [FREE_DAILY_GOODS]: RedDef.Shop_LimitTime_Day_Free,
  [FREE_WEEKLY_GOODS]: RedDef.Shop_LimitTime_Week_Free,
};

export class ShopTimeLimitItem extends viewOf("ShopTimeLimitItem", {
  titleLabel: Label,
  rewardLayout: Node,
  enterButton: Button,
  priceIcon: Sprite,
  sureButtonLabel: Label,
  RedNode: Node,
  tip: Node,
  frameRight: Node,
  frameLeft: Node,
  tipTitleLabel: Label,
  tipLabel: Label,
}) {}

/** An offer of the day or of the week. */
export class ShopTimeLimitItemController extends UIController<ShopTimeLimitItem> {
  static override readonly View = ShopTimeLimitItem;
  private goods: ShopGoods | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.hearPurchase();
    this.hear(GameEvent.OnRedDotNumUpdate, () => this.showDot());
  }

  initData(goods: ShopGoods, hasMovedUp = false): void {
    // Compares with the goods shown until now, so it has to come before the field is overwritten.
    // The same offer with fewer units left isn't a change, and can be bought again without delay.
    if (hasMovedUp && goods !== this.goods) {
      underFinger.change();
      this.hearPurchase();
    }
    this.goods = goods;
    this.view.titleLabel.string = nameWithLimit(goods);
    this.showPrice(goods);
    this.showTip(goods);
    this.showRewards(goods);
    this.showDot();
  }

  private hearPurchase(): void {
    this.tapToSpend("enterButton", () => this.goods && models.ShopModel.buy(this.goods));
  }

  private showPrice(goods: ShopGoods): void {
    const { priceIcon, sureButtonLabel } = this.view;
    const { itemId, itemCount } = currencyPrice(goods);
    // An item price of 0 doesn't count as a currency price: the icon is hidden and the button
    // reads as free. A price of 60 shows the currency's icon and "60".
    const takesCurrency = goods.buyEnum === BuyEnum.ITEM && itemCount > 0;
    priceIcon.node.active = takesCurrency;
    this.setPicture(priceIcon, takesCurrency && ResHelper.getItemPath(itemId));
    if (takesCurrency) sureButtonLabel.string = String(itemCount);
    else if (goods.buyEnum === BuyEnum.INTER_BUY) sureButtonLabel.string = models.ShopModel.getGoodPriceStr(goods);
    else sureButtonLabel.string = texts.get(goods.buyEnum === BuyEnum.ADVERT ? WATCH_AD : FREE);
  }

  private showTip(goods: ShopGoods): void {
    const { view } = this;
    const tip = firstPurchaseTip(goods);
    view.tip.active = tip !== undefined;
    if (!tip) return;
    view.tip.x = TIP_X;
    view.frameLeft.active = false;
    view.tipTitleLabel.string = tip.title ?? "";
    view.tipLabel.string = tip.des ?? "";
  }

  private showRewards({ items }: ShopGoods): void {
    const { rewardLayout } = this.view;
    // The cells are the ones the layout node already has. Items beyond their number aren't shown,
    // and cells without an item are hidden.
    rewardLayout.children.forEach((cell, index) => {
      const item = items[index];
      cell.active = item !== undefined;
      if (item) this.nested(cell, PropItem2Controller).onSetData(item);
    });
    const layout = rewardLayout.getComponent(Layout)!;
    const isSingle = items.length === 1;
    layout.type = isSingle ? "horizontal" : "grid";
    layout.resizeMode = isSingle ? "container" : "none";
    // In grid mode the layout doesn't size its node, and a single reward shown earlier in this
    // cell may have resized it, so the size is set again.
    if (!isSingle) rewardLayout.getComponent(UITransform)!.setSize(GRID_SIZE, GRID_SIZE);
  }

  private showDot(): void {
    const key = this.goods && dots[this.goods.id];
    this.view.RedNode.active = key !== undefined && isDotLit(key);
  }
}
