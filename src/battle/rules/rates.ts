import { vemo } from "../../framework/vemo.ts";

/** Rates, shares and factors of the battle's tables and attributes count in ten-thousandths: this is 100 %. */
export const WHOLE = 10_000;

/** Frames that add up to a time exactly, or blows to a share, may fall short of it by so much. */
export const ROUNDING = 1e-9;

/** Draws a number of its own, unless there is no chance at all. */
export function roll(rate: number): boolean {
  return rate > 0 && vemo.random.getRandomInt(0, WHOLE, 1) < rate;
}
