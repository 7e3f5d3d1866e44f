/*
 * A window with one input box that checks the typed text and hands it to its opener's callback.
 * The opener supplies that callback, and a tip if it wants one, through initView; setMaxLength
 * changes the limit. Text that fails a check only raises a toast, and the window stays as it is.
 */
import { Label } from "../../engine/text/Label.ts";
import { Button } from "../../engine/widgets/Button.ts";
import { EditBox } from "../../engine/widgets/EditBox.ts";
import { UIController } from "../mvc/UIController.ts";
import { viewOf } from "../mvc/viewOf.ts";
import { LocalizationManager } from "../text/LocalizationManager.ts";
import { proxyOf } from "../window/proxyOf.ts";
import { TipsManager } from "./TipsManager.ts";

const HINT = 900020109;
const BAD_LENGTH = 900020110;
const BLANK = 900020111;
const AT_MOST = 900020112;

export class ChangeInputeView extends viewOf("ChangeInputeView", {
  blockBtn: Button,
  tipLabel: Label,
  inputEditBox: EditBox,
  enterBtn: Button,
}) {}

/** Asks for a new name. It stays open until its opener closes it, because the server may refuse the name. */
export class ChangeInputeController extends UIController<ChangeInputeView> {
  _enterCallback: ((text: string) => void) | undefined;
  _maxLength = 8;

  override OnInit(): void {
    super.OnInit();
    // The default hint, which initView may replace later.
    this.view.tipLabel.string = LocalizationManager.instance.get(HINT);
  }
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("blockBtn", "onBlockBtnHandler");
    this.tap("enterBtn", "onEnterBtnHandler");
  }
  override OnDispose(): void {
    super.OnDispose();
    // Drops the reference to the opener's closure; a later confirm then does nothing.
    this._enterCallback = undefined;
  }

  initView(onEnter: (text: string) => void, tip?: string): void {
    this._enterCallback = onEnter;
    // An absent or empty tip leaves the default hint standing.
    if (tip) this.view.tipLabel.string = tip;
  }
  setMaxLength(length: number): void {
    this._maxLength = length;
    this.view.inputEditBox.placeholder = LocalizationManager.instance.fill(AT_MOST, length);
  }

  onEnterBtnHandler(): void {
    if (!this._enterCallback) return;
    const text = this.view.inputEditBox.string;
    // Length comes first: with a limit of 8, empty text or 9 characters gets the length message,
    // while three spaces pass it and are caught as blank. Length counts UTF-16 units, so many
    // emoji count as two.
    if (text.length < 1 || text.length > this._maxLength) TipsManager.toastText(BAD_LENGTH, this._maxLength);
    else if (text.trim() === "") TipsManager.toastText(BLANK);
    else this._enterCallback(text);
  }
  onBlockBtnHandler(): void {
    ProxyChangeInpute.Close();
  }
}

export class ProxyChangeInpute extends proxyOf({
  view: ChangeInputeView,
  controller: ChangeInputeController,
  prefab: "uiprefab/ChangeInputeView",
}) {}
