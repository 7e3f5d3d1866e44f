/*
 * Shows the offers of one period at a time in a list, with a sub-tab for each period. Choosing a
 * tab stores its shop id, and showGoods fills the list from that id, both then and after a shop
 * update. Cells learn whether they are filled because of such an update, since an offer may then
 * have moved under the player's finger.
 */
import { addSubTab, subTabFields } from "../../../game/common/subTabs.ts";
import {
  GameEvent,
  GeneralItemId,
  models,
  Node,
  proxyOf,
  RedDef,
  texts,
  VirtualList,
  viewOf,
} from "../../../game/kit.ts";
import { Shops } from "../shopIds.ts";
import { pageFields, ShopPage } from "./ShopPage.ts";
import { ShopTimeLimitItemController } from "./ShopTimeLimitItem.ts";

const periods = [
  { shopId: Shops.daily, name: 900020062, dot: RedDef.Shop_LimitTime_Day_Tab },
  { shopId: Shops.weekly, name: 900020063, dot: RedDef.Shop_LimitTime_Week_Tab },
] as const;

export class ShopPageTimeLimitView extends viewOf("ShopPageTimeLimitView", {
  ...pageFields,
  ...subTabFields,
  listView: VirtualList,
  allSellOut: Node,
}) {}

/** The offers of the day and of the week. What is sold out leaves the list, and lets the next of its chain in. */
export class ShopPageTimeLimitController extends ShopPage<ShopPageTimeLimitView> {
  static override readonly View = ShopPageTimeLimitView;
  protected readonly currencies = [GeneralItemId.STAR_DIAMOND];
  private shopId: number = Shops.daily;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.hear(GameEvent.ShopInfoUpdate, () => this.showGoods(true));
  }

  override UpdateView(): void {
    super.UpdateView();
    // The tabs are built once, so a later update keeps the chosen tab and its scroll position.
    if (this.view.toggleGroupNode.children.length > 0) return;
    const [first] = periods.map(({ shopId, name, dot }) => {
      const tab = addSubTab(this, texts.get(name), () => this.selectPage(shopId));
      const mark = tab.node.getChildByName("RedDot");
      if (mark) this.redMark(mark, dot);
      return tab;
    });
    // Selecting the first tab is what fills the list for the first time, through selectPage.
    first?.select();
  }

  private selectPage(shopId: number): void {
    this.shopId = shopId;
    this.showGoods();
    this.view.listView.scrollTo(0);
  }

  private showGoods(afterPurchase = false): void {
    const offers = models.ShopModel.getGoodsByShopId(this.shopId);
    // The cell callback reads this variable whenever a cell is filled, not a copy of it. Cells
    // filled within fillList see the value given here, those filled by later scrolling see false.
    let movesUp = afterPurchase;
    this.fillList("listView", offers, ShopTimeLimitItemController, (cell, goods) => cell.initData(goods, movesUp));
    // From here on rows are filled only because the player scrolls.
    movesUp = false;
    this.view.allSellOut.active = offers.length === 0;
  }
}

export class ProxyShopPageTimeLimit extends proxyOf({
  view: ShopPageTimeLimitView,
  controller: ShopPageTimeLimitController,
  prefab: "uiprefab/ShopPageTimeLimitView",
  close: "destroyRelease",
}) {}
