import { byKey } from "../../framework/collections/byKey.ts";

export interface ItemAmount {
  readonly itemId: number;
  readonly itemCount: number | bigint;
}

/** The amounts of a message, by ascending item id. */
export const itemAmounts = (counts?: ReadonlyMap<number, number | bigint>): ItemAmount[] =>
  byKey(counts).map(([itemId, itemCount]) => ({ itemId, itemCount }));

/** The amounts of a message's list, in its order. */
export const amountsOf = (
  list: readonly { itemId?: number | undefined; itemCount?: bigint | undefined }[] = [],
): ItemAmount[] => list.map(({ itemId = 0, itemCount = 0n }) => ({ itemId, itemCount }));

/** The amounts of a table's text, in its order: "2:500,4:20". */
export const parseItemAmounts = (list: string): ItemAmount[] =>
  list
    .split(",")
    .filter((entry) => entry.trim())
    .map((entry) => {
      const [itemId = 0, itemCount = 0] = entry.split(":").map(Number);
      return { itemId, itemCount };
    });
