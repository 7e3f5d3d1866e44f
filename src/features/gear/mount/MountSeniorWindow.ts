/*
 * Fits the shared senior page and its cells to mounts. The classes here mostly name things: the
 * record that describes mounts, the cell class for the list, and the view nodes that play the
 * shared roles. Their own share is the text on the sure button and the mount that showPiece puts
 * on the page.
 */
import type { Mount } from "../../../config/records/mounts.ts";
import { putMount } from "../../../game/common/gear/putMount.ts";
import { Button, Node, proxyOf, RichText, Sprite, texts, viewOf } from "../../../game/kit.ts";
import { type CellMarks, cellFields, SeniorCell } from "../shared/SeniorCell.ts";
import { type SeniorControls, SeniorPage, seniorFields } from "../shared/SeniorPage.ts";
import { seniorMounts } from "./seniorMounts.ts";

const UNLOCK = 900001214;

export class MountSeniorItem extends viewOf("MountSeniorItem", {
  ...cellFields,
  fitted: Node,
  RedNode_unlock: Node,
  RedNode_upgrade: Node,
}) {}

export class MountSeniorItemController extends SeniorCell<MountSeniorItem> {
  static override readonly View = MountSeniorItem;

  /**
   * Reads the nodes from the view on each access, so the view must be there by then.
   */
  protected get marks(): CellMarks {
    const { view } = this;
    return { worn: view.fitted, unlockDot: view.RedNode_unlock, starDot: view.RedNode_upgrade };
  }
}

export class MountSeniorView extends viewOf("MountSeniorView", {
  ...seniorFields,
  spineContent: Node,
  rideBtn: Button,
  cancelRideBtn: Button,
  RedNode_unlock: Node,
  RedNode_upgrade: Node,
  iconSprite: Sprite,
  countLabel: RichText,
}) {}

export class MountSeniorController extends SeniorPage<MountSeniorView, Mount> {
  protected readonly kind = seniorMounts;
  protected readonly Cell = MountSeniorItemController;

  /**
   * Pairs the roles known to SeniorPage with the names in this prefab. A node renamed in the
   * prefab is to be changed in the view fields and here.
   */
  protected get controls(): SeniorControls {
    const { view } = this;
    return {
      wear: view.rideBtn,
      takeOff: view.cancelRideBtn,
      unlockDot: view.RedNode_unlock,
      starDot: view.RedNode_upgrade,
      fragmentIcon: view.iconSprite,
      fragmentCount: view.countLabel,
    };
  }

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    // Written after the shared registration, so this text stands even if that one fills the same
    // label.
    this.view.sureButtonLabel.string = texts.get(UNLOCK);
  }

  protected showPiece({ id }: Mount): void {
    putMount(this, this.view.spineContent, id);
  }
}

export class ProxyMountSenior extends proxyOf({
  view: MountSeniorView,
  controller: MountSeniorController,
  prefab: "uiprefab/MountSeniorView",
  isPage: true,
}) {}
