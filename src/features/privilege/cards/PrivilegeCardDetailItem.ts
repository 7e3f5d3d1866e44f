/*
 * Draws a perk in one of two forms, which have a node and a label each within the same view.
 */
import { Node, RichText, UIController, viewOf } from "../../../game/kit.ts";
import { perkMarkup } from "../cardRows.ts";

export class PrivilegeCardDetailItem extends viewOf("PrivilegeCardDetailItem", {
  simpleNode: Node,
  simpleLabel: RichText,
  detailNode: Node,
  detailLabel: RichText,
}) {}

/** One perk of a card, in its short or its long form. */
export class PrivilegeCardDetailItemController extends UIController<PrivilegeCardDetailItem> {
  static override readonly View = PrivilegeCardDetailItem;

  updateDesc(short: boolean, words: string): void {
    const { simpleNode, simpleLabel, detailNode, detailLabel } = this.view;
    // Both nodes are switched at each call, so a line can change its form; the hidden label keeps
    // its old text.
    simpleNode.active = short;
    detailNode.active = !short;
    (short ? simpleLabel : detailLabel).string = perkMarkup(words);
  }
}
