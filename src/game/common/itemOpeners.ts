import { UseLogicType } from "../../config/enums.ts";
import type { GeneralItem } from "../../config/records/items.ts";
import { slot, slotTable } from "../../framework/slots/slots.ts";

/** Opens the window of what an item stands for: `param` is the id of that thing. */
export type ItemOpener = (param: number, item: GeneralItem) => void;

/**
 * What a tap on an item opens, by the item's use. Features enter their windows when they are loaded:
 * `itemOpeners[UseLogicType.MOUNT] = (mountId) => ProxyMount.OpenPreview((preview) => preview.onInitView(mountId))`.
 * They have to be pop-ups, or they lie beneath the gift or the rewards that they were opened from.
 * Items of every other use are explained in a bubble.
 */
export const itemOpeners = slotTable(
  "itemOpeners",
  slot<ItemOpener>(),
  [
    UseLogicType.PLAYER_SKILL,
    UseLogicType.PARTNER,
    UseLogicType.EQUIP_STATIC,
    UseLogicType.MOUNT,
    UseLogicType.ARTIFACT,
    UseLogicType.MAGIC_NET,
    UseLogicType.WING,
    UseLogicType.GIFT_NORMAL,
    UseLogicType.GIFT_REWARD,
    UseLogicType.GIFT_OPTIONAL,
  ],
  { names: UseLogicType },
);
