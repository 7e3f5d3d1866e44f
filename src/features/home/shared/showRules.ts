import { ProxyTips2 } from "../../../framework/dialogs/Tips2.ts";
import { DataCache } from "../../../game/kit.ts";

/** The rules are in Chinese, whatever the player's language. */
export function showRules(textId: number): void {
  ProxyTips2.OpenWithData({
    contentText: DataCache.tables.TbLanguage.get(textId)?.cn ?? "",
    sureCallBack: () => ProxyTips2.Close(),
  });
}
