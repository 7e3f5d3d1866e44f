import type { UseLogicType } from "../../config/enums.ts";
import type { GeneralItem } from "../../config/records/items.ts";

/** Opens the window of what an item stands for: `param` is the id of that thing. */
export type ItemOpener = (param: number, item: GeneralItem) => void;

/**
 * What a tap on an item opens, by the item's use. Features enter their windows when they are loaded:
 * `itemOpeners.set(UseLogicType.MOUNT, (mountId) => ProxyMount.OpenPreview((preview) => preview.onInitView(mountId)))`.
 * Items of every other use are explained in a bubble.
 */
export const itemOpeners = new Map<UseLogicType, ItemOpener>();
