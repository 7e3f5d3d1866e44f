import { Node } from "../../../engine/core/Node.ts";
import { Sprite } from "../../../engine/draw/Sprite.ts";
import { Label } from "../../../engine/text/Label.ts";
import { Button } from "../../../engine/widgets/Button.ts";
import { Toggle } from "../../../engine/widgets/Toggle.ts";
import { UIController } from "../../../framework/mvc/UIController.ts";
import { viewOf } from "../../../framework/mvc/viewOf.ts";
import { proxyOf } from "../../../framework/window/proxyOf.ts";

export class SpeedUpTipView extends viewOf("SpeedUpTipView", {
  blockBg: Node,
  titleLabel: Label,
  consumeSprite: Sprite,
  consumeLabel: Label,
  descLabel: Label,
  noPrompt: Toggle,
  cancelButton: Button,
  cancelButtonLabel: Label,
  sureButton: Button,
  sureButtonLabel: Label,
}) {}

/**
 * Asks before diamonds are paid; only its two buttons close it. It stores nothing: a caller that honours "not again today"
 * asks `isSkippedToday(key)` before it opens the window, and calls `skipToday(key)` when it is told `noPrompt`.
 */
export class SpeedUpTipController extends UIController<SpeedUpTipView> {
  sureCallBack: ((noPrompt: boolean) => void) | undefined;
  cancelCallBack: (() => void) | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("sureButton", () => {
      this.sureCallBack?.(this.view.noPrompt.isChecked);
      this.Close();
    });
    this.tap("cancelButton", () => {
      this.cancelCallBack?.();
      this.Close();
    });
  }

  /** Without a text the window speaks of a speed-up. */
  onData(cost: number, text = "", onSure?: (noPrompt: boolean) => void, onCancel?: () => void): void {
    this.view.consumeLabel.string = String(cost);
    if (text) this.view.descLabel.string = text;
    this.sureCallBack = onSure;
    this.cancelCallBack = onCancel;
  }
}

export class ProxySpeedUpTip extends proxyOf({
  view: SpeedUpTipView,
  controller: SpeedUpTipController,
  prefab: "uiprefab/SpeedUpTipView",
}) {}
