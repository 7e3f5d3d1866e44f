import { ProxyNotice } from "../../boot/windows/NoticeWindow.ts";
import { FunctionOpenEnum } from "../../config/enums.ts";
import { Node } from "../../engine/core/Node.ts";
import { Label } from "../../engine/text/Label.ts";
import { Button } from "../../engine/widgets/Button.ts";
import { GameEvent } from "../../framework/events/GameEvent.ts";
import { LayerType } from "../../framework/layers/ViewParams.ts";
import { ModelManager } from "../../framework/models/ModelManager.ts";
import { UIController } from "../../framework/mvc/UIController.ts";
import { viewOf } from "../../framework/mvc/viewOf.ts";
import { RedDef } from "../../framework/redDots/RedDef.ts";
import { proxyOf } from "../../framework/window/proxyOf.ts";
import { PlayerHelper } from "../common/PlayerHelper.ts";
import { FunctionManager } from "../gate/FunctionManager.ts";
import { ProxyFeature } from "./FeatureMenu.ts";

export class MainView extends viewOf("MainView", {
  userNameLabel: Label,
  userLvLabel: Label,
  fightingLabel: Label,
  redDot: Node,
  featureBtn: Button,
}) {}

/** What the player sees all the time. */
export class MainController extends UIController<MainView> {
  /** The game start hands it over as soon as the bar stands. */
  _refNavigationController: unknown;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("featureBtn", "onFeatureBtn");
    this.redMark("redDot", RedDef.Red_Main_Role_Head);
    this.hear(GameEvent.PlayerLvUpdate, this.showPlayer);
    this.hear(GameEvent.BaseInfoPanelUpdateUserName, this.showPlayer);
    this.hear(GameEvent.UserPropertyUpdate, this.showPower);
    this.showPlayer();
    this.showPower();
    PlayerHelper.mainViewInitFinish = true;
    if (FunctionManager.instance.checkFunctionOpen(FunctionOpenEnum.ANNOUNCEMENT)) ProxyNotice.Open();
  }

  onFeatureBtn(): void {
    ProxyFeature.Open();
  }

  private showPlayer(): void {
    const { playerLevel, userName } = ModelManager.instance.LoginModel;
    this.view.userLvLabel.string = `Lv.${playerLevel}`;
    this.view.userNameLabel.string = userName;
  }

  private showPower(): void {
    const { LoginModel } = ModelManager.instance;
    this.view.fightingLabel.string = LoginModel.getNumFormat(LoginModel.fightPower);
  }
}

export class ProxyMain extends proxyOf({
  view: MainView,
  controller: MainController,
  prefab: "uiprefab/MainView",
  layer: LayerType.UILower,
}) {}
