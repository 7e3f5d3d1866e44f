// What the shop has for the looks: the patterns of the fashions, and items that unlock a frame, a bubble or an appellation.
import { UseLogicType } from "../../../src/config/enums.ts";
import { rows, sayings, text, world } from "../../tables/rows.ts";
import { PATTERNS, patternOf } from "../../tables/world/looks/fashions.ts";
import "../../tables/world/looks/portraits.ts";
import { sell } from "../gear/rows/words.ts";

const FROM_LEVEL = 8;

/**
 * A look's item id is the look's id plus 181,000, so look 2 becomes item 181002. Frames, bubbles
 * and appellations share this one range, which holds only while no id occurs in two of their
 * tables.
 */
export const lookItem = (id: number): number => 181_000 + id;

for (const { id, quality = 1, disable } of world.of("Fashion")) {
  // A row without a quality counts as quality 1 and costs 60 diamonds, one of quality 3 costs 180.
  // Disabled fashions stay off the shelf.
  if (!disable) sell(patternOf(id), { count: PATTERNS / 2, diamonds: 60 * quality, fromLevel: FROM_LEVEL });
}

const descId = text(
  "到手即解锁，可在形象中佩戴。",
  "到手即解鎖，可在形象中佩戴。",
  "Unlocked at once. Put it on among your looks.",
);

for (const [table, logic, folder] of [
  ["AvatarFrame", UseLogicType.AVATAR_FRAME, "uiimage/item"],
  ["ChatBubble", UseLogicType.CHAT_BUBBLE, "uiimage/item"],
  ["Appellation", UseLogicType.APPELLATION, "uiatlas/atlas_appearance"],
] as const) {
  for (const { id, nameId, icon, quality, unlockItem } of world.of(table)) {
    if (!unlockItem) continue;
    // The param carries the look's own id as a string. The item's use handler turns it back into a
    // number to find the row.
    const useLogic = { logic, param: `${id}` };
    rows("GeneralItem", [{ id: lookItem(id), nameId, descId, icon: `${folder}/${icon}`, quality, useLogic }]);
    sell(lookItem(id), { count: 1, diamonds: Number(unlockItem.itemCount), fromLevel: FROM_LEVEL, once: true });
  }
}

sayings({
  "%s获得": ["%s獲得", "From: %s"],
});
