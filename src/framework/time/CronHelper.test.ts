/*
 * Checks which instant a cron expression selects next, and that a task built on that search fires
 * on time. The table and the clock-change test call the search directly with a start time. The
 * last test runs a whole task on a hand-driven clock, which has to be installed before the task is
 * set.
 */
import { expect, test } from "vitest";
import { ManualClock, useClock } from "../../engine/base/clock.ts";
import { CronHelper } from "./CronHelper.ts";

// The clock-change test needs a zone whose clocks go back on 1 November 2026.
process.env.TZ = "America/New_York";

const at = (text: string): number => new Date(text).getTime();
/**
 * Shifts the time by its zone offset, so that `toISOString`, which writes UTC, shows the local
 * wall clock.
 */
const written = (time?: number): string | undefined => {
  if (time === undefined) return undefined;
  const date = new Date(time - new Date(time).getTimezoneOffset() * 60_000);
  return date.toISOString().slice(0, 19).replace("T", " ");
};

// Without a seventh field only the start's year counts, hence no 1 January after December 2026.
// Day and weekday must both match: "13 * 5" waits for a Friday the 13th.
test.each([
  ["2026-01-05 04:59:59", "0 0 5 * * ?", "2026-01-05 05:00:00"],
  ["2026-01-05 05:00:00", "0 0 5 * * ?", "2026-01-06 05:00:00"],
  ["2026-12-05 00:00:00", "0 0 0 1 1 ?", undefined],
  ["2026-12-05 00:00:00", "0 0 0 1 1 ? *", "2027-01-01 00:00:00"],
  ["2026-03-20 00:00:00", "0 0 0 13 * 5 *", "2026-11-13 00:00:00"],
  ["2026-01-05 00:00:00", "0 0 0 31 2 ? *", undefined],
  ["2026-01-05 00:00:00", "0 0 0 30 2,4 ?", "2026-04-30 00:00:00"],
  ["2026-01-05 00:00:00", "0 0 0 29 2 ? *", "2028-02-29 00:00:00"],
  ["2026-01-05 00:00:20", "*/20 * * * * ?", "2026-01-05 00:00:40"],
  ["2026-01-05 00:00:50", "10-50/20 * * * * ?", "2026-01-05 00:01:20"],
  ["2026-01-05 10:59:59", "0 0,30 9-11 * * 1", "2026-01-05 11:00:00"],
  ["2026-01-05 11:30:00", "0 0,30 9-11 * * 1", "2026-01-12 09:00:00"],
  ["2026-01-05 00:00:00", "0 0 0 1 1 ? 2030", "2030-01-01 00:00:00"],
  ["2026-01-05 00:00:00", "5/15 * * * * ?", undefined],
  ["2026-01-05 00:00:00", "0 0 5 * *", undefined],
  ["2026-01-05 00:00:00", "0  0 5 * * ?", undefined],
  ["2026-01-05 00:00:00", "0 0 5 * * MON", undefined],
  ["2026-01-05 00:00:00", "? 0 5 * * ?", undefined],
  ["2026-01-05 00:00:00", "*/0 0 5 * * ?", undefined],
  // These can never be met, and the search still ends.
  ["2026-01-05 00:00:00", "0 0 0 1 1 7 *", undefined],
  ["2026-01-05 00:00:00", "0 0 0 0 * ? *", undefined],
])("after %s, %s fires at %s", (start, expression, expected) => {
  expect(written(CronHelper.getCronTaskNextTime(at(start), expression))).toBe(expected);
});

// A local 01:45 means the first one, 45 minutes before this start; the search has to add the
// repeated hour to land 15 minutes after it.
test("in the hour that comes twice the next instant still lies ahead", () => {
  const secondHalfPastOne = at("2026-11-01T01:30:00-05:00");
  const next = CronHelper.getCronTaskNextTime(secondHalfPastOne, "0 */15 * * * ?");
  expect(next! - secondHalfPastOne).toBe(15 * 60_000);
});

test("a task runs once at every instant, also with long waits and early timers", () => {
  // Fires longer waits 400 ms early and records the longest wait asked for.
  class HastyClock extends ManualClock {
    longest = 0;
    override after(milliseconds: number, callback: () => void) {
      this.longest = Math.max(this.longest, milliseconds);
      return super.after(milliseconds > 1000 ? milliseconds - 400 : milliseconds, callback);
    }
  }
  const time = new HastyClock(at("2026-01-05 00:00:00"));
  useClock(time);
  const calls: (string | undefined)[] = [];
  CronHelper.setCronTak(time.date(), () => calls.push(written(time.date())), "0 0 0 1 3,4 ?");
  time.advance(120 * 86_400_000);
  // A call made at the early timer would read 23:59:59 of the day before.
  expect(calls).toEqual(["2026-03-01 00:00:00", "2026-04-01 00:00:00"]);
  // The first wait is 55 days, but host timers overflow at 2 ** 31 ms, about 24.8 days, so it must
  // be split.
  expect(time.longest).toBeLessThan(2 ** 31);
  // The expression names no year, so nothing is left to wait for after April 2026.
  expect(time.pending).toBe(0);
});
