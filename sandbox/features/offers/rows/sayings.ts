/*
 * Gives traditional Chinese and English for three texts, keyed by their simplified wording.
 */
import { sayings } from "../../../tables/rows.ts";

sayings({
  "原价: %s元": ["原價: %s元", "Was ¥%s"],
  M月d日: ["M月d日", "M/d"],
  请按顺序购买: ["請按順序購買", "Please buy them in order"],
});
