/** Spreads a log that was written in one moment, the newest line first, over the time before. */
export function backdate(log: readonly { time?: bigint }[], apart: number): void {
  for (const [index, line] of log.entries()) line.time = (line.time ?? 0n) - BigInt(index * apart);
}
