/*
 * Checks the server clock that is learnt from heartbeats, the calendar questions asked of it, and
 * the ways durations are written. The class under test keeps its state in static fields, so each
 * test starts from a reset state and a fresh manual clock. Tests then move that clock or replace
 * it, and read results through the static methods.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { ManualClock, useClock } from "../../engine/base/clock.ts";
import { GameEvent } from "../events/GameEvent.ts";
import { MessageManager } from "../events/MessageManager.ts";
import { LocalizationManager } from "../text/LocalizationManager.ts";
import { DateHelper } from "./DateHelper.ts";

// Berlin sets its clocks forward on 31 March 2024, which the test of the server's days relies on.
process.env.TZ = "Europe/Berlin";

const at = (text: string): number => new Date(text).getTime();
let time: ManualClock;
/**
 * Keeps the installed clock in `time`, so that a test can advance the one that the code reads.
 */
const setDevice = (text: string): void => useClock((time = new ManualClock(at(text))));

beforeEach(() => {
  // Offset 0 makes the server's time equal the device's until a test sends a server time.
  DateHelper.equationOfTime = 0;
  DateHelper.lastDay = DateHelper.requestClientStamp = undefined;
  setDevice("2024-03-05 12:00:00");
});

// The request leaves at 12:00:00 and the answer says 13:00:00, so the offset is exactly one hour.
// Counted from the arrival 300 ms later, it would be 300 ms too small.
test("the offset counts from the moment in which the heartbeat left", () => {
  expect(DateHelper.getTime()).toBe(time.date());
  DateHelper.onRequestClientTime();
  time.advance(300);
  DateHelper.onEquationOfTime(BigInt(at("2024-03-05 13:00:00")));
  expect(DateHelper.getTime()).toBe(at("2024-03-05 13:00:00") + 300);
});

test("a new day begins once, as soon as the features can ask, and never with the first server time", () => {
  let days = 0;
  const hear = (): void => void days++;
  MessageManager.Instance.on(GameEvent.GameNewDay, hear);
  // The second beat brings the new date while the features can't ask. It must not note the day, or
  // the third beat would see no change and the event would be lost.
  const heard = ["05 23:59:55", "06 00:00:05", "06 00:00:15", "06 00:00:25"].map((server, beat) => {
    DateHelper.onEquationOfTime(at(`2024-03-${server}`), beat !== 1);
    return days;
  });
  // The message manager is shared, so the listener has to go again.
  MessageManager.Instance.off(GameEvent.GameNewDay, hear);
  expect(heard).toEqual([0, 0, 1, 1]);
});

// Monday counts as 0 and Sunday as 6, and 7 minus that gives the days to add: 7 from a Monday, 1
// from a Sunday.
test.each([
  ["2024-03-04 12:00:00", "2024-03-11"], // a Monday
  ["2024-03-05 12:00:00", "2024-03-11"],
  ["2024-03-10 23:59:59", "2024-03-11"], // a Sunday
])("after %s the next week begins on %s", (device, monday) => {
  setDevice(device);
  expect(DateHelper.getNextWeekZeroTime()).toBe(at(`${monday} 00:00:00`));
});

test("calendar days", () => {
  expect([
    DateHelper.isTodayTime(at("2024-03-05 00:00:00")),
    DateHelper.isTodayTime(at("2024-03-06 00:00:00")),
  ]).toEqual([true, false]);
  expect(DateHelper.getNextDayZeroTime()).toBe(at("2024-03-06 00:00:00"));
  // Without arguments the month comes from the current server date, here March.
  expect([DateHelper.getMonthDays(2024, 2), DateHelper.getMonthDays(2023, 2), DateHelper.getMonthDays()]).toEqual([
    29, 28, 31,
  ]);
  expect(DateHelper.parseStrToServerTime("20:30")).toBe(at("2024-03-05 20:30:00"));
  expect(DateHelper.formatFromTimestamp(at("2024-03-05 09:07:02"))).toBe("2024-03-05 09:07:02");
});

// From midnight on 30 March to midnight on 1 April only 47 hours pass. 47 / 24 is 1.96, which
// rounds to 2 and gives day 3; rounding down would give 2.
test("the server's days count midnights, also across a change of the clocks", () => {
  DateHelper.serverOpenTime = () => BigInt(at("2024-03-30 23:00:00"));
  const days = ["2024-03-30 23:30:00", "2024-03-31 00:10:00", "2024-04-01 00:10:00"].map((device) => {
    setDevice(device);
    return DateHelper.GetOpenServerDay();
  });
  expect(days).toEqual([1, 2, 3]);
  // An opening time passed in takes precedence over `serverOpenTime`; the device still stands at 1
  // April, so this is day 1.
  expect(DateHelper.GetOpenServerDay(at("2024-04-01 00:00:00"))).toBe(1);
});

/**
 * One of each unit, 90061 seconds, so that a missing or swapped part shows.
 */
const every = 86400 + 3600 + 60 + 1;
// The rows are worked out while the tests are collected, before `beforeEach` runs, which works
// because these methods don't read the clock. Seconds are rounded down before the sign is dropped,
// so -1.5 becomes 2. Thirty days make a month, and a limit of 0 parts means the default of 5.
test.each([
  [DateHelper.secondsFormatHours(3725), "01:02:05"],
  [DateHelper.secondsFormatHours(123 * 3600), "123:00:00"],
  [DateHelper.secondsFormatMinutes(3725), "62:05"],
  [DateHelper.secondsFormatMinutes(6000, "h m:ss"), "0 100:00"],
  [DateHelper.secondsFormatHoursOrMinutes(3599.9), "59:59"],
  [DateHelper.secondsFormatHoursOrMinutes(3600), "01:00:00"],
  [DateHelper.secondsFormatHours(-1.5), "00:00:02"],
  [DateHelper.secondsFixedFormatHours(65), "01:05"],
  [DateHelper.secondsFixedFormatHours(65, true), "00:01:05"],
  [DateHelper.secondsFormatDayHourMinuteNumber(every), "1:01:01:01"],
  [DateHelper.secondsFormatDayHourMinuteNumber(30 * 86400 + 5), "1:00:00:05"],
  [DateHelper.secondsFormatDayHourMinuteNumber(0), "00:00:00"],
  [DateHelper.secondsFormatDayHourMinuteText(every), "1天1时1分1秒"],
  [DateHelper.secondsFormatDayHourMinuteText(60), "0时1分0秒"],
  [DateHelper.secondsFormatDayHourMinuteText(0), ""],
  [DateHelper.secondsFormatDayHourMinuteTextByShowCount(every, 2), "1天1时"],
  [DateHelper.secondsFormatDayHourMinuteTextByShowCount(86401, 0), "1天1秒"],
  [DateHelper.secondsFormatBriefTime(every), "1天1时"],
  [DateHelper.secondsFormatBriefTime(3720, true), "1小时2分钟"],
  [DateHelper.secondsFormatBriefTime(3720), "1小时"],
  [DateHelper.secondsFormatBriefTime(59), "59秒"],
])("%s is written %s", (written, expected) => expect(written).toBe(expected));

test("how long ago something was stands in the player's language", () => {
  vi.spyOn(LocalizationManager.instance, "get").mockImplementation((id) => `<${id % 100}>`);
  expect([every, 7200, 60, 59].map((seconds) => DateHelper.secondsFormatDayHourMinuteBefore(seconds))).toEqual([
    "1<37>",
    "2<38>",
    "1<39>",
    "<40>",
  ]);
});
