/*
 * Sells goods from two shops, one tab for each that has something to show. Opening builds the tabs
 * and selects the first shop's; selecting a tab fills the list and the amount of currency on top.
 * A purchase goes through the shop model, and the shop update event then draws the current page
 * again, so the rows themselves keep no count. The chosen shop id is the state that ties the tabs
 * and the event together.
 */
import { ShopEnum } from "../../../config/enums.ts";
import type { ShopGoods } from "../../../config/records/shop.ts";
import { currencyPrice } from "../../../game/common/goodsTexts.ts";
import { addSubTab, subTabFields } from "../../../game/common/subTabs.ts";
import {
  Button,
  DataCache,
  GameEvent,
  Label,
  models,
  Node,
  PropItem2Controller,
  proxyOf,
  Sprite,
  say,
  texts,
  UIController,
  VButton,
  VirtualList,
  viewOf,
} from "../../../game/kit.ts";
import { leftOfLimit } from "../../shop/goodsCaptions.ts";

const LIMIT = 900020077;
/**
 * The order matters: the goods come back in lists with the same indexes, and the page at index 0
 * is the one that opens by itself.
 */
const PAGES = [ShopEnum.SHOP_2101, ShopEnum.SHOP_2102];

const nameOf = (shopId: number): string => texts.get(DataCache.tables.TbShop.get(shopId)?.name ?? 0);

export class LadderArenaShopItem extends viewOf("LadderArenaShopItem", {
  goodsName: Label,
  limitLabel: Label,
  propItem: Node,
  mask: Node,
  salesNode: Node,
  buyBtn: VButton,
  countLabel: Label,
  item_icon: Sprite,
}) {}

class LadderArenaShopItemController extends UIController<LadderArenaShopItem> {
  static override readonly View = LadderArenaShopItem;
  /**
   * The tap is registered once, but setData may run again on the same cell with other goods.
   * Reading the callback at the time of the tap makes the button buy what the cell shows now.
   */
  private onBuy: (() => void) | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("buyBtn", () => this.onBuy?.());
  }

  setData(goods: ShopGoods, onBuy: () => void): void {
    this.onBuy = onBuy;
    const { view } = this;
    const shop = models.ShopModel;
    const items = DataCache.tables.TbGeneralItem;
    const [item] = goods.items;
    // A name of 0 means that the goods have none of their own, hence || and not ??. The name of
    // the first item is used then, and text id 0 if there is no such item.
    view.goodsName.string = texts.get(goods.name || (items.get(item?.itemId ?? 0)?.nameId ?? 0));
    // Goods without a limit get an empty caption, which also clears what the cell showed before.
    // With a weekly limit of three and nothing bought it reads "每周限购:3/3".
    view.limitLabel.string =
      goods.limitStatusCount > 0
        ? say("%s:%s", shop.getLimitName(goods.buyLimitType) + texts.get(LIMIT), leftOfLimit(goods))
        : "";
    const price = currencyPrice(goods);
    view.countLabel.string = String(price.itemCount);
    this.setPicture("item_icon", items.get(price.itemId)?.icon);
    if (item) this.nested("propItem", PropItem2Controller).onSetData(item);
    // Both checks must hold: goods that aren't open don't get the sold-out mark, even when none
    // are left.
    view.mask.active = view.salesNode.active = shop.checkShopGoodsOpen(goods) && shop.checkSellOut(goods.id);
  }
}

export class LadderArenaShopView extends viewOf("LadderArenaShopView", {
  ...subTabFields,
  mask: Node,
  titleLabel: Label,
  closeBtn: Button,
  list_view: VirtualList,
  countLabel: Label,
}) {}

/** Goods for the ladder's currency. A shop that has nothing to offer gets no tab. */
export class LadderArenaShopController extends UIController<LadderArenaShopView> {
  /**
   * 0 until a page has been selected. The update event is ignored that long, as there is no list
   * to refresh.
   */
  private shopId = 0;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("mask", "Close");
    this.tap("closeBtn", "Close");
    this.hear(GameEvent.ShopInfoUpdate, () => this.shopId && this.selectPage(this.shopId));
    this.view.titleLabel.string = nameOf(ShopEnum.SHOP_210);
    this.initShop();
  }

  initShop(): void {
    const visible = models.ShopModel.getGoodsByShopIds(PAGES);
    for (const [index, shopId] of PAGES.entries()) {
      // A skipped shop doesn't shift the indexes. If the first one is empty, the second gets the
      // only tab but isn't selected, and the list stays empty until the player taps it.
      if (!visible[index]?.length) continue;
      const tab = addSubTab(this, nameOf(shopId), () => this.selectPage(shopId));
      if (index === 0) this.selectTab(tab);
    }
  }

  selectPage(shopId: number): void {
    this.shopId = shopId;
    const shop = models.ShopModel;
    const rows = shop.mostLeftFirst(shop.getGoodsByShopId(shopId, false));
    this.fillList("list_view", rows, LadderArenaShopItemController, (cell, goods) =>
      cell.setData(goods, () => models.ShopModel.buy(goods)),
    );
    // The currency is taken from the first row after sorting. An empty page leaves the amount as
    // it was.
    const money = rows[0]?.money;
    if (money) this.view.countLabel.string = models.LoginModel.getBackItemByIdAndFormat(money);
  }
}

export class ProxyLadderArenaShop extends proxyOf({
  view: LadderArenaShopView,
  controller: LadderArenaShopController,
  prefab: "uiprefab/ladderArena/LadderArenaShopView",
}) {}
