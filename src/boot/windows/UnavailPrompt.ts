import { Node } from "../../engine/core/Node.ts";
import { Label } from "../../engine/text/Label.ts";
import { Button } from "../../engine/widgets/Button.ts";
import { LayerType } from "../../framework/layers/ViewParams.ts";
import { UITweenType } from "../../framework/mvc/BaseController.ts";
import { UIController } from "../../framework/mvc/UIController.ts";
import { viewOf } from "../../framework/mvc/viewOf.ts";
import { say } from "../../framework/text/say.ts";
import { proxyOf } from "../../framework/window/proxyOf.ts";
import { withLineBreaks } from "../login/noticeModels.ts";
import { SdkManager } from "../sdk/SdkManager.ts";

export class SelectServerUnavailPrompt extends viewOf("SelectServerUnavailPrompt", {
  BtnMask: Node,
  prompt: Label,
  BtnSure: Button,
  BtnRefresh: Button,
}) {}

/** What the prompt says of a server that is there for newer clients: a new start brings one. */
export const newVersionText = (): string => say("游戏有了新版本，重新启动后才能进入");

/** Tells why a server can't be entered; from here one can leave the game or start it again. */
export class SelectServerUnavailPromptController extends UIController<SelectServerUnavailPrompt> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("BtnMask", "onClose");
    this.tap("BtnSure", "onExit");
    this.tap("BtnRefresh", "onRestart");
  }

  UpdatePrompt(text: string): void {
    this.view.prompt.string = withLineBreaks(text);
  }

  onClose(): void {
    ProxySelectServerUnavailPrompt.Close();
  }
  onExit(): void {
    SdkManager.instance.exitGame();
  }
  onRestart(): void {
    SdkManager.instance.restartGame();
  }
}

export class ProxySelectServerUnavailPrompt extends proxyOf({
  view: SelectServerUnavailPrompt,
  controller: SelectServerUnavailPromptController,
  prefab: "uiprefab/SelectServerUnavailPrompt",
  layer: LayerType.PopUp,
  tween: UITweenType.scale,
}) {}
