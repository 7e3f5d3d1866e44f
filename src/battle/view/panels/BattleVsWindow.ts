import { QZBattleEvent } from "../../../framework/events/BattleEvent.ts";
import { LayerType } from "../../../framework/layers/ViewParams.ts";
import { UIController } from "../../../framework/mvc/UIController.ts";
import { viewOf } from "../../../framework/mvc/viewOf.ts";
import { VTimer } from "../../../framework/timers/VTimer.ts";
import { vemo } from "../../../framework/vemo.ts";
import { proxyOf } from "../../../framework/window/proxyOf.ts";
import { BBattleMgr } from "../../world/BBattleMgr.ts";
import { MapEnum } from "../../world/mapKinds.ts";
import { type Opponent, showVersus, versusFields } from "./versus.ts";

export class BattleVsView extends viewOf("BattleVsView", versusFields) {}

export const CLOSE_COUNTDOWN = "BattleVSUIDelayCloseCd";
const VIDEO_CHECK = "BattleVSCheckClose";
const CHECK_SECONDS = 0.5;

/** Who meets whom, for a moment before the fight. The map waits for its end, which it tells once, however it closes. */
export class BattleVsController extends UIController<BattleVsView> {
  hasVideo = (): boolean => BBattleMgr.instance.GetBattleVideo !== undefined;

  override OnInit(): void {
    super.OnInit();
    // The first to be registered is the last to run: the figures are back by then.
    this.onDispose(() => {
      this.clearTasks();
      vemo.message.dispatchEvent(QZBattleEvent.OnUIBattleVSShowFinish);
    });
  }

  /** A fight between players is shown for at least so many seconds, and until the server's video has come. */
  SetData(kind: MapEnum, opponent: Opponent, seconds = 2): void {
    showVersus(this, opponent);
    this.clearTasks();
    const onEnd = (): void => (kind === MapEnum.PVP ? this.awaitVideo() : this.Close());
    VTimer.instance.SetCd(CLOSE_COUNTDOWN, seconds, undefined, onEnd);
  }

  private awaitVideo(): void {
    VTimer.instance.SetTimer(VIDEO_CHECK, () => this.hasVideo() && this.Close(), CHECK_SECONDS);
  }

  /** Their names are the same for every panel: what one leaves running would close the next. */
  private clearTasks(): void {
    VTimer.instance.CancelCd(CLOSE_COUNTDOWN);
    VTimer.instance.CancelTimer(VIDEO_CHECK);
  }
}

export class ProxyBattleVs extends proxyOf({
  view: BattleVsView,
  controller: BattleVsController,
  prefab: "uiprefab/battle/BattleVsView",
  layer: LayerType.UILower,
  isOutcome: true,
}) {}
