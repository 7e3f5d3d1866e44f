import { clock } from "../../engine/base/clock.ts";
import { Node } from "../../engine/core/Node.ts";
import { Label } from "../../engine/text/Label.ts";
import { Button } from "../../engine/widgets/Button.ts";
import { UIController } from "../mvc/UIController.ts";
import type { BaseView, BoundFields } from "../mvc/viewOf.ts";
import { LocalizationManager } from "../text/LocalizationManager.ts";
import { DOUBLE_TAP } from "../window/tappedFor.ts";

/** What a dialog says where its opener leaves that open. */
const TITLE = 900010000;
const SURE = 900010001;
const CANCEL = 900010002;

/** The fields that every dialog's view has. */
export const dialogFields = {
  blockBg: Node,
  titleLabel: Label,
  sureButton: Button,
  sureButtonLabel: Label,
  cancelButton: Button,
  cancelButtonLabel: Label,
} as const;

export interface DialogData<Answer extends unknown[]> {
  titleText?: string | undefined;
  sureBtnText?: string | undefined;
  cancelBtnText?: string | undefined;
  /** Each button shows only when it has something to call. */
  sureCallBack?: ((...answer: Answer) => void) | undefined;
  cancelCallBack?: (() => void) | undefined;
  /** For a touch beside the dialog; without it that counts as a cancel. */
  closeCallBack?: (() => void) | undefined;
}

export const textOf = (id: number): string => (LocalizationManager.ready ? LocalizationManager.instance.get(id) : "");

/** A question with two answers. Whoever opens the window gets its controller and hands it the record with all the rest. */
export abstract class DialogController<
  V extends BaseView & BoundFields<typeof dialogFields>,
  Answer extends unknown[],
  D extends DialogData<Answer>,
> extends UIController<V> {
  protected data: D | undefined;
  private askedAt = 0;
  sureCallBack: ((...answer: Answer) => void) | undefined;
  cancelCallback: (() => void) | undefined;
  closeCallBack: (() => void) | undefined;

  /** What the player has chosen or typed, for the confirm callback. */
  protected abstract answer(): Answer;
  protected abstract close(): void;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    // Some questions lie above what keeps the second of two quick taps away.
    this.tap(this.view.blockBg, () => clock.now() - this.askedAt > DOUBLE_TAP && this.onCloseView());
    this.tap(this.view.sureButton, "onSureButtonHandler");
    this.tap(this.view.cancelButton, "onCancelButtonHandler");
  }

  override OnDispose(): void {
    super.OnDispose();
    this.data = this.sureCallBack = this.cancelCallback = this.closeCallBack = undefined;
  }

  override OnLanguageChanged(): void {
    super.OnLanguageChanged();
    if (this.data) this.showTexts(this.data);
  }

  onSetData(data: D): void {
    this.data = data;
    this.askedAt = clock.now();
    this.sureCallBack = data.sureCallBack;
    this.cancelCallback = data.cancelCallBack;
    this.closeCallBack = data.closeCallBack ?? data.cancelCallBack;
    this.showTexts(data);
    const { sureButton, cancelButton } = this.view;
    sureButton.node.active = this.sureCallBack !== undefined;
    cancelButton.node.active = this.cancelCallback !== undefined;
    // The row itself takes room too.
    sureButton.node.parent!.active = sureButton.node.active || cancelButton.node.active;
  }

  /** The texts that follow the language. */
  protected showTexts({ titleText, sureBtnText, cancelBtnText }: D): void {
    const { titleLabel, sureButtonLabel, cancelButtonLabel } = this.view;
    titleLabel.string = titleText || textOf(TITLE);
    sureButtonLabel.string = sureBtnText || textOf(SURE);
    cancelButtonLabel.string = cancelBtnText || textOf(CANCEL);
  }

  onSureButtonHandler(): void {
    this.end(() => this.sureCallBack?.(...this.answer()));
  }
  onCancelButtonHandler(): void {
    this.end(this.cancelCallback);
  }
  onCloseView(): void {
    this.end(this.closeCallBack);
  }

  private end(callback: (() => void) | undefined): void {
    const { data } = this;
    callback?.();
    // The answer may lead to the next question, which the same window shows already.
    if (this.isValid && this.data === data) this.close();
  }
}
