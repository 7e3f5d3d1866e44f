import { StringUtil } from "../../framework/text/StringUtil.ts";
import { lookSlots } from "../../game/common/EquipmentItem.ts";
import { Color, Label, models, Node, say, viewOf } from "../../game/kit.ts";
import { PieceCard, pieceCardFields } from "./PieceCard.ts";
import type { EquipPiece } from "./pieces.ts";

const GAIN = Color.hex("#5bd45a");
const LOSS = Color.hex("#ff482a");

export class EquipmentObtainItem extends viewOf("EquipmentObtainItem", {
  ...pieceCardFields,
  newDressNode: Node,
  fightNode: Node,
  fightingLabel: Label,
}) {}

/** One side of the comparison. Only the new piece has arrows and a change of power. */
export class EquipmentObtainItemController extends PieceCard<EquipmentObtainItem> {
  static override readonly View = EquipmentObtainItem;

  onSetEquipmentInfo(piece: EquipPiece, other?: EquipPiece, isNew = false, powerChange = 0): void {
    const { nameLabel, newDressNode, fightNode, fightingLabel } = this.view;
    const { name, quality } = this.showHead(piece);
    nameLabel.string = say("[%s]%s", quality, name);
    newDressNode.active = isNew && !other && (piece.equipPart ?? 0) in lookSlots;
    this.showProperties(piece, (type) => (isNew ? models.EquipmentModel.onEquipCompare(piece, other, type) : 0));

    fightNode.active = isNew && powerChange !== 0;
    // At least one, since "-0" says nothing and the sale still asks about a stronger piece.
    const change = Math.max(1, Math.floor(Math.abs(powerChange)));
    fightingLabel.string = (powerChange > 0 ? "+" : "-") + StringUtil.numberToThousand(change);
    fightingLabel.color = powerChange > 0 ? GAIN : LOSS;
  }
}
