/*
 * Shows one wing in a pop-up preview. The shared PiecePreview base takes the id through onSetData
 * and reads the wing by the seniorWings rules; the controller adds what is special to wings,
 * drawing the piece into spineContent by putWing.
 */
import type { Back } from "../../../config/records/backs.ts";
import { putWing } from "../../../game/common/gear/putWing.ts";
import { LayerType, Node, proxyOf, viewOf } from "../../../game/kit.ts";
import { PiecePreview, previewFields } from "../shared/PiecePreview.ts";
import { seniorWings } from "./seniorWings.ts";

export class WingPreView extends viewOf("WingPreView", { ...previewFields, blockBg: Node, spineContent: Node }) {}

export class WingPreController extends PiecePreview<WingPreView, Back> {
  protected readonly kind = seniorWings;
  protected readonly ownStar = { skill: true, possession: false };

  protected showPiece(wing: Back): void {
    putWing(this, this.view.spineContent, wing);
  }
}

export class ProxyWingPre extends proxyOf({
  view: WingPreView,
  controller: WingPreController,
  prefab: "uiprefab/wing/WingPreView",
  layer: LayerType.PopUp,
}) {}
