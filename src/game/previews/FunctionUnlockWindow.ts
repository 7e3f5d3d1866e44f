/*
 * Announces one opened function with its icon, its name and two turning rings. The opener calls
 * `initView` with the table's row, and showing the window starts the rings. On disposal they are
 * stopped and the icon's last position is sent out, so that its flight can begin there.
 */
import type { Prediction } from "../../config/records/system.ts";
import { Node } from "../../engine/core/Node.ts";
import { Sprite } from "../../engine/draw/Sprite.ts";
import { Label } from "../../engine/text/Label.ts";
import { stopAllByTarget, tween } from "../../engine/tween/index.ts";
import { Button } from "../../engine/widgets/Button.ts";
import { ResHelper } from "../../framework/assets/ResHelper.ts";
import { GameEvent } from "../../framework/events/GameEvent.ts";
import { LayerType } from "../../framework/layers/ViewParams.ts";
import { UITweenType } from "../../framework/mvc/BaseController.ts";
import { UIController } from "../../framework/mvc/UIController.ts";
import { viewOf } from "../../framework/mvc/viewOf.ts";
import { texts } from "../../framework/text/LocalizationManager.ts";
import { vemo } from "../../framework/vemo.ts";
import { proxyOf } from "../../framework/window/proxyOf.ts";

/**
 * Adds the event's payload to the shared event map, so senders and listeners are checked against
 * the same tuple.
 */
declare module "../../framework/events/MessageManager.ts" {
  interface EventData {
    /** Where the icon stood in the world. */
    [GameEvent.FunctionPreviewFly]: readonly [previewId: number, x: number, y: number];
  }
}

/**
 * For a full turn, so 120 degrees a second.
 */
const TURN_SECONDS = 3;

export class FunctionUnlockView extends viewOf("FunctionUnlockView", {
  BtnMask: Button,
  lightCircle: Node,
  lightCircle2: Node,
  Icon: Sprite,
  FucName: Label,
}) {}

/** Announces a function that has opened. When it closes, the main screen lets the icon fly on from here. */
export class FunctionUnlockController extends UIController<FunctionUnlockView> {
  /**
   * Undefined until `initView` has run; a window disposed before that announces no flight.
   */
  private entry: Prediction | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    vemo.audio.vibrateLong();
    this.tap("BtnMask", "Close");
  }

  initView(entry: Prediction): void {
    this.entry = entry;
    this.view.FucName.string = texts.get(entry.name);
    this.setPicture("Icon", ResHelper.getFunctionPreviewIconPath(entry.icon));
  }

  override OnStartShow(): void {
    for (const ring of this.rings) {
      // Clears any earlier turning first, so that showing the window again doesn't leave two
      // endless tweens on one ring.
      stopAllByTarget(ring);
      tween(ring).by(TURN_SECONDS, { angle: -360 }).repeatForever().start();
    }
  }

  override OnDispose(): void {
    super.OnDispose();
    // Done before the check for an entry, as the endless tweens must stop in either case.
    for (const ring of this.rings) stopAllByTarget(ring);
    if (!this.entry) return;
    // The world position, since the listener belongs to another screen and can't use coordinates
    // local to this one.
    const { x, y } = this.view.Icon.node.worldPosition;
    vemo.message.dispatchEvent(GameEvent.FunctionPreviewFly, [this.entry.id, x, y]);
  }

  private get rings(): Node[] {
    return [this.view.lightCircle, this.view.lightCircle2];
  }
}

export class ProxyFunctionUnlock extends proxyOf({
  view: FunctionUnlockView,
  controller: FunctionUnlockController,
  prefab: "uiprefab/functionUnlock/FunctionUnlockView",
  layer: LayerType.PopUp,
  tween: UITweenType.animation,
  isOutcome: true,
}) {}
