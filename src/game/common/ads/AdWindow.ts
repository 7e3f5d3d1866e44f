/*
 * Asks the player before an ad is played and carries out the choice. `ProxyAd.OpenAdView` is the
 * way in: whoever skips ads gets the reward through `skipAd` and never sees the window, for others
 * `onOpenView` stores the callbacks and fills in the slot's text and picture. The sure button
 * hands the slot to `AdModel` and calls back after the server's answer. The buttons and the
 * background all leave through `onCloseView`, which drops the stored callbacks.
 */
import { DataCache } from "../../../config/DataCache.ts";
import { type AdProfitEnum, FunctionOpenEnum } from "../../../config/enums.ts";
import type { AdProfit } from "../../../config/records/system.ts";
import { Node } from "../../../engine/core/Node.ts";
import { Sprite } from "../../../engine/draw/Sprite.ts";
import { RichText } from "../../../engine/text/RichText.ts";
import { Button } from "../../../engine/widgets/Button.ts";
import { TipsManager } from "../../../framework/dialogs/TipsManager.ts";
import { LayerType } from "../../../framework/layers/ViewParams.ts";
import { models } from "../../../framework/models/ModelManager.ts";
import { UIController } from "../../../framework/mvc/UIController.ts";
import { viewOf } from "../../../framework/mvc/viewOf.ts";
import { texts } from "../../../framework/text/LocalizationManager.ts";
import { proxyOf } from "../../../framework/window/proxyOf.ts";
import { FunctionManager } from "../../gate/FunctionManager.ts";
import { offersCards, privilegeCards, skipsAds } from "../privileges.ts";

const AD_SKIPPED = 900000012;

export class AdView extends viewOf("AdView", {
  blockBg: Node,
  privilegeCardNode: Node,
  otherBtn: Button,
  adBanner: Sprite,
  cancelBtn: Button,
  sureBtn: Button,
  descLabel: RichText,
}) {}

/** Asks whether the player wants to watch an ad, and what for. */
export class AdController extends UIController<AdView> {
  adCfg: AdProfit | undefined;
  sureCallBack: (() => void) | undefined;
  cancelCallBack: (() => void) | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("blockBg", "onCloseView");
    this.tap("sureBtn", "onSureBtnHandler");
    this.tap("cancelBtn", "onCancelBtnHandler");
    this.tap("otherBtn", "onOtherBtnHandler");
  }

  onOpenView(adId: AdProfitEnum, onSure?: () => void, extraText = "", onCancel?: () => void): void {
    this.sureCallBack = onSure;
    this.cancelCallBack = onCancel;
    const { adBanner, descLabel, privilegeCardNode } = this.view;
    privilegeCardNode.active = offersCards();
    this.adCfg = DataCache.tables.TbAdProfit.get(adId);
    // For an unknown slot the text and picture stay untouched, and the sure button does nothing,
    // as it needs `adCfg` too.
    if (!this.adCfg) return;
    descLabel.string = texts.get(this.adCfg.descId) + extraText;
    this.setPicture(adBanner, `uiimage/ad/${this.adCfg.adRes}`);
  }

  /** Who has watched the ad gets what it was for, even if the window has gone meanwhile. */
  onSureBtnHandler(): void {
    // Taken out of the fields now, because `onCloseView` clears them. If the window is closed
    // while the ad runs, the answer would otherwise find no callback and the reward would be lost.
    const { adCfg, sureCallBack } = this;
    if (!adCfg) return;
    models.AdModel.doAdLoadReq(adCfg.id, adCfg.descId, () => {
      sureCallBack?.();
      // The window may have been closed and destroyed during the ad, then there is nothing left to
      // close.
      if (this.isValid) this.onCloseView();
    });
  }

  onCancelBtnHandler(): void {
    // Must come before the closing, which clears this callback.
    this.cancelCallBack?.();
    this.onCloseView();
  }

  onOtherBtnHandler(): void {
    // Checked first, so that the window stays open while the privilege cards are still locked.
    if (!FunctionManager.instance.checkFunctionOpen(FunctionOpenEnum.PRIVILEGE_CARD, true)) return;
    this.onCloseView();
    privilegeCards.open?.();
  }

  /**
   * Clears the callbacks without calling them. So a tap on the background or the way to the
   * privilege cards runs neither; only the cancel button runs `cancelCallBack`.
   */
  onCloseView(): void {
    this.sureCallBack = this.cancelCallBack = undefined;
    ProxyAd.Close();
  }
}

export class ProxyAd extends proxyOf({
  view: AdView,
  controller: AdController,
  prefab: "uiprefab/AdView",
  layer: LayerType.PopUp,
  close: "destroyRelease",
  closeDefaults: { release: true },
}) {
  /** Offers the ad of a slot. Whether one may be watched now is for the caller to find out. */
  static OpenAdView(adId: AdProfitEnum, onSure?: () => void, extraText = "", onCancel?: () => void): void {
    if (skipsAds()) skipAd(adId, onSure);
    else ProxyAd.Open((window) => window.onOpenView(adId, onSure, extraText, onCancel));
  }
}

/** The reward without the ad. */
export function skipAd(adId: AdProfitEnum, onSure?: () => void): void {
  TipsManager.toastText(AD_SKIPPED);
  // Reported as watched to its end, so the model dispatches `AdClose` on the answer just as after
  // a real ad. `onSure` doesn't wait for that answer, it runs as soon as the request has been
  // handed over.
  models.AdModel.doAdCloseReq(adId, true, false, true);
  onSure?.();
}
