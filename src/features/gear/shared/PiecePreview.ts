import type { BoundFields } from "../../../framework/mvc/viewOf.ts";
import { Button, UIController } from "../../../game/kit.ts";
import { type DetailsView, detailsFields, type PieceKind, type ShownStar, showDetails } from "./pieceDetails.ts";
import type { Piece } from "./StarRules.ts";

export const previewFields = { ...detailsFields, closeBtn: Button } as const;

/** The pop-up that a tap on a gear item opens. It only tells; nothing can be done in it. */
export abstract class PiecePreview<
  V extends DetailsView & BoundFields<typeof previewFields>,
  Row extends Piece,
> extends UIController<V> {
  protected abstract readonly kind: PieceKind<Row>;
  protected abstract readonly ownStar: ShownStar;

  /** Puts the piece itself on the stage. */
  protected abstract showPiece(row: Row): void;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap(this.view.closeBtn, () => this.Close());
  }

  onSetData(id: number): void {
    const row = this.kind.rowOf(id);
    if (!row) return this.Close();
    showDetails(this, this.kind, row, this.ownStar);
    this.showPiece(row);
  }
}
