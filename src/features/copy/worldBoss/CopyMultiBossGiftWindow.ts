/*
 * Pops up the rewards of one stage of the world boss's damage bar, read from the config table by
 * stage id, and closes on a tap beside them.
 */
import {
  Button,
  DataCache,
  PropItem2Controller,
  proxyOf,
  UIController,
  VirtualList,
  viewOf,
} from "../../../game/kit.ts";

export class CopyMultiBossGiftView extends viewOf("CopyMultiBossGiftView", {
  BlockBg: Button,
  listView: VirtualList,
}) {}

/** What a stage of the damage bar brings. */
export class CopyMultiBossGiftController extends UIController<CopyMultiBossGiftView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("BlockBg", "Close");
  }

  UpdateView(stageId: number): void {
    // A stage that the table lacks gives an empty list instead of an error.
    const rewards = DataCache.tables.TbCopyMultiBossProgress.get(stageId)?.rewards ?? [];
    this.fillList("listView", rewards, PropItem2Controller, (cell, reward) => cell.onSetData(reward));
  }
}

export class ProxyCopyMultiBossGift extends proxyOf({
  view: CopyMultiBossGiftView,
  controller: CopyMultiBossGiftController,
  prefab: "uiprefab/copyMultiBoss/CopyMultiBossGiftView",
}) {}
