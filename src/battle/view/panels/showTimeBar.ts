import type { ProgressBar } from "../../../engine/widgets/ProgressBar.ts";
import { DateHelper } from "../../../framework/time/DateHelper.ts";

interface TimeBar {
  readonly TimeLimitProgress: ProgressBar;
  readonly TimeLimitText: { string: string };
}

/** Shows how many of a fight's seconds are left. `dress` puts words or markup round the minutes and seconds. */
export function showTimeBar(
  { TimeLimitProgress: bar, TimeLimitText }: TimeBar,
  left: number,
  total: number,
  dress = (time: string): string => time,
): void {
  bar.node.active = true;
  bar.progress = total > 0 ? left / total : 0;
  TimeLimitText.string = dress(DateHelper.secondsFormatMinutes(Math.floor(left)));
}
