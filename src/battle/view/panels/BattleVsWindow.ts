import { DataCache } from "../../../config/DataCache.ts";
import { AnimEnum, type GenderType } from "../../../config/openEnums.ts";
import { Node } from "../../../engine/core/Node.ts";
import { Sprite } from "../../../engine/draw/Sprite.ts";
import { QZBattleEvent } from "../../../framework/events/BattleEvent.ts";
import { LayerType } from "../../../framework/layers/ViewParams.ts";
import { Logger } from "../../../framework/log/Logger.ts";
import { UIController } from "../../../framework/mvc/UIController.ts";
import { viewOf } from "../../../framework/mvc/viewOf.ts";
import { VTimer } from "../../../framework/timers/VTimer.ts";
import { vemo } from "../../../framework/vemo.ts";
import { proxyOf } from "../../../framework/window/proxyOf.ts";
import { AppearanceHelper } from "../../../game/common/looks/AppearanceHelper.ts";
import { SoliderAnimType } from "../../units/ISolider.ts";
import { BBattleMgr } from "../../world/BBattleMgr.ts";
import { BMapMgr } from "../../world/BMapMgr.ts";
import { MapEnum } from "../../world/mapKinds.ts";
import type { FigureLooks } from "../figure/looks.ts";
import { putHero } from "../figure/putHero.ts";
import { SeqFrameEngine } from "../sequence/SeqFrameEngine.ts";

export class BattleVsView extends viewOf("BattleVsView", {
  VSBackground: Node,
  VsFlag: Node,
  VS_A_Solider: Sprite,
  VS_B_Solider: Sprite,
  VSBackgroun_Full: Node,
  VsFlag_Full: Node,
  VS_A_Solider_Full: Sprite,
  VS_B_Solider_Full: Sprite,
}) {}

/** The idle battle's boss, or the other player. */
export type Opponent = { readonly modelId: number } | { readonly other: FigureLooks; readonly gender?: GenderType };

const CLOSE_COUNTDOWN = "BattleVSUIDelayCloseCd";
const VIDEO_CHECK = "BattleVSCheckClose";
const CHECK_SECONDS = 0.5;
const BOSS_FRAMES = { loop: true, sampling: 8, speed: 1, allowMixed: false };

/** Who meets whom, for a moment before the fight. The map waits for its end, which it tells once, however it closes. */
export class BattleVsController extends UIController<BattleVsView> {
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
    const { flag, own, other } = this.chooseLayout();
    vemo.audio.playOneShoot("audio/sound/sound_admission");
    this.putEffect(flag, "effect/fight_start", { loop: false });
    putHero(this, own.node, AppearanceHelper.getPlayerFigureInfo());
    // All figures are drawn looking right.
    other.node.setScale(-1, 1);
    if ("other" in opponent) putHero(this, other.node, opponent.other, { gender: opponent.gender });
    else this.showBoss(other, opponent.modelId);
    this.clearTasks();
    const onEnd = (): void => (kind === MapEnum.PVP ? this.awaitVideo() : this.Close());
    VTimer.instance.SetCd(CLOSE_COUNTDOWN, seconds, undefined, onEnd);
  }

  private chooseLayout(): { flag: Node; own: Sprite; other: Sprite } {
    const { view } = this;
    const isFull = BMapMgr.instance.IsFullMap();
    view.VSBackgroun_Full.active = isFull;
    view.VSBackground.active = !isFull;
    return isFull
      ? { flag: view.VsFlag_Full, own: view.VS_A_Solider_Full, other: view.VS_B_Solider_Full }
      : { flag: view.VsFlag, own: view.VS_A_Solider, other: view.VS_B_Solider };
  }

  private showBoss(place: Sprite, modelId: number): void {
    const model = DataCache.tables.TbModel.get(modelId);
    if (!model) return Logger.logBattleError2(modelId, "model表没有对应的id");
    const { animType, assetPath, uiAssetScale: scale } = model;
    const clip = SoliderAnimType.Idle;
    if (animType === AnimEnum.SPINE) return this.putSkeleton(place.node, assetPath, { clip, scale });
    place.node.setScale(-scale, scale);
    this.belongings.replace("boss frames", () => {
      SeqFrameEngine.instance.play(assetPath, clip, place, BOSS_FRAMES);
      return () => SeqFrameEngine.instance.stop(place);
    });
  }

  private awaitVideo(): void {
    VTimer.instance.SetTimer(VIDEO_CHECK, () => BBattleMgr.instance.GetBattleVideo && this.Close(), CHECK_SECONDS);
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
}) {}
