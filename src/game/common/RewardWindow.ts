import type { VirtualList } from "../../engine/widgets/VirtualList.ts";
import { UIController } from "../../framework/mvc/UIController.ts";
import type { BaseView } from "../../framework/mvc/viewOf.ts";
import type { ItemAmount } from "./itemAmounts.ts";
import { PropItemController } from "./PropItem.ts";

export interface RewardEntry extends ItemAmount {
  /** Why the player has it, see `ItemTraceEnum`. */
  readonly traceId?: number;
}

/** Shows a list of items as it is: nothing is sorted, and equal ones stay apart. */
export abstract class RewardWindow<V extends BaseView> extends UIController<V> {
  rewardDatas: readonly RewardEntry[] = [];

  /** Up to `most` items stand side by side in the first list, more fill the grid of the second. */
  protected showItems(row: VirtualList, grid: VirtualList, most: number): void {
    const { rewardDatas } = this;
    const list = rewardDatas.length > most ? grid : row;
    for (const each of [row, grid]) each.node.active = each === list;
    if (list === row) row.columns = rewardDatas.length;
    this.fillList(list, rewardDatas, PropItemController, (cell, reward, index) => {
      cell.onSetData(reward, null, true);
      this.onCell(cell, index);
    });
    list.shrinkToContent();
  }

  protected onCell(_cell: PropItemController, _index: number): void {}
}
