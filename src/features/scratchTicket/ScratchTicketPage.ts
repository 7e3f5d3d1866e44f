import {
  Button,
  DataCache,
  DateHelper,
  GameEvent,
  Label,
  models,
  Node,
  PlayerHelper,
  ProxyTips,
  proxyOf,
  Sprite,
  TipsManager,
  texts,
  UIController,
  viewOf,
} from "../../game/kit.ts";

const Text = {
  beforeStake: 900006400,
  rate: 900006403,
  rules: 900006408,
  alreadyStaked: 900006410,
  afterStake: 900006412,
  confirmStake: 900006413,
  ended: 900003607,
} as const;

export class ScratchTicketPageView extends viewOf("ScratchTicketPageView", {
  timeLabel: Label,
  tipsBtn: Button,
  item_icon: Sprite,
  countLabel: Label,
  tipNode: Node,
  tipLabel: Label,
  rewardNode: Node,
  returnRateLabel: Label,
  returnSprite: Sprite,
  returnLabel: Label,
  returnMaxSprite: Sprite,
  returnMaxLabel: Label,
  rateLabel: Label,
  putButton: Button,
  putSprite: Sprite,
  putLabel: Label,
  putedButton: Button,
  endNode: Node,
}) {}

const rateText = (multiple: number): string => texts.fill(Text.rate, multiple);

/**
 * A page of the window of limited-time activities, which calls `UpdateView` whenever its tab is chosen. It asks the server
 * nothing for that, and a change of phase doesn't redraw it.
 */
export class ScratchTicketPageController extends UIController<ScratchTicketPageView> {
  static override readonly View = ScratchTicketPageView;
  static readonly ViewPath = `limitTimeActivity/${ScratchTicketPageView.NAME}`;

  private readonly model = models.ScratchTicketPageModel;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("tipsBtn", "onTipsBtnHandler");
    this.tap("putButton", "onPutButtonHandler");
    this.tap("putedButton", "onPutedButtonHandler");
    this.hear(GameEvent.BackpackDataUpdate, this.UpdateMoney);
    this.hear(GameEvent.CaughtUp, this.UpdateView);
  }

  UpdateView(): void {
    this.UpdateTip();
    this.UpdateCommon();
    this.UpdateMoney();
    this.model.OnShow();
  }

  /** The rate is known from the stake on, but stays covered while the activity is in its open phase. */
  UpdateTip(): void {
    const { model, view } = this;
    const { activity, putRateValue: rate } = model;
    if (!activity) return;
    view.rewardNode.active = rate > 0 && activity.status !== "OPEN";
    view.tipNode.active = !view.rewardNode.active;
    view.tipLabel.string = texts.get(rate > 0 ? Text.afterStake : Text.beforeStake);
    view.returnRateLabel.string = rateText(rate / 100);
    view.returnLabel.string = `x ${model.returnAt(rate)}`;
  }

  UpdateCommon(): void {
    const { model, view } = this;
    const stake = model.conf?.item;
    const item = stake && DataCache.tables.TbGeneralItem.get(stake.itemId);
    if (!item) return;
    for (const sprite of ["returnSprite", "returnMaxSprite", "putSprite"] as const) this.setPicture(sprite, item.icon);
    view.returnMaxLabel.string = `x ${model.largestReturn}`;
    view.rateLabel.string = model.getRateRange().map(rateText).join("-");
    view.putLabel.string = `${stake.itemCount}`;

    if (!model.activity) return;
    const { status, endTime = 0 } = model.activity;
    const hasEnded = status === "END";
    view.endNode.active = hasEnded;
    view.putButton.node.active = !hasEnded && model.putRateValue === 0;
    view.putedButton.node.active = !hasEnded && model.putRateValue > 0;
    if (status === "OPEN") return this.OnAddTimer(Number(endTime));
    this.showCountdown("timeLabel", null);
    view.timeLabel.string = texts.get(Text.ended);
  }

  UpdateMoney(): void {
    const stake = this.model.conf?.item;
    if (stake) this.view.countLabel.string = PlayerHelper.getBackItemByIdAndFormat(stake.itemId);
  }

  OnAddTimer(endTime: number): void {
    const markEnded = (): void => {
      this.view.endNode.active = true;
    };
    const endText = texts.get(Text.ended);
    this.showCountdown("timeLabel", endTime, {
      format: DateHelper.secondsFormatDayHourMinuteText,
      endText,
      onEnd: markEnded,
    });
    if (endTime <= DateHelper.getTime()) markEnded();
  }

  /** Whether the player can afford it is the server's to say. A page that is behind the server catches up instead. */
  onPutButtonHandler(): void {
    const { model } = this;
    const stake = model.conf?.item;
    if (!stake || model.activity?.status !== "OPEN" || model.putRateValue > 0) return this.UpdateView();
    const redraw = this.ifOpen(() => this.UpdateView());
    ProxyTips.Open((dialog) =>
      dialog.onSetData({
        contentText: texts.fill(Text.confirmStake, stake.itemCount),
        sureCallBack: this.ifOpen(() => model.C2SScratchTicketPut(redraw)),
        cancelCallBack: () => {},
      }),
    );
  }

  onPutedButtonHandler(): void {
    TipsManager.toastText(Text.alreadyStaked);
  }

  onTipsBtnHandler(): void {
    ProxyTips.Open((dialog) => dialog.onSetData({ contentText: texts.get(Text.rules), sureCallBack: () => {} }));
  }
}

export class ProxyScratchTicketPage extends proxyOf({
  view: ScratchTicketPageView,
  controller: ScratchTicketPageController,
  prefab: "uiprefab/ScratchTicketPageView",
}) {}
