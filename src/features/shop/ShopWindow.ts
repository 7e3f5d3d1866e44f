import { output } from "../../engine/base/console.ts";
import type { CellClass } from "../../framework/mvc/UIController.ts";
import {
  Button,
  FunctionOpenEnum as Feature,
  FunctionManager,
  models,
  Node,
  proxyOf,
  RedDef,
  UIController,
  VToggle,
  vemo,
  viewOf,
} from "../../game/kit.ts";
import { ShopPageAdController } from "./pages/ShopPageAd.ts";
import { ShopPageGiftController } from "./pages/ShopPageGift.ts";
import { ShopPageGroceriesController } from "./pages/ShopPageGroceries.ts";
import { ShopPageStarController } from "./pages/ShopPageStar.ts";
import { ShopPageTimeLimitController } from "./pages/ShopPageTimeLimit.ts";
import { ShopPageVipController } from "./pages/ShopPageVip.ts";
import { Shops } from "./shopIds.ts";

export class ShopView extends viewOf("ShopView", {
  exitBtn: Button,
  starToggle: VToggle,
  giftToggle: VToggle,
  groceriesToggle: VToggle,
  timeLimitToggle: VToggle,
  adToggle: VToggle,
  vipToggle: VToggle,
  redNode_star: Node,
  redNode_gift: Node,
  redNode_groceries: Node,
  redNode_timeLimit: Node,
  redNode_ad: Node,
  redNode_vip: Node,
  contents: Node,
  starContentNode: Node,
  giftContentNode: Node,
  groceriesContentNode: Node,
  timeLimitContentNode: Node,
  adContentNode: Node,
  vipContentNode: Node,
}) {}

export type ShopTabName = "star" | "gift" | "groceries" | "timeLimit" | "ad" | "vip";

interface ShopTab {
  readonly name: ShopTabName;
  readonly gate: Feature;
  readonly dot: string;
  readonly page: CellClass<ShopPage>;
}

/** A tap on its tab leaves a page as it was, a jump brings it back to its start. */
type ShopPage = UIController & { UpdateView(): void; showStart?(): void };

const tabs: readonly ShopTab[] = [
  { name: "star", gate: Feature.STAR_DIAMOND_SHOP, dot: RedDef.Shop_Star_Tab, page: ShopPageStarController },
  { name: "gift", gate: Feature.GIFT_BAG_SHOP, dot: RedDef.Shop_Gift_Tab, page: ShopPageGiftController },
  { name: "groceries", gate: Feature.GROCERY_SHOP, dot: RedDef.Shop_Groceries_Tab, page: ShopPageGroceriesController },
  {
    name: "timeLimit",
    gate: Feature.TIME_LIMIT_SHOP,
    dot: RedDef.Shop_LimitTime_Tab,
    page: ShopPageTimeLimitController,
  },
  { name: "ad", gate: Feature.SHOP_AD, dot: RedDef.Shop_Ad_Tab, page: ShopPageAdController },
  { name: "vip", gate: Feature.VIP, dot: RedDef.Shop_Vip_Tab, page: ShopPageVipController },
];

/** The shop's six tabs. Each page is made when its tab is first chosen, and lasts as long as the window. */
export class ShopController extends UIController<ShopView> {
  private readonly pages = new Map<ShopTabName, ShopPage>();

  override OnInit(): void {
    super.OnInit();
    this.askUntilAnswered(() => models.ShopModel.shopInfoAllReq(this.ifOpen(() => this.showTabsSoon())));
  }

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("exitBtn", "Close");
    for (const { name, dot, page } of tabs) {
      const onSelect = (shown: ShopPage): void => {
        this.pages.set(name, shown);
        shown.UpdateView();
      };
      this.addTab(`${name}Toggle`, { node: `${name}ContentNode`, page, onSelect });
      this.whenToggled(`${name}Toggle`, () => this.keepChosen(name));
      this.redMark(`redNode_${name}`, dot);
    }
  }

  override OnStartShow(): void {
    super.OnStartShow();
    this.showTabsSoon();
  }

  /** Chooses the tab of a function. Who can't buy star diamonds yet gets the ads, locked or not. */
  openFunctionByOpenId(functionId?: Feature): void {
    vemo.log.logView(`打开商店：${functionId}`);
    if (!functionId) return output.error("The shop is opened without a function");
    const isOpen = FunctionManager.instance.checkFunctionOpen(functionId);
    if (!isOpen && functionId !== Feature.STAR_DIAMOND_SHOP) return vemo.log.logView(`功能暂未开放：${functionId}`);
    const tab = tabs.find(({ gate }) => gate === (isOpen ? functionId : Feature.SHOP_AD));
    if (!tab) return vemo.log.logView(`openId暂未支持: ${functionId}`);
    this.inNextFrame(() => {
      this.selectTab(`${tab.name}Toggle`);
      this.pages.get(tab.name)?.showStart?.();
    });
  }

  /** The group makes no choice of its own, and so lets a second tap switch a tab off: that chooses it anew. */
  private keepChosen(last: ShopTabName): void {
    if (!tabs.some(({ name }) => this.view[`${name}Toggle`].isChecked)) this.selectTab(`${last}Toggle`);
  }

  /** Only at these moments: a tab doesn't vanish under the player's finger when its last pack is sold. */
  private showTabsSoon(): void {
    const show = (): void => {
      const hasGifts = models.ShopModel.getGoodsByShopId(Shops.gifts).length > 0;
      for (const { name, gate } of tabs) {
        this.view[`${name}Toggle`].node.active = FunctionManager.instance.IsOpen(gate) && (name !== "gift" || hasGifts);
      }
    };
    this.scheduleOnce(this.ifOpen(show), 0);
  }
}

export class ProxyShop extends proxyOf({ view: ShopView, controller: ShopController, prefab: "uiprefab/ShopView" }) {}
