/*
 * Draws a reward with its light and a tag that tells how many of a limited reward are left.
 * initData ties the slot to a config row; showBigPrize can then put another item in its picture
 * without changing that row, so the tag goes on counting the row.
 */
import { UseLogicType } from "../../../config/enums.ts";
import type { LuckyGachaponReward } from "../../../config/records/lottery.ts";
import { ProxyItemDataDetails } from "../../../game/common/ItemDataDetails.ts";
import {
  DataCache,
  GameEvent,
  type ItemAmount,
  Label,
  models,
  Node,
  PropItemController,
  say,
  UIController,
  viewOf,
} from "../../../game/kit.ts";
import { isLimited } from "./LuckyGachaponModel.ts";

export class LuckyGachaponRewardItem extends viewOf("LuckyGachaponRewardItem", {
  propItem: Node,
  lightNode: Node,
  tagNode: Node,
  tagLabel: Label,
}) {}

/** A slot of the wheel. */
export class LuckyGachaponRewardItemController extends UIController<LuckyGachaponRewardItem> {
  static override readonly View = LuckyGachaponRewardItem;
  /**
   * Kept so that the tag can be redrawn after a draw; undefined until initData has run.
   */
  private row: LuckyGachaponReward | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    // The main window sends this once a draw has been answered, when the remaining counts may have
    // changed.
    this.hear(GameEvent.LuckyGachaponDrawBack, this.updateItemTag);
  }

  initData(row: LuckyGachaponReward): void {
    this.row = row;
    if (row.reward) this.nested("propItem", PropItemController).onSetData(row.reward, null, true);
    this.setLightActive(false);
    this.updateItemTag();
  }

  /** As the big prize a magic net is described, where other cells would preview it. */
  showBigPrize(prize: ItemAmount): void {
    const isNet = DataCache.tables.TbGeneralItem.get(prize.itemId)?.useLogic?.logic === UseLogicType.MAGIC_NET;
    const describe = (): void => {
      // Read at the tap and not when the prize is set, so the details open where the slot stands
      // at that moment.
      const place = this.node.worldPosition;
      ProxyItemDataDetails.Open((details) => details.onSetData(prize, place));
    };
    this.nested("propItem", PropItemController).onSetData(prize, isNet ? describe : null, !isNet);
  }

  setLightActive(on: boolean): void {
    this.view.lightNode.active = on;
  }

  private updateItemTag(): void {
    const { row, view } = this;
    // The draw event can reach a slot that has no row yet.
    if (!row) return;
    view.tagNode.active = isLimited(row);
    view.tagLabel.string = say("限量%s", models.LuckyGachaponModel.remainOf(row));
  }
}
