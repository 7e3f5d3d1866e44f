import { EquipmentItemController } from "../../game/common/EquipmentItem.ts";
import {
  Button,
  GameEvent,
  models,
  Node,
  proxyOf,
  UIController,
  UITweenType,
  VirtualList,
  viewOf,
} from "../../game/kit.ts";
import { askFirst } from "./askFirst.ts";
import { ProxyEquipmentObtain } from "./EquipmentObtainWindow.ts";

const SOME_ARE_STRONGER = 900000402;

export class EquipmentSellListView extends viewOf("EquipmentSellListView", {
  blockBg: Node,
  equipListView: VirtualList,
  sellButton: Button,
}) {}

/** All pieces that wait on the box. It closes with the last of them. */
export class EquipmentSellListController extends UIController<EquipmentSellListView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("blockBg", "Close");
    this.tap("sellButton", () => this.sellAll());
    const { EquipPutOnSuccess, EquipSellSuccess, EquipOpenSuccess, EquipmentObtainClose } = GameEvent;
    for (const event of [EquipPutOnSuccess, EquipSellSuccess, EquipOpenSuccess, EquipmentObtainClose]) {
      this.hear(event, () => this.showPieces());
    }
  }

  override OnStartShow(): void {
    this.showPieces();
  }

  private showPieces(): void {
    const model = models.EquipmentModel;
    const pieces = model.tempEquipList;
    if (pieces.length === 0) return this.Close();
    this.fillList("equipListView", pieces, EquipmentItemController, (cell, piece) => {
      cell.onEquipmentInfo(piece, true);
      cell.setClickCallback(ProxyEquipmentObtain.Show);
      cell.view.upTip.active = model.beatsWorn(piece);
    });
  }

  private sellAll(): void {
    const model = models.EquipmentModel;
    const pieces = model.tempEquipList;
    const sell = (): void => {
      model.onSellReq(pieces.map(({ id = 0n }) => id));
      this.Close();
    };
    askFirst(
      pieces.some((piece) => model.beatsWorn(piece)),
      SOME_ARE_STRONGER,
      this.ifOpen(sell),
    );
  }
}

export class ProxyEquipmentSellList extends proxyOf({
  view: EquipmentSellListView,
  controller: EquipmentSellListController,
  prefab: "uiprefab/EquipmentSellListView",
  tween: UITweenType.scale,
}) {}
