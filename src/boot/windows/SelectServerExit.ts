/*
 * Offers a choice between staying in the running game and logging out to switch servers. The owner
 * sets callback beforehand; it runs only on restart. Staying just hides the panel, so its owner
 * can show it again.
 */
import { registerComponents } from "../../engine/core/classes.ts";
import { Node } from "../../engine/core/Node.ts";
import { Button } from "../../engine/widgets/Button.ts";
import { UIController } from "../../framework/mvc/UIController.ts";
import { viewOf } from "../../framework/mvc/viewOf.ts";
import { UIModuleManager } from "../../framework/window/UIModuleManager.ts";
import { SdkManager } from "../sdk/SdkManager.ts";
import { ProxySelectServer } from "./SelectServerWindow.ts";

export class SelectServerExit extends viewOf("SelectServerExit", {
  BtnMask: Node,
  BtnRestart: Button,
  BtnExit: Button,
}) {}

/** Asks, inside the server list, whether to leave the game that runs for the chosen server. */
export class SelectServerExitController extends UIController<SelectServerExit> {
  static override readonly View = SelectServerExit;
  /** Notes the chosen server for the next login. */
  callback: (() => void) | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("BtnMask", "onStay");
    this.tap("BtnExit", "onStay");
    this.tap("BtnRestart", "onRestart");
  }

  override OnDispose(): void {
    super.OnDispose();
    // Drops the closure so that a disposed panel no longer holds on to what its owner captured.
    this.callback = undefined;
  }

  onStay(): void {
    this.node.active = false;
  }

  onRestart(): void {
    // Runs first, so that the chosen server is noted before the windows close and the logout
    // begins. Without a callback the logout still takes place.
    this.callback?.();
    UIModuleManager.close("BaseInfoPanelView");
    ProxySelectServer.Close();
    SdkManager.instance.onLogoutSuccess();
  }
}
registerComponents(SelectServerExitController);
