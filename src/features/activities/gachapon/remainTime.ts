/*
 * Counts a label down to the gachapon's end, rounding up so that a remainder of 0.4 still shows as
 * 1.
 */
import { DateHelper, type Label, models, type UIController } from "../../../game/kit.ts";

export function showRemainTime(window: UIController, label: Label): void {
  const format = DateHelper.secondsFormatDayHourMinuteText;
  window.showCountdown(label, models.LuckyGachaponModel.endTime, { format, round: Math.ceil });
}
