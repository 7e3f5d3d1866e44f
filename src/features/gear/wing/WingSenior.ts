/*
 * Fills the senior tab of the wing window. The shared WornSeniorPage does the browsing, starring
 * and wearing, and asks the page for three things: the rules in seniorWings, the cell class for
 * its list, and showPiece, which draws the wing into spineContent.
 */
import type { Back } from "../../../config/records/backs.ts";
import { putWing } from "../../../game/common/gear/putWing.ts";
import { Node, viewOf } from "../../../game/kit.ts";
import { WornSeniorCell, WornSeniorPage, wornCellFields, wornSeniorFields } from "../shared/WornSeniorPage.ts";
import { seniorWings } from "./seniorWings.ts";

export class WingSeniorItem extends viewOf("WingSeniorItem", wornCellFields) {}

export class WingSeniorItemController extends WornSeniorCell<WingSeniorItem> {
  static override readonly View = WingSeniorItem;
}

export class WingSenior extends viewOf("WingSenior", { ...wornSeniorFields, spineContent: Node }) {}

export class WingSeniorController extends WornSeniorPage<WingSenior, Back> {
  static override readonly View = WingSenior;
  static readonly ViewPath = "wing/WingSenior";

  protected readonly kind = seniorWings;
  protected readonly Cell = WingSeniorItemController;

  protected showPiece(wing: Back): void {
    putWing(this, this.view.spineContent, wing);
  }
}
