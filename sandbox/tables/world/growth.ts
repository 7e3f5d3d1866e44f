/** The numbers from one to a level. */
export const upTo = (count: number): number[] => Array.from({ length: count }, (_, index) => index + 1);

/** What starts at `first` and grows by the same share with every step, as a number that is easy to read. */
export const grown = (first: number, share: number, steps: number): number => readable(first * (1 + share) ** steps);

/** Rounded to two leading digits. */
export function readable(value: number): number {
  const unit = 10 ** Math.max(0, Math.floor(Math.log10(value)) - 1);
  return Math.round(value / unit) * unit;
}

/**
 * Chances by quality that add up to `total`. The better the treasure box or the more often one has drawn, the further the
 * peak moves up, from 1; what is not yet `open` never comes.
 */
export function qualityChances(peak: number, total: number, open: (quality: number) => boolean) {
  const weights = upTo(9).map((quality) => (open(quality) ? Math.exp(-((quality - peak) ** 2) / 1.6) : 0));
  const sum = weights.reduce((all, weight) => all + weight);
  const rates = weights.map((weight) => Math.floor((weight / sum) * total));
  rates[rates.indexOf(Math.max(...rates))]! += total - rates.reduce((all, rate) => all + rate);
  return rates.map((rate, index) => ({ quality: index + 1, rate }));
}
