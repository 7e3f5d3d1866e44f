import type { HomeFarmGoods } from "../../../config/records/farm.ts";

/** By the number of the purchase, from 1, with which each price begins. */
type Steps = ReadonlyMap<number, HomeFarmGoods>;

/** What the next purchase brings and costs. */
export const getCurShowCfg = (steps: Steps, bought: number): HomeFarmGoods | undefined =>
  [...steps].findLast(([from]) => from <= bought + 1)?.[1];

/** The price of the next purchases together. Beyond as many as there are steps, it rises no more. */
export function getNeedMoneyByCount(steps: Steps, bought: number, count: number): number {
  const priceAt = (index: number): number => Number(getCurShowCfg(steps, index)?.consume?.itemCount ?? 0);
  const rising = Math.min(count, Math.max(0, steps.size - bought));
  let sum = (count - rising) * priceAt(bought + rising);
  for (let i = 0; i < rising; i++) sum += priceAt(bought + i);
  return sum;
}
