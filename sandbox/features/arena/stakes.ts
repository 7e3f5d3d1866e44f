/** The most that a fight can move a score. */
const STAKE = 32;

/** The less a win was to be expected, the more it brings. No score falls below 1. */
export function stakes(winnersScore: number, losersScore: number): { gain: number; loss: number } {
  const surprise = 1 / (1 + 10 ** ((winnersScore - losersScore) / 400));
  const gain = Math.max(1, Math.round(STAKE * surprise));
  return { gain, loss: -Math.min(gain, losersScore - 1) };
}
