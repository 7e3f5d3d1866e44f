/*
 * Shows one card's perks, picture and price inside another window, and leaves the purchase to the
 * model.
 */
import { models, ResHelper, Sprite, viewOf } from "../../../game/kit.ts";
import { cardRow } from "../cardRows.ts";
import { CardOfferController, cardOfferFields } from "./CardOfferController.ts";

export class PrivilegeCardDetailMini extends viewOf("PrivilegeCardDetailMini", {
  ...cardOfferFields,
  privilegeCard: Sprite,
}) {}

/** The offer of one card within another window, which hears of the purchase through `PrivilegeUpdate`. */
export class PrivilegeCardDetailMiniController extends CardOfferController<PrivilegeCardDetailMini> {
  static override readonly View = PrivilegeCardDetailMini;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    // The id is read at the tap, so the card drawn last is the one bought.
    this.tap("buyBtn", () => models.PrivilegeCardModel.buyCard(this.confId));
  }

  onInitView(cardId: number): void {
    // Must come first: `showMainPerks` and `showGoods` take the card from this field.
    this.confId = cardId;
    const row = cardRow(cardId);
    this.showMainPerks({ short: false });
    this.setPicture("privilegeCard", row && ResHelper.getPrivilegeCardImagePath(`card_detail_${row.cardName}`));
    this.showGoods();
  }
}
