import { DataCache } from "../../config/DataCache.ts";
import { Color } from "../../engine/base/Color.ts";
import type { Node } from "../../engine/core/Node.ts";
import type { Sprite } from "../../engine/draw/Sprite.ts";
import type { Label } from "../../engine/text/Label.ts";
import { GameEvent } from "../../framework/events/GameEvent.ts";
import type { Part, UIController } from "../../framework/mvc/UIController.ts";
import type { BaseView } from "../../framework/mvc/viewOf.ts";
import { vemo } from "../../framework/vemo.ts";
import { Currency2ItemController, CurrencyItemController } from "./CurrencyItem.ts";
import type { ItemAmount } from "./itemAmounts.ts";
import { PlayerHelper } from "./PlayerHelper.ts";

/** Light letters stand on dark ground, and need the lighter red. */
const TOO_DEAR = { light: Color.hex("#FF8A6C"), dark: Color.hex("#C84625") };

interface PriceOptions<V> {
  /** Gets the item's picture. */
  readonly icon?: Part<V, Sprite>;
  /** In place of the bare amount: `(price, owned) => `${owned}/${price}``. Both are written short, as "12.3K". */
  readonly format?: (price: string, owned: string) => string;
}

/** Writes a price, red for as long as the player can't pay it. Without a price the label is left empty. */
export function showPrice<V extends BaseView>(
  owner: UIController<V>,
  field: Part<V, Label>,
  price: ItemAmount | null | undefined,
  { icon, format }: PriceOptions<V> = {},
): void {
  const label = owner.partOf<Label>(field);
  if (icon) owner.setPicture(icon, price && DataCache.tables.TbGeneralItem.get(price.itemId)?.icon);
  owner.belongings.replace(`${label.node.uuid} price`, () => {
    const usual = label.color;
    const red = usual.gray.r > 160 ? TOO_DEAR.light : TOO_DEAR.dark;
    const write = (): void => {
      const amount = price ? PlayerHelper.getNumFormat(price.itemCount) : "";
      label.string = price && format ? format(amount, PlayerHelper.getBackItemByIdAndFormat(price.itemId)) : amount;
      label.color = !price || PlayerHelper.canPay(price) ? usual : red;
    };
    write();
    const fallSilent = vemo.message.listen(GameEvent.BackpackDataUpdate, write, owner);
    return () => {
      fallSilent();
      label.color = usual;
    };
  });
}

/** A counter for each item under the node: the light cells, or the `full` ones. */
export function showCurrencies<V extends BaseView>(
  owner: UIController<V>,
  field: Part<V, Node>,
  itemIds: readonly number[],
  { full = false } = {},
): void {
  if (full) owner.fillChildren(field, itemIds, CurrencyItemController, (cell, id) => cell.setItemID(id, true));
  else owner.fillChildren(field, itemIds, Currency2ItemController, (cell, id) => cell.setItemID(id, true));
}
