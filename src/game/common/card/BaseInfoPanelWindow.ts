/*
 * Sets up the player's card window, with its two tabs, the ways to close it and a red mark.
 * `OnRegisterEvent` ties each toggle to a page node and the controller that runs it, then selects
 * the role tab, so the card opens there. Selecting a tab calls `InitView` on its page, which is
 * how a page gets its content.
 */
import { Node } from "../../../engine/core/Node.ts";
import { Button } from "../../../engine/widgets/Button.ts";
import { Toggle } from "../../../engine/widgets/Toggle.ts";
import { UIController } from "../../../framework/mvc/UIController.ts";
import { viewOf } from "../../../framework/mvc/viewOf.ts";
import { RedDef } from "../../../framework/redDots/RedDef.ts";
import { proxyOf } from "../../../framework/window/proxyOf.ts";
import { BaseInfoPanelRoleController } from "./BaseInfoPanelRole.ts";
import { BaseInfoPanelSettingController } from "./BaseInfoPanelSetting.ts";

export class BaseInfoPanelView extends viewOf("BaseInfoPanelView", {
  BtnMask: Node,
  BtnClose: Button,
  ToggleRole: Toggle,
  ToggleRole_redDot: Node,
  ToggleSetting: Toggle,
  RolePage: Node,
  SettingPage: Node,
}) {}

/** The player's own card: the role on one tab, the settings on the other. */
export class BaseInfoPanelController extends UIController<BaseInfoPanelView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("BtnMask", "Close");
    this.tap("BtnClose", "Close");
    this.redMark("ToggleRole_redDot", RedDef.Red_Figure_Change_Appearance);
    // The settings page relies on this to be filled from the model again whenever its tab is
    // selected.
    const onSelect = (page: { InitView(): void }): void => page.InitView();
    this.addTab("ToggleRole", { node: "RolePage", page: BaseInfoPanelRoleController, onSelect });
    this.addTab("ToggleSetting", { node: "SettingPage", page: BaseInfoPanelSettingController, onSelect });
    // Comes after both `addTab` calls, since a tab has to exist before it can be selected.
    this.selectTab("ToggleRole");
  }
}

export class ProxyBaseInfoPanel extends proxyOf({
  view: BaseInfoPanelView,
  controller: BaseInfoPanelController,
  prefab: "uiprefab/BaseInfoPanelView",
  close: "destroyRelease",
}) {}
