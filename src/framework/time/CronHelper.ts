import { clock } from "../../engine/base/clock.ts";

/** Values from `min` to `max` that the divisor divides. Without a minimum the field sets no condition. */
export interface CronItem {
  readonly min?: number;
  readonly max?: number;
  readonly divisor: number;
}

/** Seconds, minutes, hours and months as ascending lists of values; the others as they were written. */
export interface CronSchedule {
  readonly seconds: readonly number[];
  readonly minutes: readonly number[];
  readonly hours: readonly number[];
  readonly days: readonly CronItem[];
  readonly months: readonly number[];
  readonly weeks: readonly CronItem[];
  readonly years: readonly CronItem[];
}

/** The calendar repeats after this many years, so a schedule that met none of them never will. */
const CALENDAR_YEARS = 400;
/** The last year that a date can hold. */
const LAST_YEAR = 275_759;
/** Host timers wait at most so many milliseconds. */
const LONGEST_WAIT = 2 ** 31 - 1;

/**
 * Times written as "second minute hour day month week [year]". A divisor filters the values themselves: "5/15" selects
 * nothing, since 15 doesn't divide 5. Everything is read on the device's calendar.
 */
export class CronHelper {
  /** The first matching instant after the start, to the second. */
  static getCronTaskNextTime(start: number, expression: string): number | undefined {
    const schedule = CronHelper.getCronObj(start, expression);
    return schedule && CronHelper.getCronNextTime(start, schedule);
  }

  static getCronObj(start: number, expression: string): CronSchedule | undefined {
    const fields = expression.split(" ");
    if (fields.length < 6) return undefined;
    const seconds = valuesOf(fields[0]!, 0, 59);
    const minutes = valuesOf(fields[1]!, 0, 59);
    const hours = valuesOf(fields[2]!, 0, 23);
    const days = itemsOf(fields[3]!, 1, 31, true);
    const months = valuesOf(fields[4]!, 1, 12);
    const weeks = itemsOf(fields[5]!, 0, 6, true);
    const years = itemsOf(fields[6] ?? String(new Date(start).getFullYear()), 1970, undefined);
    if (!seconds || !minutes || !hours || !days || !months || !weeks || !years) return undefined;
    return { seconds, minutes, hours, days, months, weeks, years };
  }

  static getCronNextTime(start: number, schedule: CronSchedule): number | undefined {
    const from = new Date(start);
    const firstYear = Math.max(1970, from.getFullYear());
    if (!hasDay(schedule, firstYear)) return undefined;
    const lastYear = Math.min(LAST_YEAR, Math.max(...schedule.years.map((item) => item.max ?? LAST_YEAR)));
    let tried = 0;
    for (let year = firstYear; year <= lastYear && tried < CALENDAR_YEARS; year++) {
      if (!matches(schedule.years, year)) continue;
      tried++;
      const time = nextInYear(schedule, year, from);
      if (time !== undefined) return time;
    }
    return undefined;
  }

  static setCronTak(start: number, callback: () => void, expression: string): void {
    CronHelper.initCronTask(start, callback, expression);
  }

  /** Calls back at every matching instant, on the device's clock, until the schedule has no further one. */
  static initCronTask(start: number, callback: () => void, expression: string): void {
    const schedule = CronHelper.getCronObj(start, expression);
    if (schedule) waitForNext(start, callback, schedule);
  }

  static isLeapYear(year: number): boolean {
    return (year % 4 === 0 && year % 100 !== 0) || year % 400 === 0;
  }

  static getMonthDays(year: number, month: number): number {
    return month === 2 && CronHelper.isLeapYear(year) ? 29 : MONTH_DAYS[month - 1]!;
  }
}

const MONTH_DAYS = [31, 28, 31, 30, 31, 30, 31, 31, 30, 31, 30, 31];

function waitForNext(start: number, callback: () => void, schedule: CronSchedule): void {
  const due = CronHelper.getCronNextTime(start, schedule);
  if (due === undefined) return;
  const wait = (): void => {
    const left = due - clock.date();
    // Long waits come in pieces, and a timer may fire early: either way the rest is still to be waited.
    if (left > 0) {
      clock.after(Math.min(left, LONGEST_WAIT), wait);
      return;
    }
    clock.after(0, callback);
    waitForNext(clock.date(), callback, schedule);
  };
  clock.after(Math.min(Math.max(0, due - clock.date()), LONGEST_WAIT), wait);
}

