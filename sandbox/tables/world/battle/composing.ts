import { GeneralItemId } from "../../../../src/config/enums.ts";

/** What becomes of spare fragments at the top level: mostly tickets for the next draw, sometimes diamonds. */
export const composing = (quality: number, ticket: GeneralItemId) => ({
  composeConsume: 3,
  composeItemRate: [
    { itemId: ticket, itemCount: quality, rate: 7000 },
    { itemId: GeneralItemId.DIAMOND, itemCount: 20 * quality, rate: 3000 },
  ],
});
