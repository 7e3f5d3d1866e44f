/*
 * Shows one currency of the mine and decides when its number may change. The other currencies
 * follow the backpack at once, while fossils wait for the event that ends their flight.
 */
import type { GeneralItem } from "../../../config/records/items.ts";
import { GameEvent, GeneralItemId as Id, models, viewOf } from "../../../game/kit.ts";
import { currencyFields, HomeCurrencyCell } from "../shared/HomeCurrencyCell.ts";
import { DIG_TOOL } from "./ground.ts";

export class HomeMiningCurrencyItem extends viewOf("HomeMiningCurrencyItem", currencyFields) {}

/** Fossils are counted when they have flown in. */
export class HomeMiningCurrencyItemController extends HomeCurrencyCell {
  static override readonly View = HomeMiningCurrencyItem;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.hear(GameEvent.HomeMiningFossilAnimFinish, this.showCount);
  }

  protected limitOf(itemId: number): number | undefined {
    // Only the digging tool has a limit; undefined stands for none.
    return itemId === DIG_TOOL ? models.MiningModel.getDigLimitValue() : undefined;
  }

  protected override showItem(item: GeneralItem): void {
    super.showItem(item);
    this.view.PropertyAdd.active = false;
  }

  protected override onBackpackUpdate(): void {
    // Fossils are left out, or the number would rise while they are still in the air.
    if (this.nItemId !== Id.FOSSIL) this.showCount();
  }
}
