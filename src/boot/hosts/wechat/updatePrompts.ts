import { say } from "../../../framework/text/say.ts";
import { host } from "../../../platform/Host.ts";
import type { UpdateManager } from "../../../platform/minigame/WeChat.ts";

/** The platform downloads new versions of the mini-game itself; the player decides when to start them. */
export function offerUpdate(manager: UpdateManager | undefined): void {
  manager?.onUpdateReady(() =>
    host.weChat!.showModal({
      title: say("更新提示"),
      content: say("新版本已经准备好，是否重启应用？"),
      showCancel: false,
      confirmText: say("确定"),
      success: ({ confirm }) => confirm && manager.applyUpdate(),
    }),
  );
}

export function tellFailedUpdate(): void {
  host.weChat!.showModal({
    title: say("已经有新版本了哟~"),
    content: say("新版本已经上线啦~，请您删除当前小程序，重新搜索打开哟~"),
  });
}

/** Asks twice: the old version can't be used any more. */
export function urgeUpdate(update: () => void): void {
  const { showModal } = host.weChat!;
  showModal({
    title: say("更新提示"),
    content: say("检测到新版本，请下载新版本！"),
    showCancel: false,
    success: ({ confirm }) => {
      if (confirm) return update();
      showModal({
        title: say("温馨提示~"),
        content: say("本次版本更新涉及到新的功能添加，旧版本无法正常访问的哦~"),
        confirmText: say("确定更新"),
        success: (second) => second.confirm && update(),
      });
    },
  });
}
