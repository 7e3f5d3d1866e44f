import { DataCache } from "../../config/DataCache.ts";
import { AdProfitEnum } from "../../config/enums.ts";
import { Node } from "../../engine/core/Node.ts";
import { RichText } from "../../engine/text/RichText.ts";
import { Button } from "../../engine/widgets/Button.ts";
import { GameEvent } from "../../framework/events/GameEvent.ts";
import { ModelManager } from "../../framework/models/ModelManager.ts";
import { UIController } from "../../framework/mvc/UIController.ts";
import { viewOf } from "../../framework/mvc/viewOf.ts";
import { LocalizationManager } from "../../framework/text/LocalizationManager.ts";
import { proxyOf } from "../../framework/window/proxyOf.ts";
import { PropItem2Controller } from "../../game/common/PropItem.ts";
import { ProxyAd } from "./AdWindow.ts";
import { offersCards, privilegeCards, skipsAds } from "./privileges.ts";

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
    this.hear(GameEvent.PrivilegeUpdate, this.UpdateView);
  }

  override OnStartShow(): void {
    this.UpdateView();
  }

  UpdateView(): void {
    const { buyBtn, receiveLabel } = this.view;
    buyBtn.node.active = false;
    const slot = DataCache.tables.TbAdProfit.get(AdProfitEnum.DIAMOND);
    if (!slot) return;
    buyBtn.node.active = !skipsAds() && privilegeCards.open !== undefined;
    const left = slot.dailyLimit - ModelManager.instance.AdModel.getAdCount(slot.id);
    const color = left > 0 ? "#55c367" : "#c33f3b";
    const count = `<color=${color}>${left}</color>`;
    receiveLabel.string = LocalizationManager.instance.fill(FREE, count, slot.dailyLimit);
    const [reward] = slot.reward;
    if (reward) this.nested("propItem", PropItem2Controller).onSetData(reward);
  }

  onBuyBtnHandler(): void {
    if (offersCards()) privilegeCards.open?.();
  }

  onSureBtnHandler(): void {
    const bomb = ModelManager.instance.AdFlyBombModel;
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
