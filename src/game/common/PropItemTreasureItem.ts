/*
 * Fills one cell of a prize list: `ItemCell` draws the item itself, and this controller adds how
 * many of the prize remain. The light of the cell is switched by a call of its own, so new data
 * leaves it as it is.
 */
import { Node } from "../../engine/core/Node.ts";
import { Label } from "../../engine/text/Label.ts";
import { viewOf } from "../../framework/mvc/viewOf.ts";
import { say } from "../../framework/text/say.ts";
import { ItemCell, type ItemTapped, itemCellFields } from "./ItemCell.ts";
import type { ItemAmount } from "./itemAmounts.ts";

export class PropItemTreasureItem extends viewOf("PropItemTreasureItem", {
  ...itemCellFields,
  remainLabel: Label,
  lightNode: Node,
}) {}

/** A prize of a draw, with how many of it are still to be won. */
export class PropItemTreasureItemController extends ItemCell<PropItemTreasureItem> {
  static override readonly View = PropItemTreasureItem;

  /** A limit of 0 is none. */
  onSetData(
    record: ItemAmount,
    limitCount: number,
    wonCount: number,
    callBack?: ItemTapped,
    showDetails?: boolean | null,
  ): void {
    this.showRecord(record, callBack, showDetails ?? true);
    const { remainLabel } = this.view;
    // The label is optional in the prefab. With a limit of 10 and 3 already won it tells 7.
    if (remainLabel) remainLabel.string = limitCount === 0 ? say("不限") : say("剩余:%s", limitCount - wonCount);
  }

  setLightActive(on: boolean): void {
    this.view.lightNode.active = on;
  }
}
