/*
 * Fills the power label and three blocks of properties while the events are being registered.
 * There is no setData for a caller to use: the values are read from the models at that moment, and
 * nothing here listens for later changes.
 */
import { BattlePropertyTypeGroup as Group } from "../../config/openEnums.ts";
import { UserPropertyItemController } from "../../game/common/properties/UserPropertyItem.ts";
import {
  Button,
  Label,
  models,
  Node,
  NumberHelper,
  proxyOf,
  UIController,
  UITweenType,
  viewOf,
} from "../../game/kit.ts";
import { listedIn } from "./statGroups.ts";

export class UserPropertyView extends viewOf("UserPropertyView", {
  blockBg: Node,
  closeBtn: Button,
  fightingLabel: Label,
  basePropLayout: Node,
  seniorPropLayout: Node,
  finalPropLayout: Node,
}) {}

/**
 * The const assertion keeps the names as literal types, so each can be checked against the fields
 * of the view.
 */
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
      // Unlike the comparison, this does not filter by what the player has, so a property without
      // a value is listed too, with 0.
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
