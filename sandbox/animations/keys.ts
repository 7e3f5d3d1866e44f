import type { KeyData } from "../../src/engine/animation/keys.ts";
import type { EasingName } from "../../src/engine/tween/easings.ts";

/** A key frame: the value at a time in seconds, and how it passes on to the next one. */
export const at = <V>(time: number, value: V, easing?: EasingName): KeyData<V> =>
  easing ? [time, value, easing] : [time, value];

export const xy = (x: number, y: number): readonly [x: number, y: number] => [x, y];
