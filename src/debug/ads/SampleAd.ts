/*
 * Shows a window for three seconds in place of an ad and tells its caller whether it was watched
 * to the end. `play` stores the callback and the starting time, `update` empties the bar until the
 * time is up, and both the timeout and the leave button finish through `end`.
 */
import { clock } from "../../engine/base/clock.ts";
import { Label } from "../../engine/text/Label.ts";
import { Button } from "../../engine/widgets/Button.ts";
import { ProgressBar } from "../../engine/widgets/ProgressBar.ts";
import { LayerType } from "../../framework/layers/ViewParams.ts";
import { UIController } from "../../framework/mvc/UIController.ts";
import { viewOf } from "../../framework/mvc/viewOf.ts";
import { LocalizationManager } from "../../framework/text/LocalizationManager.ts";
import { proxyOf } from "../../framework/window/proxyOf.ts";

/** Milliseconds. */
const LENGTH = 3000;

export class SampleAdView extends viewOf("SampleAdView", {
  descLabel: Label,
  timeBar: ProgressBar,
  leaveBtn: Button,
}) {}

/** Stands where an ad would play, says so, and ends by itself. */
export class SampleAdController extends UIController<SampleAdView> {
  private began = 0;
  private done?: (watched: boolean) => void;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("leaveBtn", "onLeaveBtnHandler");
  }

  play(descTextId: number, done: (watched: boolean) => void): void {
    this.view.descLabel.string = LocalizationManager.instance.get(descTextId);
    this.done = done;
    this.began = clock.now();
  }

  override update(): void {
    // After 750 ms this is 0.25 and the bar stands at 0.75. A late frame can go beyond 1, hence
    // the cap below.
    const played = (clock.now() - this.began) / LENGTH;
    this.view.timeBar.progress = 1 - Math.min(1, played);
    if (played >= 1) this.end(true);
  }

  onLeaveBtnHandler(): void {
    this.end(false);
  }

  /** A logout takes the window away in the middle; nobody waits for its end then. */
  private end(watched: boolean): void {
    const { done } = this;
    // Cleared before closing and answering, so that another tap or update finds no callback and
    // each `play` is answered at most once.
    this.done = undefined;
    if (!done) return;
    ProxySampleAd.Close();
    done(watched);
  }
}

export class ProxySampleAd extends proxyOf({
  view: SampleAdView,
  controller: SampleAdController,
  prefab: "uiprefab/SampleAdView",
  layer: LayerType.PopUp,
}) {}
