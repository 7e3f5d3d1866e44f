/*
 * Draws the row of eggs as one page and sends the player's claims. `UpdateView` only asks the
 * model for fresh info. The answer, like a payment push or a claim, reaches the page as
 * `RebateEggUpdateInfo`, on which `onUpdateView` redraws everything and picks the current `egg`.
 * Both button handlers work on that egg.
 */
import type { RebateEgg } from "../../config/records/lottery.ts";
import { UINodeHelper } from "../../framework/nodes/UINodeHelper.ts";
import { ProxyCommonReward } from "../../game/common/CommonReward.ts";
import { inYuan } from "../../game/common/goodsTexts.ts";
import {
  Button,
  DateHelper,
  GameEvent,
  Label,
  models,
  Node,
  proxyOf,
  RedDef,
  say,
  texts,
  UIController,
  viewOf,
} from "../../game/kit.ts";

const ENDED = 900003607;

export class RebateEggView extends viewOf("RebateEggView", {
  normalBg: Node,
  unlockLayout: Node,
  priceLabel: Label,
  receiveBtn: Button,
  btnLabel: Label,
  receiveBtnRedDot: Node,
  maxBg: Node,
  eggCountLabel: Label,
  tipsBtn: Button,
  remainTime: Label,
}) {}

/** A page of the window of limited-time activities, which calls `UpdateView` whenever its tab is chosen. */
export class RebateEggController extends UIController<RebateEggView> {
  static override readonly View = RebateEggView;
  static readonly ViewPath = `limitTimeActivity/${RebateEggView.NAME}`;

  private readonly model = models.RebateEggModel;
  /** None before the first answer: until then the buttons do nothing. */
  private egg: RebateEgg | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("receiveBtn", "onReceiveBtnHandler");
    this.tap("tipsBtn", "onTipsBtnHandler");
    this.redMark("receiveBtnRedDot", RedDef.Red_RebateEgg_ReceiveBtn);
    this.hear(GameEvent.RebateEggUpdateInfo, this.onUpdateView);
    this.onDispose(() => {
      this.egg = undefined;
    });
  }

  /**
   * Draws nothing itself, and while the activity is closed the model sends no request.
   */
  UpdateView(): void {
    this.askUntilAnswered(() => this.model.rebateEggInfoReq());
  }

  onUpdateView(): void {
    const { model, view } = this;
    this.egg = model.getCurCfg();
    const canClaim = model.getIsCanReceive();
    const missing = model.getNextEggNeedRemain();
    view.eggCountLabel.string = `${model.getHasReceiveEggCount()}`;
    // The finished look needs both: nothing left to claim and no sum left to reach.
    view.normalBg.active = canClaim || missing > 0;
    view.maxBg.active = !view.normalBg.active;
    // A waiting claim hides the missing sum. With 1800 fen missing and nothing to claim, the label
    // reads 18.
    view.unlockLayout.active = !canClaim && missing > 0;
    view.priceLabel.string = `${inYuan(missing)}`;
    UINodeHelper.setGray(view.receiveBtn.node, !canClaim);
    this.showCountdown("remainTime", model.activity?.endTime, {
      format: DateHelper.secondsFormatDayHourMinuteText,
      round: Math.ceil,
      endText: texts.get(ENDED),
    });
  }

  onReceiveBtnHandler(): void {
    // The check is true when any egg can be claimed, but the id sent is the first unclaimed one.
    // The two agree as long as the sums rise along the row.
    if (this.egg && this.model.getIsCanReceive()) this.model.rebateEggReceiveReq(this.egg.id);
  }

  onTipsBtnHandler(): void {
    const { egg } = this;
    if (!egg) return;
    ProxyCommonReward.Open((preview) => {
      preview.updateView(egg.rewards, say("提示"));
      preview.hideBtn();
    });
  }
}

export class ProxyRebateEgg extends proxyOf({
  view: RebateEggView,
  controller: RebateEggController,
  prefab: "uiprefab/RebateEggView",
}) {}
