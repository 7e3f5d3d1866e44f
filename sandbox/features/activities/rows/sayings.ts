/*
 * Registers the Traditional Chinese and English wordings of the activities' sayings under their
 * Simplified Chinese text. That text is the key, so changing one character of it makes another
 * saying. Where a saying has two placeholders, they keep their order in each language, and the
 * colour tags are carried over.
 */
import { sayings } from "../../../tables/rows.ts";

sayings({
  任务还未完成: ["任務還未完成", "This mission isn't done yet"],
  限量奖励: ["限量獎勵", "Limited prizes"],
  珍稀奖励: ["珍稀獎勵", "Rare prizes"],
  普通奖励: ["普通獎勵", "Plain prizes"],
  "获奖概率：%s%": ["獲獎機率：%s%", "Chance: %s%"],
  "限量%s": ["限量%s", "%s left"],
  "限量:%s/%s": ["限量:%s/%s", "Left: %s/%s"],
  "<color=#ffffff>恭喜%s获得了</color><color=#f5c825>%s</color>": [
    "<color=#ffffff>恭喜%s獲得了</color><color=#f5c825>%s</color>",
    "<color=#ffffff>%s has won: </color><color=#f5c825>%s</color>",
  ],
  "再寻宝<color=#00ff00>%s</color>次，必获得<color=#ffff00><size=38>限量奖励</size></color>": [
    "再尋寶<color=#00ff00>%s</color>次，必獲得<color=#ffff00><size=38>限量獎勵</size></color>",
    "Hunts to a sure <color=#ffff00><size=38>limited prize</size></color>: <color=#00ff00>%s</color>",
  ],
  宝库大奖已抽空: ["寶庫大獎已抽空", "The big prizes are all gone"],
  寻宝令不足: ["尋寶令不足", "Not enough warrants"],
});
