/*
 * Shows a gift's contents in one window with two modes, fixed by `onInitView`: looking, where a
 * tap explains a content, and picking, where a tap selects it and the button claims it. `openGift`
 * opens the window and hands over the gift; its use picks a row of `giftKinds`, which turns the
 * gift's text into the list. Taps store an index, and `claim` sends that index with the gift's id.
 * The window closes only when the answer is true, or when a reconnection shows that a unit is
 * gone.
 */
import { DataCache } from "../../../config/DataCache.ts";
import { UseLogicType } from "../../../config/enums.ts";
import { Node } from "../../../engine/core/Node.ts";
import { Sprite } from "../../../engine/draw/Sprite.ts";
import { Label } from "../../../engine/text/Label.ts";
import { Button } from "../../../engine/widgets/Button.ts";
import { VirtualList } from "../../../engine/widgets/VirtualList.ts";
import { ProxyTips } from "../../../framework/dialogs/Tips.ts";
import { GameEvent } from "../../../framework/events/GameEvent.ts";
import { models } from "../../../framework/models/ModelManager.ts";
import { modelsAs } from "../../../framework/models/modelsAs.ts";
import { whenTrue } from "../../../framework/models/whenTrue.ts";
import { UIController } from "../../../framework/mvc/UIController.ts";
import { viewOf } from "../../../framework/mvc/viewOf.ts";
import { texts } from "../../../framework/text/LocalizationManager.ts";
import { vemo } from "../../../framework/vemo.ts";
import type { ItemAmount } from "../itemAmounts.ts";
import { GiftItemController } from "./GiftItem.ts";
import { explainContent, giftKinds } from "./giftContents.ts";

/** Whose information is out of date after a pick. */
export enum GiftOptionalType {
  Soul = 1,
}

/**
 * Declares just the one method needed here, so the soul feature isn't imported.
 */
const owners = modelsAs<{ SoulModel: { onSoulInfoReq(): void } }>();

export class GiftOptional extends viewOf("GiftOptional", {
  blockBg: Node,
  titleLabel: Label,
  tipLabel: Label,
  rewardsGridView: VirtualList,
  propLayout: Node,
  propSprite: Sprite,
  descLabel: Label,
  nameLabel: Label,
  sureButton: Button,
  sureButtonLabel: Label,
}) {}

/** What a gift holds. Of an optional gift that the player owns, one content is picked and claimed here. */
export class GiftOptionalController extends UIController<GiftOptional> {
  static override readonly View = GiftOptional;
  static override readonly close = (): void => ProxyTips.CloseGiftOptional();

  /** The player picks, and doesn't only look. */
  isGiftOptionalUse = false;
  itemId = 0;
  /**
   * Position in `rewardListData`, counted from 0. It is what the claim sends, so the list must
   * keep the order of the gift's text.
   */
  idIndex = 0;
  giftOptionalType = GiftOptionalType.Soul;
  rewardListData: readonly ItemAmount[] = [];
  /** How many the player had when the window opened. */
  private heldBefore = 0n;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("blockBg", "Close");
    // The mode is read at the tap, not at registration, so it follows what `onInitView` decided.
    this.tap("sureButton", () => (this.isGiftOptionalUse ? this.claim() : this.Close()));
    // A pick whose answer was lost has used one up. Confirmed again, it would take the next.
    this.hear(GameEvent.CaughtUp, () => this.isGiftOptionalUse && this.held < this.heldBefore && this.Close());
  }

  /**
   * Counts units of the current gift; a gift that is no longer in the map counts as 0.
   */
  private get held(): bigint {
    return models.LoginModel.optionalGiftMap.Get(this.itemId) ?? 0n;
  }

  /** Only an optional gift lets the player `pick`. */
  onInitView(itemId: number, pick = false, type = GiftOptionalType.Soul): void {
    this.itemId = itemId;
    // Needs `itemId` set first, as `held` looks it up. With 2 at opening and 1 after a break, the
    // window closes; with 2 or more it stays.
    this.heldBefore = this.held;
    this.giftOptionalType = type;
    const gift = DataCache.tables.TbGeneralItem.get(itemId);
    if (!gift) return;
    const { logic = UseLogicType.NONE, param = "" } = gift.useLogic ?? {};
    // A use that is no gift has no kind: the list is then empty and the tip keeps its text.
    const kind = giftKinds[logic];
    // Has to be settled before `showContents`, which takes the list's select mode from it.
    this.isGiftOptionalUse = pick && logic === UseLogicType.GIFT_OPTIONAL;
    this.rewardListData = kind?.contentsOf(param) ?? [];
    const { titleLabel, tipLabel, propLayout } = this.view;
    titleLabel.string = texts.get(gift.nameId);
    if (kind) tipLabel.string = texts.get(kind.tipId);
    propLayout.active = this.isGiftOptionalUse;
    this.showContents();
  }

  private showContents(): void {
    const list = this.view.rewardsGridView;
    list.selectMode = this.isGiftOptionalUse ? "single" : "none";
    this.fillList(list, this.rewardListData, GiftItemController, (cell, content) => cell.onInitView(content), {
      onTap: (content, index) => this.onContentTapped(content, index),
    });
    list.shrinkToContent();
    // Comes after the filling, because selecting runs `onTap`: that fills in the name, text and
    // picture of the first content, so the button has a valid choice from the start.
    if (this.isGiftOptionalUse) list.selectedIndex = 0;
  }

  private onContentTapped(content: ItemAmount, index: number): void {
    this.idIndex = index;
    const item = DataCache.tables.TbGeneralItem.get(content.itemId);
    const { rewardsGridView: list, nameLabel, descLabel } = this.view;
    if (this.isGiftOptionalUse) {
      nameLabel.string = item ? texts.get(item.nameId) : "";
      descLabel.string = item ? texts.get(item.descId) : "";
      // When only looking, the bubble is placed at the tapped cell, or at the list itself if that
      // cell isn't there.
      this.setPicture("propSprite", item?.icon);
    } else if (item) explainContent(content, item, (list.itemAt(index) ?? list.node).worldPosition);
  }

  private claim(): void {
    // Copied before the request, since the fields may belong to another gift by the time the
    // answer comes.
    const { itemId, idIndex, giftOptionalType } = this;
    const content = this.rewardListData[idIndex];
    if (!content || !DataCache.tables.TbGeneralItem.get(content.itemId)) return;
    // Bound to this opening of the window. A late answer then can't close a window that was opened
    // for another gift meanwhile.
    const close = this.ifOpen(() => this.Close());
    const onClaimed = (): void => {
      close();
      if (giftOptionalType !== GiftOptionalType.Soul) return;
      vemo.log.logView("魂环 - 自选完成");
      owners.SoulModel.onSoulInfoReq();
    };
    // A refused or false answer doesn't reach `onClaimed`, so the window stays and the player can
    // try again.
    models.LoginModel.C2SUseOptionalGift([itemId, idIndex], whenTrue(onClaimed));
  }
}

/** While the window is open or on its way, this does nothing. */
export function openGift(itemId: number, { pick = false } = {}): void {
  ProxyTips.OpenGiftOptional<GiftOptionalController>((window) => window.onInitView(itemId, pick));
}
