/*
 * Lists the goods of the family's shop with their prices and limits, and shows how many family
 * coins the player has. The controller fills the list with ids, and each cell looks its goods up
 * in the config tables and the shop model. A purchase made from a cell dispatches
 * FamilyShopUpdate, which the controller hears, so limits and coins are drawn anew.
 */
import { ShopEnum } from "../../config/enums.ts";
import { currencyPrice } from "../../game/common/goodsTexts.ts";
import {
  Button,
  DataCache,
  GameEvent,
  GeneralItemId,
  Label,
  models,
  Node,
  PlayerHelper,
  PropItem2Controller,
  proxyOf,
  Sprite,
  say,
  texts,
  UIController,
  VirtualList,
  vemo,
  viewOf,
} from "../../game/kit.ts";
import { FamilyShopGoodsStatus, GetShopGoodsIdList, GetShopGoodsStatus } from "../shop/goodsStatus.ts";

export class FamilyShopItem extends viewOf("FamilyShopItem", {
  goodsName: Label,
  limitLabel: Label,
  propItem: Node,
  buyBtn: Button,
  item_icon: Sprite,
  countLabel: Label,
  mask: Node,
  openLabel: Label,
  salesNode: Node,
}) {}

class FamilyShopItemController extends UIController<FamilyShopItem> {
  static override readonly View = FamilyShopItem;
  private goodsId = 0;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("buyBtn", () => {
      const goods = DataCache.tables.TbShopGoods.get(this.goodsId);
      if (goods) models.ShopModel.buy(goods, () => vemo.message.dispatchEvent(GameEvent.FamilyShopUpdate));
    });
  }

  updateItem(goodsId: number): void {
    const { TbShopGoods, TbGeneralItem } = DataCache.tables;
    const goods = TbShopGoods.get(goodsId);
    if (!goods) return;
    const { view } = this;
    const shop = models.ShopModel;
    const { limitStatusCount: limit, items, preCondition } = goods;
    const status = GetShopGoodsStatus(goodsId);
    // The tap handler is registered once per cell and reads this field when tapped, so it buys
    // whatever the cell shows at that moment. An unknown id returns above and leaves the cell as
    // it was.
    this.goodsId = goodsId;
    view.goodsName.string = texts.get(goods.name);
    // Shows what is still left, not what has been bought: with a limit of 5 and 2 bought it ends
    // in 3/5. A limit of 0 means none, and the label stays blank.
    view.limitLabel.string =
      limit > 0
        ? say("%s限购：%s/%s", shop.getLimitName(goods.buyLimitType), limit - shop.getbuyCount(goodsId), limit)
        : "";
    const price = currencyPrice(goods);
    view.countLabel.string = String(price.itemCount);
    this.setPicture("item_icon", TbGeneralItem.get(price.itemId)?.icon);
    if (items[0]) this.nested("propItem", PropItem2Controller).onSetData(items[0]);
    // The mask covers goods in any state but CAN_BUY, while the two nodes below tell which state
    // it is.
    view.mask.active = status !== FamilyShopGoodsStatus.CAN_BUY;
    view.salesNode.active = status === FamilyShopGoodsStatus.SALES;
    view.openLabel.node.active = status === FamilyShopGoodsStatus.NO_OPEN;
    // Filled in for all goods, though it can be seen only with NO_OPEN. Goods without a
    // precondition get a blank in place of the level.
    view.openLabel.string = say("家族 %s 级", preCondition[0]?.param ?? "");
  }
}

export class FamilyShopView extends viewOf("FamilyShopView", {
  mask: Node,
  closeBtn: Button,
  contentParent: VirtualList,
  countLabel: Label,
}) {}

export class FamilyShopController extends UIController<FamilyShopView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("mask", "Close");
    this.tap("closeBtn", "Close");
    // With the family's level further goods open.
    for (const event of [GameEvent.FamilyShopUpdate, GameEvent.ShopInfoUpdate, GameEvent.OnReceiveFamilyDetail])
      this.hear(event, this.updateView);
  }

  override OnStartShow(): void {
    super.OnStartShow();
    this.updateView();
  }

  private updateView(): void {
    const goodsIds = GetShopGoodsIdList(ShopEnum.SHOP_202);
    this.fillList("contentParent", goodsIds, FamilyShopItemController, (cell, goodsId) => cell.updateItem(goodsId));
    this.view.countLabel.string = PlayerHelper.getBackItemByIdAndFormat(GeneralItemId.FAMILY_COIN);
  }
}

export class ProxyFamilyShop extends proxyOf({
  view: FamilyShopView,
  controller: FamilyShopController,
  prefab: "uiprefab/Family/FamilyShopView",
}) {}
