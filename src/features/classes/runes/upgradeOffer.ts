import type { RuneUpgrade } from "../../../config/records/classes.ts";

export interface UpgradeOffer {
  /** The price of the next level; 0 at the top. */
  readonly single: number;
  /** As many levels as can be paid for, and at least one. */
  readonly levels: number;
  readonly cost: number;
}

/** What the two upgrade buttons offer for a rune of that level. */
export function upgradeOffer(
  rows: readonly Pick<RuneUpgrade, "id" | "needCount">[],
  level: number,
  owned: bigint,
): UpgradeOffer {
  const ahead = rows.filter(({ id }) => id >= level);
  const single = ahead[0]?.needCount ?? 0;
  let [levels, cost] = [0, 0];
  for (const { needCount } of ahead) {
    if (needCount === 0 || owned < cost + needCount) break;
    levels++;
    cost += needCount;
  }
  return { single, levels: Math.max(levels, 1), cost: Math.max(cost, single) };
}
