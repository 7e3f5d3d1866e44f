import type { ShopGoods } from "../../../config/records/shop.ts";
import type { BaseView, BoundFields } from "../../../framework/mvc/viewOf.ts";
import { Button, Label, Node, PropItem2Controller, UIController, VirtualList } from "../../../game/kit.ts";

export const packRowFields = {
  titleLabel: Label,
  limitLabel: Label,
  rewardList: VirtualList,
  buyBtn: Button,
  sellOutNode: Node,
} as const;

/** A goods of a draw's shop: what it holds, and the button that buys it or the mark that it is sold out. */
export abstract class PackRow<V extends BaseView & BoundFields<typeof packRowFields>> extends UIController<V> {
  private goods: ShopGoods | undefined;

  protected abstract onBuyBtnHandler(goods: ShopGoods): void;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap(this.view.buyBtn, () => this.goods && this.onBuyBtnHandler(this.goods));
  }

  protected showPack(goods: ShopGoods, isSoldOut: boolean): void {
    const { view } = this;
    this.goods = goods;
    view.sellOutNode.active = isSoldOut;
    view.buyBtn.node.active = !isSoldOut;
    this.fillList(view.rewardList, goods.items, PropItem2Controller, (cell, item) => cell.onSetData(item));
  }
}
