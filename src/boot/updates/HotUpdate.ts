/*
 * Lets a scene take an update through up to two questions: first whether to update at all, then,
 * outside the local network, whether to download there. Each consent leads to the next step, and a
 * refusal leaves the game. A failure leads to another check after a pause, success to a restart.
 */
import { Component } from "../../engine/core/Component.ts";
import { say } from "../../framework/text/say.ts";
import { SdkManager } from "../sdk/SdkManager.ts";
import { askToUpdate, askWhenItCosts } from "./askToUpdate.ts";
import { Hot } from "./Hot.ts";
import { CHECK_PAUSE, RESTART_PAUSE } from "./HotUpdateWindow.ts";

const question = (contentText: string) => ({
  titleText: say("版本更新"),
  contentText,
  sureBtnText: say("确定"),
  cancelBtnText: say("取消"),
});

/** The update without a window, for a scene that has none: it only asks. */
export class HotUpdate extends Component {
  private readonly hot = new Hot();

  startHotUpdate(onDone: () => void): void {
    if (!SdkManager.instance.getHotUpdate()) return onDone();
    this.hot.init({
      onVersionInfo: ({ local, server }) =>
        SdkManager.instance.onNativeLog(`【热更新界面】本地版本:${local},远程版本:${server}`),
      onNeedToUpdate: () => this.checkForceUpdate(() => this.showUpdateDialog(() => this.hot.hotUpdate())),
      onNoNeedToUpdate: onDone,
      onUpdateProgress: () => {},
      onUpdateFailed: () => this.scheduleOnce(() => this.hot.checkUpdate(), CHECK_PAUSE),
      onUpdateSucceed: () => this.scheduleOnce(() => SdkManager.instance.restartGame(), RESTART_PAUSE),
    });
  }

  override onDestroy(): void {
    this.hot.stop();
  }

  /**
   * The old download is removed before go runs, because hotUpdate fills the same directory
   * afterwards; in the other order the new files would be at risk.
   */
  private checkForceUpdate(go: () => void): void {
    askToUpdate(question(say("检测到新版本，是否更新？")), () => {
      this.hot.clearHotUpdateStorage();
      go();
    });
  }

  private showUpdateDialog(go: () => void): void {
    askWhenItCosts(question(say("非WIFI环境，是否更新当前版本")), go);
  }
}
