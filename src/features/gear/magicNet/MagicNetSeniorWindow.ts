/*
 * Builds the page on which senior balls are looked through, unlocked, starred and ridden. The work
 * is done by SeniorPage and SeniorCell with the rules in seniorBalls; the classes here tell them
 * which nodes and buttons of this prefab play which part. The base page calls showPiece for the
 * ball to show, and putNet draws it.
 */
import type { MagicNetBall } from "../../../config/records/magicNets.ts";
import { putNet } from "../../../game/common/gear/putNet.ts";
import { Button, Label, Node, proxyOf, Sprite, texts, viewOf } from "../../../game/kit.ts";
import { type CellMarks, cellFields, SeniorCell } from "../shared/SeniorCell.ts";
import { type SeniorControls, SeniorPage, seniorFields } from "../shared/SeniorPage.ts";
import { seniorBalls } from "./seniorBalls.ts";

/**
 * Text id for the label of the sure button.
 */
const ADD_STAR = 900020118;

export class MagicNetSeniorItem extends viewOf("MagicNetSeniorItem", {
  ...cellFields,
  fitting: Node,
  RedNode_unlock: Node,
  RedNode_upgrade: Node,
}) {}

export class MagicNetSeniorItemController extends SeniorCell<MagicNetSeniorItem> {
  static override readonly View = MagicNetSeniorItem;

  /**
   * The shared cell knows these nodes by their role, so a node renamed in the prefab has to be
   * changed both in the view's fields and here.
   */
  protected get marks(): CellMarks {
    const { view } = this;
    return { worn: view.fitting, unlockDot: view.RedNode_unlock, starDot: view.RedNode_upgrade };
  }
}

export class MagicNetSeniorView extends viewOf("MagicNetSeniorView", {
  ...seniorFields,
  spineNet: Node,
  spineBall: Node,
  rideBtn: Button,
  cancelRideBtn: Button,
  currRide: Node,
  RedNode_unlock: Node,
  RedNode_upgrade: Node,
  iconSprite2: Sprite,
  countLabel: Label,
}) {}

export class MagicNetSeniorController extends SeniorPage<MagicNetSeniorView, MagicNetBall> {
  protected readonly kind = seniorBalls;
  protected readonly Cell = MagicNetSeniorItemController;

  /**
   * A getter, because view isn't there yet while the fields of the controller are set up.
   */
  protected get controls(): SeniorControls {
    const { view } = this;
    return {
      wear: view.rideBtn,
      takeOff: view.cancelRideBtn,
      wornMark: view.currRide,
      unlockDot: view.RedNode_unlock,
      starDot: view.RedNode_upgrade,
      fragmentIcon: view.iconSprite2,
      fragmentCount: view.countLabel,
    };
  }

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    // Set after the base method, so this text stands if that one writes the label too.
    this.view.sureButtonLabel.string = texts.get(ADD_STAR);
  }

  protected showPiece(ball: MagicNetBall): void {
    putNet(this, ball);
  }
}

export class ProxyMagicNetSenior extends proxyOf({
  view: MagicNetSeniorView,
  controller: MagicNetSeniorController,
  prefab: "uiprefab/MagicNetSeniorView",
  isPage: true,
}) {}
