/*
 * Shows the count of one item and keeps it fresh by reading it again at each BackpackDataUpdate.
 * `setItemID` chooses the item and what a tap does; a subclass decides in `setNum` how the text
 * appears. A tap goes to the callback if there is one, else to the item's sources, else to its
 * details.
 */
import { DataCache } from "../../config/DataCache.ts";
import { GeneralItemId } from "../../config/enums.ts";
import type { GeneralItem } from "../../config/records/items.ts";
import type { Sprite } from "../../engine/draw/Sprite.ts";
import type { Label } from "../../engine/text/Label.ts";
import { GameEvent } from "../../framework/events/GameEvent.ts";
import { ModelManager } from "../../framework/models/ModelManager.ts";
import { UIController } from "../../framework/mvc/UIController.ts";
import type { BaseView } from "../../framework/mvc/viewOf.ts";
import { LocalizationManager } from "../../framework/text/LocalizationManager.ts";
import { vemo } from "../../framework/vemo.ts";
import type { BackpackDataPush } from "../../net/messages/index.ts";
import { ProxyItemDataDetails2 } from "./ItemDataDetails.ts";
import { openSources } from "./openSources.ts";

type CurrencyView = BaseView & { currencyLabel: Label; currencyIcon: Sprite };

/** How much of an item the player owns, always up to date. A tap leads to where more of it is to be had. */
export abstract class CurrencyCell<V extends CurrencyView> extends UIController<V> {
  nItemId: number = GeneralItemId.NONE;
  /** A tap explains the item and never leads away. */
  bOnlyShowDetails = false;
  /** Called at a tap, in place of all else. */
  clickCallBack: (() => void) | undefined;

  abstract setNum(text: string): void;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.hear(GameEvent.BackpackDataUpdate, (_event, push) => this.onBackpackUpdate(push));
    this.tap(this.node, "onAdd");
  }

  override OnDispose(): void {
    super.OnDispose();
    this.clickCallBack = undefined;
  }

  /**
   * `nItemId` comes first because `item` and `showCount` read it. Leaving out `clickCallBack`
   * removes an earlier one, and without `setIcon` the old icon stays.
   */
  setItemID(itemId: number, setIcon = false, onlyShowDetails = false, clickCallBack?: () => void): void {
    this.nItemId = itemId;
    this.bOnlyShowDetails = onlyShowDetails;
    this.clickCallBack = clickCallBack;
    const item = setIcon ? this.item : undefined;
    if (item) this.showItem(item);
    this.showCount();
  }

  setCallback(clickCallBack?: () => void): void {
    this.clickCallBack = clickCallBack;
  }

  onAdd(): void {
    if (this.clickCallBack) return this.clickCallBack();
    vemo.log.logView2(this.nItemId, "guide - 点击了货币组件");
    const item = this.item;
    // `openSources` acts and also answers: a truthy result ends the tap here. With
    // `bOnlyShowDetails` it isn't called at all.
    if (!item || (!this.bOnlyShowDetails && openSources(item))) return;
    // Read at the tap, before the details window is opened.
    const place = this.node.worldPosition;
    ProxyItemDataDetails2.Open((details) => details.onSetData(item, place));
  }

  protected showItem(item: GeneralItem): void {
    LocalizationManager.instance.setSpriteFrame(this.view.currencyIcon, item.icon);
  }

  protected showCount(): void {
    // With a falsy id the label is left as it was.
    if (this.nItemId) this.setNum(ModelManager.instance.LoginModel.getBackItemByIdAndFormat(this.nItemId));
  }

  /** Without a push after the whole backpack has come. */
  protected onBackpackUpdate(_push: BackpackDataPush | null): void {
    this.showCount();
  }

  /**
   * Looked up anew each time, so it follows `nItemId`. Callers must expect undefined for an id
   * without a row.
   */
  private get item(): GeneralItem | undefined {
    return DataCache.tables.TbGeneralItem.get(this.nItemId);
  }
}
