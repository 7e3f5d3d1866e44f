/*
 * Draws one row of the cards' list in either of two forms: the daily gift with its claim button,
 * or a banner that opens the card's window. Both share the reward list and the state asked of the
 * model. The time is worked out apart, in `updateTimer`, which relies on the `confId` that
 * `updateItem` sets. Events, claims and the callback handed to the card's window lead back to
 * `updateItem`.
 */
import { PrivilegeCardEnum, PrivilegeCardActivatedEnum as State } from "../../../config/openEnums.ts";
import {
  Button,
  Color,
  DateHelper,
  GameEvent,
  Label,
  models,
  Node,
  PropItem2Controller,
  ResHelper,
  Sprite,
  texts,
  UIController,
  VirtualList,
  viewOf,
} from "../../../game/kit.ts";
import { cardRow, perksOf } from "../cardRows.ts";
import { PERMANENT } from "../PrivilegeCardModel.ts";
import { ProxyPrivilegeCardDetail } from "./PrivilegeCardDetailWindow.ts";

const FOR_EVER = 900001801;
const NOT_OWNED = 900001802;
const greenColor = Color.hex("#33ff55");
const redColor = Color.hex("#ff0000");

export class PrivilegeCardSummaryItem extends viewOf("PrivilegeCardSummaryItem", {
  Award: Node,
  listView: VirtualList,
  // The daily gift
  summary1Node: Node,
  timeLabel: Label,
  getBtn: Button,
  buttonLabel: Label,
  getBtn_RedDot: Node,
  icon_received: Sprite,
  // Any other card
  summaryButton: Button,
  bgSprite: Sprite,
  nameSprite: Sprite,
  nameLabel: Label,
  timeLabel2: Label,
  summaryLabel: Label,
}) {}

/** A row of the cards' list: the daily gift with its button, or the banner of a card. */
export class PrivilegeCardSummaryItemController extends UIController<PrivilegeCardSummaryItem> {
  static override readonly View = PrivilegeCardSummaryItem;
  private readonly model = models.PrivilegeCardModel;
  confId = 0;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    const redraw = this.ifOpen(() => this.updateItem(this.confId));
    // This event names a single card, so the other rows ignore it. It is sent before the new list
    // is fetched; ownership changes with the `PrivilegeUpdate` that follows.
    this.hear(GameEvent.PrivilegeCardUpdate, (_event, cardId) => cardId === this.confId && redraw());
    this.hear(GameEvent.PrivilegeUpdate, redraw);
    this.tap("getBtn", () => this.model.receiveReward(this.confId, redraw));
    this.tap("summaryButton", () => {
      // Copied at the tap, so that the window gets this card even if the row is given another one
      // meanwhile.
      const cardId = this.confId;
      // Its reward may be claimed in there.
      ProxyPrivilegeCardDetail.Open((window) => window.updateView(cardId), redraw);
    });
  }

  updateItem(cardId: number): void {
    this.confId = cardId;
    const { view } = this;
    const row = cardRow(cardId);
    const state = this.model.checkPrivilegeCardStatus(cardId);
    const isGift = cardId === PrivilegeCardEnum.DAILY_GIFT;
    // Both forms are switched each time, so a row can turn from gift to banner and back.
    view.summary1Node.active = isGift;
    view.summaryButton.node.active = !isGift;
    if (isGift) {
      // A gift that the server does not list has state `NONE` and shows neither the button nor the
      // received mark.
      view.getBtn.node.active = view.getBtn_RedDot.active = state === State.CAN_RECEIVE;
      view.icon_received.node.active = state === State.RECEIVED;
    } else if (row) {
      this.setPicture("bgSprite", ResHelper.getPrivilegeCardImagePath(`card_${row.cardName}`));
      this.setPicture("nameSprite", ResHelper.getPrivilegeCardAtlasPath(`name_${row.cardName}`));
      view.nameLabel.string = perksOf(row.cardSimple)[0] ?? "";
      view.summaryLabel.string = texts.get(row.cardSummary);
    }
    this.fillList("listView", row?.dailyReward ?? [], PropItem2Controller, (cell, reward) => {
      cell.onSetData(reward);
      cell.setGlow(state === State.CAN_RECEIVE);
    });
    this.updateTimer();
  }

  updateTimer(): void {
    const { timeLabel, timeLabel2 } = this.view;
    const [state, end] = this.model.getPrivilegeCardEndStamp(this.confId);
    const owned = state !== State.NONE;
    // Rounded down: 90 500 ms left give 90 seconds. For a permanent card `end` is -1 and the
    // result means nothing, so `end` is compared with `PERMANENT` before the number is used.
    const seconds = Math.floor((end - DateHelper.getTime()) / 1000);
    if (this.confId === PrivilegeCardEnum.DAILY_GIFT) {
      if (owned && seconds > 0) timeLabel.string = DateHelper.secondsFormatBriefTime(seconds);
      return;
    }
    // A term that has run out stays green and is held at 0 seconds, since a card is owned until
    // the server stops listing it.
    timeLabel2.color = owned ? greenColor : redColor;
    if (!owned) timeLabel2.string = texts.get(NOT_OWNED);
    else if (end === PERMANENT) timeLabel2.string = texts.get(FOR_EVER);
    else timeLabel2.string = DateHelper.secondsFormatBriefTime(Math.max(0, seconds));
  }
}
