/*
 * Fills one cell of a gift's contents from an item id and a count; border, icon and use come from
 * the item's table row.
 */
import { DataCache } from "../../../config/DataCache.ts";
import { UseLogicType } from "../../../config/enums.ts";
import { Node } from "../../../engine/core/Node.ts";
import { ResHelper } from "../../../framework/assets/ResHelper.ts";
import { UIController } from "../../../framework/mvc/UIController.ts";
import { viewOf } from "../../../framework/mvc/viewOf.ts";
import { itemCellFields } from "../ItemCell.ts";
import type { ItemAmount } from "../itemAmounts.ts";

export class GiftItem extends viewOf("GiftItem", { ...itemCellFields, selected: Node }) {}

/** One content of a gift, with its count written in full. Its list hears the taps and shows `selected`. */
export class GiftItemController extends UIController<GiftItem> {
  static override readonly View = GiftItem;

  onInitView({ itemId, itemCount }: ItemAmount): void {
    const item = DataCache.tables.TbGeneralItem.get(itemId);
    // Only the choice of path function is made here; it is called below, and only if there is a
    // row to take a quality from.
    const borderOf =
      item?.useLogic?.logic === UseLogicType.SOUL ? ResHelper.getSoulBorderPath : ResHelper.getBorderPath;
    // An id without a row blanks the count too, so no number stands without its item.
    this.view.countLabel.string = item ? String(itemCount) : "";
    this.setPicture("borderSprite", item && borderOf(item.quality));
    this.setPicture("iconSprite", item?.icon);
  }
}
