/*
 * Shows one card in full, and lets the player buy it or claim its daily reward. `updateView`
 * serves for the first drawing and for redraws: the perks are filled once, while pictures, price
 * and buttons are set anew. A purchase comes back through `PrivilegeUpdate` and a claim through
 * its callback, and both lead to the same redraw.
 */
import { PrivilegeCardActivatedEnum as State } from "../../../config/openEnums.ts";
import {
  Button,
  GameEvent,
  Label,
  models,
  Node,
  proxyOf,
  ResHelper,
  Sprite,
  texts,
  viewOf,
} from "../../../game/kit.ts";
import { cardRow, perksOf } from "../cardRows.ts";
import { CardOfferController, cardOfferFields } from "./CardOfferController.ts";
import { PrivilegeCardDetailItemController } from "./PrivilegeCardDetailItem.ts";

const WITH_THIS_CARD = 900001809;
const ACTIVE_NOW = 900001810;
const CLAIM = 900010012;

export class PrivilegeCardDetailView extends viewOf("PrivilegeCardDetailView", {
  ...cardOfferFields,
  maskBg: Button,
  closeBtn: Button,
  nameSprite: Sprite,
  bgSprite: Sprite,
  typeLabel: Label,
  detailLayout: Node,
  receivedBtn: Button,
  receiveDailyBtn: Button,
  receiveDailyLabel: Label,
}) {}

/** One card with all its perks: it is bought here, and pays its daily reward. */
export class PrivilegeCardDetailController extends CardOfferController<PrivilegeCardDetailView> {
  private readonly model = models.PrivilegeCardModel;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    const redraw = this.ifOpen(() => this.updateView(this.confId));
    this.hear(GameEvent.PrivilegeUpdate, redraw);
    this.tap("maskBg", "Close");
    this.tap("closeBtn", "Close");
    this.tap("buyBtn", () => this.model.buyCard(this.confId));
    // The model marks the card as received before it calls `redraw`, so the claim button gives way
    // without a new list from the server.
    this.tap("receiveDailyBtn", () => this.model.receiveReward(this.confId, redraw));
  }

  updateView(cardId: number): void {
    // Has to be read before `confId` is overwritten. As the perks are filled on the first call
    // alone, an open window must stay with its card.
    const isFirst = this.confId === 0;
    this.confId = cardId;
    if (isFirst) this.showPerks();
    const row = cardRow(cardId);
    this.setPicture("bgSprite", row && ResHelper.getPrivilegeCardImagePath(`page_${row.cardName}`));
    this.setPicture("nameSprite", row && ResHelper.getPrivilegeCardAtlasPath(`name_${row.cardName}`));
    this.showGoods();

    const { view } = this;
    const state = this.model.checkPrivilegeCardStatus(cardId);
    view.typeLabel.string = texts.get(state === State.NONE ? WITH_THIS_CARD : ACTIVE_NOW);
    // At most one of these three buttons shows. An owned card without a daily reward is
    // `ACTIVATED` and shows none of them.
    view.buyBtn.node.active = state === State.NONE;
    view.receiveDailyBtn.node.active = state === State.CAN_RECEIVE;
    view.receivedBtn.node.active = state === State.RECEIVED;
    view.receiveDailyLabel.string = texts.get(CLAIM);
  }

  private showPerks(): void {
    this.showMainPerks({ short: true });
    const perks = perksOf(cardRow(this.confId)?.cardDetail);
    this.fillChildren("detailLayout", perks, PrivilegeCardDetailItemController, (line, perk, index) => {
      // These names count from 0, whereas those of the short lines count from 1.
      line.node.name = `PrivilegeCardDetailItem_Detail${index}`;
      line.updateDesc(false, perk);
    });
  }
}

export class ProxyPrivilegeCardDetail extends proxyOf({
  view: PrivilegeCardDetailView,
  controller: PrivilegeCardDetailController,
  prefab: "uiprefab/PrivilegeCardDetailView",
}) {}
