import { DataCache } from "../../../config/DataCache.ts";
import type { ShopGoods } from "../../../config/records/shop.ts";
import { Label } from "../../../engine/text/Label.ts";
import { Button } from "../../../engine/widgets/Button.ts";
import { VirtualList } from "../../../engine/widgets/VirtualList.ts";
import { GameEvent } from "../../../framework/events/GameEvent.ts";
import { modelsAs } from "../../../framework/models/modelsAs.ts";
import { UIController } from "../../../framework/mvc/UIController.ts";
import { viewOf } from "../../../framework/mvc/viewOf.ts";
import { proxyOf } from "../../../framework/window/proxyOf.ts";
import { readGoodsLabel, yuanText } from "../goodsTexts.ts";
import { type ItemAmount, itemAmounts } from "../itemAmounts.ts";
import { PropItemController } from "../PropItem.ts";

const shop = modelsAs<{ ShopModel: { buy(goods: ShopGoods, onBought: () => void): void } }>();

export class ActivateExtraRewardView extends viewOf("ActivateExtraRewardView", {
  blockBg: Button,
  titleLabel: Label,
  desLabel: Label,
  buyBtn: Button,
  priceLabel: Label,
  rewardsList: VirtualList,
}) {}

/** Offers the card that opens the second track of a pass or a fund, with all that lies on that track. */
export class ActivateExtraRewardController extends UIController<ActivateExtraRewardView> {
  listData: readonly ItemAmount[] = [];
  private _callback: (() => void) | null | undefined;
  private _confGoods: ShopGoods | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("blockBg", "Close");
    this.tap("buyBtn", () => this.buy());
    // It may have been ordered in the window behind.
    this.hear(GameEvent.ShopGoodsBought, (_event, id) => id === this._confGoods?.id && this.Close());
  }

  /** The `words` take the place of the goods' own only when both are given. `merge` shows each item once, by ascending id. */
  initData(
    rewards: readonly ItemAmount[],
    goodsId: number,
    callback?: (() => void) | null,
    words?: readonly [title: string, description: string] | null,
    merge = false,
  ): void {
    const goods = DataCache.tables.TbShopGoods.get(goodsId);
    this._callback = callback;
    this._confGoods = goods;
    this.listData = merge ? merged(rewards) : rewards;
    const { titleLabel, desLabel, priceLabel, buyBtn, rewardsList } = this.view;
    if (words?.[0] && words[1]) [titleLabel.string, desLabel.string] = words;
    else if (goods) this.showLabel(goods.label);
    buyBtn.node.active = goods !== undefined;
    if (goods) priceLabel.string = yuanText(goods.payPrice);
    this.fillList(rewardsList, this.listData, PropItemController, (cell, reward) => cell.onSetData(reward, null, true));
    rewardsList.shrinkToContent();
  }

  private showLabel(label: string): void {
    const { title, des } = readGoodsLabel(label);
    if (title !== undefined) this.view.titleLabel.string = title;
    if (des !== undefined) this.view.desLabel.string = des;
  }

  /** A delivery may take long. When the player has closed the offer by then, the caller isn't told. */
  private buy(): void {
    if (!this._confGoods) return;
    const callback = this._callback;
    const onBought = (): void => {
      this.Close();
      callback?.();
    };
    shop.ShopModel.buy(this._confGoods, this.ifOpen(onBought));
  }
}

function merged(rewards: readonly ItemAmount[]): ItemAmount[] {
  const sums = new Map<number, bigint>();
  for (const { itemId, itemCount } of rewards) sums.set(itemId, (sums.get(itemId) ?? 0n) + BigInt(itemCount));
  return itemAmounts(sums);
}

export class ProxyActivateExtraReward extends proxyOf({
  view: ActivateExtraRewardView,
  controller: ActivateExtraRewardController,
  prefab: "uiprefab/ActivateExtraRewardView",
  close: "destroyRelease",
}) {}
