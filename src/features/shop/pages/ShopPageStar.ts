/*
 * Lists the star diamond packs in rows of two and buys the one whose button is tapped. The page
 * cuts the goods into pairs once and hands one pair to each row. A row keeps its two goods and
 * redraws both halves from them at each shop update, so rows stay where they are while their tips
 * change.
 */
import { BuyEnum } from "../../../config/openEnums.ts";
import type { ShopGoods } from "../../../config/records/shop.ts";
import { yuanText } from "../../../game/common/goodsTexts.ts";
import {
  Button,
  GameEvent,
  GeneralItemId,
  Label,
  models,
  Node,
  proxyOf,
  RedDef,
  ResHelper,
  Sprite,
  texts,
  UIController,
  viewOf,
} from "../../../game/kit.ts";
import { firstPurchaseTip } from "../goodsCaptions.ts";
import { Shops } from "../shopIds.ts";
import { DailyGiftPage, dailyGiftPageFields } from "./DailyGiftPage.ts";
import { HALVES, type Half, inPairs } from "./ShopPage.ts";

/**
 * The controller builds field names from the half, as in `icon${half}`, so a field for one half
 * needs its twin with the other digit.
 */
export class ShopStarItem extends viewOf("ShopStarItem", {
  content1: Node,
  icon1: Sprite,
  tip1: Node,
  tip1TitleLabel: Label,
  tip1Label: Label,
  tip1IconSprite: Sprite,
  count1Label: Label,
  name1Label: Label,
  enterButton1: Button,
  enter1Label: Label,
  content2: Node,
  icon2: Sprite,
  tip2: Node,
  tip2TitleLabel: Label,
  tip2Label: Label,
  tip2IconSprite: Sprite,
  count2Label: Label,
  name2Label: Label,
  enterButton2: Button,
  enter2Label: Label,
}) {}

/** Two packs of star diamonds. */
export class ShopStarItemController extends UIController<ShopStarItem> {
  static override readonly View = ShopStarItem;
  data1: ShopGoods | undefined;
  data2: ShopGoods | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    for (const half of HALVES) {
      // The goods are looked up at the tap and not when the handler is bound, because initData
      // sets them separately and may replace them.
      this.tap(`enterButton${half}`, () => {
        const goods = this[`data${half}`];
        if (goods) models.ShopModel.buy(goods);
      });
      this.hear(GameEvent.ShopInfoUpdate, () => this.show(half));
    }
  }

  initData(goods1: ShopGoods | undefined, goods2?: ShopGoods): void {
    this.data1 = goods1;
    this.data2 = goods2;
    // The first goods decide for the whole row. A missing second one hides just its own half, as
    // in the last row of an odd number of packs.
    this.node.active = goods1 !== undefined;
    for (const half of HALVES) this.show(half);
  }

  private show(half: Half): void {
    const { view } = this;
    const goods = this[`data${half}`];
    view[`content${half}`].active = goods !== undefined;
    if (!goods) return;
    const [first] = goods.items;
    const count = String(first?.itemCount ?? "");
    // A picture named by the goods themselves goes first, then that of the first item. With
    // neither, setPicture gets undefined.
    const picture = goods.goodsView
      ? ResHelper.getStarShopGoodsIconPath(goods.goodsView)
      : first && ResHelper.getItemPath(first.itemId);
    this.setPicture(`icon${half}`, picture);
    view[`count${half}Label`].string = count;
    view[`name${half}Label`].string = texts.get(goods.name);
    if (goods.buyEnum === BuyEnum.INTER_BUY) view[`enter${half}Label`].string = yuanText(goods.payPrice);

    const tip = firstPurchaseTip(goods);
    view[`tip${half}`].active = tip !== undefined;
    // A tip without a text of its own shows the item count. Title and icon are set just where the
    // tip has them, and otherwise keep what they showed before.
    view[`tip${half}Label`].string = tip?.des ?? count;
    if (tip?.title) view[`tip${half}TitleLabel`].string = tip.title;
    if (tip?.icon) this.setPicture(`tip${half}IconSprite`, ResHelper.getItemPath(tip.icon));
  }
}

export class ShopPageStarView extends viewOf("ShopPageStarView", { ...dailyGiftPageFields, starItemContent: Node }) {}

/** Star diamonds for money. The rows are built once for each opening of the shop. */
export class ShopPageStarController extends DailyGiftPage<ShopPageStarView> {
  static override readonly View = ShopPageStarView;
  protected readonly currencies = [GeneralItemId.STAR_DIAMOND];
  protected readonly dailyGift = { shopId: Shops.starsDailyGift, dot: RedDef.Shop_Star_Daily_Free };

  override UpdateView(): void {
    super.UpdateView();
    // Rows that exist are left alone, as they listen for shop updates themselves. Filling again on
    // each visit to the tab would be needless work.
    if (this.view.starItemContent.children.length > 0) return;
    // Seven packs make four rows, the last of them with an undefined second half.
    const rows = inPairs(models.ShopModel.getGoodsByShopId(Shops.stars));
    this.fillChildren("starItemContent", rows, ShopStarItemController, (row, pair) => row.initData(...pair));
  }
}

export class ProxyShopPageStar extends proxyOf({
  view: ShopPageStarView,
  controller: ShopPageStarController,
  prefab: "uiprefab/ShopPageStarView",
  close: "destroyRelease",
}) {}
