/*
 * Gives phrases, keyed by their simplified Chinese wording, a traditional Chinese and an English
 * version.
 */
import { sayings } from "../../../tables/rows.ts";

sayings({
  "%s:%s": ["%s:%s", "%s: %s"],
  挑战令不足: ["挑戰令不足", "Not enough challenges"],
  购买次数已达上限: ["購買次數已達上限", "No more for sale today"],
  "战斗数据获取失败，请稍后再试": ["戰鬥資料取得失敗，請稍後再試", "The fight can't be shown. Please try again later."],
  跳过战斗: ["跳過戰鬥", "Skip"],
});
