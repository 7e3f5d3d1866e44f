import { clock } from "../../engine/base/clock.ts";
import { GameEvent } from "../events/GameEvent.ts";
import { MessageManager } from "../events/MessageManager.ts";
import { fieldsOf, fillPattern } from "../text/datePattern.ts";
import { LocalizationManager } from "../text/LocalizationManager.ts";
import { NumberHelper, type WireInteger } from "../text/NumberHelper.ts";
import { say } from "../text/say.ts";

const DAY_MS = 86_400_000;
const MONTH_SECONDS = 30 * 86_400;

/** "… days ago" and so on, down to "just now". */
const AGO = { days: 900020037, hours: 900020038, minutes: 900020039, now: 900020040 } as const;

/**
 * The server's clock, learnt from the heartbeat, and the ways in which windows write times. Days and weeks begin at midnight
 * of the device's time zone; there is no server time zone. Durations are in seconds.
 */
export class DateHelper {
  static readonly minuteSeconds = 60;
  static readonly hourSeconds = 3600;
  static readonly daySeconds = 86_400;

  /** When the last heartbeat left, on the device's clock. */
  static requestClientStamp?: number;
  /** What the server's clock is ahead of the device's, in milliseconds. */
  static equationOfTime = 0;
  /** The day of the month of the last server time. */
  static lastDay?: number;
  /** When this server opened; the login plugs itself in. */
  static serverOpenTime: () => WireInteger = () => 0n;

  static onRequestClientTime(): void {
    DateHelper.requestClientStamp = clock.date();
  }

  /**
   * A server time has come; one of another date than the last begins a new day. While the features can't ask what that brings,
   * it waits for the next server time.
   */
  static onEquationOfTime(serverMs: WireInteger, canAsk = true): void {
    const time = NumberHelper.getNum(serverMs);
    DateHelper.equationOfTime = time - (DateHelper.requestClientStamp ?? clock.date());
    const day = new Date(time).getDate();
    const isNew = DateHelper.lastDay !== undefined && DateHelper.lastDay !== day;
    if (isNew && !canAsk) return;
    // Noted first: a listener that throws must not let the day begin again with every heartbeat.
    DateHelper.lastDay = day;
    if (isNew) MessageManager.Instance.dispatchEvent(GameEvent.GameNewDay);
  }

  /** The server's now, in milliseconds. */
  static getTime(): number {
    return clock.date() + DateHelper.equationOfTime;
  }

  /** Seconds to a server time, rounded up; below 0 when it has passed. */
  static secondsUntil(time: number): number {
    return Math.ceil((time - DateHelper.getTime()) / 1000);
  }

  static getDayZeroTime(ms: number): number {
    return new Date(ms).setHours(0, 0, 0, 0);
  }

  static isTodayTime(ms: number): boolean {
    return DateHelper.getDayZeroTime(ms) === today();
  }

  static getNextDayZeroTime(): number {
    return today() + DAY_MS;
  }

  /** The coming Monday, which is never today. */
  static getNextWeekZeroTime(): number {
    return today() + DAY_MS * (7 - ((now().getDay() + 6) % 7));
  }

  /** 1 on the day on which the server opened. */
  static GetOpenServerDay(openMs?: WireInteger): number {
    const open = NumberHelper.getNum(openMs) || NumberHelper.getNum(DateHelper.serverOpenTime());
    // Rounded, since a day on which the clocks change has 23 or 25 hours.
    return Math.round((today() - DateHelper.getDayZeroTime(open)) / DAY_MS) + 1;
  }

  static getYear(): number {
    return now().getFullYear();
  }

  static getMonth(): number {
    return now().getMonth() + 1;
  }

  static getDay(): number {
    return now().getDate();
  }

  static getMonthDays(year?: number, month?: number): number {
    return new Date(year || DateHelper.getYear(), month || DateHelper.getMonth(), 0).getDate();
  }

  /** A clock time such as "20:30" on the server's current date, in milliseconds. */
  static parseStrToServerTime(time: string): number {
    const [hours = 0, minutes = 0, seconds = 0] = time.split(":").map(Number);
    return now().setHours(hours, minutes, seconds, 0);
  }

  static format(pattern: string, date: Date): string {
    return fillPattern(pattern, fieldsOf(date));
  }

  static formatFromTimestamp(ms: number, pattern = "yyyy-MM-dd hh:mm:ss"): string {
    return DateHelper.format(pattern, new Date(ms));
  }

