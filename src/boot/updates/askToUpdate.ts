import { ProxyTips } from "../../framework/dialogs/Tips.ts";
import type { TipsDialogData } from "../../framework/dialogs/TipsDialogData.ts";
import { LayerType } from "../../framework/layers/ViewParams.ts";
import { host } from "../../platform/Host.ts";
import { SdkManager } from "../sdk/SdkManager.ts";

type Words = Pick<TipsDialogData, "titleText" | "contentText" | "sureBtnText" | "cancelBtnText">;

/** Who doesn't want the update can't play on. */
export function askToUpdate(words: Words, update: () => void): void {
  const data: TipsDialogData = {
    ...words,
    sureCallBack: update,
    cancelCallBack: () => SdkManager.instance.exitGame(),
    backgroundClose: false,
  };
  ProxyTips.Open((dialog) => dialog?.onSetData(data), null, LayerType.System);
}

/** A download may cost the player money, but not in the local network. */
export function askWhenItCosts(words: Words, update: () => void): void {
  if (host.networkKind === "local") update();
  else askToUpdate(words, update);
}
