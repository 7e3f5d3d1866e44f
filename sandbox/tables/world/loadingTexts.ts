import { texts } from "../rows.ts";

texts({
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
  // These two also answer whether to log out.
  900020042: ["就这么办", "就這麼辦", "Go ahead"],
  900020043: ["再想想", "再想想", "Not now"],
  900020044: ["正在叫醒宝箱……", "正在叫醒寶箱……", "Waking up the treasure box..."],
  900020045: ["正在给蜗牛系鞋带……", "正在給蝸牛繫鞋帶……", "Tying the snail's shoelaces..."],
});
