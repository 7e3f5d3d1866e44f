import type { ClockTimer } from "../../../src/engine/base/clock.ts";
import type { Player } from "../game/Player.ts";
import type { Town } from "./Town.ts";
import { atMinute, DAY, midnight, minuteOf, type TimeOfDay } from "./time.ts";

/** A week begins on Monday. */
export type Recurring = "day" | "week" | "month" | TimeOfDay;

/** Of what falls on one moment, the longer periods turn first, and the town before its players. */
export enum Turn {
  month,
  week,
  day,
  timeOfDay,
  /** For what must find the new day in place. */
  last,
}

interface Recurrence {
  readonly minute: number;
  readonly order: number;
  readonly fallsOn: (date: Date) => boolean;
  readonly run: (town: Town) => void;
}

const recurrences: Recurrence[] = [];
const everyDay = (): boolean => true;
const periods: Partial<Record<Recurring, readonly [Turn, (date: Date) => boolean]>> = {
  day: [Turn.day, everyDay],
  week: [Turn.week, (date) => date.getDay() === 1],
  month: [Turn.month, (date) => date.getDate() === 1],
};

function recur(when: Recurring, run: (town: Town) => void, forPlayers: boolean, given?: Turn): void {
  const [turn, fallsOn] = periods[when] ?? [Turn.timeOfDay, everyDay];
  const minute = when in periods ? 0 : minuteOf(when as TimeOfDay);
  recurrences.push({ minute, order: 2 * (given ?? turn) + Number(forPlayers), fallsOn, run });
  recurrences.sort((a, b) => a.order - b.order);
}

/** `every("day", (player) => ...)` runs for each player, also for townsfolk and for who is away. */
export function every(when: Recurring, hook: (player: Player) => void, turn?: Turn): void {
  const run = (town: Town): void => {
    for (const player of town.players.all) town.unattended(`Every ${when}`, () => hook(player));
  };
  recur(when, run, true, turn);
}

/** Runs once for the whole town. */
export function townEvery(when: Recurring, hook: (town: Town) => void): void {
  recur(when, (town) => town.unattended(`Every ${when}`, () => hook(town)), false);
}

type Key = number | bigint | string | void;

interface Due {
  readonly name: string;
  readonly playerId: number;
  readonly key: Key;
  readonly time: number;
}

export interface Deadline<K extends Key> {
  /** Replaces the one that this player has under that key. */
  set(player: Player, time: number, key: K): void;
  clear(player: Player, key: K): void;
}

const deadlineHooks = new Map<string, (player: Player, key: never) => void>();

/**
 * Something that falls due at a date, whether its player or the server is there by then or not. The name is kept in the
 * file. A player may have several, told apart by a key: `deadline("crop", (player, landId: number) => ...)`.
 */
export function deadline<K extends Key = void>(name: string, hook: (player: Player, key: K) => void): Deadline<K> {
  if (deadlineHooks.has(name)) throw new Error(`There is a deadline "${name}" already`);
  deadlineHooks.set(name, hook);
  const enter = ({ town, id }: Player, key: K, time?: number): void =>
    town.change(() =>
      town.calendar.enter(placeOf(name, id, key), time === undefined ? time : { name, playerId: id, key, time }),
    );
  return { set: (player, time, key) => enter(player, key, time), clear: (player, key) => enter(player, key) };
}

const placeOf = (name: string, playerId: number, key: Key): string => `${name} ${playerId} ${key}`;

export interface KeptCalendar {
  /** Up to here, all that recurs has run. */
  readonly until: number;
  readonly deadlines: readonly Due[];
}

/**
 * Runs what is bound to the date, in the order of the dates and each at its own. Time in which nobody played, the server
 * was off or the clock was moved is made up for before anything else happens.
 */
export class Calendar {
  private until: number;
  private readonly deadlines: Map<string, Due>;
  private alarm?: { readonly time: number; readonly timer: ClockTimer };
  private catchingUp = false;

  constructor(
    private readonly town: Town,
    { until, deadlines }: KeptCalendar = { until: town.clock.date(), deadlines: [] },
  ) {
    this.until = until;
    this.deadlines = new Map(deadlines.map((due) => [placeOf(due.name, due.playerId, due.key), due]));
  }

  catchUp(): void {
    if (this.catchingUp || this.town.journal.isOpen) return;
    this.catchingUp = true;
    const { clock } = this.town;
    const now = clock.date();
    for (;;) {
      const turn = this.nextTurn();
      const due = this.nextDeadline();
      // One that was set for a time long past doesn't take the world back to a day that is over.
      if (due && due.time < turn && due.time <= now) clock.at(Math.max(due.time, this.until), () => this.meet(due));
      else if (turn <= now) clock.at(turn, () => this.turn(turn));
      else break;
    }
    this.catchingUp = false;
    this.alarm?.timer.cancel();
    this.alarm = undefined;
    this.setAlarm();
  }

  /** Only somebody who plays can tell whether things happen on time: without one, no timer runs. */
  setAlarm(): void {
    if (this.catchingUp) return;
    const { clock, connected } = this.town;
    const time = connected.length > 0 ? Math.min(this.nextTurn(), this.nextDeadline()?.time ?? Infinity) : undefined;
    if (time === this.alarm?.time) return;
    this.alarm?.timer.cancel();
    this.alarm = undefined;
    if (time) this.alarm = { time, timer: clock.after(Math.min(time - clock.date(), DAY), () => this.catchUp()) };
  }

  enter(place: string, due?: Due): void {
    const put = (entry?: Due): void => void (entry ? this.deadlines.set(place, entry) : this.deadlines.delete(place));
    const before = this.deadlines.get(place);
    this.town.journal.made({}, () => put(before));
    put(due);
  }

  state(): KeptCalendar {
    return { until: this.until, deadlines: [...this.deadlines.values()] };
  }

  private nextTurn(): number {
    let next = midnight(this.until, 1);
    for (const minute of new Set(recurrences.map((recurrence) => recurrence.minute))) {
      const time = atMinute(this.until, minute);
      if (time > this.until && time < next) next = time;
    }
    return next;
  }

  private nextDeadline(): Due | undefined {
    let next: Due | undefined;
    for (const due of this.deadlines.values()) if (!next || due.time < next.time) next = due;
    return next;
  }

  private turn(time: number): void {
    this.until = time;
    for (const { minute, fallsOn, run } of recurrences) {
      if (atMinute(time, minute) === time && fallsOn(new Date(time))) run(this.town);
    }
  }

  private meet({ name, playerId, key }: Due): void {
    this.deadlines.delete(placeOf(name, playerId, key));
    const player = this.town.players.get(playerId);
    if (player) this.town.unattended(`The deadline ${name}`, () => deadlineHooks.get(name)?.(player, key as never));
  }
}
