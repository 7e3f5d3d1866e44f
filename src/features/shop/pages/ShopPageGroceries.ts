import { addSubTab, subTabFields } from "../../../game/common/subTabs.ts";
import {
  DataCache,
  GeneralItemId,
  models,
  proxyOf,
  RedDef,
  texts,
  VirtualList,
  type VToggle,
  viewOf,
} from "../../../game/kit.ts";
import { Shops } from "../shopIds.ts";
import { DailyGiftPage, dailyGiftPageFields } from "./DailyGiftPage.ts";
import { ShopGroceriesItemController } from "./ShopGroceriesItem.ts";
import { inPairs } from "./ShopPage.ts";

export class ShopPageGroceriesView extends viewOf("ShopPageGroceriesView", {
  ...dailyGiftPageFields,
  ...subTabFields,
  listView: VirtualList,
}) {}

/** Everyday goods, with a sub-tab for each of the four shops that has any. */
export class ShopPageGroceriesController extends DailyGiftPage<ShopPageGroceriesView> {
  static override readonly View = ShopPageGroceriesView;
  protected readonly currencies = [GeneralItemId.STAR_DIAMOND, GeneralItemId.DIAMOND];
  protected readonly dailyGift = { shopId: Shops.groceriesDailyGift, dot: RedDef.Shop_Groceries_Daily_Free };
  private diamondTab: VToggle | undefined;

  override UpdateView(): void {
    super.UpdateView();
    if (this.view.toggleGroupNode.children.length > 0) return;
    for (const shopId of Shops.groceries) {
      const shop = DataCache.tables.TbShop.get(shopId);
      if (!shop || models.ShopModel.getGoodsByShopId(shopId).length === 0) continue;
      const tab = addSubTab(this, texts.get(shop.name), () => this.selectPage(shopId));
      // Whoever looks for a material is pointed to its shelf.
      tab.node.name = `Shop${shopId}@toggle`;
      if (shopId === Shops.groceries[0]) this.diamondTab = tab;
    }
    this.showStart();
  }

  /** Who is sent here to top up finds the diamonds, whatever shelf he looked at before. */
  showStart(): void {
    this.diamondTab?.select();
  }

  /** Locked and sold-out goods are listed too. The order stays as it is after a purchase. */
  selectPage(shopId: number): void {
    const shop = models.ShopModel;
    const rows = inPairs(shop.mostLeftFirst(shop.getGoodsByShopId(shopId, false)));
    this.fillList("listView", rows, ShopGroceriesItemController, (row, pair) => row.initData(...pair));
    this.view.listView.scrollTo(0);
  }
}

export class ProxyShopPageGroceries extends proxyOf({
  view: ShopPageGroceriesView,
  controller: ShopPageGroceriesController,
  prefab: "uiprefab/ShopPageGroceriesView",
  close: "destroyRelease",
}) {}
