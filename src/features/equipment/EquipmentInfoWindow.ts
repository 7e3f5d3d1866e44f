/*
 * Shows a single piece in a pop-up with its name, quality and properties, and closes on a tap
 * beside it. `PieceCard` supplies the head and the property rows, and `onSetEquipmentInfo` fills
 * in the rest. The proxy has no method that passes a piece, so whoever opens the window must call
 * `onSetEquipmentInfo` on it.
 */
import { lookSlots } from "../../game/common/EquipmentItem.ts";
import { AppearanceHelper } from "../../game/common/looks/AppearanceHelper.ts";
import { Label, LayerType, Node, proxyOf, Sprite, texts, UITweenType, viewOf } from "../../game/kit.ts";
import { PieceCard, pieceCardFields } from "./PieceCard.ts";
import type { EquipPiece } from "./pieces.ts";

const LOOK_AS_WORN = 900000405;
const LOOK_CHOSEN = 900000406;

export class EquipmentInfoView extends viewOf("EquipmentInfoView", {
  ...pieceCardFields,
  blockBg: Node,
  qualityLabel: Label,
  newDressNode: Node,
  dressFlagSprite: Sprite,
  dressFlagLabel: Label,
}) {}

export class EquipmentInfoController extends PieceCard<EquipmentInfoView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tapAtRest("blockBg", () => this.Close());
  }

  /** A piece without an id is the preview of one that nobody owns yet; one with a class is another player's. */
  onSetEquipmentInfo(piece: EquipPiece, factionId?: number): void {
    const { qualityLabel, nameLabel, newDressNode, dressFlagSprite, dressFlagLabel } = this.view;
    const { name, quality, color } = this.showHead(piece, factionId);
    nameLabel.string = name;
    qualityLabel.string = `[${quality}]`;
    qualityLabel.color = color;
    this.showProperties(piece);

    // The look is shown just for the player's own piece in a part that has a look slot. The class
    // is compared with `undefined`, so a class of 0 still counts as another player's.
    const slot = piece.id && factionId === undefined ? lookSlots[piece.equipPart ?? 0] : undefined;
    newDressNode.active = slot !== undefined;
    if (slot === undefined) return;
    // The flag turns grey while the slot shows the look of the worn piece, and has its colour
    // while a chosen look replaces it.
    const asWorn = AppearanceHelper.getUseDefault(slot);
    dressFlagSprite.grayscale = asWorn;
    dressFlagLabel.string = texts.get(asWorn ? LOOK_AS_WORN : LOOK_CHOSEN);
  }
}

export class ProxyEquipmentInfo extends proxyOf({
  view: EquipmentInfoView,
  controller: EquipmentInfoController,
  prefab: "uiprefab/equipmentInfo/EquipmentInfoView",
  // Gifts and rewards, which are pop-ups, open it too.
  layer: LayerType.PopUp,
  tween: UITweenType.animation,
}) {}
