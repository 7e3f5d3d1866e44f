import { launchTexts } from "../../../../src/boot/loading/launchTexts.ts";
import { texts } from "../../rows.ts";

// Updates, leaving the game, and the login's own mishaps.
texts({
  ...launchTexts,
  900020608: ["退出登录", "退出登入", "Log out"],
  900020609: [
    "确定要退出登录吗？宝箱会替你看家。",
    "確定要退出登入嗎？寶箱會替你看家。",
    "Log out? The box will look after the house.",
  ],
  900020610: ["正在检查更新……", "正在檢查更新……", "Looking for updates..."],
  900020611: ["正在下载：", "正在下載：", "Downloading: "],
  900020612: ["发现新版本", "發現新版本", "There is a new version"],
  900020613: ["更新失败，正在重试", "更新失敗，正在重試", "Update failed. Trying again."],
  900020614: ["更新完成，即将重启", "更新完成，即將重啟", "Updated. Restarting."],
  900020615: ["更新提示", "更新提示", "Update"],
  900020616: [
    "当前不是无线网络，下载会消耗流量。继续吗？",
    "當前不是無線網路，下載會消耗流量。繼續嗎？",
    "You aren't on a wireless network, so this uses mobile data. Go on?",
  ],
});
