import { ProxyTips } from "../../framework/dialogs/Tips.ts";
import { TipsManager } from "../../framework/dialogs/TipsManager.ts";

/** Seconds until the busy sign tells who has tapped that something comes. */
export const SIGN_AFTER = 0.5;

/** Says it in a dialog that only its button closes, and goes on from there. */
export function tellPlayer(contentText: string): Promise<void> {
  // The busy sign of the last try lies over the dialog, and would keep the tap away.
  TipsManager.netInstableClose();
  return new Promise((resolve) => {
    const data = { contentText, sureCallBack: () => resolve(), backgroundClose: false };
    ProxyTips.Open((dialog) => dialog.onSetData(data));
  });
}
