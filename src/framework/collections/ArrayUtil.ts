/*
 * Small helpers for arrays, most of which return a new array and leave their argument alone. The
 * in-place shuffle and the removal change the list they are given.
 */
import { RandomManager } from "../random/RandomManager.ts";

export class ArrayUtil {
  static noRepeated<T>(list: readonly T[]): T[] {
    return [...new Set(list)];
  }
  static copy2DArray<T>(rows: readonly (readonly T[])[]): T[][] {
    return rows.map((row) => [...row]);
  }

  /** Shuffles the list itself. */
  static fisherYatesShuffle<T>(list: T[]): T[] {
    for (let count = list.length; count > 1; count--) {
      // Position count - 1 is settled in each pass and never drawn again. With 4 elements the
      // passes draw below 4, 3 and 2; drawing the last position itself leaves the element where it
      // is.
      const chosen = positionBelow(count);
      [list[count - 1], list[chosen]] = [list[chosen]!, list[count - 1]!];
    }
    return list;
  }
  /** A shuffled copy. */
  static confound<T>(list: readonly T[]): T[] {
    return ArrayUtil.fisherYatesShuffle([...list]);
  }

  static flattening(list: readonly unknown[]): unknown[] {
    return list.flat(Number.POSITIVE_INFINITY);
  }
  static removeItem<T>(list: T[], value: T): void {
    const index = list.indexOf(value);
    // Takes out the first match only, and an absent value changes nothing.
    if (index >= 0) list.splice(index, 1);
  }
  static combineArrays<T>(a: readonly T[], b: readonly T[]): T[] {
    return [...a, ...b];
  }
  static getRandomValueInArray<T>(list: readonly T[]): T | undefined {
    return list[positionBelow(list.length)];
  }
}

const positionBelow = (count: number): number => RandomManager.instance.getRandomInt(0, count, 1);
