import type { Player } from "../game/Player.ts";
import type { Town } from "./Town.ts";

// What the veteran and the townsfolk own is said by each feature. Every share is given once and noted by its name, so that
// those who are older than a feature get its share when their file is loaded.

export class Shares<Owner extends Player | Town> {
  private readonly byName = new Map<string, { readonly give: (owner: Owner) => void; readonly late: boolean }>();

  /** A `late` share comes after the others: it is for what depends on them, such as a score that fits the power. */
  readonly add = (name: string, give: (owner: Owner) => void, { late = false } = {}): void => {
    if (this.byName.has(name)) throw new Error(`There is a share "${name}" already`);
    this.byName.set(name, { give, late });
  };

  /** Gives what the owner hasn't had yet, and answers whether there was any. */
  give(owner: Owner): boolean {
    const had = owner.part("shares", () => ({ names: new Set<string>() })).names;
    const before = had.size;
    for (const [name, { give }] of [...this.byName].sort(([, a], [, b]) => Number(a.late) - Number(b.late))) {
      if (had.has(name)) continue;
      had.add(name);
      try {
        give(owner);
      } catch (cause) {
        throw new Error(`The share "${name}" can't be given`, { cause });
      }
    }
    return had.size > before;
  }
}

export const veteranShares = new Shares<Player>();
export const townsmanShares = new Shares<Player>();
export const townShares = new Shares<Town>();

/** What the veteran has of a feature, so that there is something to do in each of its windows. */
export const veteranShare = veteranShares.add;
/** What a townsman of `player.role.level` owns of a feature. */
export const townsmanShare = townsmanShares.add;
/** What the townsfolk have built together, such as their families. By then each has what is his own. */
export const townShare = townShares.add;
