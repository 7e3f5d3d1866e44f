import { seeded } from "../../../src/framework/random/RandomManager.ts";

/** Goes through all 32-bit numbers, far from the one before. */
const GOLDEN_STEP = 0x9e3779b9;

/** The chance of a player or of the town. It is state like any other: kept in the file, and rolled back with a refusal. */
export class Dice {
  private rolls = 0;

  constructor(private readonly seed: number) {}

  /** From 0 up to, but without, 1. */
  next(): number {
    return seeded(this.seed + Math.imul(this.rolls++, GOLDEN_STEP))();
  }

  /** Both ends may come. */
  int(least: number, most: number): number {
    return least + Math.floor(this.next() * (most - least + 1));
  }

  /** `chance(0.3)`, or with a rate of the tables, `chance(rate, 10_000)`. */
  chance(rate: number, of = 1): boolean {
    return this.next() * of < rate;
  }

  pick<T>(choices: readonly T[]): T {
    return this.weighted(choices, () => 1);
  }

  weighted<T>(choices: readonly T[], weightOf: (choice: T) => number): T {
    let left = this.next() * choices.reduce((sum, choice) => sum + weightOf(choice), 0);
    for (const choice of choices) {
      left -= weightOf(choice);
      if (left < 0) return choice;
    }
    throw new Error("There is nothing to choose from");
  }

  /** So many different ones, or all in another order. */
  some<T>(choices: readonly T[], count = choices.length): T[] {
    const left = [...choices];
    const length = Math.min(count, left.length);
    return Array.from({ length }, () => left.splice(this.int(0, left.length - 1), 1)[0]!);
  }
}

/** The dice of one owner in a world. What one owner rolls never changes what another gets. */
export const diceFor = (seed: number, ownerId: number): Dice =>
  new Dice(Math.floor(seeded(Math.imul(seed, GOLDEN_STEP) ^ ownerId)() * 2 ** 32));
