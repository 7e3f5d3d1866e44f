import { ProxyTips } from "../../framework/dialogs/Tips.ts";

/** Seconds until the busy sign tells who has tapped that something comes. */
export const SIGN_AFTER = 0.5;

/** Says it in a dialog that only its button closes, and goes on from there. */
export function tellPlayer(contentText: string): Promise<void> {
  return new Promise((resolve) => {
    const data = { contentText, sureCallBack: () => resolve(), backgroundClose: false };
    ProxyTips.Open((dialog) => dialog.onSetData(data));
  });
}
