import { BattleConst } from "../../battle/manager/BattleConst.ts";
import { CAMERA_SCREEN_HEIGHT, CameraEnum } from "../../battle/world/BaseCamera.ts";
import { BBattleMgr } from "../../battle/world/BBattleMgr.ts";
import { type BattleCanvas, BCameraMgr } from "../../battle/world/BCameraMgr.ts";
import { BMapMgr } from "../../battle/world/BMapMgr.ts";
import { BSoliderMgr } from "../../battle/world/BSoliderMgr.ts";
import { MapEnum } from "../../battle/world/mapKinds.ts";
import { view } from "../../engine/core/view.ts";
import { BattleEvent } from "../../framework/events/BattleEvent.ts";
import { EventMessage } from "../../framework/events/GameEvent.ts";
import { UIController } from "../../framework/mvc/UIController.ts";
import { vemo } from "../../framework/vemo.ts";
import { proxyOf } from "../../framework/window/proxyOf.ts";
import { BattleTrialView } from "./BattleTrialView.ts";
import { TrialMap } from "./TrialMap.ts";

/** The still kind whose place the page's arena takes. The rules treat it like any other. */
export const ARENA = MapEnum.SoulTower;

/** Shows the trial map through both cameras, with buttons for what a game would do to it. */
class BattleTrialController extends UIController<BattleTrialView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("meadowBtn", () => BBattleMgr.instance.ChangeMapEnum(MapEnum.HANGUP));
    this.tap("arenaBtn", () => BBattleMgr.instance.ChangeMapEnum(ARENA));
    this.tap("shakeBtn", () => BCameraMgr.instance.Shake());
    this.tap("speedBtn", () => {
      BattleConst.BATTLE_SPEED = BattleConst.BATTLE_SPEED === 1 ? 2 : 1;
    });
    this.hear(EventMessage.GAME_RESIZE, () => this.hostPicture());
    this.hostPicture();
  }

  override update(): void {
    const map = BMapMgr.instance.currentMap;
    if (!(map instanceof TrialMap)) return;
    const monsters = BSoliderMgr.instance.GetMonsterNum();
    const { BATTLE_SPEED } = BattleConst;
    this.view.stateLabel.string = `${map.state}, monsters ${monsters}, x ${Math.round(map.GetTargetPos())}, speed ${BATTLE_SPEED}`;
  }

  /** The unit camera sees more on a higher screen: its sprite grows alike, so that the units stay on their ground. */
  private hostPicture(): void {
    const { mapSp, soliderSp } = this.view;
    const { width, height } = mapSp.node.transform!;
    soliderSp.node.transform!.setSize(width, (height * view.designSize.height) / CAMERA_SCREEN_HEIGHT);
    BCameraMgr.instance.SetorthoHeight(height / 2, CameraEnum.Solider);
    vemo.message.dispatchEvent(BattleEvent.Battle_Canvas_Changed, { mapSp, soliderSp } satisfies BattleCanvas);
  }
}

export class ProxyBattleTrial extends proxyOf({
  view: BattleTrialView,
  controller: BattleTrialController,
  prefab: "uiprefab/BattleTrialView",
}) {}
