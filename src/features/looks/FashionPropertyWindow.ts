/*
 * Lists what the unlocked fashions add up to, one row for each property. The window takes the
 * pairs of type and total from fashionTotals while it registers its events, and a row controller
 * turns a pair into a name and a percentage.
 */
import { percent, propertyName } from "../../game/common/properties/wording.ts";
import { Button, Label, Node, proxyOf, UIController, UITweenType, viewOf } from "../../game/kit.ts";
import { fashionTotals } from "./fashionValues.ts";

export class FashionPropertyItem extends viewOf("FashionPropertyItem", { nameLabel: Label, numLabel: Label }) {}

export class FashionPropertyItemController extends UIController<FashionPropertyItem> {
  static override readonly View = FashionPropertyItem;

  setData(type: number, total: number): void {
    this.view.nameLabel.string = propertyName(type);
    // Totals are in hundredths of a percent, so 150 means 1.5%.
    this.view.numLabel.string = percent(total, 2);
  }
}

export class FashionPropertyView extends viewOf("FashionPropertyView", {
  blockBg: Node,
  basePropLayout: Node,
  closeBtn: Button,
}) {}

export class FashionPropertyController extends UIController<FashionPropertyView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    for (const part of ["closeBtn", "blockBg"] as const) this.tapAtRest(part, () => this.Close());
    // A property whose listed fashions are still locked has its row too, with a total of 0. The
    // pair is spread into the two parameters of setData.
    this.fillChildren("basePropLayout", fashionTotals(), FashionPropertyItemController, (row, total) =>
      row.setData(...total),
    );
  }
}

export class ProxyFashionProperty extends proxyOf({
  view: FashionPropertyView,
  controller: FashionPropertyController,
  prefab: "uiprefab/fashionproperty/FashionPropertyView",
  tween: UITweenType.animation,
}) {}
