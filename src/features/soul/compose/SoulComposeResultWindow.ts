/*
 * Shows what a fusion has made, either as a finished soul with one button or as a choice between
 * two extra properties. Whether the soul is pending decides which cards and buttons appear. The
 * same card class draws both sides: the new one with the property just rolled, the other with the
 * one the soul has. A decision is confirmed in a dialog, sent through the model, and closes the
 * window.
 */
import {
  Button,
  models,
  Node,
  ProxyTips,
  proxyOf,
  texts,
  UIController,
  VirtualList,
  viewOf,
} from "../../../game/kit.ts";
import { SoulAttrItemController } from "../cells/SoulAttrItem.ts";
import { cardFields, showCard } from "../cells/soulCard.ts";
import { isPending, type SoulElement, soulRow } from "../souls.ts";

const [KEEP, REPLACE] = [900001427, 900001428];

export class SoulComposeResultItem extends viewOf("SoulComposeResultItem", {
  ...cardFields,
  attListView: VirtualList,
}) {}

/** The fused soul with the extra property that it has, or with the one just rolled. */
export class SoulComposeResultItemController extends UIController<SoulComposeResultItem> {
  static override readonly View = SoulComposeResultItem;

  onInitView(soul: SoulElement, isNewCard = false): void {
    // The rolled property is used only on the new card of a pending soul; in the other cases it is
    // the one already held. With an empty list the id is undefined, and showCard falls back to 0.
    showCard(this, this.view, soul, (isNewCard && isPending(soul) ? soul.tempProperty : soul.extProperty)[0]);
    // Base properties appear only on the new card of a finished soul. While a choice is open both
    // lists are empty and hidden, which leaves the two extra properties to compare.
    const base = isNewCard && !isPending(soul) ? (soulRow(soul.cfgId)?.propertyFormula ?? []) : [];
    this.view.attListView.node.active = base.length > 0;
    this.fillList("attListView", base, SoulAttrItemController, (cell, formula) =>
      cell.onInitView(formula, soul.level, { currentOnly: true }),
    );
  }
}

export class SoulComposeResult extends viewOf("SoulComposeResult", {
  blockBg: Node,
  currSoulItem: Node,
  newSoulItem: Node,
  arrow: Node,
  cancelBtn: Button,
  replaceBtn: Button,
  sureBtn: Button,
}) {}

/** What a fusion has made. Between two extra properties the player has to choose: there is no other way out. */
export class SoulComposeResultController extends UIController<SoulComposeResult> {
  /**
   * Kept from onInitView for the answer, so that must run before a decision is made.
   */
  private soulId = 0n;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("sureBtn", "Close");
    this.tap("cancelBtn", () => this.decide(false));
    this.tap("replaceBtn", () => this.decide(true));
  }

  onInitView(soul: SoulElement): void {
    const { view } = this;
    const asks = isPending(soul);
    this.soulId = soul.id;
    this.nested("newSoulItem", SoulComposeResultItemController).onInitView(soul, true);
    this.nested("currSoulItem", SoulComposeResultItemController).onInitView(soul);
    // The four parts of the choice switch together and opposite to the confirm button, so a
    // pending soul leaves no button that just closes.
    view.currSoulItem.active = view.arrow.active = view.cancelBtn.node.active = view.replaceBtn.node.active = asks;
    view.sureBtn.node.active = !asks;
  }

  private decide(replace: boolean): void {
    ProxyTips.Ask(
      texts.get(replace ? REPLACE : KEEP),
      this.ifOpen(() => {
        // The window closes without waiting for the server's answer.
        models.SoulModel.onSoulComposeAckReq(this.soulId, replace);
        this.Close();
      }),
    );
  }
}

export class ProxySoulComposeResult extends proxyOf({
  view: SoulComposeResult,
  controller: SoulComposeResultController,
  prefab: "uiprefab/SoulComposeResult",
  isOutcome: true,
}) {}
