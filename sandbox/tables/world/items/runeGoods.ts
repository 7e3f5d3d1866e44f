/*
 * Enters two items for runes, the alarm clock and the glitter, and exports their ids.
 */
import { GeneralQuality as Quality } from "../../../../src/config/openEnums.ts";
import { goods } from "./goods.ts";

export enum RuneItem {
  /**
   * The next member counts on from here, so `DUST` is 8102.
   */
  ALARM_CLOCK = 8101,
  DUST,
}

goods([
  [
    RuneItem.ALARM_CLOCK,
    "alarm-clock",
    Quality.RED,
    ["符文闹钟", "符文鬧鐘", "Rune alarm"],
    [
      "叫醒一枚符文。完成头衔任务可得。",
      "叫醒一枚符文。完成頭銜任務可得。",
      "Wakes one rune. Title missions bring it.",
    ],
  ],
  [
    RuneItem.DUST,
    "sparkles",
    Quality.PURPLE,
    ["符文亮粉", "符文亮粉", "Rune glitter"],
    [
      "符文的早饭。完成头衔任务可得。",
      "符文的早飯。完成頭銜任務可得。",
      "Breakfast for runes. Title missions bring it.",
    ],
  ],
]);
