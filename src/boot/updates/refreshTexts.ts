import { LocalizationManager } from "../../framework/text/LocalizationManager.ts";

/** The tables are refreshed before the first of them is read, so the client brings these texts along. */
export const refreshTexts = {
  900020041: ["清理缓存并重启", "清理快取並重啟", "Clear cache and restart"],
  900020046: ["正在检查更新", "正在檢查更新", "Checking for updates"],
  900020047: ["更新完成", "更新完成", "Up to date"],
  900020048: ["正在更新", "正在更新", "Updating"],
  900020049: ["更新失败", "更新失敗", "Update failed"],
  900020050: ["文件写入失败", "檔案寫入失敗", "A file can't be written"],
  900020051: ["本地清单读取失败", "本地清單讀取失敗", "The list of files can't be read"],
  900020052: ["清单保存失败", "清單儲存失敗", "The list of files can't be saved"],
} as const;

const LANGUAGES = ["cn", "tc", "en"];

export function refreshText(id: keyof typeof refreshTexts): string {
  if (LocalizationManager.ready) return LocalizationManager.instance.get(id);
  return refreshTexts[id][LANGUAGES.indexOf(LocalizationManager.currentLanguage)] ?? refreshTexts[id][0];
}
