import { DataCache } from "../../../config/DataCache.ts";
import { Label } from "../../../engine/text/Label.ts";
import type { BaseView, BoundFields } from "../../../framework/mvc/viewOf.ts";
import { texts } from "../../../framework/text/LocalizationManager.ts";
import { PropItemController } from "../PropItem.ts";
import { CountPicker, type PickerData, pickerFields } from "./CountPicker.ts";

export const itemPickerFields = { ...pickerFields, titleLabel: Label, nameLabel: Label } as const;

/** A picker about one item, which it shows and names. Limits and a start that aren't given are 1. */
export abstract class ItemCountPicker<
  V extends BaseView & BoundFields<typeof itemPickerFields>,
  Data extends PickerData,
> extends CountPicker<V, Data> {
  protected get propItemCtrl(): PropItemController {
    return this.nested(this.view.propItem, PropItemController);
  }

  protected beginWithItem(data: Data, itemCount: number | bigint): void {
    const item = DataCache.tables.TbGeneralItem.get(data.itemId);
    if (item) this.view.nameLabel.string = texts.get(item.nameId);
    this.propItemCtrl.onSetData({ itemId: data.itemId, itemCount });
    this.begin(data, { absentLimit: 1, count: data.nUseCount || 1 });
  }
}
