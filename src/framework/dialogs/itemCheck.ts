import { slot, slots } from "../slots/slots.ts";

/** Whether the player has so many of an item; with `showTip` the player is told what is lacking. */
export type HasItems = (itemId: number, count: number, showTip: boolean) => boolean;

/** The player's items live above the framework and put themselves here. */
export const itemCheck = slots("itemCheck", { hasItems: slot<HasItems>() });
