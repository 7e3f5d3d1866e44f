import { byKey } from "../../framework/collections/byKey.ts";

export interface ItemAmount {
  readonly itemId: number;
  readonly itemCount: number | bigint;
}

/** The amounts of a message, by ascending item id. */
export const itemAmounts = (counts?: ReadonlyMap<number, number | bigint>): ItemAmount[] =>
  byKey(counts).map(([itemId, itemCount]) => ({ itemId, itemCount }));
