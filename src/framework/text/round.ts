/**
 * The number with three decimals, as `toFixed` rounds it. The way over a text is only taken where the product with 1000 lies
 * so near to a half, or is so large, that its own rounding could decide.
 */
export function roundTo3(value: number): number {
  const thousandths = value * 1000;
  const fraction = thousandths - Math.floor(thousandths);
  if (Math.abs(thousandths) < 1e12 && Math.abs(fraction - 0.5) > 1e-3) return Math.round(thousandths) / 1000;
  return Number(value.toFixed(3));
}
