/*
 * Puts the gift packs on sale onto cards that are added one after another. The first update, later
 * shop updates, the page coming into view and the end of a card's delay lead to addNextCard, which
 * adds at most one card and then schedules itself again. The cards array records which packs
 * already have a card, so a pack that comes back on sale later gets one too.
 */
import type { ShopGoods } from "../../../config/records/shop.ts";
import { GameEvent, GeneralItemId, models, Node, proxyOf, RedDef, viewOf } from "../../../game/kit.ts";
import { Shops } from "../shopIds.ts";
import { DailyGiftPage, dailyGiftPageFields } from "./DailyGiftPage.ts";
import { ShopGiftItem, ShopGiftItemController } from "./ShopGiftItem.ts";

const BETWEEN_CARDS = 0.1;

export class ShopPageGiftView extends viewOf("ShopPageGiftView", {
  ...dailyGiftPageFields,
  giftItemContent: Node,
  allSellOut: Node,
}) {}

const packs = (): ShopGoods[] => models.ShopModel.getGoodsByShopId(Shops.gifts).sort((a, b) => a.order - b.order);

/** The gift packs. Their cards slide in one by one while the page shows, once for each opening of the shop. */
export class ShopPageGiftController extends DailyGiftPage<ShopPageGiftView> {
  static override readonly View = ShopPageGiftView;
  protected readonly currencies = [GeneralItemId.STAR_DIAMOND];
  protected readonly dailyGift = { shopId: Shops.giftsDailyGift, dot: RedDef.Shop_Gift_Daily_Free };
  private cards: ShopGiftItemController[] = [];
  private isUpdated = false;
  /** The last one is on its way, or slides in. */
  private awaitsCard = false;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.hear(GameEvent.ShopInfoUpdate, () => {
      // Each card is told what the card before it returned, so the loop has to keep the order in
      // which the cards were added.
      let moveUp = false;
      for (const card of this.cards) moveUp = card.follow(moveUp);
      this.showPacks();
    });
  }

  override UpdateView(): void {
    super.UpdateView();
    this.showPacks();
  }

  /** As a window of its own it is updated before it shows. */
  override OnStartShow(): void {
    super.OnStartShow();
    this.addNextCard();
  }

  override OnDispose(): void {
    super.OnDispose();
    this.cards = [];
    this.isUpdated = this.awaitsCard = false;
  }

  private showPacks(): void {
    this.isUpdated = true;
    this.view.allSellOut.active = packs().length === 0;
    this.addNextCard();
  }

  private addNextCard(): void {
    if (!this.isUpdated || this.awaitsCard || !this.node.activeInHierarchy) return;
    // Packs are matched to cards by object identity, so this relies on the model handing out the
    // same goods objects at each call.
    const pack = packs().find((offered) => !this.cards.some(({ goods }) => goods === offered));
    if (!pack) return;
    // Set before the request, since the card arrives by callback. A shop update in between would
    // otherwise find the same pack still without a card and add it twice.
    this.awaitsCard = true;
    this.AddCacheChildUI(ShopGiftItemController, ShopGiftItem.NAME, this.view.giftItemContent, (card) => {
      this.cards.push(card);
      card.initData(pack);
      card.playTween();
      this.scheduleOnce(() => {
        this.awaitsCard = false;
        this.addNextCard();
      }, BETWEEN_CARDS);
    });
  }
}

export class ProxyShopPageGift extends proxyOf({
  view: ShopPageGiftView,
  controller: ShopPageGiftController,
  prefab: "uiprefab/ShopPageGiftView",
  close: "destroyRelease",
}) {}
