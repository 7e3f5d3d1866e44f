import { ShopEnum } from "../../../config/enums.ts";
import type { OneYuanDirectPurchase } from "../../../config/records/offers.ts";
import {
  Button,
  GameEvent,
  Label,
  models,
  Node,
  PropItemController,
  proxyOf,
  UIController,
  VirtualList,
  viewOf,
} from "../../../game/kit.ts";
import { clearText, goodsOnSale, labelText } from "../shared.ts";
import type {} from "./OneRMBChargeModel.ts";

export class OneRMBChargeSupplyItem extends viewOf("OneRMBChargeSupplyItem", {
  rewardButton: Button,
  priceLabel: Label,
  redNode: Node,
  rewardList: VirtualList,
  noButton: Node,
  descLabel: Label,
  originalPrice: Label,
  mask: Node,
}) {}

export class OneRMBChargeSupplyItemController extends UIController<OneRMBChargeSupplyItem> {
  static override readonly View = OneRMBChargeSupplyItem;
  private row: OneYuanDirectPurchase | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("rewardButton", () => this.row && models.OneRMBChargeModel.buy(this.row));
  }

  UpdateItem(row: OneYuanDirectPurchase): void {
    const { view } = this;
    const model = models.OneRMBChargeModel;
    this.row = row;
    view.descLabel.string = clearText(row.tollgateId);
    // All rows cost the same.
    const [goods] = goodsOnSale(ShopEnum.SHOP_801);
    view.priceLabel.string = goods ? models.ShopModel.getGoodPriceStr(goods) : "";
    view.originalPrice.string = goods ? labelText(goods) : "";
    view.rewardButton.node.active = model.isUnlocked(row);
    view.mask.active = view.noButton.active = !model.isUnlocked(row);
    view.redNode.active = model.isNext(row);
    this.setGray("rewardButton", !model.isNext(row));
    this.fillList("rewardList", row.reward, PropItemController, (cell, item) => cell.onSetData(item, undefined, true));
  }
}

export class OneRMBChargeView extends viewOf("OneRMBChargeView", {
  BtnMask: Button,
  closeBtn: Button,
  listView: VirtualList,
}) {}

export class OneRMBChargeController extends UIController<OneRMBChargeView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("BtnMask", "Close");
    this.tap("closeBtn", "Close");
    this.hear(GameEvent.OneYuanChargeSupplyChange, this.draw);
    this.hear(GameEvent.CaughtUp, this.draw);
    this.draw();
  }

  private draw(): void {
    const rows = models.OneRMBChargeModel.shownRows;
    this.fillList("listView", rows, OneRMBChargeSupplyItemController, (cell, row) => cell.UpdateItem(row));
  }
}

export class ProxyOneRMBCharge extends proxyOf({
  view: OneRMBChargeView,
  controller: OneRMBChargeController,
  prefab: "uiprefab/activity/OneRMBChargeView",
  close: "destroyRelease",
}) {}
