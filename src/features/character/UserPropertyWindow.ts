import { BattlePropertyTypeGroup as Group } from "../../config/openEnums.ts";
import type { BattlePower } from "../../config/records/properties.ts";
import { EquipHelper } from "../../game/common/properties/EquipHelper.ts";
import {
  Button,
  Label,
  models,
  Node,
  NumberHelper,
  proxyOf,
  texts,
  UIController,
  UITweenType,
  viewOf,
} from "../../game/kit.ts";
import { listedIn, ownValue } from "./statGroups.ts";

export class UserPropertyItem extends viewOf("UserPropertyItem", { nameLabel: Label, numLabel: Label }) {}

/** A property's name and value. */
export class UserPropertyItemController extends UIController<UserPropertyItem> {
  static override readonly View = UserPropertyItem;

  setData(row: BattlePower): void {
    this.setSoulData(row, ownValue(row));
  }

  /** With another value than the hero's. */
  setSoulData(row: BattlePower, value: number | bigint): void {
    this.view.nameLabel.string = texts.get(row.nameId);
    this.view.numLabel.string = EquipHelper.getProperty(row, value);
  }
}

export class UserPropertyView extends viewOf("UserPropertyView", {
  blockBg: Node,
  closeBtn: Button,
  fightingLabel: Label,
  basePropLayout: Node,
  seniorPropLayout: Node,
  finalPropLayout: Node,
}) {}

const layouts = [
  ["basePropLayout", Group.BASE_TYPE],
  ["seniorPropLayout", Group.SENIOR_TYPE],
  ["finalPropLayout", Group.FINAL_TYPE],
] as const;

/** The hero's power and properties, as they are when it opens. */
export class UserPropertyController extends UIController<UserPropertyView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tapAtRest("blockBg", () => this.Close());
    this.tapAtRest("closeBtn", () => this.Close());
    this.view.fightingLabel.string = NumberHelper.getNumFormat(models.LoginModel.fightPower);
    for (const [layout, group] of layouts) {
      this.fillChildren(layout, listedIn(group), UserPropertyItemController, (cell, row) => cell.setData(row));
    }
  }
}

export class ProxyUserProperty extends proxyOf({
  view: UserPropertyView,
  controller: UserPropertyController,
  prefab: "uiprefab/userproperty/UserPropertyView",
  tween: UITweenType.animation,
}) {}
