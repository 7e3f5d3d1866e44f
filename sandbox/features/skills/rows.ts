/*
 * Supplies the traditional Chinese and the English wording for sayings of the skills and partners,
 * keyed by their simplified Chinese text.
 */
import { sayings } from "../../tables/rows.ts";

// The key is the saying itself, so a change to a single character or punctuation mark in it parts
// it from its translations. In each pair the traditional wording comes first and the English
// second. A %s in the key has to appear in both, or the number would be lost.
sayings({
  "方案%s": ["方案%s", "Plan %s"],
  角色等级5级解锁: ["角色等級5級解鎖", "Opens at Lv.5"],
  分享功能未开放: ["分享功能未開放", "Sharing isn't available yet"],
  "1、每个方案对应一个自动释放延迟预设，使用方案时自动生效。": [
    "1、每個方案對應一個自動釋放延遲預設，使用方案時自動生效。",
    "1. Each plan has its own delays. They count while you use it.",
  ],
  "2、延迟预设仅对自己自动释放第一套技能生效。": [
    "2、延遲預設僅對自己自動釋放第一套技能生效。",
    "2. They only count for your first set of skills, and only when it is cast automatically.",
  ],
  "3、战斗开始后，对应技能在延迟结束后对范围内第一个目标自动释放。": [
    "3、戰鬥開始後，對應技能在延遲結束後對範圍內第一個目標自動釋放。",
    "3. When its delay is over, a skill is cast at the first target within reach.",
  ],
  "4、若同一时间有多个技能可释放，则同时释放。": [
    "4、若同一時間有多個技能可釋放，則同時釋放。",
    "4. Skills that are ready at the same time are cast together.",
  ],
  "5、在pvp种延时预设不生效，默认延迟未按技能顺序每个间隔0.5秒。": [
    "5、在pvp中延時預設不生效，預設延遲為按技能順序每個間隔0.5秒。",
    "5. Your delays don't count in duels. There, skills follow one another every 0.5 seconds.",
  ],
  "最少需要%s个碎片": ["最少需要%s個碎片", "That takes %s shards"],
  已达最高级了: ["已達最高級了", "It can't get any better"],
  设置为护卫同伴: ["設定為護衛同伴", "Take along"],
  没有同伴: ["沒有同伴", "You have no partners"],
  没有可以升级的技能: ["沒有可以升級的技能", "No skill can be upgraded"],
  没有可以升级的同伴: ["沒有可以升級的同伴", "No partner can be upgraded"],
  当前技能已经装配了: ["當前技能已經裝配了", "This skill is equipped already"],
  当前同伴已经装配了: ["當前同伴已經裝配了", "This partner is with you already"],
});
