import type { RewardEntry } from "../../../game/common/RewardWindow.ts";
import { type ItemAmount, ProxyRewards } from "../../../game/kit.ts";
import type { PropResult } from "../../../net/messages/common.ts";

/** Counts are numbers in the tables, and big integers on the wire. */
export const isSameAmount = (a: ItemAmount, b: ItemAmount): boolean =>
  a.itemId === b.itemId && Number(a.itemCount) === Number(b.itemCount);

export const rewardsOf = (gained: readonly PropResult[] | undefined, traceId: number): RewardEntry[] =>
  (gained ?? []).map(({ itemId = 0, itemCount = 0n }) => ({ traceId, itemId, itemCount }));

/** What is won, and kept from the player while the wheel turns. However that ends, he is told once. */
export class Winnings {
  private readonly untold: RewardEntry[] = [];

  hold(rewards: readonly RewardEntry[]): void {
    this.untold.push(...rewards);
  }

  reveal(): void {
    ProxyRewards.Show(this.untold.splice(0));
  }
}
