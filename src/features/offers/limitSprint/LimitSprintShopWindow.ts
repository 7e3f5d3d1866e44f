import { ShopEnum } from "../../../config/enums.ts";
import type { ShopGoods } from "../../../config/records/shop.ts";
import { CurrencyItemController } from "../../../game/common/CurrencyItem.ts";
import { currencyPrice } from "../../../game/common/goodsTexts.ts";
import { unitsLeft } from "../../../game/common/offers/unitsLeft.ts";
import {
  Button,
  DataCache,
  GameEvent,
  GeneralItemId,
  Label,
  models,
  Node,
  PropItem2Controller,
  proxyOf,
  Sprite,
  say,
  texts,
  UIController,
  VirtualList,
  viewOf,
} from "../../../game/kit.ts";
import { goodsOnSale } from "../shared.ts";

export class LimitSprintShopItem extends viewOf("LimitSprintShopItem", {
  goodsName: Label,
  limitLabel: Label,
  propItem: Node,
  buyBtn: Button,
  item_icon: Sprite,
  countLabel: Label,
}) {}

export class LimitSprintShopItemController extends UIController<LimitSprintShopItem> {
  static override readonly View = LimitSprintShopItem;
  private buy: (() => void) | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("buyBtn", () => this.buy?.());
  }

  onInitView(goods: ShopGoods): void {
    const { view } = this;
    const { limitStatusCount: limit, items } = goods;
    const period = models.ShopModel.getLimitName(goods.buyLimitType);
    this.buy = () => models.ShopModel.buy(goods);
    view.goodsName.string = texts.get(goods.name);
    view.limitLabel.string = limit > 0 ? say("%s限购：%s/%s", period, unitsLeft(goods), limit) : "";
    const price = currencyPrice(goods);
    view.countLabel.string = String(price.itemCount);
    this.setPicture("item_icon", DataCache.tables.TbGeneralItem.get(price.itemId)?.icon);
    view.propItem.active = items.length > 0;
    if (items[0]) this.nested("propItem", PropItem2Controller).onSetData(items[0]);
  }
}

export class LimitSprintShop extends viewOf("LimitSprintShop", {
  BtnMask: Button,
  CurrencyItem: Node,
  listView: VirtualList,
  closeBtn: Button,
}) {}

export class LimitSprintShopController extends UIController<LimitSprintShop> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("BtnMask", "Close");
    this.tap("closeBtn", "Close");
    this.nested("CurrencyItem", CurrencyItemController).setItemID(GeneralItemId.LIMIT_SPRINT_COIN, true);
    this.hear(GameEvent.ShopInfoUpdate, this.draw);
    this.draw();
  }

  private draw(): void {
    this.fillList("listView", goodsOnSale(ShopEnum.SHOP_308), LimitSprintShopItemController, (cell, goods) =>
      cell.onInitView(goods),
    );
  }
}

export class ProxyLimitSprintShop extends proxyOf({
  view: LimitSprintShop,
  controller: LimitSprintShopController,
  prefab: "uiprefab/limitsprint/LimitSprintShop",
  close: "destroyRelease",
}) {}
