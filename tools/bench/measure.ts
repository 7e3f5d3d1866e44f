/**
 * Benchmarks compare ours with a named public package on the same work in the same run, and print the ratio.
 * Both sides take turns in short rounds, so that a busy machine disturbs them alike; the best round of each counts.
 */
export interface Contender {
  name: string;
  run(): unknown;
}

export interface Comparison {
  title: string;
  ours: Contender;
  others: Contender[];
}

const ROUNDS = 12;
const ROUND_MILLISECONDS = 40;
let sink: unknown;

function timePerRun(contender: Contender, runs: number): number {
  const start = performance.now();
  for (let i = 0; i < runs; i++) sink = contender.run();
  return (performance.now() - start) / runs;
}

/** Milliseconds of the processor, so that a busy machine doesn't count. The threads of the collector and the compiler do. */
export function processorTime(): number {
  const { user, system } = process.cpuUsage();
  return (user + system) / 1000;
}

export const percentile = (sorted: ArrayLike<number>, share: number): number =>
  sorted[Math.floor(sorted.length * share)]!;

/** Times all contenders and prints a line each: how many times as long as ours they take. */
export function compare({ title, ours, others }: Comparison): void {
  const all = [ours, ...others];
  const runs = all.map((contender) => {
    let count = 1;
    while (timePerRun(contender, count) * count < ROUND_MILLISECONDS / 2 && count < 1_000_000) count *= 2;
    return count;
  });
  const best = all.map(() => Number.POSITIVE_INFINITY);
  for (let round = 0; round < ROUNDS; round++) {
    all.forEach((contender, i) => {
      best[i] = Math.min(best[i]!, timePerRun(contender, runs[i]!));
    });
  }
  report(
    title,
    all.map(({ name }, i) => [name, best[i]!]),
  );
}

/** Ours comes first. */
export function report(title: string, times: readonly (readonly [name: string, milliseconds: number])[]): void {
  console.log(`\n${title}`);
  for (const [i, [name, time]] of times.entries()) {
    const ratio = i === 0 ? "" : `  ${(time / times[0]![1]).toFixed(2)} × the time of ours`;
    console.log(`  ${name.padEnd(24)} ${format(time)}${ratio}`);
  }
}

function format(milliseconds: number): string {
  if (milliseconds >= 1) return `${milliseconds.toFixed(2)} ms`.padStart(12);
  return `${(milliseconds * 1000).toFixed(2)} µs`.padStart(12);
}

/** Keeps the results reachable, so that the work that made them can't be optimised away. */
export const lastResult = (): unknown => sink;
