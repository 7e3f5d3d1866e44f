import type { ClockTimer } from "../../../src/engine/base/clock.ts";
import type { Player } from "../game/Player.ts";
import type { Town } from "./Town.ts";

interface Routine {
  readonly pause: number;
  readonly act: (townsman: Player) => void;
}

const routines = new Map<string, Routine>();

/**
 * What townsfolk do now and then: about once in so many milliseconds, one of those who are online does it. When the rules
 * refuse it, nothing has happened.
 */
export function routine(name: string, pause: number, act: (townsman: Player) => void): void {
  if (routines.has(name)) throw new Error(`There is a routine "${name}" already`);
  routines.set(name, { pause, act });
}

export const isRoutine = (name: string): boolean => routines.has(name);

/** Keeps the townsfolk busy while somebody is there to see it. */
export class Routines {
  private readonly timers = new Map<string, ClockTimer>();

  constructor(private readonly town: Town) {}

  /** Lets a townsman do it now; says whether the rules allowed it. */
  play(name: string, townsman?: Player): boolean {
    const found = routines.get(name);
    if (!found) throw new Error(`There is no routine "${name}"`);
    const { town } = this;
    const actor = townsman ?? town.dice.pick(town.folk.filter(({ online }) => online));
    return town.tryTo(() => {
      town.settle(actor);
      found.act(actor);
    });
  }

  playAll(): void {
    for (const name of routines.keys()) this.play(name);
  }

  start(): void {
    for (const [name, { pause }] of routines) if (!this.timers.has(name)) this.plan(name, pause);
  }

  stop(): void {
    for (const timer of this.timers.values()) timer.cancel();
    this.timers.clear();
  }

  private plan(name: string, pause: number): void {
    const { town } = this;
    const timer = town.clock.after(pause * (0.5 + town.dice.next()), () => {
      this.plan(name, pause);
      town.calendar.catchUp();
      town.unattended(`The routine ${name}`, () => this.play(name));
    });
    this.timers.set(name, timer);
  }
}
