/*
 * Asks for a text in a dialog with an edit box. The opener's record goes to the controller once
 * the window is there, and what stands in the box becomes the argument of the confirming callback.
 */
import { EditBox } from "../../engine/widgets/EditBox.ts";
import { viewOf } from "../mvc/viewOf.ts";
import { proxyOf } from "../window/proxyOf.ts";
import { DialogController, type DialogData, dialogFields } from "./DialogController.ts";

export interface TipsInputData extends DialogData<[text: string]> {
  placeholderText?: string | undefined;
  max_length?: number | undefined;
}

export class TipsInputView extends viewOf("TipsInputView", { ...dialogFields, input: EditBox }) {}

/** Asks for one line of text. */
export class TipsInputController extends DialogController<TipsInputView, [text: string], TipsInputData> {
  override onSetData(data: TipsInputData): void {
    super.onSetData(data);
    // Both are set even if the record leaves them out, so that nothing of an earlier record stays
    // in the box.
    this.view.input.placeholder = data.placeholderText ?? "";
    this.view.input.maxLength = data.max_length ?? 0;
  }

  protected override answer(): [string] {
    // Read only when the answer is due, and handed on as typed, with its spaces or empty.
    return [this.view.input.string];
  }
  protected override close(): void {
    ProxyTipsInput.Close();
  }
}

export class ProxyTipsInput extends proxyOf({
  view: TipsInputView,
  controller: TipsInputController,
  prefab: "uiprefab/TipsInputView",
}) {
  static OpenWithData(data: TipsInputData): void {
    ProxyTipsInput.Open((dialog) => dialog.onSetData(data));
  }
}
