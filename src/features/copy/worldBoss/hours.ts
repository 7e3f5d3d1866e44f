/*
 * Turns a daily opening time from the config into timestamps and finds the window that a moment
 * falls in.
 */
import type { CopyType } from "../../../config/records/copies.ts";

const DAILY_WINDOWS = 1;

/** Both ends belong to it. */
export interface ActivityWindow {
  readonly startStamp: number;
  readonly endStamp: number;
}

/** The windows of that moment's day, the earliest first. "12:00,20:00|30" is two of thirty minutes. */
export function windowsOf(type: Pick<CopyType, "openTime" | "openTimeParam"> | undefined, now: number) {
  if (type?.openTime !== DAILY_WINDOWS || !type.openTimeParam) return [];
  const [starts = "", length = 0] = type.openTimeParam.split("|");
  const windows = starts.split(",").map((start): ActivityWindow => {
    const [hours = 0, minutes = 0, seconds = 0] = start.split(":").map(Number);
    // setHours counts in local time. A start of "12:00" with a length of 30 ends at 12:30, and
    // missing seconds count as 0.
    const startStamp = new Date(now).setHours(hours, minutes, seconds, 0);
    return { startStamp, endStamp: startStamp + 60_000 * Number(length) };
  });
  return windows.sort((a, b) => a.startStamp - b.startStamp);
}

/**
 * Where windows overlap, the one that started last wins, which relies on the ascending order from
 * windowsOf.
 */
export const windowAt = (windows: readonly ActivityWindow[], now: number): ActivityWindow | undefined =>
  windows.findLast(({ startStamp, endStamp }) => startStamp <= now && now <= endStamp);
