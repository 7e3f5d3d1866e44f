import { Node } from "../../../engine/core/Node.ts";
import { Button } from "../../../engine/widgets/Button.ts";
import { VirtualList } from "../../../engine/widgets/VirtualList.ts";
import { GameEvent } from "../../../framework/events/GameEvent.ts";
import { models } from "../../../framework/models/ModelManager.ts";
import { UIController } from "../../../framework/mvc/UIController.ts";
import { viewOf } from "../../../framework/mvc/viewOf.ts";
import { proxyOf } from "../../../framework/window/proxyOf.ts";
import type { ItemAmount } from "../itemAmounts.ts";
import { PropItem2Controller } from "../PropItem.ts";
import { openGift } from "./GiftOptional.ts";

export class OptionalGiftListView extends viewOf("OptionalGiftListView", {
  blockBg: Node,
  giftListView: VirtualList,
  closeBtn: Button,
}) {}

/** The optional gifts that the player holds, a cell for each unit. It closes with the last one. */
export class OptionalGiftListController extends UIController<OptionalGiftListView> {
  giftDataList: ItemAmount[] = [];

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("closeBtn", "Close");
    this.tap("blockBg", "Close");
    this.hear(GameEvent.OptionalGiftUpdate, () => {
      if (models.LoginModel.optionalGiftMap.size === 0) this.Close();
      else this.showGifts();
    });
    this.showGifts();
  }

  private showGifts(): void {
    this.giftDataList = heldGifts();
    // The cell asks for its preview right after the pick, and is too late: the window is on its way by then.
    this.fillList("giftListView", this.giftDataList, PropItem2Controller, (cell, gift) =>
      cell.onSetData(gift, pickFrom),
    );
  }
}

export class ProxyOptionalGiftList extends proxyOf({
  view: OptionalGiftListView,
  controller: OptionalGiftListController,
  prefab: "uiprefab/OptionalGiftListView",
  close: "destroyRelease",
}) {}

/** A single gift needs no list. */
export function openOptionalGifts(): void {
  const [first, second] = heldGifts();
  if (second) ProxyOptionalGiftList.Open();
  else if (first) pickFrom(first);
}

const pickFrom = ({ itemId }: ItemAmount): void => openGift(itemId, { pick: true });

function heldGifts(): ItemAmount[] {
  const held = models.LoginModel.optionalGiftMap;
  return [...held.keys]
    .sort((a, b) => a - b)
    .flatMap((itemId) => Array.from({ length: Number(held.Get(itemId)) }, () => ({ itemId, itemCount: 1 })));
}
