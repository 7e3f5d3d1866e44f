/*
 * Enters two waiting lines in three languages under fixed text ids.
 */
import { texts } from "../rows.ts";

texts({
  900020044: ["正在叫醒宝箱……", "正在叫醒寶箱……", "Waking up the treasure box..."],
  900020045: ["正在给蜗牛系鞋带……", "正在給蝸牛繫鞋帶……", "Tying the snail's shoelaces..."],
});
