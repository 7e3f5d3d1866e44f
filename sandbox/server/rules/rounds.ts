import type { ActivityStatus } from "../../../src/net/messages/enums.ts";
import { atMinute, daysBetween, midnight, minuteOf, type TimeOfDay } from "../town/time.ts";

// When the rounds of an activity lie. Nothing of this is kept: it follows from the date.

/** Rounds of whole days. They are in the phase OPEN, but for their first and last minutes. */
export interface Days {
  readonly days: number;
  /** Days between two rounds. */
  readonly pause?: number;
  /** Days before the first round: it staggers activities of one length. */
  readonly delay?: number;
  /** Without it, they go on for ever. */
  readonly rounds?: number;
  readonly readyMinutes?: number;
  readonly endMinutes?: number;
}

/** Rounds within a day: at each of the times, in their order, the phase READY begins. Between rounds the phase is NEW. */
export interface Times {
  readonly times: readonly TimeOfDay[];
  readonly readyMinutes: number;
  readonly openMinutes: number;
  readonly endMinutes: number;
}

/** The round that runs; between two rounds the next, as NEW; after all of them the last, as END. */
export interface Span {
  /** From 0. */
  readonly index: number;
  readonly status: ActivityStatus;
  readonly beginTime: number;
  readonly endTime: number;
}

/** The times are those of the whole round. */
export function spanOfDays(schedule: Days, origin: number, now: number): Span {
  const { days, pause = 0, delay = 0, rounds = Infinity, readyMinutes = 0, endMinutes = 0 } = schedule;
  const day = daysBetween(origin, now) - delay;
  const index = Math.min(Math.max(0, Math.floor((day + pause) / (days + pause))), rounds - 1);
  const beginTime = midnight(origin, delay + index * (days + pause));
  const endTime = midnight(beginTime, days);
  const ends = [beginTime, atMinute(beginTime, readyMinutes), atMinute(endTime, -endMinutes)];
  return { index, status: phases[ends.filter((end) => end <= now).length]!, beginTime, endTime };
}

/** The times are those of the present phase. */
export function spanOfTimes(schedule: Times, origin: number, now: number): Span {
  const { times } = schedule;
  const boundsOf = (index: number): number[] => {
    const day = midnight(origin, Math.floor(index / times.length));
    return boundsFrom(times.at(index % times.length)!, schedule).map((minute) => atMinute(day, minute));
  };
  // Yesterday's last round may reach into today.
  let index = daysBetween(origin, now) * times.length - 1;
  while (boundsOf(index).at(-1)! <= now) index++;
  const bounds = [boundsOf(index - 1).at(-1)!, ...boundsOf(index)];
  const phase = bounds.slice(1).filter((bound) => bound <= now).length;
  return { index, status: phases[phase]!, beginTime: bounds[phase]!, endTime: bounds[phase + 1]! };
}

/** All times of day at which a round or a phase may change. */
export function turningTimes(schedule: Days | Times): Set<TimeOfDay> {
  const minutes =
    "times" in schedule
      ? schedule.times.flatMap((time) => boundsFrom(time, schedule))
      : [0, schedule.readyMinutes ?? 0, -(schedule.endMinutes ?? 0)];
  const ofDay = minutes.map((minute) => ((minute % MINUTES_A_DAY) + MINUTES_A_DAY) % MINUTES_A_DAY);
  return new Set(ofDay.map((minute): TimeOfDay => `${Math.floor(minute / 60)}:${minute % 60}`));
}

const MINUTES_A_DAY = 24 * 60;
const phases: readonly ActivityStatus[] = ["NEW", "READY", "OPEN", "END"];

function boundsFrom(time: TimeOfDay, { readyMinutes, openMinutes, endMinutes }: Times): number[] {
  const open = minuteOf(time) + readyMinutes;
  return [minuteOf(time), open, open + openMinutes, open + openMinutes + endMinutes];
}