  static secondsFormatHours(seconds: number, pattern = "hh:mm:ss"): string {
    const { h, m, s } = hoursOf(whole(seconds));
    return fillPattern(pattern, { h, m, s });
  }

  static secondsFormatMinutes(seconds: number, pattern = "mm:ss"): string {
    const total = whole(seconds);
    return fillPattern(pattern, { h: 0, m: Math.floor(total / 60), s: total % 60 });
  }

  static secondsFormatHoursOrMinutes(seconds: number, hourPattern = "hh:mm:ss", minutePattern = "mm:ss"): string {
    return whole(seconds) >= DateHelper.hourSeconds
      ? DateHelper.secondsFormatHours(seconds, hourPattern)
      : DateHelper.secondsFormatMinutes(seconds, minutePattern);
  }

  static secondsFixedFormatHours(seconds: number, alwaysHours = false): string {
    return alwaysHours ? DateHelper.secondsFormatHours(seconds) : DateHelper.secondsFormatHoursOrMinutes(seconds);
  }

  static secondsFormatDayHourMinuteNumber(seconds: number): string {
    const { months, days, h, m, s } = partsOf(seconds);
    const long = [months, days].filter((part) => part > 0);
    return [...long, ...[h, m, s].map((part) => String(part).padStart(2, "0"))].join(":");
  }

  static secondsFormatDayHourMinuteText(seconds: number): string {
    const { months, days, h, m, s } = partsOf(seconds);
    if (whole(seconds) === 0) return "";
    const long: Part[] = [
      [months, "月"],
      [days, "天"],
    ];
    return written([...long.filter(([count]) => count > 0), [h, "时"], [m, "分"], [s, "秒"]]);
  }

  /** Only what isn't zero, the largest parts first. */
  static secondsFormatDayHourMinuteTextByShowCount(seconds: number, maxParts = 5): string {
    const { months, days, h, m, s } = partsOf(seconds);
    const all: Part[] = [
      [months, "月"],
      [days, "天"],
      [h, "时"],
      [m, "分"],
      [s, "秒"],
    ];
    return written(all.filter(([count]) => count > 0).slice(0, maxParts || 5));
  }

  /** How long ago something was. */
  static secondsFormatDayHourMinuteBefore(seconds: number): string {
    const { d, h, m } = daysOf(whole(seconds));
    const texts = LocalizationManager.instance;
    if (d > 0) return d + texts.get(AGO.days);
    if (h > 0) return h + texts.get(AGO.hours);
    return m > 0 ? m + texts.get(AGO.minutes) : texts.get(AGO.now);
  }

  /** How long ago a server time was, in its largest unit. */
  static timeAgo(time: number | bigint = 0): string {
    return DateHelper.secondsFormatDayHourMinuteBefore((DateHelper.getTime() - Number(time)) / 1000);
  }

  static secondsFormatBriefTime(seconds: number, withMinutes = false): string {
    const { d, h, m, s } = daysOf(whole(seconds));
    if (d > 0) return say("%s天%s时", d, h);
    if (h > 0) return withMinutes ? say("%s小时%s分钟", h, m) : say("%s小时", h);
    return m > 0 ? say("%s分钟", m) : say("%s秒", s);
  }
}

type Part = readonly [count: number, unit: string];

/** "2天5时", which is said as a whole: other languages put something between the parts. */
const written = (parts: readonly Part[]): string =>
  say(parts.map(([, unit]) => `%s${unit}`).join(""), ...parts.map(([count]) => count));

const now = (): Date => new Date(DateHelper.getTime());
const today = (): number => DateHelper.getDayZeroTime(DateHelper.getTime());

const whole = (seconds: number): number => Math.abs(Math.floor(seconds));

function hoursOf(total: number): { h: number; m: number; s: number } {
  return { h: Math.floor(total / 3600), m: Math.floor((total % 3600) / 60), s: total % 60 };
}

function daysOf(total: number): { d: number; h: number; m: number; s: number } {
  return { d: Math.floor(total / DateHelper.daySeconds), ...hoursOf(total % DateHelper.daySeconds) };
}

function partsOf(seconds: number): { months: number; days: number; h: number; m: number; s: number } {
  const total = whole(seconds);
  const { d: days, ...rest } = daysOf(total % MONTH_SECONDS);
  return { months: Math.floor(total / MONTH_SECONDS), days, ...rest };
}
