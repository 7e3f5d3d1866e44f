/*
 * Previews a single mount in a pop-up. It is opened with a mount id, which goes to the shared
 * PiecePreview together with the seniorMounts record; showPiece then gets the row and adds what is
 * particular to mounts.
 */
import type { Mount } from "../../../config/records/mounts.ts";
import { putMount } from "../../../game/common/gear/putMount.ts";
import { Button, LayerType, Node, proxyOf, viewOf } from "../../../game/kit.ts";
import { PiecePreview, previewFields } from "../shared/PiecePreview.ts";
import { seniorMounts } from "./seniorMounts.ts";

export class MountPreview extends viewOf("MountPreview", {
  ...previewFields,
  blockBg: Button,
  spineContent: Node,
  previewBtn: Button,
}) {}

/** A mount as it is before its first star, whether the player owns it or not. */
export class MountPreviewController extends PiecePreview<MountPreview, Mount> {
  protected readonly kind = seniorMounts;
  protected readonly ownStar = { skill: false, possession: false };

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("blockBg", "Close");
  }

  onInitView(mountId: number): void {
    this.onSetData(mountId);
  }

  /**
   * The name label must be filled before this runs, because the skill label copies its text. With
   * the order turned round the skill would show the previous text.
   */
  protected showPiece({ id }: Mount): void {
    // Here the skill goes by its mount's name.
    this.view.skillNameLabel.string = this.view.nameLabel.string;
    putMount(this, this.view.spineContent, id);
  }
}

export class ProxyMountPreview extends proxyOf({
  view: MountPreview,
  controller: MountPreviewController,
  prefab: "uiprefab/MountPreview",
  layer: LayerType.PopUp,
  close: "release",
}) {}
