import { DataCache } from "../../config/DataCache.ts";
import { registerComponents } from "../../engine/core/classes.ts";
import { Label } from "../../engine/text/Label.ts";
import { Toggle } from "../../engine/widgets/Toggle.ts";
import { LayerType } from "../layers/ViewParams.ts";
import { atLogout } from "../models/atLogout.ts";
import { UITweenType } from "../mvc/BaseController.ts";
import type { UIController } from "../mvc/UIController.ts";
import { viewOf } from "../mvc/viewOf.ts";
import { LocalizationManager } from "../text/LocalizationManager.ts";
import { proxyOf } from "../window/proxyOf.ts";
import { UIModuleManager } from "../window/UIModuleManager.ts";
import { DialogController, dialogFields } from "./DialogController.ts";
import { isSkippedToday } from "./notAgainToday.ts";
import type { TipsDialogData } from "./TipsDialogData.ts";
import { type FightTip, tipWindows } from "./tipWindows.ts";

export class TipsView extends viewOf("TipsView", { ...dialogFields, contentLabel: Label, noPrompt: Toggle }) {}

export class TipsController extends DialogController<TipsView, [], TipsDialogData> {
  _backgroundClose = true;

  override onSetData(data: TipsDialogData): void {
    super.onSetData(data);
    this.view.contentLabel.string = data.contentText ?? "";
    if (data.backgroundClose !== undefined) this._backgroundClose = data.backgroundClose;
    if (!LocalizationManager.ready && DataCache.tables) {
      // A lost connection may have to be told before any text has arrived.
      void DataCache.checkConfig("tblanguage", () => this.data && this.showTexts(this.data));
    }
  }

  override onCloseView(): void {
    if (this._backgroundClose) super.onCloseView();
  }

  protected override answer(): [] {
    return [];
  }
  protected override close(): void {
    ProxyTips.Close();
  }
}

type Opened<C> = ((controller: C) => void) | null;
type Closed = (() => void) | null;

/** Opens the main dialog, and the small tip windows that belong to features. */
export class ProxyTips extends proxyOf({
  view: TipsView,
  controller: TipsController,
  prefab: "uiprefab/TipsView",
  layer: LayerType.PopUp,
  tween: UITweenType.scale,
}) {
  static readonly FIGHT_TIPS_PATH = "uiprefab/FightTips";
  static readonly GIFT_OPTIONAL_PATH = "uiprefab/GiftOptional";
  static readonly MISSION_FINISH_PATH = "uiprefab/MissionFinishTips";

  /**
   * With a key the dialog offers not to ask again today, which the opener stores by `skipToday(key)` when `noPrompt` is
   * ticked. Once it is stored nothing opens, and `onOpened` is called without a controller: the answer is yes.
   */
  static override Open(onOpened?: Opened<TipsController>, onClosed?: Closed, layer?: LayerType): void;
  static override Open(
    onOpened: Opened<TipsController | undefined>,
    onClosed: Closed | undefined,
    layer: LayerType | undefined,
    key: string,
  ): void;
  static override Open(
    onOpened?: ((controller: TipsController) => void) | Opened<TipsController | undefined>,
    onClosed?: Closed,
    layer?: LayerType,
    key?: string,
  ): void {
    if (!key) return super.Open(onOpened, onClosed, layer);
    if (isSkippedToday(key)) return (onOpened as Opened<undefined>)?.(undefined);
    const opened = (dialog: TipsController): void => {
      dialog.view.noPrompt.node.active = true;
      dialog.view.noPrompt.isChecked = false;
      onOpened?.(dialog);
    };
    super.Open(opened, onClosed, layer);
  }

  /** A question with both buttons, of which only the yes leads anywhere. */
  static Ask(contentText: string, sureCallBack: () => void, more: TipsDialogData = {}): void {
    ProxyTips.Open((dialog) => dialog.onSetData({ contentText, sureCallBack, cancelCallBack: () => {}, ...more }));
  }

  static OpenFightTip(onOpened?: Opened<FightTip>, onClosed?: Closed, layer = LayerType.Tips): void {
    openTip("FightTips", ProxyTips.FIGHT_TIPS_PATH, layer, onOpened, onClosed);
  }
  static CloseFightTips(): void {
    UIModuleManager.close("FightTips");
  }

  static OpenGiftOptional<C extends UIController>(
    onOpened?: Opened<C>,
    onClosed?: Closed,
    layer = LayerType.PopUp,
  ): void {
    openTip("GiftOptional", ProxyTips.GIFT_OPTIONAL_PATH, layer, onOpened, onClosed);
  }
  static CloseGiftOptional(): void {
    UIModuleManager.close("GiftOptional");
  }

  static OpenMissionFinish<C extends UIController>(
    onOpened?: Opened<C>,
    onClosed?: Closed,
    layer = LayerType.Tips,
  ): void {
    openTip("MissionFinishTips", ProxyTips.MISSION_FINISH_PATH, layer, onOpened, onClosed);
  }
  static CloseMissionFinish(): void {
    UIModuleManager.close("MissionFinishTips");
  }
}

// A logout may keep the system's layer, but what the game has asked there is over.
atLogout(() => ProxyTips.Close());

/** The window is a feature's: in a test that hasn't loaded it, nothing opens. */
function openTip<C extends UIController>(
  id: keyof typeof tipWindows,
  prefab: string,
  layer: LayerType,
  onOpened: Opened<C> | undefined,
  onClosed: Closed | undefined,
): void {
  const controller = tipWindows[id];
  if (!controller) return;
  registerComponents(controller);
  UIModuleManager.openUi(id, controller.name, { layer, prefab, bundle: "" }, onOpened, onClosed);
}
