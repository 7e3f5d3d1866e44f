import { gameParts } from "../../boot/gameParts.ts";
import type { GeneralItem } from "../../config/records/items.ts";

/** Leads to where the item is to be had. False when it names no such place. */
export function openSources({ id, obtainSourceIds }: GeneralItem): boolean {
  const guide = gameParts.GuideManager?.instance;
  if (!guide || obtainSourceIds.length === 0) return false;
  guide.onMaterialJump(id);
  return true;
}
