/*
 * Draws one pack as a card and keeps it current while packs sell out. The owner hands over a pack
 * with initData, and later passes news down the cards through follow, whose answer for one card is
 * meant as the argument for the next. The pack held in goods is the shared state: drawing, buying
 * and following all read it, and once it is undefined the card hides itself.
 */
import type { ShopGoods } from "../../../config/records/shop.ts";
import { UIOpacity } from "../../../engine/draw/UIOpacity.ts";
import { stopAllByTarget, tween } from "../../../engine/tween/index.ts";
import { underFinger } from "../../../framework/window/underFinger.ts";
import { spaced, yuanText } from "../../../game/common/goodsTexts.ts";
import {
  Button,
  DataCache,
  Label,
  models,
  Node,
  PropItem2Controller,
  ProxyTips,
  ResHelper,
  Sprite,
  texts,
  UIController,
  viewOf,
} from "../../../game/kit.ts";
import { firstPurchaseTip, nameWithLimit } from "../goodsCaptions.ts";

const ABOUT_FIRST_PURCHASES = 900003013;
const SLIDE = 600;

export class ShopGiftItem extends viewOf("ShopGiftItem", {
  Frame: Node,
  Frame_UIOpacity: UIOpacity,
  icon: Sprite,
  titleLabel: Label,
  rewardLayout: Node,
  enterButton: Button,
  enterLabel: Label,
  tip: Node,
  tipTitleLabel: Label,
  tipLabel: Label,
  tipButton: Button,
}) {}

/** The card of a pack. When that leaves the shop, the card shows the pack that follows it, or goes. */
export class ShopGiftItemController extends UIController<ShopGiftItem> {
  static override readonly View = ShopGiftItem;
  goods: ShopGoods | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.hearPurchase();
    this.tap("tipButton", () => {
      const contentText = texts.get(ABOUT_FIRST_PURCHASES);
      ProxyTips.Open((dialog) => dialog.onSetData({ contentText, sureCallBack: () => {} }));
    });
  }

  override OnDispose(): void {
    super.OnDispose();
    this.stopSliding();
    this.view.icon.spriteFrame = null;
  }

  initData(goods: ShopGoods): void {
    this.goods = goods;
    this.updateView();
  }

  /**
   * Earlier slides are stopped first, or two tweens would pull at the same position and opacity.
   * The frame then jumps to x -600, fully transparent, and reaches x 0 and opacity 255 together
   * after the given seconds.
   */
  playTween(duration = 0.2): void {
    const { Frame, Frame_UIOpacity } = this.view;
    this.stopSliding();
    Frame.x = -SLIDE;
    Frame_UIOpacity.opacity = 0;
    tween(Frame).to(duration, { x: 0 }).start();
    tween(Frame_UIOpacity).to(duration, { opacity: 255 }).start();
  }

  updateView(): void {
    const { goods, view } = this;
    this.node.active = goods !== undefined;
    if (!goods) return;
    view.tipButton.node.active = !goods.ifStarInterBuy;
    view.titleLabel.string = nameWithLimit(goods);
    view.enterLabel.string = yuanText(goods.payPrice);
    if (goods.goodsView) this.setPicture("icon", ResHelper.getShopGoodsIconPath2(goods.goodsView));
    const tip = firstPurchaseTip(goods);
    view.tip.active = tip !== undefined;
    view.tipTitleLabel.string = tip?.title ?? "";
    view.tipLabel.string = tip?.des ?? "";
    // The slots set the number shown: with 4 slots and 2 items the last two are hidden, while
    // items beyond the last slot are not drawn. An item without a row in the table shows just its
    // count, such as "x3".
    view.rewardLayout.children.forEach((slot, index) => {
      const item = goods.items[index];
      slot.active = item !== undefined;
      if (!item) return;
      this.nested(slot.children[0]!, PropItem2Controller).onSetData(item);
      const name = DataCache.tables.TbGeneralItem.get(item.itemId)?.nameId;
      slot
        .getChildByName("Label")!
        .getComponent(Label)!.string = `${name ? spaced(texts.get(name)) : ""}x${item.itemCount}`;
    });
  }

  /** After news of the shop. Answers whether the cards below move up. */
  follow(hasMovedUp: boolean): boolean {
    // A card that is already gone passes the answer on unchanged, so it does not count as a fresh
    // gap.
    const { goods } = this;
    if (!goods) return hasMovedUp;
    const shop = models.ShopModel;
    const isSoldOut = !shop.checkShopGoods(goods);
    // With a successor the card stays in place and changes its pack. Without one goods becomes
    // undefined, updateView hides the card, and the answer turns true for those below: of A, B and
    // C, when A goes, B and C both get true.
    if (isSoldOut) this.goods = shop.getShopGoodsWhenBuySuccess(goods);
    // In both cases the button at this place now buys something else than a moment ago, so the tap
    // is registered anew.
    if (isSoldOut || hasMovedUp) {
      underFinger.change();
      this.hearPurchase();
    }
    this.updateView();
    return hasMovedUp || !this.goods;
  }

  private hearPurchase(): void {
    // The pack is read at the time of the tap, so a successor set by follow is the one bought.
    this.tapToSpend("enterButton", () => this.goods && models.ShopModel.buy(this.goods));
  }

  private stopSliding(): void {
    stopAllByTarget(this.view.Frame);
    stopAllByTarget(this.view.Frame_UIOpacity);
  }
}
