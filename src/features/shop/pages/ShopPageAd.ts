/*
 * Lists the goods earned by ads and, above them, the progress towards an accumulated reward.
 * Choosing the tab redraws the list at once from the model and asks the server for the progress,
 * which the bar shows when the answer comes. A purchase that sells an offer out runs the whole
 * round again, while plain shop news refreshes the list alone.
 */
import type { ShopGoods } from "../../../config/records/shop.ts";
import {
  Button,
  DataCache,
  GameEvent,
  Label,
  models,
  Node,
  ProgressBar,
  PropItem2Controller,
  proxyOf,
  Sprite,
  UIController,
  VirtualList,
  viewOf,
} from "../../../game/kit.ts";
import { nameWithLimit } from "../goodsCaptions.ts";
import { Shops } from "../shopIds.ts";
import { BANNER } from "./ShopPage.ts";

const TITLE_PICTURE = "uiatlas/atlas_shop_ad/zi5";

export class ShopAdItem extends viewOf("ShopAdItem", {
  titleLabel: Label,
  listView: VirtualList,
  enterButton: Button,
  getButton: Button,
  receivedNode: Node,
}) {}

/** What one ad earns. */
export class ShopAdItemController extends UIController<ShopAdItem> {
  static override readonly View = ShopAdItem;
  private goods: ShopGoods | undefined;
  private onSoldOut: (() => void) | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("enterButton", () => this.buy());
    this.tap("getButton", () => this.buy());
  }

  initData(goodsId: number, onSoldOut: () => void): void {
    const goods = DataCache.tables.TbShopGoods.get(goodsId);
    this.goods = goods;
    this.onSoldOut = onSoldOut;
    if (!goods) return;
    const { view } = this;
    // Exactly one of the three is visible. Nothing watched gives the enter button, whatever is
    // left; watched with 1 left gives the get button; watched with 0 left gives the received mark.
    const isWatched = models.AdModel.getAdCount(goods.adId) > 0;
    const isLeft = models.ShopModel.GetRemainCount(goodsId) > 0;
    view.titleLabel.string = nameWithLimit(goods);
    view.enterButton.node.active = !isWatched;
    view.getButton.node.active = isWatched && isLeft;
    view.receivedNode.active = isWatched && !isLeft;
    this.fillList("listView", goods.items, PropItem2Controller, (cell, item) => cell.onSetData(item));
  }

  private buy(): void {
    // Goods and callback are taken before the request, so the answer checks the offer that was
    // bought even if the cell has been filled with another one meanwhile. The page is told only
    // when that offer is sold out.
    const { goods, onSoldOut } = this;
    const shop = models.ShopModel;
    if (goods) shop.buy(goods, () => shop.checkSellOut(goods.id) && onSoldOut?.());
  }
}

export class ShopPageAdView extends viewOf("ShopPageAdView", {
  topNode: Node,
  banner: Sprite,
  text: Sprite,
  progressBar: ProgressBar,
  numLabel: Label,
  propItem: Node,
  listView: VirtualList,
}) {}

/** Goods for ads, below a bar that counts the ads towards a further reward. */
export class ShopPageAdController extends UIController<ShopPageAdView> {
  static override readonly View = ShopPageAdView;
  private readonly shop = models.ShopModel;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.hear(GameEvent.ShopInfoUpdate, this.showOffers);
  }

  UpdateView(): void {
    const { shop, view } = this;
    shop.SetShopAdShow();
    // The answer may arrive after the window has closed, hence ifOpen around the drawing.
    this.askUntilAnswered(() => shop.C2SShopAdAccumInfo(this.ifOpen(() => this.showBar())), { afterBreaks: true });
    // Loaded only while the sprite is empty, so choosing the tab again does not fetch the picture
    // a second time.
    if (!view.banner.spriteFrame) this.setPicture("banner", BANNER);
    if (!view.text.spriteFrame) this.setPicture("text", TITLE_PICTURE);
    this.showOffers();
  }

  private showOffers(): void {
    const { shop } = this;
    // Sorted by id first, so that mostLeftFirst starts from a fixed order.
    const offers = shop.mostLeftFirst(shop.getGoodsByShopId(Shops.ads, false).sort((a, b) => a.id - b.id));
    const onSoldOut = this.ifOpen(() => this.UpdateView());
    this.fillList("listView", offers, ShopAdItemController, (cell, { id }) => cell.initData(id, onSoldOut));
  }

  override OnDispose(): void {
    super.OnDispose();
    this.view.banner.spriteFrame = this.view.text.spriteFrame = null;
  }

  private showBar(): void {
    const { shop, view } = this;
    const { cfgId = 0, count = 0 } = shop.shopAdAccumDto ?? {};
    const step = DataCache.tables.TbShopAdAccum.get(cfgId);
    // Without a matching step the bar stays as it was, as there is no goal to divide by.
    if (!step) return;
    // The bar stops at full while the label keeps the true count: 7 ads of 5 give a progress of 1
    // and "7/5".
    view.progressBar.progress = Math.min(1, count / step.count);
    view.numLabel.string = `${count}/${step.count}`;
    view.propItem.active = Boolean(step.reward);
    if (!step.reward) return;
    const cell = this.nested("propItem", PropItem2Controller);
    const canClaim = count >= step.count;
    // One cell serves two purposes: at 5 of 5 a tap claims the reward and then redraws the bar, at
    // 4 of 5 it opens the item's details. The handler keeps the canClaim of this drawing, so every
    // change of the count needs showBar again.
    const onTap = (): void => {
      if (canClaim) shop.C2SGetShopAdAccum(this.ifOpen(() => this.showBar()));
      else cell.showItemDataDetails();
    };
    cell.onSetData(step.reward, onTap, false);
    cell.setGlow(canClaim);
  }
}

export class ProxyShopPageAd extends proxyOf({
  view: ShopPageAdView,
  controller: ShopPageAdController,
  prefab: "uiprefab/ShopPageAdView",
  close: "destroyRelease",
}) {}
