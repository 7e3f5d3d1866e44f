import { registerComponents } from "../../engine/core/classes.ts";
import { Label } from "../../engine/text/Label.ts";
import { LayerType } from "../layers/ViewParams.ts";
import { UITweenType } from "../mvc/BaseController.ts";
import { viewOf } from "../mvc/viewOf.ts";
import { texts } from "../text/LocalizationManager.ts";
import { proxyOf } from "../window/proxyOf.ts";
import { UIModuleManager } from "../window/UIModuleManager.ts";
import { DialogController, dialogFields } from "./DialogController.ts";
import type { TipsDialogData } from "./TipsDialogData.ts";

export class Tips2View extends viewOf("Tips2View", { ...dialogFields, contentLabel: Label }) {}

/** The dialog for long texts, which scroll. */
export class Tips2Controller extends DialogController<Tips2View, [], TipsDialogData> {
  override onSetData(data: TipsDialogData): void {
    super.onSetData(data);
    this.view.contentLabel.string = data.contentText ?? "";
  }

  protected override answer(): [] {
    return [];
  }
  protected override close(): void {
    ProxyTips2.Close();
  }
}

const ABOVE_POP_UP = "RaisedTips2View";
const closeAbovePopUp = (): void => UIModuleManager.close(ABOVE_POP_UP);

class RaisedTips2Controller extends Tips2Controller {
  protected override close(): void {
    closeAbovePopUp();
  }
}
registerComponents(RaisedTips2Controller);

export class ProxyTips2 extends proxyOf({
  view: Tips2View,
  controller: Tips2Controller,
  prefab: "uiprefab/Tips2View",
  tween: UITweenType.scale,
}) {
  static OpenWithData(data: TipsDialogData): void {
    ProxyTips2.Open((dialog) => dialog.onSetData(data));
  }

  /** A text that is only to be read, with a button that closes it. */
  static OpenRules(textId: number): void {
    ProxyTips2.OpenWithData({ contentText: texts.get(textId), sureCallBack: () => ProxyTips2.Close() });
  }

  /** For a pop-up's explanation, with a button that closes it. A window id keeps its first layer, so this has its own. */
  static OpenAbovePopUp(contentText: string): void {
    const config = { layer: LayerType.PopUp, prefab: ProxyTips2.PATH, bundle: "" };
    const onOpened = (dialog: Tips2Controller): void =>
      dialog.onSetData({ contentText, sureCallBack: closeAbovePopUp });
    UIModuleManager.openUi(ABOVE_POP_UP, RaisedTips2Controller.name, config, onOpened, null, ProxyTips2.OpenTween);
  }
}
