import { DataCache } from "../../../config/DataCache.ts";
import { UseLogicType } from "../../../config/enums.ts";
import type { GeneralItem } from "../../../config/records/items.ts";
import type { Vec2 } from "../../../engine/base/math.ts";
import { slot, slots } from "../../../framework/slots/slots.ts";
import { ProxyItemDataDetails } from "../ItemDataDetails.ts";
import { type ItemAmount, parseItemAmounts } from "../itemAmounts.ts";
import { type ItemOpener, itemOpeners } from "../itemOpeners.ts";

interface GiftKind {
  /** The text that says how much of the contents the player gets. */
  readonly tipId: number;
  readonly contentsOf: (param: string) => readonly ItemAmount[];
}

const rewardsOf = (rewardId: string): ItemAmount[] =>
  DataCache.tables.TbReward.get(Number(rewardId))?.rewardData.map(({ item }) => item) ?? [];

export const giftKinds: Readonly<Partial<Record<number, GiftKind>>> = {
  [UseLogicType.GIFT_NORMAL]: { tipId: 6111, contentsOf: parseItemAmounts },
  [UseLogicType.GIFT_REWARD]: { tipId: 6112, contentsOf: rewardsOf },
  [UseLogicType.GIFT_OPTIONAL]: { tipId: 6113, contentsOf: parseItemAmounts },
};

/** Windows that a gift's content opens and an item cell never does. */
export const giftOpeners = slots("giftOpeners", { soul: slot<ItemOpener>() });

/** Explains a content as an item cell would, but for souls, and for gifts: their window is taken by the outer gift. */
export function explainContent(content: ItemAmount, item: GeneralItem, place: Vec2): void {
  const { logic = UseLogicType.NONE, param } = item.useLogic ?? {};
  const open = logic === UseLogicType.SOUL ? giftOpeners.soul : !giftKinds[logic] && itemOpeners[logic];
  if (open) open(Number(param), item);
  else ProxyItemDataDetails.Open((details) => details.onSetData(content, place));
}
