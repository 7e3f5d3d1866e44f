import type { Clock, ClockTimer } from "../../../src/engine/base/clock.ts";
import { output } from "../../../src/engine/base/console.ts";
import type { Player } from "../game/Player.ts";
import { type KeptPlayer, Players } from "../game/Players.ts";
import { Refusal } from "../game/Refusal.ts";
import { Calendar, type KeptCalendar } from "./Calendar.ts";
import { type Dice, diceFor } from "./Dice.ts";
import { Journal } from "./Journal.ts";
import { type KeptParts, Parts } from "./Parts.ts";
import { ServerClock } from "./ServerClock.ts";
import { populate } from "./townsfolk.ts";

/** All that outlasts the server. */
export interface KeptTown {
  readonly players: readonly KeptPlayer[];
  readonly shared?: KeptParts;
  readonly calendar?: KeptCalendar;
  readonly seed?: number;
  readonly founded?: number;
  readonly shift?: number;
}

const settlers: ((player: Player) => void)[] = [];

/** Runs at the end of each change, before its answer, for everybody connected whose state it has reached. */
export const onSettle = (settle: (player: Player) => void): void => void settlers.push(settle);

/** The world that all servers of the sandbox share. Features add parts of their own by merging, see `sharedPart`. */
export class Town {
  readonly clock: ServerClock;
  readonly journal = new Journal();
  readonly players: Players;
  readonly calendar: Calendar;
  readonly seed: number;
  /** When this world was first started. The servers' openings count from here. */
  readonly founded: number;
  private readonly parts: Parts;
  private readonly reached = new Set<Player>();

  constructor(machine: Clock, kept: KeptTown = { players: [] }) {
    this.clock = new ServerClock(machine);
    this.clock.shift = kept.shift ?? 0;
    this.seed = kept.seed ?? 1;
    this.founded = kept.founded ?? this.clock.date();
    this.parts = new Parts(this.journal, kept.shared ?? {});
    this.players = new Players(this, kept.players);
    this.calendar = new Calendar(this, kept.calendar);
  }

  /** The players that the computer plays, by rising level. They are made when somebody first asks. */
  get folk(): Player[] {
    populate(this);
    return this.players.all.filter((player) => player.isTownsman);
  }

  /** People and townsfolk. */
  get everybody(): Player[] {
    populate(this);
    return this.players.all;
  }

  /** The people who play right now: those whom a push reaches. */
  get connected(): Player[] {
    return this.players.all.filter((player) => player.client);
  }

  get dice(): Dice {
    return this.part("dice", () => diceFor(this.seed, 0));
  }

  /** Changes the world, or nothing when it throws. Inside a change it is just a part of that. */
  change<T>(change: () => T, answer?: (result: T) => void): T {
    if (this.journal.isOpen) return change();
    try {
      return this.journal.attempt(() => {
        const result = change();
        for (const player of this.reached) for (const settle of settlers) settle(player);
        return result;
      }, answer);
    } finally {
      this.reached.clear();
      this.calendar.setAlarm();
    }
  }

  /** A change that may be refused without harm to what goes on around it; says whether it took place. */
  tryTo(change: () => void): boolean {
    try {
      if (this.journal.isOpen) this.journal.attempt(change);
      else this.change(change);
      return true;
    } catch (error) {
      if (error instanceof Refusal) return false;
      throw error;
    }
  }

  /** A change that nobody waits for: what goes wrong in it ends in the log. */
  unattended(what: string, change: () => void): void {
    try {
      this.tryTo(change);
    } catch (error) {
      output.error(`${what}:`, error);
    }
  }

  /** A change after so many milliseconds. It doesn't outlast the server: what must, is a `deadline`. */
  later(milliseconds: number, change: () => void): ClockTimer {
    const timer = this.clock.after(milliseconds, () => {
      this.calendar.catchUp();
      this.unattended("A timer", change);
    });
    this.journal.made(timer, () => timer.cancel());
    return timer;
  }

  /** A player's state is about to be read or changed. */
  reach(player: Player): void {
    if (player.client) this.settle(player);
  }

  /** Has the player settled at the end of this change, connected or not. */
  settle(player: Player): void {
    if (this.journal.isOpen) this.reached.add(player);
  }

  part<Part extends object>(name: string, make: () => Part): Part {
    return this.parts.get(name, make);
  }

  state(): KeptTown {
    const { seed, founded, clock, calendar, parts, players } = this;
    const shared = parts.state();
    return { seed, founded, shift: clock.shift, calendar: calendar.state(), shared, players: players.state() };
  }
}

/** State that belongs to no single player. Its fields are kept as those of a player's part are. */
export class SharedPart {
  declare protected readonly town: Town;

  constructor(town: Town) {
    Object.defineProperty(this, "town", { value: town });
  }
}

/** Gives the town a part: `sharedPart("families", Families)`, with `interface Town { readonly families: Families }` merged. */
export function sharedPart(name: keyof Town, kind: new (town: Town) => SharedPart): void {
  Object.defineProperty(Town.prototype, name, {
    get(this: Town) {
      // Whoever looks at a board or a list of families finds the townsfolk in it.
      populate(this);
      return this.part(name, () => new kind(this));
    },
  });
}
