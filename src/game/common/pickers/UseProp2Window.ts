import { DataCache } from "../../../config/DataCache.ts";
import { Sprite } from "../../../engine/draw/Sprite.ts";
import type { Label } from "../../../engine/text/Label.ts";
import { viewOf } from "../../../framework/mvc/viewOf.ts";
import { proxyOf } from "../../../framework/window/proxyOf.ts";
import type { PickerData } from "./CountPicker.ts";
import { ItemCountPicker, itemPickerFields } from "./ItemCountPicker.ts";

/** The item whose picture stands by the price when the caller names no currency. */
const USUAL_MONEY = 3;

export interface UseProp2Data extends PickerData {
  /** How many of the item one purchase brings. */
  readonly count?: number | bigint;
  /** The currency's item id. */
  readonly money?: number;
  readonly showBtn10?: boolean;
  /** Writes the price and gives it its colour, at the opening and after every step. */
  readonly changeCountCallBack?: (count: number, descLabel: Label) => void;
}

export class UseProp2View extends viewOf("UseProp2View", { ...itemPickerFields, icon: Sprite }) {}

/** How many to buy. */
export class UseProp2Controller extends ItemCountPicker<UseProp2View, UseProp2Data> {
  onData(data: UseProp2Data): void {
    const money = DataCache.tables.TbGeneralItem.get(data.money || USUAL_MONEY);
    if (money) this.setPicture("icon", money.icon);
    for (const { node } of [this.view.addBtn10, this.view.subBtn10]) node.active = data.showBtn10 ?? false;
    this.beginWithItem(data, data.count || 1);
  }

  protected describe({ changeCountCallBack }: UseProp2Data, count: number): void {
    changeCountCallBack?.(count, this.view.descLabel);
  }
}

export class ProxyUseProp2 extends proxyOf({
  view: UseProp2View,
  controller: UseProp2Controller,
  prefab: "uiprefab/UseProp2View",
}) {}
