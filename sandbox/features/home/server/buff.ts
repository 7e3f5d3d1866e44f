import { HOUR, type Player } from "../../../server/index.ts";

/** A bonus on what the farm or the mine yields, as it is kept and told. */
export interface Buff {
  count: number;
  limit: number;
  beginTime: bigint;
  durationMills: bigint;
  addRatio: number;
}

export const newBuff = (player: Player, limit: number, hours: number, addRatio: number): Buff => ({
  count: 0,
  limit,
  beginTime: BigInt(player.clock.date()),
  durationMills: BigInt(hours * HOUR),
  addRatio,
});

/** Counts one use, and answers the share that it adds. */
export function spendBuff(player: Player, buff: Buff | undefined): number {
  if (!buff || buff.count >= buff.limit || buff.beginTime + buff.durationMills <= player.clock.date()) return 0;
  buff.count++;
  return buff.addRatio / 10_000;
}
