/*
 * Adds the shop's phrases in traditional Chinese and English, keyed by the simplified.
 */
import { sayings } from "../../../tables/rows.ts";

sayings({
  "%s：%s": ["%s：%s", "%s: %s"],
  "%s级解锁": ["%s級解鎖", "Opens at Lv.%s"],
  广告: ["廣告", "Watch"],
});
