/*
 * Shows how long the battle speed-up still runs, with an ad button and the privilege cards beside
 * it. One refresh draws everything, on opening and again whenever a card or the speed-up changes,
 * while a timer redraws only the remaining time. The first card the player lacks is offered in a
 * small panel.
 */
import { AdProfitEnum } from "../../config/enums.ts";
import { PrivilegeCardEnum } from "../../config/openEnums.ts";
import { AdBtnController } from "../../game/common/ads/AdButton.ts";
import { type CardOffer, ownsCard, privilegeCards } from "../../game/common/privileges.ts";
import {
  Button,
  Color,
  DateHelper,
  GameEvent,
  Label,
  LayerType,
  models,
  Node,
  proxyOf,
  ResHelper,
  Sprite,
  TipsManager,
  texts,
  UIController,
  UITweenType,
  viewOf,
} from "../../game/kit.ts";

/**
 * This and the next two are ids of texts: the first stands in for the time, the others are toasts.
 */
const NOT_ACTIVE = 900000826;
const CARD_MISSING = 900000827;
const CARD_OWNED = 900000828;
const CLOCK = "HookSpeedUpPopupController.HookSpeedUp";

/** In the order in which they are offered. */
const cards = [
  { card: PrivilegeCardEnum.MONTH, field: "monthCard", icon: "icon_card_month" },
  { card: PrivilegeCardEnum.LIFE, field: "perpetualCard", icon: "icon_card_perpetual" },
] as const;

export class HookSpeedUpPopup extends viewOf("HookSpeedUpPopup", {
  blockBg: Node,
  closeBtn: Button,
  speedTimeLabel: Label,
  monthCard: Button,
  monthCard_Sprite: Sprite,
  perpetualCard: Button,
  perpetualCard_Sprite: Sprite,
  adBtn: Node,
  privilegeCardNode: Node,
}) {}

/** How long the battle stays sped up, the ad that adds to it, and the cards that allow more of those. */
export class HookSpeedUpPopupController extends UIController<HookSpeedUpPopup> {
  private miniCardCtrl: CardOffer | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("blockBg", "Close");
    this.tap("closeBtn", "Close");
    // Tapping a card only tells whether it is owned. That is looked up at the tap, so a card
    // gained while the window is open counts.
    for (const { card, field } of cards)
      this.tap(field, () => TipsManager.toastText(ownsCard(card) ? CARD_OWNED : CARD_MISSING));
    this.hear(GameEvent.PrivilegeUpdate, this.refresh);
    this.hear(GameEvent.HookSpeedupSuccess, this.refresh);
    this.refresh();
  }

  private refresh(): void {
    this.nested("adBtn", AdBtnController).onInitView(AdProfitEnum.DOUBLE_BATTLE);
    // Started anew each time, since the clock is cleared once the time has run out and a new
    // speed-up needs it again. It has to come before showTimeLeft, which clears it when nothing is
    // left; the other way round, the clearing would find no timer yet.
    this.SetTimer(CLOCK, () => this.showTimeLeft());
    this.showTimeLeft();
    for (const { card, field, icon } of cards)
      this.setPicture(`${field}_Sprite`, ResHelper.getPrivilegeCardState(`${icon}_${ownsCard(card) ? 1 : 2}`));
    // The ending 1 stands for an owned card and 2 for a lacking one, as in icon_card_month_1.
    this.onPrivilegeCard();
  }

  private showTimeLeft(): void {
    const seconds = models.HookModel.speedUpDuration;
    const label = this.view.speedTimeLabel;
    label.string = seconds > 0 ? DateHelper.secondsFormatHoursOrMinutes(seconds) : texts.get(NOT_ACTIVE);
    label.color = Color.hex(seconds > 0 ? "#339d6f" : "#c84625");
    // At zero the label changes to the text for an inactive speed-up and the clock stops until the
    // next refresh.
    if (seconds <= 0) this.ClearTimer(CLOCK);
  }

  private onPrivilegeCard(): void {
    const Offer = privilegeCards.PrivilegeCardDetailMiniController;
    // The order of cards decides: without either the month card is offered, with that one the
    // lifelong card, and with both the panel is hidden.
    const lacking = cards.find(({ card }) => !ownsCard(card));
    this.view.privilegeCardNode.active = Boolean(Offer && lacking);
    if (!lacking) return;
    // The panel is made once and kept. Later refreshes only give it another card, for instance
    // after the month card was bought.
    if (this.miniCardCtrl) return this.miniCardCtrl.onInitView(lacking.card);
    this.putChild("privilegeCardNode", Offer, (offer) => {
      this.miniCardCtrl = offer;
      offer.onInitView(lacking.card);
    });
  }
}

export class ProxyHookSpeedUp extends proxyOf({
  view: HookSpeedUpPopup,
  controller: HookSpeedUpPopupController,
  prefab: "uiprefab/HookSpeedUpPopup",
  layer: LayerType.PopUp,
  tween: UITweenType.scale,
}) {}
