/*
 * Gives the loading window its words in the player's language, whether or not the table of texts
 * is there yet. Until then they come from the rows below; afterwards the same ids are looked up in
 * the table.
 */
import { LocalizationManager } from "../../framework/text/LocalizationManager.ts";

/** What is said before the first table is read: the client brings it along. */
export const launchTexts = {
  900020023: [
    "首次加载耗时较长，请耐心等待！",
    "首次載入耗時較長，請耐心等待！",
    "The first start takes a while. The snail is on its way!",
  ],
  900020024: [
    "如果无法启动，请点击“清理缓存”重启小游戏",
    "如果無法啟動，請點擊「清理快取」重啟小遊戲",
    "If the game doesn't start, clear the cache to restart it",
  ],
  900020025: ["清理缓存", "清理快取", "Clear cache"],
  900020041: ["清理缓存并重启", "清理快取並重啟", "Clear cache and restart"],
  // These two also answer whether to log out.
  900020042: ["就这么办", "就這麼辦", "Go ahead"],
  900020043: ["再想想", "再想想", "Not now"],
  900020046: ["正在检查更新", "正在檢查更新", "Checking for updates"],
  900020047: ["更新完成", "更新完成", "Up to date"],
  900020048: ["正在更新", "正在更新", "Updating"],
  900020049: ["更新失败", "更新失敗", "Update failed"],
  900020050: ["文件写入失败", "檔案寫入失敗", "A file can't be written"],
  900020051: ["本地清单读取失败", "本地清單讀取失敗", "The list of files can't be read"],
  900020052: ["清单保存失败", "清單儲存失敗", "The list of files can't be saved"],
} as const;

/**
 * The order is that of the columns in each row above; a new language needs its place in both.
 */
const LANGUAGES = ["cn", "tc", "en"];

export function launchText(id: keyof typeof launchTexts): string {
  if (LocalizationManager.ready) return LocalizationManager.instance.get(id);
  // With "en" the index is 2, so 900020025 gives "Clear cache". An unlisted language gives -1,
  // finds nothing and falls back to the first column.
  return launchTexts[id][LANGUAGES.indexOf(LocalizationManager.currentLanguage)] ?? launchTexts[id][0];
}
