import { ProxyTips2 } from "../../framework/dialogs/Tips2.ts";
import { texts } from "../../framework/text/LocalizationManager.ts";

/** What a window's help button opens. */
export const showRules = (textId: number): void =>
  ProxyTips2.OpenWithData({ contentText: texts.get(textId), sureCallBack: () => ProxyTips2.Close() });
