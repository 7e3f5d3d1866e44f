/*
 * Lays out the shop's six pages. Each goes through page(), which takes a head and a list of body
 * parts and sets them on a common ground. Four pages get their head from head(); the ad and VIP
 * pages build their own, because their contents differ. Goods stand either in a column that starts
 * empty or in a list that names its row prefab, and positions are measured from the foot of the
 * head.
 */
import { BANNER } from "../../../../src/features/shop/pages/ShopPage.ts";
import { ShopPageAdView } from "../../../../src/features/shop/pages/ShopPageAd.ts";
import { ShopPageGiftView } from "../../../../src/features/shop/pages/ShopPageGift.ts";
import { ShopPageGroceriesView } from "../../../../src/features/shop/pages/ShopPageGroceries.ts";
import { ShopPageStarView } from "../../../../src/features/shop/pages/ShopPageStar.ts";
import { ShopPageTimeLimitView } from "../../../../src/features/shop/pages/ShopPageTimeLimit.ts";
import { ShopPageVipView } from "../../../../src/features/shop/pages/ShopPageVip.ts";
import { onGold, priceButton, SOLD_OUT, soldOutNotice, stamp } from "../../../prefabs/common/goods.ts";
import { PropItem2Prefab } from "../../../prefabs/common/items.ts";
import { overgrown } from "../../../prefabs/common/sparse.ts";
import { box, label, piece, prefab, row, scroll, sprite } from "../../../prefabs/vocabulary/index.ts";
import type { Part } from "../../../prefabs/vocabulary/part.ts";
import { text } from "../../../tables/rows.ts";
import { AdRow, GroceriesRow, TimeLimitCard } from "./cards.ts";
import { atTop, below, counters, dailyGift, HEAD, head, page, ROW, SUB_TABS, subTabs, title } from "./pieces.ts";

const cards = { w: ROW, live: true, justify: "start" } as const;
/**
 * For pages whose cards stand in a plain column: a scrolling area that begins 36 below the head
 * and reaches down to the tab bar.
 */
const shelf = (content: Part): Part =>
  overgrown(scroll({ ...below(36), ground: "list", padding: [7, 10, 7, 10] }, [content]));
/**
 * The same padding as the shelf's, so that cards line up from page to page. Change both together.
 */
const listed = { padding: [7, 10, 7, 10] } as const;
/**
 * The sold-out notice starts hidden and lies over the goods, so it has to come after them in the
 * body.
 */
const notice = { w: 560, h: 200, y: -100, hidden: true } as const;

prefab("uiprefab/ShopPageStarView", ShopPageStarView, (v) =>
  page(head(v, text("星钻小铺", "星鑽小舖", "Star diamonds"), [dailyGift(v)]), [
    shelf(v.starItemContent.column(cards, [])),
  ]),
);

prefab("uiprefab/ShopPageGiftView", ShopPageGiftView, (v) =>
  page(head(v, text("超值礼包", "超值禮包", "Gift packs"), [dailyGift(v)]), [
    shelf(v.giftItemContent.column(cards, [])),
    v.allSellOut(notice, soldOutNotice()),
  ]),
);

// The tab width is chosen for the number of tabs that fit. From 8 on, four tabs of 168 with gaps
// of 2 end at 686, within the rail's 696.
prefab("uiprefab/ShopPageGroceriesView", ShopPageGroceriesView, (v) =>
  page(head(v, text("松鼠杂货", "松鼠雜貨", "Groceries"), [dailyGift(v)]), [
    v.listView({ rows: GroceriesRow, ...below(SUB_TABS), ...listed }),
    subTabs(v, 168),
  ]),
);

// Here a tab is 339 wide, so two of them with their gap end at 688 on the same rail. The cards are
// half as wide as a row, hence the two columns. This head has no daily gift.
prefab("uiprefab/ShopPageTimeLimitView", ShopPageTimeLimitView, (v) =>
  page(head(v, text("限时特卖", "限時特賣", "While it lasts")), [
    overgrown(v.listView({ rows: TimeLimitCard, columns: 2, ...below(SUB_TABS), ...listed })),
    subTabs(v, 339),
    v.allSellOut(notice, soldOutNotice()),
  ]),
);

// The head is built by hand because it has no counters, and its title sits inside the bound text
// node. That node keeps the height of the other pages' titles. The progress box ends 164 below the
// head, and the list begins at 174.
prefab("uiprefab/ShopPageAdView", ShopPageAdView, (v) =>
  page(
    v.topNode({ ...atTop, solid: true }, [
      v.banner("", atTop),
      v.text("", { w: 366, h: 80, top: HEAD - 58 }, [
        label.title(text("看看就送", "看看就送", "Free to watch"), { y: 7, w: 230, h: 47 }),
      ]),
    ]),
    [
      box({ w: 696, h: 128, top: HEAD + 36, ground: "bubble" }, [
        sprite("icon/emoji/television", { w: 76, h: 76, left: 26 }),
        label.night(text("看够了，再送一份", "看夠了，再送一份", "Watch enough, and there is more"), {
          left: 118,
          top: 26,
          size: 22,
        }),
        v.progressBar.time({ w: 430, h: 26, left: 118, bottom: 30, progress: 0, text: v.numLabel.number("") }),
        v.propItem.nested(PropItem2Prefab, { right: 26, hidden: true }),
      ]),
      v.listView({ rows: AdRow, ...below(174), ...listed }),
    ],
  ),
);

