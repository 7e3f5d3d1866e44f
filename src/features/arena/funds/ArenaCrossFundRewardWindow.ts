/*
 * Offers one shop article of a fund, showing the items that come with the purchase and the rewards
 * it opens. initData has to be called after opening: it fills both lists, finds the article by its
 * id and shows its price. The buy button then works on that stored article, and the window closes
 * when the purchase reports back, if it is still open.
 */
import type { ShopGoods } from "../../../config/records/shop.ts";
import { yuanText } from "../../../game/common/goodsTexts.ts";
import {
  Button,
  DataCache,
  type ItemAmount,
  Label,
  models,
  PropItem2Controller,
  proxyOf,
  RichText,
  UIController,
  VirtualList,
  viewOf,
} from "../../../game/kit.ts";

export class ArenaCrossFundRewardView extends viewOf("ArenaCrossFundRewardView", {
  BlockBg: Button,
  tipLabel: RichText,
  listView_buy: VirtualList,
  listView_all: VirtualList,
  buyBtn: Button,
  priceLabel: Label,
}) {}

const showItem = (cell: PropItem2Controller, item: ItemAmount): void => cell.onSetData(item);

/** Sells either fund: what the purchase gives at once, and all that it opens. The fund hears of it from the server. */
export class ArenaCrossFundRewardController extends UIController<ArenaCrossFundRewardView> {
  private goods: ShopGoods | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("BlockBg", "Close");
    this.tap(
      "buyBtn",
      () =>
        this.goods &&
        models.ShopModel.buy(
          this.goods,
          this.ifOpen(() => this.Close()),
        ),
    );
  }

  initData(
    boughtItems: readonly ItemAmount[],
    allExtraRewards: readonly ItemAmount[],
    goodsId: number,
    title: string,
  ): void {
    this.fillList("listView_buy", boughtItems, PropItem2Controller, showItem);
    this.fillList("listView_all", allExtraRewards, PropItem2Controller, showItem);
    // An empty title keeps the text that the label already has.
    if (title) this.view.tipLabel.string = `<b><outline color=#000000 width=2>${title}</outline></b>`;
    // An id that the table doesn't know leaves goods undefined: the price label stays as it was
    // and nothing can be bought.
    this.goods = DataCache.tables.TbShopGoods.get(goodsId);
    if (this.goods) this.view.priceLabel.string = yuanText(this.goods.payPrice);
  }
}

export class ProxyArenaCrossFundReward extends proxyOf({
  view: ArenaCrossFundRewardView,
  controller: ArenaCrossFundRewardController,
  prefab: "uiprefab/ArenaCrossFundRewardView",
}) {}
