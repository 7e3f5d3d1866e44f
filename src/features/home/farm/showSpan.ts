import { DateHelper, type Label, type ProgressBar, type UIController } from "../../../game/kit.ts";
import type { Span } from "./lands.ts";

/**
 * A bar that runs out, with the time that is left. Without a span it stops. Who is shown the same span again after its end
 * was too early for the server: `onEnd` runs once more.
 */
export function showSpan(
  owner: Pick<UIController, "showCountdown">,
  label: Label,
  bar: ProgressBar,
  span: Span | undefined,
  onEnd?: () => void,
): void {
  const format = (seconds: number): string => {
    bar.progress = span?.length ? Math.min(1, (seconds * 1000) / span.length) : 0;
    return DateHelper.secondsFormatHoursOrMinutes(seconds);
  };
  owner.showCountdown(label, span?.end, { format, round: Math.round, askAgainAfter: 1, ...(onEnd && { onEnd }) });
}