// Three boxes stand below one another with 10 between them. Measured from the head's foot, the
// player's level takes 36 to 176, the pack 186 to 642 and the daily reward 652 to 828. If one
// grows, those below must move too.
prefab("uiprefab/ShopPageVipView", ShopPageVipView, (v) => {
  // Shared by the pack's goods and the daily rewards, which add their own width and place.
  const items = { rows: PropItem2Prefab, horizontal: true, ground: "", h: 100, gap: 10 } as const;
  // The same arrow as for the next pack, turned half round.
  const turnBack = piece("arrowNext", { scale: 1.6, angle: 180 });
  const own = box({ w: 696, h: 140, top: HEAD + 36, ground: "bubble" }, [
    box({ w: 116, h: 110, left: 16 }, [
      sprite("icon/emoji/crown", { w: 78, h: 78, top: -2 }),
      row({ bottom: 2, gap: 4 }, [
        label.number("VIP", { size: 26, color: "#FFE08A" }),
        v.vipLvLabel.number("", { size: 32 }),
      ]),
    ]),
    v.nextLvRichText("", { left: 140, top: 30, w: 370, size: 20, color: "cream" }),
    v.expBar.time({ w: 360, h: 26, left: 140, bottom: 30, text: v.expLabel.number("") }),
    v.rechargeButton.green(text("充值", "儲值", "Top up"), { w: 156, right: 24 }),
  ]);
  // The price to buy and the sold-out stamp have the same centre, 125 from the right edge, so the
  // stamp fits where the button was. The goods list ends at 442 and the price begins at 466. The
  // old price is struck out by a thin tilted bar, which must follow the price to lie over it.
  const pack = box({ w: 696, h: 456, top: HEAD + 186, ground: "row" }, [
    v.vipDescLabel.heading("", { top: 14, size: 30 }),
    v.needExpLabel.caption("", { top: 54, size: 19 }),
    piece("boxNight", { w: 664, h: 240, top: 88 }),
    v.vipGoodsSprite("", { w: 250, h: 200, top: 90 }),
    v.goodsDescLabel.night("", { top: 286, w: 620, h: 30, size: 21 }),
    v.leftBtn({ w: 80, h: 120, left: 24, top: 140 }, [turnBack]),
    v.rightBtn({ w: 80, h: 120, right: 24, top: 140 }, [piece("arrowNext", { scale: 1.6 })]),
    v.vipGoodsListView({ ...items, w: 420, left: 22, bottom: 16 }),
    v.buyNode({ w: 210, h: 108, right: 20, bottom: 14 }, [
      box({ w: 110, h: 30, top: 2 }, [
        row({ gap: 4 }, [sprite("uiimage/item/diamond", { w: 24, h: 24 }), v.oPriceLabel.caption("", { size: 21 })]),
        sprite("ui/white", { w: 100, h: 3, angle: 5, tint: "#C84625" }),
      ]),
      priceButton(v.buyButton, { w: 210, bottom: 2 }, [
        sprite("uiimage/item/diamond", { w: 38, h: 38 }),
        v.priceLabel.label("", onGold),
      ]),
    ]),
    v.salesTag({ w: 150, h: 58, right: 50, bottom: 36 }, stamp(SOLD_OUT)),
  ]);
  // The badge becomes a child of the button, after its label, and so stays in place on it.
  const claim = v.rewardButton.gold(v.rewardBtnLabel.label("", onGold), { w: 210, right: 20, bottom: 30 });
  claim.children.push(v.redNode_dayReward.badge());
  const daily = box({ w: 696, h: 176, top: HEAD + 652, ground: "row" }, [
    label.rowTitle(text("每日奖励", "每日獎勵", "Daily reward"), { left: 24, top: 18, size: 24 }),
    v.dayRewardsListView({ ...items, w: 420, left: 22, bottom: 16 }),
    claim,
  ]);
  // It differs from head() in its banner, which is a fixed sprite instead of a bound one, and in
  // the help button.
  const top = v.topNode({ ...atTop, solid: true }, [
    sprite(BANNER, atTop),
    v.propNode.row(counters, []),
    title(text("贵宾专柜", "貴賓專櫃", "VIP corner")),
    v.tipsBtn.help({ right: 40, top: 184, scale: 1.2 }),
  ]);
  return page(top, [own, pack, daily]);
});
