/*
 * Compares the player's properties with another player's, row by row, under group titles. The
 * other player's map is handed down from the window through the groups to the rows, while the
 * player's own side is read from the models. Which rows exist is therefore decided by
 * LoginModel.basicPropertyMap, which has to be filled before setData.
 */
import { BattlePropertyTypeGroup as Group } from "../../config/openEnums.ts";
import type { BattlePower } from "../../config/records/properties.ts";
import { EquipHelper } from "../../game/common/properties/EquipHelper.ts";
import { ownValue } from "../../game/common/properties/UserPropertyItem.ts";
import { Button, Label, models, Node, proxyOf, texts, UIController, viewOf } from "../../game/kit.ts";
import type { SimplePlayerResult } from "../../net/messages/players.ts";
import { groupTitles, listedIn, type StatGroup } from "./statGroups.ts";

/**
 * May be undefined, in which case every row compares against 0n.
 */
type Properties = SimplePlayerResult["basicProperty"];

export class AttributeCompareItem extends viewOf("AttributeCompareItem", {
  nameLabel: Label,
  selfLabel: Label,
  otherLabel: Label,
  icon_up: Node,
  icon_down: Node,
}) {}

class AttributeCompareItemController extends UIController<AttributeCompareItem> {
  static override readonly View = AttributeCompareItem;

  setData(row: BattlePower, theirs: Properties): void {
    const { view } = this;
    const selfValue = ownValue(row);
    // A property the other player lacks counts as 0n, so 500n against nothing shows the up arrow.
    const otherValue = theirs?.get(row.id) ?? 0n;
    view.nameLabel.string = texts.get(row.nameId);
    view.selfLabel.string = EquipHelper.getProperty(row, selfValue);
    view.otherLabel.string = EquipHelper.getProperty(row, otherValue);
    // Both arrows are set on every call, so a row filled again loses its old arrow. Equal values,
    // such as 0n and 0n, leave both hidden.
    view.icon_up.active = selfValue > otherValue;
    view.icon_down.active = selfValue < otherValue;
  }
}

export class AttributeCompareGroup extends viewOf("AttributeCompareGroup", { typeLabel: Label, list_attr: Node }) {}

class AttributeCompareGroupController extends UIController<AttributeCompareGroup> {
  static override readonly View = AttributeCompareGroup;

  /**
   * The rows come sorted by id. The sort works on the array that filter has made, so the list from
   * listedIn keeps its own order.
   */
  setData(group: StatGroup, theirs: Properties): void {
    this.view.typeLabel.string = texts.get(groupTitles[group]);
    this.fillChildren("list_attr", comparedIn(group), AttributeCompareItemController, (cell, row) =>
      cell.setData(row, theirs),
    );
  }
}

/** What only the other player has is left out. */
const comparedIn = (group: StatGroup): BattlePower[] =>
  listedIn(group)
    .filter(({ id }) => models.LoginModel.basicPropertyMap.has(id))
    .sort((a, b) => a.id - b.id);

/**
 * The order of the groups from top to bottom; the filter in setData keeps it.
 */
const ORDER = [Group.FINAL_TYPE, Group.SENIOR_TYPE, Group.BASE_TYPE] as const;

export class AttributeCompareView extends viewOf("AttributeCompareView", {
  maskBg: Button,
  closeBtn: Button,
  content: Node,
}) {}

/** The hero's properties beside those of another player. */
export class AttributeCompareController extends UIController<AttributeCompareView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("maskBg", "Close");
    this.tap("closeBtn", "Close");
  }

  setData({ basicProperty }: SimplePlayerResult): void {
    // Drops groups in which the player has nothing, which would otherwise show a title above no
    // rows. The group cell works out its rows again for itself.
    const groups = ORDER.filter((group) => comparedIn(group).length > 0);
    this.fillChildren("content", groups, AttributeCompareGroupController, (cell, group) =>
      cell.setData(group, basicProperty),
    );
  }
}

export class ProxyAttributeCompare extends proxyOf({
  view: AttributeCompareView,
  controller: AttributeCompareController,
  prefab: "uiprefab/AttributeCompareView",
  close: "destroyRelease",
}) {}
