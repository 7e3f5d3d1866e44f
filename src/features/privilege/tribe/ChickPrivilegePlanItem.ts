import { Node, RichText, UIController, viewOf } from "../../../game/kit.ts";
import { perkMarkup } from "../cardRows.ts";

export class ChickPrivilegePlanItem extends viewOf("ChickPrivilegePlanItem", {
  detailNode: Node,
  detailLabel: RichText,
}) {}

/** One perk of the tribe: its name in yellow, and from the first "+" on its amount in green. */
export class ChickPrivilegePlanItemController extends UIController<ChickPrivilegePlanItem> {
  static override readonly View = ChickPrivilegePlanItem;

  updateItem(perk: string): void {
    const plus = perk.indexOf("+");
    const name = `<color=#FEEB2D>${plus < 0 ? perk : perk.slice(0, plus)}</color>`;
    const amount = plus < 0 ? "" : `<color=#49D960>${perk.slice(plus)}</color>`;
    this.view.detailLabel.string = perkMarkup(name + amount);
  }
}
