/*
 * Lists places in the shop for the sandbox tour to visit. Each stop has a name and a way, which is
 * a series of taps, pauses and calls that leads there, and may first change the player's records
 * or pick another account. The later stops open the pages as windows of their own, without the
 * shop around them.
 */
import { Goods } from "../../../sandbox/features/shop/rows/goods.ts";
import { type Player, rowsOf } from "../../../sandbox/server/index.ts";
import { pause, stop } from "../../../sandbox/tour/stop.ts";
import { ProxyShopPageAd } from "./pages/ShopPageAd.ts";
import { ProxyShopPageGift } from "./pages/ShopPageGift.ts";
import { ProxyShopPageGroceries } from "./pages/ShopPageGroceries.ts";
import { ProxyShopPageStar } from "./pages/ShopPageStar.ts";
import { ProxyShopPageTimeLimit } from "./pages/ShopPageTimeLimit.ts";
import { ProxyShopPageVip } from "./pages/ShopPageVip.ts";
import { Shops } from "./shopIds.ts";

/**
 * Opens the shop and then chooses a tab, so "gift" gives shopBtn and giftToggle.
 */
const to = (tab: string): string[] => ["shopBtn", `${tab}Toggle`];

/** Leaves nothing of a shop, but for one goods where that is named. */
const boughtOut =
  (shopId: number, spared?: number) =>
  ({ shop }: Player): void => {
    // Sets the bought count to the limit, which is what makes goods sold out. It works on the
    // player's records before the way begins.
    for (const { id, belongShopId, limitStatusCount } of rowsOf("ShopGoods")) {
      if (belongShopId === shopId && id !== spared) shop.recordOf(id).buyCount = limitStatusCount;
    }
  };

stop("ShopView stars", { way: ["shopBtn"] });
// The cards come 0.1 seconds apart, so the pause lets them arrive.
stop("ShopView gifts", { way: [...to("gift"), pause(1)] });
stop("ShopView gifts sold out", {
  player: boughtOut(Shops.gifts, Goods.SECOND_GIFT),
  way: [...to("gift"), "enterButton", "sureButton", "RewardsView"],
});
stop("Tips3View for star diamonds", { way: [...to("gift"), "enterButton"] });
/**
 * Sub-tabs count from 0, and the diamonds come first, so this is the second one.
 */
const toSupplies = [...to("groceries"), "toggle[1]"];
stop("ShopView groceries", { way: toSupplies });
stop("ShopView groceries locked and sold out", { way: [...toSupplies, ({ drag }) => drag("listView", 0, 500)] });
stop("ShopView diamonds", { way: to("groceries") });
stop("UseProp2View for groceries", { way: [...toSupplies, "enter1Btn", "addBtn10"] });
stop("ShopView daily offers", { way: to("timeLimit") });
stop("ShopView weekly offers sold out", { player: boughtOut(Shops.weekly), way: [...to("timeLimit"), "toggle[1]"] });
stop("ShopView ads", { way: to("ad") });
stop("ShopView VIP", { way: to("vip") });
stop("ShopView VIP bought", { way: [...to("vip"), "buyButton", "RewardsView", "rewardButton", "RewardsView"] });
stop("ShopView VIP of a newcomer", { account: "newcomer", way: to("vip") });

// Each page can be a window of its own, too.
const update = (page: { UpdateView(): void }): void => page.UpdateView();
// No shop window updates the page here, so the callback of Open has to do it. Without that the
// page would stay unfilled.
stop("ShopPageStarView", { way: [() => ProxyShopPageStar.Open(update)] });
stop("ShopPageGiftView", { way: [() => ProxyShopPageGift.Open(update), pause(1)] });
stop("ShopPageGroceriesView", { way: [() => ProxyShopPageGroceries.Open(update), "toggle[2]"] });
stop("ShopPageTimeLimitView", { way: [() => ProxyShopPageTimeLimit.Open(update), "toggle[1]"] });
stop("ShopPageAdView", { way: [() => ProxyShopPageAd.Open(update), "propItem", "RewardsView"] });
stop("ShopPageVipView", { way: [() => ProxyShopPageVip.Open(update), "rightBtn"] });
