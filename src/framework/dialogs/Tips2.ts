import { Label } from "../../engine/text/Label.ts";
import { UITweenType } from "../mvc/BaseController.ts";
import { viewOf } from "../mvc/viewOf.ts";
import { proxyOf } from "../window/proxyOf.ts";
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

export class ProxyTips2 extends proxyOf({
  view: Tips2View,
  controller: Tips2Controller,
  prefab: "uiprefab/Tips2View",
  tween: UITweenType.scale,
}) {
  static OpenWithData(data: TipsDialogData): void {
    ProxyTips2.Open((dialog) => dialog.onSetData(data));
  }
}
