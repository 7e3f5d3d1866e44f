/*
 * Builds one equipment cell in two sizes, each registered under its own path for the same
 * component.
 */
import { EquipmentItem } from "../../../src/game/common/EquipmentItem.ts";
import { box, button, prefab } from "../vocabulary/index.ts";

export const SLOT = 82;
export const LOOK_MARK = "icon/emoji/t-shirt";

/**
 * The button takes the scaled size, while the inner box stays 82 wide and is scaled as a whole, so
 * positions inside are written once: at 1.2 both cover 98.4.
 */
const cell = (path: string, scale: number) =>
  prefab(path, EquipmentItem, (v) =>
    button({ w: SLOT * scale, h: SLOT * scale }, [
      box({ w: SLOT, h: SLOT, scale }, [
        v.borderSprite("", { w: SLOT, h: SLOT }),
        v.iconSprite("", { w: 54, h: 54, y: 5 }),
        v.lvLabel.number("", { bottom: 3, w: 70, h: 24, size: 18 }),
        v.dressFlagSprite(LOOK_MARK, { left: 3, top: 4, w: 20, h: 20, hidden: true }),
        v.upTip.piece("arrowUp", { right: -5, top: -5, hidden: true }),
      ]),
    ]),
  );

export const EquipmentItemPrefab = cell("uiprefab/EquipmentItem", 1);
export const LargeCell = cell("uiprefab/EquipmentItemLarge", 1.2);
