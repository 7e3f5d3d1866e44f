import { type Easing, type EasingName, easingOf } from "../tween/easings.ts";

/** A value at a time in seconds; the easing leads from here to the next key. */
export type KeyData<V> = readonly [time: number, value: V, easing?: EasingName];

export interface Key<V> {
  readonly time: number;
  readonly value: V;
  readonly easing: Easing;
}

export const readKeys = <V, R>(keys: readonly KeyData<V>[], read: (value: V) => R): Key<R>[] =>
  keys.map(([time, value, easing]) => ({ time, value: read(value), easing: easingOf(easing) }));

/** The last key that is not later than the time; the first one before that. */
export function keyAt(keys: readonly Key<unknown>[], time: number): number {
  let low = 0;
  let high = keys.length - 1;
  while (low < high) {
    const middle = (low + high + 1) >> 1;
    if (keys[middle]!.time <= time) low = middle;
    else high = middle - 1;
  }
  return low;
}

/** How much of the way to the next key is done, with the key's easing; 0 at the last one. */
export function wayFrom(keys: readonly Key<unknown>[], index: number, time: number): number {
  const key = keys[index]!;
  const next = keys[index + 1];
  if (!next || time <= key.time) return 0;
  return key.easing((time - key.time) / (next.time - key.time));
}
