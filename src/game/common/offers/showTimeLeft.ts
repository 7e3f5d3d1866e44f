import type { Label } from "../../../engine/text/Label.ts";
import type { Part, UIController } from "../../../framework/mvc/UIController.ts";
import type { BaseView } from "../../../framework/mvc/viewOf.ts";
import { texts } from "../../../framework/text/LocalizationManager.ts";
import { DateHelper } from "../../../framework/time/DateHelper.ts";
import type { ActivityStatusPush } from "../../../net/messages/activities.ts";

/** "Ended": what a countdown says when its time is over. */
export const ENDED = 900003607;

/** Counts down to an activity's end in days, hours and minutes. One without an end has ended. */
export function showTimeLeft<V extends BaseView>(
  owner: UIController<V>,
  label: Part<V, Label>,
  activity: Pick<ActivityStatusPush, "endTime"> | undefined,
  prefix = "",
): void {
  owner.showCountdown(owner.partOf<Label>(label), activity?.endTime ?? 0, {
    format: (seconds) => prefix + DateHelper.secondsFormatDayHourMinuteText(seconds),
    endText: texts.get(ENDED),
  });
}
