/*
 * Presents the reward behind the flying bomb, the ads left for it today and, where it applies, a
 * way to buy a privilege card. The window keeps no state of its own: showing it or a privilege
 * change redraws it from config and models. Its sure button leads to the ad, either directly
 * through the bomb model or through the ad window with the bomb's end as callback.
 */
import { AdProfitEnum } from "../../config/enums.ts";
import { ProxyAd } from "../../game/common/ads/AdWindow.ts";
import { offersCards, privilegeCards, skipsAds } from "../../game/common/privileges.ts";
import {
  Button,
  DataCache,
  GameEvent,
  models,
  Node,
  PropItem2Controller,
  proxyOf,
  RichText,
  texts,
  UIController,
  viewOf,
} from "../../game/kit.ts";

const FREE = 900005103;

export class AdFlyBombView extends viewOf("AdFlyBombView", {
  blockBg: Node,
  propItem: Node,
  buyBtn: Button,
  sureBtn: Button,
  receiveLabel: RichText,
}) {}

/** Shows what the bomb holds. It flies on meanwhile. */
export class AdFlyBombController extends UIController<AdFlyBombView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("blockBg", "onCloseHandler");
    this.tap("buyBtn", "onBuyBtnHandler");
    this.tap("sureBtn", "onSureBtnHandler");
    // Privileges can change while the window is open, and they decide whether the buy button
    // shows.
    this.hear(GameEvent.PrivilegeUpdate, this.UpdateView);
  }

  override OnStartShow(): void {
    this.UpdateView();
  }

  UpdateView(): void {
    const { buyBtn, receiveLabel } = this.view;
    // Hidden first, so it stays hidden when the config row is missing.
    buyBtn.node.active = false;
    const slot = DataCache.tables.TbAdProfit.get(AdProfitEnum.DIAMOND);
    if (!slot) return;
    buyBtn.node.active = !skipsAds() && privilegeCards.open !== undefined;
    const left = slot.dailyLimit - models.AdModel.getAdCount(slot.id);
    // With a limit of 5 and 5 views, 0 are left and the number turns red.
    const color = left > 0 ? "#55c367" : "#c33f3b";
    const count = `<color=${color}>${left}</color>`;
    receiveLabel.string = texts.fill(FREE, count, slot.dailyLimit);
    const [reward] = slot.reward;
    if (reward) this.nested("propItem", PropItem2Controller).onSetData(reward);
  }

  onBuyBtnHandler(): void {
    // Checked again at the tap. Without an opener set, nothing happens.
    if (offersCards()) privilegeCards.open?.();
  }

  onSureBtnHandler(): void {
    const bomb = models.AdFlyBombModel;
    if (skipsAds()) bomb.doAdLoadReq();
    else ProxyAd.OpenAdView(AdProfitEnum.DIAMOND, () => bomb.end());
  }

  onCloseHandler(): void {
    ProxyAdFlyBomb.Close();
  }
}

export class ProxyAdFlyBomb extends proxyOf({
  view: AdFlyBombView,
  controller: AdFlyBombController,
  prefab: "uiprefab/AdFlyBombView",
  close: "destroyRelease",
}) {}
