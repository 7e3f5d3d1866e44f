export const SECOND = 1000;
export const MINUTE = 60 * SECOND;
export const HOUR = 60 * MINUTE;
/** A length of time. Days of the calendar are counted with `midnight`, since two of a year are shorter or longer. */
export const DAY = 24 * HOUR;

/** Where tests, flows and the tour begin: noon of a Wednesday in the middle of a month, by the machine's time zone. */
export const START = new Date(2026, 3, 15, 12).getTime();

/** "23:30" */
export type TimeOfDay = `${number}:${number}`;

/** The beginning of the day of that time, or of one so many days later. */
export function midnight(time: number, daysLater = 0): number {
  const date = new Date(time);
  return new Date(date.getFullYear(), date.getMonth(), date.getDate() + daysLater).getTime();
}

/** How many midnights lie between two times. */
export const daysBetween = (from: number, to: number): number => Math.round((midnight(to) - midnight(from)) / DAY);

export function minuteOf(time: TimeOfDay): number {
  const [hours = 0, minutes = 0] = time.split(":").map(Number);
  return hours * 60 + minutes;
}

/** When the clock on the wall is so many minutes past the midnight that begins the day of that time. */
export const atMinute = (day: number, minute: number): number => new Date(day).setHours(0, minute, 0, 0);