function itemsOf(field: string, smallest: number, largest?: number, mayBeOpen = false): CronItem[] | undefined {
  const items: CronItem[] = [];
  for (const text of field.split(",")) {
    const parts = /^(?:(\*)|(\?)|(\d+)(?:-(\d+))?)(?:\/(\d+))?$/.exec(text);
    if (!parts || (parts[2] && !mayBeOpen)) return undefined;
    const divisor = Number(parts[5] ?? 1);
    if (divisor === 0) return undefined;
    if (parts[2]) items.push({ divisor });
    else if (parts[1]) items.push({ min: smallest, max: largest, divisor });
    else items.push({ min: Number(parts[3]), max: Number(parts[4] ?? parts[3]), divisor });
  }
  return items;
}

function valuesOf(field: string, smallest: number, largest: number): number[] | undefined {
  const items = itemsOf(field, smallest, largest);
  const values: number[] = [];
  for (let value = smallest; value <= largest; value++) if (items && matches(items, value)) values.push(value);
  return values.length > 0 ? values : undefined;
}

const matches = (items: readonly CronItem[], value: number): boolean =>
  items.some(
    ({ min, max, divisor }) =>
      min !== undefined && value >= min && (max === undefined || value <= max) && value % divisor === 0,
  );

/** Days and weeks with a "?" accept every value. */
const accepts = (items: readonly CronItem[], value: number): boolean =>
  items.some((item) => item.min === undefined) || matches(items, value);

/** Whether the longest of the months can hold one of the days at all. */
function hasDay({ days, months, years }: CronSchedule, firstYear: number): boolean {
  const leap = years.some(({ min, max }) => {
    if (max === undefined) return true;
    for (let year = Math.max(min!, firstYear); year <= max; year++) if (CronHelper.isLeapYear(year)) return true;
    return false;
  });
  const longest = Math.max(...months.map((month) => CronHelper.getMonthDays(leap ? 2000 : 2001, month)));
  return days.some(({ min, max }) => min === undefined || min <= longest || (max ?? min) <= longest);
}

function nextInYear(schedule: CronSchedule, year: number, from: Date): number | undefined {
  const firstMonth = year === from.getFullYear() ? from.getMonth() + 1 : 1;
  for (const month of schedule.months) {
    if (month < firstMonth) continue;
    const inStart = year === from.getFullYear() && month === firstMonth;
    const length = CronHelper.getMonthDays(year, month);
    for (let day = inStart ? from.getDate() : 1; day <= length; day++) {
      if (!accepts(schedule.days, day) || !accepts(schedule.weeks, new Date(year, month - 1, day).getDay())) continue;
      const time = nextInDay(schedule, inStart && day === from.getDate() ? from : undefined);
      if (time) return instantAfter(from, new Date(year, month - 1, day, ...time));
    }
  }
  return undefined;
}

/** The first selected hour, minute and second of a day, on the start's own day only those after the start. */
function nextInDay({ hours, minutes, seconds }: CronSchedule, from?: Date): [number, number, number] | undefined {
  if (!from) return [hours[0]!, minutes[0]!, seconds[0]!];
  for (const hour of hours) {
    if (hour < from.getHours()) continue;
    if (hour > from.getHours()) return [hour, minutes[0]!, seconds[0]!];
    for (const minute of minutes) {
      if (minute < from.getMinutes()) continue;
      if (minute > from.getMinutes()) return [hour, minute, seconds[0]!];
      const second = seconds.find((value) => value > from.getSeconds());
      if (second !== undefined) return [hour, minute, second];
    }
  }
  return undefined;
}

/** Where clocks are set back, an hour comes twice and a date means its first: behind the start, the second one is meant. */
function instantAfter(start: Date, found: Date): number {
  if (found > start) return found.getTime();
  return found.getTime() + (start.getTimezoneOffset() - found.getTimezoneOffset()) * 60_000;
}
