import { Label } from "../../engine/text/Label.ts";
import { RichText } from "../../engine/text/RichText.ts";
import { Toggle } from "../../engine/widgets/Toggle.ts";
import type { LayerType } from "../layers/ViewParams.ts";
import { viewOf } from "../mvc/viewOf.ts";
import { type ProxyBase, proxyOf } from "../window/proxyOf.ts";
import { DialogController, dialogFields, textOf } from "./DialogController.ts";
import { itemCheck } from "./itemCheck.ts";
import { isSkippedToday } from "./notAgainToday.ts";
import type { TipsDialogData } from "./TipsDialogData.ts";

const NOT_AGAIN_TODAY = 900010037;

export class Tips3View extends viewOf("Tips3View", {
  ...dialogFields,
  contentText: RichText,
  noPrompt: Toggle,
  noPromptLabel: Label,
}) {}

/** The dialog that asks whether the player wants to pay. */
export class Tips3Controller extends DialogController<Tips3View, [noPrompt?: boolean], TipsDialogData> {
  override onSetData(data: TipsDialogData): void {
    super.onSetData(data);
    this.view.contentText.string = data.contentText ?? "";
  }

  protected override showTexts(data: TipsDialogData): void {
    super.showTexts(data);
    this.view.noPromptLabel.string = data.noPromptText || textOf(NOT_AGAIN_TODAY);
  }
  protected override answer(): [boolean] {
    return [this.view.noPrompt.isChecked];
  }
  protected override close(): void {
    ProxyTips3.Close();
  }
}

const costDialog = proxyOf({ view: Tips3View, controller: Tips3Controller, prefab: "uiprefab/Tips3View" });

export class ProxyTips3 extends (costDialog as ProxyBase<Tips3Controller>) {
  /**
   * Asks only a player who can pay and still wants to be asked today; otherwise the answer comes at once. The record is
   * for these questions alone: `onOpened` hands it to the controller. `sureCallBack` stores a ticked box by
   * `skipToday(key)`.
   */
  static Open(
    data: TipsDialogData,
    onOpened?: ((controller: Tips3Controller) => void) | null,
    onClosed?: (() => void) | null,
    layer?: LayerType,
  ): void {
    const { itemId, itemCount = 0, bTip = false, todayNoPromptKey } = data;
    if (itemId && itemCheck.hasItems?.(itemId, itemCount, bTip) === false) data.cancelCallBack?.();
    else if (todayNoPromptKey && isSkippedToday(todayNoPromptKey)) data.sureCallBack?.();
    else costDialog.Open(onOpened, onClosed, layer);
  }
}
