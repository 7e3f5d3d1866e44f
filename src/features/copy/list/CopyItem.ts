/*
 * Builds the list's cards for copies that are entered with keys: an ordinary one for most types
 * and one for the soul copy. `KeyCard` adds the key count and the reward preview to the common
 * card. The ordinary card leaves its red mark to a key of the red dot system, while the soul card
 * works out its own from the backpack and also counts down to the next key. Both fill themselves
 * in `initData`, where the listeners are set up as well.
 */
import type { CopyType } from "../../../config/records/copies.ts";
import type { BaseView, BoundFields } from "../../../framework/mvc/viewOf.ts";
import { CurrencyItemController } from "../../../game/common/CurrencyItem.ts";
import {
  FunctionManager,
  FunctionOpenEnum,
  GameEvent,
  Label,
  models,
  Node,
  PlayerHelper,
  PropItem2Controller,
  viewOf,
} from "../../../game/kit.ts";
import { copyParts } from "../copyParts.ts";
import { ProxyCopyReadyEnter } from "../entry/CopyReadyEnterWindow.ts";
import { CopyCard, cardFields } from "./CopyCard.ts";

export const keyCardFields = { ...cardFields, Currency2Item: Node, preViewNode: Node, RedNode: Node } as const;

/** A card with the keys that the player holds, and the rewards that wait inside. */
abstract class KeyCard<V extends BaseView & BoundFields<typeof keyCardFields>> extends CopyCard<V> {
  /**
   * The mark starts switched off, and a subclass turns it on where there is reason to. A copy
   * without a key item hides the count, and `setItemID` is not called.
   */
  override initData(row: CopyType): void {
    super.initData(row);
    const { Currency2Item, preViewNode, RedNode } = this.view;
    RedNode.active = false;
    Currency2Item.active = !!row.item;
    if (row.item) this.nested(Currency2Item, CurrencyItemController).setItemID(row.item.itemId, true);
    this.fillChildren(preViewNode, row.rewardShow, PropItem2Controller, (cell, reward) => cell.onSetData(reward));
  }
}

export class CopyItem extends viewOf("CopyItem", keyCardFields) {}

export class CopyItemController extends KeyCard<CopyItem> {
  static override readonly View = CopyItem;

  override initData(row: CopyType): void {
    super.initData(row);
    // Gives each card a name of its own, such as `CopyItem3` for the type 3, so that it can be
    // told apart from others of the same prefab.
    this.node.name = `CopyItem${row.id}`;
    // Not every type has a key; without one the mark stays off, as the base class left it.
    const key = models.CopyModel.GetRedDotNameByType(row.id);
    if (key) this.redMark("RedNode", key);
  }

  /**
   * Asks the copy model by type, in place of the base class's check by function id.
   */
  protected override isUnlocked(): boolean {
    return models.CopyModel.IsOpen(this.row.id);
  }

  /** Also while it is locked: the page shows what is to come. */
  protected onTap(): void {
    const { id } = this.row;
    ProxyCopyReadyEnter.Open((page) => page.UpdateData(id));
  }
}

export class CopySoulItem extends viewOf("CopySoulItem", {
  ...keyCardFields,
  recoverTime: Node,
  recoverTimeLabel: Label,
}) {}

export class CopySoulItemController extends KeyCard<CopySoulItem> {
  static override readonly View = CopySoulItem;

  override initData(row: CopyType): void {
    super.initData(row);
    const { itemId = 0, itemCount } = row.item ?? {};
    // The mark needs both: the soul system is open and the backpack holds enough keys for a run.
    // The countdown is refreshed along with it, since a change in keys can start or end the
    // recovery.
    const showKeys = (): void => {
      const isOpen = FunctionManager.instance.IsOpen(FunctionOpenEnum.SOUL_SYS);
      this.view.RedNode.active = isOpen && PlayerHelper.checkEnough(itemId, itemCount);
      this.onSoulKeyTime();
    };
    // Called once directly, because the events report only later changes.
    showKeys();
    // The event can concern other items, so the countdown is refreshed only when this copy's key
    // is among them.
    this.hear(GameEvent.BackpackItemRecoverUpdate, (_event, times) => {
      if (times.has(itemId)) this.onSoulKeyTime();
    });
    this.hear(GameEvent.BackpackDataUpdate, showKeys);
  }

  /** The time until the next key, while there is room for one. */
  onSoulKeyTime(): void {
    const { recoverTime } = this.view;
    const { nextKeyTime } = models.SoulModel;
    // `false` means that no key is on its way, and the whole line is hidden. Any other value, even
    // 0, shows it.
    recoverTime.active = nextKeyTime !== false;
    const onEnd = (): void => {
      recoverTime.active = false;
    };
    this.showCountdown("recoverTimeLabel", nextKeyTime, { onEnd });
  }

  /**
   * Unlike the ordinary card, a locked one leads nowhere. As long as `OpenSoulCopy` is not filled
   * in, a tap on an open one has no effect either.
   */
  protected onTap(): void {
    if (FunctionManager.instance.checkFunctionOpen(this.row.functionOpenId, true)) copyParts.OpenSoulCopy?.();
  }
}
