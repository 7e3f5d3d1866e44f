import type { BaseView, BoundFields } from "../../../framework/mvc/viewOf.ts";
import { CurrencyCell } from "../../../game/common/CurrencyCell.ts";
import { GameEvent, Label, Node, Sprite } from "../../../game/kit.ts";

export const currencyFields = {
  bgSprite: Sprite,
  currencyLabel: Label,
  currencyIcon: Sprite,
  PropertyAdd: Node,
} as const;

/** A counter of the farm or the mine, where what comes back by itself shows its limit. */
export abstract class HomeCurrencyCell extends CurrencyCell<BaseView & BoundFields<typeof currencyFields>> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    // Research makes room for more.
    const { HomeInstituteUpgradeFinish, HomeInstituteUpdate } = GameEvent;
    for (const event of [HomeInstituteUpgradeFinish, HomeInstituteUpdate]) {
      this.hear(event, () => this.onBackpackUpdate(null));
    }
  }

  /** Nothing for an item that is only counted. */
  protected abstract limitOf(itemId: number): number | undefined;

  setNum(count: string): void {
    const limit = this.limitOf(this.nItemId);
    this.view.currencyLabel.string = limit === undefined ? count : `${count}/${limit}`;
  }
}
