import type { BaseView, BoundFields } from "../../../framework/mvc/viewOf.ts";
import {
  Button,
  DataCache,
  GameEvent,
  isDotLit,
  models,
  Node,
  ResHelper,
  Sprite,
  TipsManager,
} from "../../../game/kit.ts";
import { pageFields, ShopPage } from "./ShopPage.ts";

const ALREADY_TAKEN = 900003016;

export const dailyGiftPageFields = {
  ...pageFields,
  dailyRewardBtn: Button,
  dailyRewardBtn_Sprite: Sprite,
  dailyReward_effect: Node,
  dailyReward_red: Node,
} as const;

/** A page with a free gift a day. The button follows the gift's red dot, which the model sets after every purchase. */
export abstract class DailyGiftPage<V extends BaseView & BoundFields<typeof dailyGiftPageFields>> extends ShopPage<V> {
  protected abstract readonly dailyGift: { readonly shopId: number; readonly dot: string };

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap(this.view.dailyRewardBtn, () => this.takeDailyGift());
    this.hear(GameEvent.OnRedDotNumUpdate, (_event, key) => {
      // A page that is left must not take the one shine from the page that shows. It catches up when it is chosen.
      if (key === this.dailyGift.dot && this.node.activeInHierarchy) this.showDailyGift();
    });
  }

  override UpdateView(): void {
    super.UpdateView();
    this.showDailyGift();
  }

  override OnDispose(): void {
    super.OnDispose();
    models.ShopModel.removeDailyRewardEff();
  }

  private showDailyGift(): void {
    const { dailyReward_red, dailyReward_effect, dailyRewardBtn_Sprite } = this.view;
    const waits = isDotLit(this.dailyGift.dot);
    dailyReward_red.active = waits;
    this.setPicture(dailyRewardBtn_Sprite, ResHelper.getShopGoodsIconPath2(`icon_dailyReward${waits ? 1 : 2}`));
    if (waits) models.ShopModel.addDailyRewardEff(dailyReward_effect);
    else models.ShopModel.removeDailyRewardEff();
  }

  private takeDailyGift(): void {
    const shop = models.ShopModel;
    const gift = DataCache.tables.TbShopGoods.get(shop.GetShopDailyReward(this.dailyGift.shopId) ?? 0);
    if (gift) shop.buy(gift);
    else TipsManager.toastText(ALREADY_TAKEN);
  }
}
