import type { BattlePropertyFormula } from "../../../config/records/beans.ts";
import { PlayerHelper } from "../../../game/kit.ts";

/** What the rows of all four kinds of gear have. */
export interface Piece {
  readonly id: number;
  readonly nameId: number;
  readonly icon: string;
  readonly quality: number;
  readonly holdProperties: readonly BattlePropertyFormula[];
  /** Retired: listed only for who owns it or can unlock it. */
  readonly disable?: boolean;
}

interface StarTable {
  get(star: number): { readonly count: number } | undefined;
  getDataList(): readonly unknown[];
}

interface StarSources<Row> {
  /** The senior pieces, in the table's order. */
  rows(): readonly Row[];
  /** Row 0 is the price of unlocking, row s that of the step from star s. */
  costs(): StarTable;
  fragmentOf(row: Row): number;
  /** What the player has of a piece; nothing for one that isn't owned. */
  owned(id: number): { readonly star?: number } | undefined;
}

/** How senior pieces are unlocked and starred with their fragments. It keeps nothing: every answer is read afresh. */
export class StarRules<Row extends Piece> {
  constructor(private readonly sources: StarSources<Row>) {}

  get rows(): readonly Row[] {
    return this.sources.rows();
  }

  isOwned(id: number): boolean {
    return this.sources.owned(id) !== undefined;
  }

  starOf(id: number): number {
    return this.sources.owned(id)?.star ?? 0;
  }

  isAtTop(id: number): boolean {
    return this.starOf(id) >= this.sources.costs().getDataList().length - 1;
  }

  /** Of the next step, be it the unlocking or a star. */
  costOf(row: Row): { readonly itemId: number; readonly itemCount: number } {
    const itemCount = this.sources.costs().get(this.starOf(row.id))?.count ?? 0;
    return { itemId: this.sources.fragmentOf(row), itemCount };
  }

  canUnlock(row: Row | undefined): boolean {
    return row !== undefined && !this.isOwned(row.id) && this.canPay(row);
  }

  canStar(row: Row | undefined): boolean {
    return row !== undefined && this.isOwned(row.id) && !this.isAtTop(row.id) && this.canPay(row);
  }

  get anyCanUnlock(): boolean {
    return this.rows.some((row) => this.canUnlock(row));
  }

  get anyCanStar(): boolean {
    return this.rows.some((row) => this.canStar(row));
  }

  /** Those that can be unlocked, the owned ones, the rest; within each the better quality first, then by id. */
  sorted(): Row[] {
    const groupOf = (row: Row): number => (this.canUnlock(row) ? 0 : this.isOwned(row.id) ? 1 : 2);
    return this.rows
      .filter((row) => !row.disable || groupOf(row) < 2)
      .sort((a, b) => groupOf(a) - groupOf(b) || b.quality - a.quality || a.id - b.id);
  }

  private canPay(row: Row): boolean {
    const { itemId, itemCount } = this.costOf(row);
    return PlayerHelper.checkEnough(itemId, itemCount);
  }
}
