export interface ItemAmount {
  readonly itemId: number;
  readonly itemCount: number | bigint;
}

/** The amounts of a message, by ascending item id. */
export const itemAmounts = (counts: ReadonlyMap<number, number | bigint> = new Map()): ItemAmount[] =>
  [...counts].sort(([a], [b]) => a - b).map(([itemId, itemCount]) => ({ itemId, itemCount }));
