/*
 * Draws one pack with its name, units left, price and contents, and sends a tap on its button to
 * the shop. `UpdateItem` supplies the goods, and the tap handler, registered once, uses whatever
 * it stored last.
 */
import type { ShopGoods } from "../../../config/records/shop.ts";
import { Node } from "../../../engine/core/Node.ts";
import { Label } from "../../../engine/text/Label.ts";
import { Button } from "../../../engine/widgets/Button.ts";
import { VirtualList } from "../../../engine/widgets/VirtualList.ts";
import { models } from "../../../framework/models/ModelManager.ts";
import { UIController } from "../../../framework/mvc/UIController.ts";
import { viewOf } from "../../../framework/mvc/viewOf.ts";
import { texts } from "../../../framework/text/LocalizationManager.ts";
import { yuanText } from "../goodsTexts.ts";
import { showRewards } from "./claims.ts";
import { unitsLeft } from "./unitsLeft.ts";

const LEFT = 900003609;

/**
 * With 2 left of 5, the text of `LEFT` is followed by "2/5".
 */
export const limitText = (left: number, { limitStatusCount }: ShopGoods): string =>
  `${texts.get(LEFT)}${left}/${limitStatusCount}`;

export class PackItem extends viewOf("PackItem", {
  nameLabel: Label,
  limitLabel: Label,
  listView: VirtualList,
  rewardButton: Button,
  valueLabel: Label,
  noButton: Node,
}) {}

/** The row of a limited pack that an activity sells for money. */
export class PackItemController extends UIController<PackItem> {
  static override readonly View = PackItem;
  /**
   * Undefined until the first `UpdateItem`; a tap before that does nothing.
   */
  private buy: (() => void) | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("rewardButton", () => this.buy?.());
  }

  /**
   * After a purchase the row redraws nothing by itself; `onBought` goes to the shop as given.
   */
  UpdateItem(goods: ShopGoods, onBought: () => void): void {
    const { view } = this;
    const left = unitsLeft(goods);
    this.buy = () => models.ShopModel.buy(goods, onBought);
    view.nameLabel.string = texts.get(goods.name);
    view.limitLabel.string = limitText(left, goods);
    view.valueLabel.string = yuanText(goods.payPrice);
    // Exactly one of the two nodes shows: at 0 left, `noButton` replaces the button.
    view.rewardButton.node.active = left > 0;
    view.noButton.active = left <= 0;
    showRewards(this, "listView", goods.items);
  }
}
