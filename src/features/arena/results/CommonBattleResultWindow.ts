/*
 * Shows win or defeat in a single window, with both names and avatar frames. A caller goes through
 * models.CommonBattleResultModel, whose method opens the proxy and passes the flag and the enemy
 * to initData as soon as the controller exists. The player's own name is not passed in but read
 * from LoginModel.
 */
import { AvatarFrameController } from "../../../game/common/looks/AvatarFrame.ts";
import { BaseModel, Label, models, Node, proxyOf, registerModel, UIController, viewOf } from "../../../game/kit.ts";
import type { BriefPlayerResult } from "../../../net/messages/players.ts";

export class CommonBattleResultView extends viewOf("CommonBattleResultView", {
  blockBg: Node,
  winTitle: Node,
  failTitle: Node,
  selfNode: Node,
  selfNameLabel: Label,
  enemyNode: Node,
  enemyNameLabel: Label,
}) {}

/** The end of a fight over a farm, a retainer or a parking space. */
export class CommonBattleResultController extends UIController<CommonBattleResultView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tapAtRest("blockBg", () => this.Close());
  }

  /**
   * An undefined enemy is allowed: the name becomes empty and the frame receives an undefined id.
   * Exactly one of the two titles is active.
   */
  initData(win: boolean, enemy: BriefPlayerResult | undefined): void {
    const { view } = this;
    view.winTitle.active = win;
    view.failTitle.active = !win;
    view.selfNameLabel.string = models.LoginModel.userName;
    view.enemyNameLabel.string = enemy?.userName ?? "";
    this.nested("selfNode", AvatarFrameController);
    this.nested("enemyNode", AvatarFrameController).onInitView(undefined, enemy?.avatarFrameId);
  }
}

export class ProxyCommonBattleResult extends proxyOf({
  view: CommonBattleResultView,
  controller: CommonBattleResultController,
  prefab: "uiprefab/CommonBattleResultView",
  close: "destroyRelease",
  isOutcome: true,
}) {}

/** How the features of the home reach the window. */
export class CommonBattleResultModel extends BaseModel {
  openCommonBattleResultView(win: boolean, enemy: BriefPlayerResult | undefined): void {
    ProxyCommonBattleResult.Open((result) => result.initData(win, enemy));
  }
}

// This runs on import, so the module has to be loaded before anyone asks models for it; the
// declaration below only adds the type.
registerModel(CommonBattleResultModel);

declare module "../../../framework/models/ModelManager.ts" {
  interface Models {
    CommonBattleResultModel: CommonBattleResultModel;
  }
}
