/*
 * Shows a single ball, with its net, in a pop-up that can be opened from an item. PiecePreview
 * runs the window by the rules in seniorBalls and calls showPiece with the ball to draw. That also
 * writes the ball into MagicNetSeniorModel, whose setter sends an event, so closing the preview
 * leaves that selection changed.
 */
import type { MagicNetBall } from "../../../config/records/magicNets.ts";
import { putNet } from "../../../game/common/gear/putNet.ts";
import { Button, LayerType, models, Node, proxyOf, viewOf } from "../../../game/kit.ts";
import { PiecePreview, previewFields } from "../shared/PiecePreview.ts";
import { seniorBalls } from "./seniorBalls.ts";

export class MagicNetPreView extends viewOf("MagicNetPreView", {
  ...previewFields,
  blockBg: Button,
  spineNet: Node,
  spineBall: Node,
}) {}

export class MagicNetPreController extends PiecePreview<MagicNetPreView, MagicNetBall> {
  protected readonly kind = seniorBalls;
  protected readonly ownStar = { skill: true, possession: true };

  protected showPiece(ball: MagicNetBall): void {
    // A senior page that is open beneath turns to the same ball.
    models.MagicNetSeniorModel.currMagicNetCfg = ball;
    putNet(this, ball);
  }
}

export class ProxyMagicNetPre extends proxyOf({
  view: MagicNetPreView,
  controller: MagicNetPreController,
  prefab: "uiprefab/MagicNetPreView",
  layer: LayerType.PopUp,
  close: "destroyRelease",
}) {}
