import { DataCache } from "../../../config/DataCache.ts";
import type { ShopGoods } from "../../../config/records/shop.ts";
import { Color } from "../../../engine/base/Color.ts";
import type { Node } from "../../../engine/core/Node.ts";
import { Label } from "../../../engine/text/Label.ts";
import { Button } from "../../../engine/widgets/Button.ts";
import { VirtualList } from "../../../engine/widgets/VirtualList.ts";
import { UIController } from "../../../framework/mvc/UIController.ts";
import type { BaseView, BoundFields } from "../../../framework/mvc/viewOf.ts";
import { texts } from "../../../framework/text/LocalizationManager.ts";
import { PropItem2Controller } from "../PropItem.ts";

export const giftPageFields = {
  limitLabel: Label,
  timeLabel: Label,
  payButton: Button,
  payLabel: Label,
  listView: VirtualList,
} as const;

/** For a page that shows a skill, a partner or a mount. */
export const showpieceFields = {
  qualityLabel1: Label,
  qualityLabel2: Label,
  nameLabel: Label,
  tipLabel: Label,
} as const;

/** A pager's page: what one goods holds, and the button that buys it. */
export abstract class GiftPage<V extends BaseView & BoundFields<typeof giftPageFields>> extends UIController<V> {
  private goods: ShopGoods | undefined;

  protected abstract buy(goods: ShopGoods): void;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tapToSpend(this.view.payButton, () => this.goods && this.buy(this.goods));
    this.onDispose(() => {
      this.goods = undefined;
    });
  }

  protected showGoods(goods: ShopGoods, price: string): void {
    this.goods = goods;
    this.view.payLabel.string = price;
    this.fillList(this.view.listView, goods.items, PropItem2Controller, (cell, item) => cell.onSetData(item));
  }
}

/** The quality's name stands on two labels, a character each. A longer one stands whole on the first. */
export function nameShowpiece(
  view: BoundFields<typeof showpieceFields>,
  { quality, nameId }: { readonly quality: number; readonly nameId: number },
  tipId: number,
): void {
  const row = DataCache.tables.TbQualityResource.get(quality);
  const name = row ? texts.get(row.nameId) : "";
  const characters = name.length > 2 ? [name] : [...name];
  [view.qualityLabel1, view.qualityLabel2].forEach((label, index) => {
    label.string = characters[index] ?? "";
    if (row) label.color = Color.hex(row.colour);
  });
  view.nameLabel.string = texts.get(nameId);
  view.tipLabel.string = texts.get(tipId);
}

/** A row that gives no scale means the figure's own size. */
export function scaleFigure(host: Node, scale: number): void {
  host.setScale(scale || 1, scale || 1);
}
