import type { BaseView, BoundFields } from "../../../framework/mvc/viewOf.ts";
import { Button, DateHelper, Label, Node, say, TipsManager, type UIController } from "../../../game/kit.ts";

/** The button that draws other players anew, and the badge with the time until it may. */
export const refreshFields = { refreshBtn: Button, timeBg: Node, timeLabel: Label } as const;

/** The server time from which a list may be drawn again. */
export const nextRefresh = (refreshTime: bigint | undefined, intervalSeconds: number): number =>
  Number(refreshTime ?? 0n) + intervalSeconds * 1000;

export function showRefreshWait(owner: UIController<BaseView & BoundFields<typeof refreshFields>>, next: number): void {
  const { timeBg } = owner.view;
  timeBg.active = next > DateHelper.getTime();
  owner.showCountdown("timeLabel", timeBg.active && next, {
    format: DateHelper.secondsFormatHoursOrMinutes,
    onEnd: () => (timeBg.active = false),
  });
}

/** Tells who is early how long the wait is. */
export function mayRefresh(next: number): boolean {
  const seconds = (next - DateHelper.getTime()) / 1000;
  if (seconds <= 0) return true;
  // Less than a second would leave a gap in the text.
  const wait = DateHelper.secondsFormatDayHourMinuteTextByShowCount(Math.max(1, seconds), 2);
  TipsManager.toast(say("刷新太频繁,请%s后再刷新", wait));
  return false;
}
