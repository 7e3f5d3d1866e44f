import type { ShopGoods } from "../../../config/records/shop.ts";
import { GeneralItemId, models, Node, proxyOf, RedDef, viewOf } from "../../../game/kit.ts";
import { Shops } from "../shopIds.ts";
import { DailyGiftPage, dailyGiftPageFields } from "./DailyGiftPage.ts";
import { ShopGiftItem, ShopGiftItemController } from "./ShopGiftItem.ts";

const BETWEEN_CARDS = 0.1;

export class ShopPageGiftView extends viewOf("ShopPageGiftView", {
  ...dailyGiftPageFields,
  giftItemContent: Node,
  allSellOut: Node,
}) {}

const packs = (): ShopGoods[] => models.ShopModel.getGoodsByShopId(Shops.gifts);

/** The gift packs. Their cards slide in one by one while the page shows, once for each opening of the shop. */
export class ShopPageGiftController extends DailyGiftPage<ShopPageGiftView> {
  static override readonly View = ShopPageGiftView;
  protected readonly currencies = [GeneralItemId.STAR_DIAMOND];
  protected readonly dailyGift = { shopId: Shops.giftsDailyGift, dot: RedDef.Shop_Gift_Daily_Free };
  /** The packs that have no card yet; undefined until there were any. */
  private missing: ShopGoods[] | undefined;
  private awaitsCard = false;

  override UpdateView(): void {
    super.UpdateView();
    this.showSoldOut();
    if (this.view.allSellOut.active) return;
    this.missing ??= packs().sort((a, b) => a.order - b.order);
    this.addNextCard();
  }

  /** As a window of its own it is updated before it shows. */
  override OnStartShow(): void {
    super.OnStartShow();
    this.addNextCard();
  }

  override OnDispose(): void {
    super.OnDispose();
    this.unschedule(this.addNextCard);
    this.missing = undefined;
    this.awaitsCard = false;
  }

  private readonly addNextCard = (): void => {
    this.unschedule(this.addNextCard);
    if (this.awaitsCard || !this.node.activeInHierarchy) return;
    const pack = this.missing?.shift();
    if (!pack) return;
    this.awaitsCard = true;
    this.AddCacheChildUI(ShopGiftItemController, ShopGiftItem.NAME, this.view.giftItemContent, (card) => {
      this.awaitsCard = false;
      card.initData(pack, () => this.showSoldOut());
      card.playTween();
      this.scheduleOnce(this.addNextCard, BETWEEN_CARDS);
    });
  };

  private showSoldOut(): void {
    this.view.allSellOut.active = packs().length === 0;
  }
}

export class ProxyShopPageGift extends proxyOf({
  view: ShopPageGiftView,
  controller: ShopPageGiftController,
  prefab: "uiprefab/ShopPageGiftView",
  close: "destroyRelease",
}) {}
