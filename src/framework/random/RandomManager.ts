/** Numbers from 0 up to, but without, 1. */
export type Generator = () => number;

/** The same seed gives the same numbers (mulberry32). */
export function seeded(seed: number): Generator {
  let state = seed | 0;
  return () => {
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state);
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed;
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
  };
}

let shared: Generator = Math.random;

/** The one source of chance in the game's logic. A test, or a battle that must repeat, seeds it. */
export class RandomManager {
  private static single?: RandomManager;

  static get instance(): RandomManager {
    this.single ??= new RandomManager();
    return this.single;
  }

  isClient = true;
  /** Whether seeds and draws go to the generator that all managers share. */
  isGlobal = false;
  private own: Generator = Math.random;

  getRandom(): number {
    return this.isGlobal ? shared() : this.own();
  }

  setSeed(seed: number): void {
    if (this.isGlobal) shared = seeded(seed);
    else this.own = seeded(seed);
  }

  getRandomFloat(min = 0, max = 1): number {
    return this.getRandom() * (max - min) + min;
  }

  /** Mode 1 leaves out the maximum, 2 includes both ends, 3 leaves out both. */
  getRandomInt(min: number, max: number, mode = 2): number {
    const low = Math.ceil(min);
    const high = Math.floor(max);
    const random = this.getRandom();
    if (mode === 1) return Math.floor(random * (high - low)) + low;
    if (mode === 2) return Math.floor(random * (high - low + 1)) + low;
    if (mode === 3) return Math.floor(random * (high - low - 1)) + low + 1;
    return 0;
  }

  getRandomByMinMaxList(min: number, max: number, count: number): number[] {
    return Array.from({ length: count }, () => this.getRandomInt(min, max));
  }

  /** Draws without putting back. */
  getRandomByObjectList<T>(list: readonly T[], count: number): T[] {
    const left = [...list];
    const length = Math.min(count, list.length);
    return Array.from({ length }, () => left.splice(this.getRandomInt(0, left.length, 1), 1)[0]!);
  }

  /** Draws and puts back. */
  getRandomByObjectList2<T>(list: readonly T[], count: number): T[] {
    return Array.from({ length: count }, () => list[this.getRandomInt(0, list.length, 1)]!);
  }

  /** Splits the total into that many whole parts. */
  getRandomBySumList(parts: number, total: number): number[] {
    let left = total;
    return Array.from({ length: parts }, (_, index) => {
      const part = index === parts - 1 ? left : this.getRandomInt(0, left, 3);
      left -= part;
      return part;
    });
  }
}
