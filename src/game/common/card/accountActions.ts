// What the card offers that reaches beyond the role: to the account, the platform and the device.

import { SdkManager } from "../../../boot/sdk/SdkManager.ts";
import { SelectServerExitController } from "../../../boot/windows/SelectServerExit.ts";
import { ProxySelectServer, type SelectServerController } from "../../../boot/windows/SelectServerWindow.ts";
import { ProxyTips } from "../../../framework/dialogs/Tips.ts";
import type { TipsDialogData } from "../../../framework/dialogs/TipsDialogData.ts";
import { TipsManager } from "../../../framework/dialogs/TipsManager.ts";
import { LayerType } from "../../../framework/layers/ViewParams.ts";
import type { UIController } from "../../../framework/mvc/UIController.ts";
import { texts } from "../../../framework/text/LocalizationManager.ts";
import { say } from "../../../framework/text/say.ts";
import { UIModuleManager } from "../../../framework/window/UIModuleManager.ts";
import { NetConfig } from "../../../net/login/NetConfig.ts";
import { host } from "../../../platform/Host.ts";

const LOGOUT_TITLE = 900020608;
const LOGOUT_QUESTION = 900020609;
const GO_AHEAD = 900020042;
const STAY = 900020043;

function ask(question: TipsDialogData): void {
  // Without something to call, the dialog would have no button to decline.
  ProxyTips.Open((dialog) => dialog.onSetData({ cancelCallBack: () => {}, ...question }), null, LayerType.System);
}

export function askToLogOut(): void {
  ask({
    titleText: texts.get(LOGOUT_TITLE),
    contentText: texts.get(LOGOUT_QUESTION),
    sureBtnText: texts.get(GO_AHEAD),
    cancelBtnText: texts.get(STAY),
    sureCallBack: () => {
      UIModuleManager.close("BaseInfoPanelView");
      SdkManager.instance.onLogout();
    },
  });
}

export function askToClearCache(): void {
  const sdk = SdkManager.instance;
  ask({
    titleText: say("清理缓存"),
    contentText: say("清理缓存后将重启"),
    sureBtnText: say("确定"),
    cancelBtnText: say("取消"),
    sureCallBack: () => sdk.onWxRemoveAllSavedFile(() => sdk.restartGame()),
  });
}

/** Both answers update: one when the download is ready, the other at once. */
export function offerNewVersion(): void {
  ask({
    titleText: say("版本更新"),
    contentText: say("版本更新"),
    sureBtnText: say("等待下载"),
    cancelBtnText: say("立即更新"),
    sureCallBack: () => SdkManager.instance.findNewVersion(true),
    cancelCallBack: () => SdkManager.instance.findNewVersion(false),
  });
}

/** The mini-game platform has its customer service in its own menu. */
export function openCustomerService(): void {
  if (!host.flags.wechat) TipsManager.toast(say("当前环境无法打开游戏客服"));
}

/** Fetches the servers anew, and shows them if the asker is still open by then. */
export function chooseServer(asker: Pick<UIController, "ifOpen">): void {
  const config = NetConfig.instance;
  const showList = asker.ifOpen(() => ProxySelectServer.Open(confirmPicks, null, LayerType.UI));
  config.LoginAccount(config.accountId ?? "", SdkManager.instance.getLaunchOptions(), showList, () => {});
}

function confirmPicks(list: SelectServerController): void {
  list.changeServerCallBack = ({ id }) =>
    list.putChild(list.node, SelectServerExitController, (confirmation) => {
      confirmation.callback = () => {
        list.changeServerCallBack = undefined;
        NetConfig.instance.changeServerId = id;
      };
    });
}
