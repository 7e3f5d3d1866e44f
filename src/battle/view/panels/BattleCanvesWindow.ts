import { Sprite } from "../../../engine/draw/Sprite.ts";
import { Widget } from "../../../engine/widgets/Widget.ts";
import { BattleEvent } from "../../../framework/events/BattleEvent.ts";
import { EventMessage, GameEvent } from "../../../framework/events/GameEvent.ts";
import { LayerType } from "../../../framework/layers/ViewParams.ts";
import { UIController } from "../../../framework/mvc/UIController.ts";
import { viewOf } from "../../../framework/mvc/viewOf.ts";
import { vemo } from "../../../framework/vemo.ts";
import { VButton } from "../../../framework/widgets/VButton.ts";
import { proxyOf } from "../../../framework/window/proxyOf.ts";
import { battleModels } from "../../manager/battleModels.ts";
import { BMapMgr } from "../../world/BMapMgr.ts";
import { BSoliderMgr } from "../../world/BSoliderMgr.ts";
import { MapEnum, MapEvent } from "../../world/mapKinds.ts";
import { showBattleOn } from "./battleCanvas.ts";

export class BattleCanvesView extends viewOf("BattleCanvesView", {
  mapCanvas: Sprite,
  soliderCanvas: Sprite,
  soliderCanvas_VButton: VButton,
}) {}

/** So much the fight moves up to make room for the treasure-box panel. */
const RAISED = 200;

/** Shows the idle battle beneath all other windows, for as long as the player is in the game. */
export class BattleCanvesController extends UIController<BattleCanvesView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("soliderCanvas_VButton", "onCanvasTap");
    this.hear(MapEvent.OnLoaded, this.takeCameras);
    this.hear(EventMessage.GAME_RESIZE, this.takeCameras);
    this.hear(GameEvent.MainBoxShowState, (_event, shown) => this.place(shown === true));
    this.hear(GameEvent.BattleBallCollect, () => {
      if (!BSoliderMgr.instance.HeroSolider?.isAlive) return;
      this.putEffect(this.view.soliderCanvas.node, "effect/ui_eff_propertyball", { loop: false });
    });
  }

  override OnStartShow(): void {
    this.takeCameras();
    this.place(battleModels.EquipmentModel.getMainBoxIsShow());
  }

  onCanvasTap(): void {
    vemo.message.dispatchEvent(BattleEvent.Long_CollPropBallEvent);
    if (battleModels.EquipmentModel.getMainBoxIsShow()) vemo.message.dispatchEvent(GameEvent.MainBoxHide);
  }

  /** Never from another fight, whose window would go blank. */
  private takeCameras(): void {
    const { mapCanvas, soliderCanvas } = this.view;
    if (BMapMgr.instance.IsMap(MapEnum.HANGUP)) showBattleOn({ mapSp: mapCanvas, soliderSp: soliderCanvas });
  }

  /** By its distances from the screen's edges, which hold when the screen changes its size. */
  private place(raised: boolean): void {
    const edges = this.getComponent(Widget) ?? this.addComponent(Widget);
    edges.bottom = raised ? RAISED : 0;
    edges.top = -edges.bottom;
    edges.updateAlignment();
  }
}

export class ProxyBattleCanves extends proxyOf({
  view: BattleCanvesView,
  controller: BattleCanvesController,
  prefab: "uiprefab/battle/BattleCanvesView",
  layer: LayerType.GameHUD,
  close: "destroyRelease",
}) {}
