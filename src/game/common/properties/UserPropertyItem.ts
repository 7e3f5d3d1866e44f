/*
 * Fills a cell with the name and value of one property. `setData` looks up the hero's own value
 * and passes it to `setSoulData`, which writes both labels.
 */
import type { BattlePower } from "../../../config/records/properties.ts";
import { Label } from "../../../engine/text/Label.ts";
import { models } from "../../../framework/models/ModelManager.ts";
import { UIController } from "../../../framework/mvc/UIController.ts";
import { viewOf } from "../../../framework/mvc/viewOf.ts";
import { texts } from "../../../framework/text/LocalizationManager.ts";
import { EquipHelper } from "./EquipHelper.ts";

/** As the server has last pushed it. */
export const ownValue = ({ id }: BattlePower): bigint => models.LoginModel.basicPropertyMap.get(id) ?? 0n;

export class UserPropertyItem extends viewOf("UserPropertyItem", { nameLabel: Label, numLabel: Label }) {}

/** A property's name and value. */
export class UserPropertyItemController extends UIController<UserPropertyItem> {
  static override readonly View = UserPropertyItem;

  /**
   * Reads the value once and doesn't listen for later pushes, so call it again after a change. A
   * property the server hasn't sent counts as 0.
   */
  setData(row: BattlePower): void {
    this.setSoulData(row, ownValue(row));
  }

  /** With another value than the hero's. */
  setSoulData(row: BattlePower, value: number | bigint): void {
    this.view.nameLabel.string = texts.get(row.nameId);
    this.view.numLabel.string = EquipHelper.getProperty(row, value);
  }
}
