import { ProxyTips2 } from "../../../framework/dialogs/Tips2.ts";
import { DateHelper, texts } from "../../../game/kit.ts";

export const dateText = (time: number): string => DateHelper.formatFromTimestamp(time, "M月d日 hh:mm");

export const showRules = (textId: number): void =>
  ProxyTips2.OpenWithData({ contentText: texts.get(textId), sureCallBack: () => ProxyTips2.Close() });
