import { RewardStatusType } from "../../../config/openEnums.ts";
import { ProxyTips2 } from "../../../framework/dialogs/Tips2.ts";
import { inYuan } from "../../../game/common/goodsTexts.ts";
import { claimFields, showClaim, showRewards } from "../../../game/common/offers/claims.ts";
import { frameFields, PagedFrame } from "../../../game/common/offers/PagedFrame.ts";
import { showTimeLeft } from "../../../game/common/offers/showTimeLeft.ts";
import { GuideManager } from "../../../game/guide/GuideManager.ts";
import {
  Button,
  FunctionOpenEnum,
  Label,
  models,
  Node,
  ProgressBar,
  proxyOf,
  Toggle,
  texts,
  UIController,
  VirtualList,
  viewOf,
} from "../../../game/kit.ts";
import type {} from "./LimitChargeModel.ts";
import type { Recharge, Step } from "./Recharge.ts";

/** In what the two pages differ. */
interface Side {
  readonly recharge: () => Recharge;
  readonly rulesText: number;
  readonly stepText: number;
  readonly shown: (amount: number) => number;
}
const accumulated: Side = {
  recharge: () => models.LimitChargeModel.accumulated,
  rulesText: 900003806,
  stepText: 900003805,
  shown: inYuan,
};
const daily: Side = {
  recharge: () => models.LimitChargeModel.daily,
  rulesText: 900003807,
  stepText: 900003809,
  shown: (days) => days,
};

export class LimitChargeItem extends viewOf("LimitChargeItem", {
  ...claimFields,
  descLabel: Label,
  progressBar: ProgressBar,
  progressLabel: Label,
  listView: VirtualList,
}) {}

export class LimitChargeItemController extends UIController<LimitChargeItem> {
  static override readonly View = LimitChargeItem;
  private claim: (() => void) | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("rewardButton", () => this.claim?.());
    this.tap("noButton", () => {
      ProxyLimitCharge.Close();
      GuideManager.instance.onJumpToShop(FunctionOpenEnum.TIME_LIMIT_SHOP);
    });
  }

  UpdateItem(step: Step, { recharge, stepText, shown }: Side): void {
    const { view } = this;
    const status = recharge().statusOf(step);
    const reached = status === RewardStatusType.NO_RECEIVE ? recharge().reached : step.target;
    this.claim = () => recharge().claim(step);
    view.descLabel.string = texts.fill(stepText, shown(step.target));
    view.progressBar.progress = reached < step.target ? reached / step.target : 1;
    view.progressLabel.string = `${shown(reached)}/${shown(step.target)}`;
    showClaim(view, status);
    showRewards(this, "listView", step.rewards, status === RewardStatusType.CAN_RECEIVE);
  }
}

const rechargePageFields = { timeLabel: Label, tipsBtn: Button, listView: VirtualList };
export class LimitChargeAccumulateView extends viewOf("LimitChargeAccumulateView", rechargePageFields) {}
export class LimitChargeDailyView extends viewOf("LimitChargeDailyView", rechargePageFields) {}

abstract class RechargePage extends UIController<LimitChargeAccumulateView> {
  protected abstract readonly side: Side;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    const { recharge, rulesText } = this.side;
    this.hear(recharge().kind.change, this.UpdateView);
    this.tap("tipsBtn", () => ProxyTips2.OpenRules(rulesText));
    this.UpdateView();
  }

  private UpdateView(): void {
    const { activity, steps } = this.side.recharge();
    if (!activity) return;
    showTimeLeft(this, this.view.timeLabel, activity);
    this.fillList("listView", steps, LimitChargeItemController, (row, step) => row.UpdateItem(step, this.side));
  }
}
export class LimitChargeAccumulateController extends RechargePage {
  protected readonly side = accumulated;
}
export class LimitChargeDailyController extends RechargePage {
  protected readonly side = daily;
}

export class LimitChargeView extends viewOf("LimitChargeView", {
  ...frameFields,
  accToggle: Toggle,
  accToggle_RedDot: Node,
  dailyToggle: Toggle,
  dailyToggle_RedDot: Node,
}) {}

export class LimitChargeController extends PagedFrame<LimitChargeView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    const { view } = this;
    const { accumulated, daily } = models.LimitChargeModel;
    view.accToggle.node.active = accumulated.isOpen;
    view.dailyToggle.node.active = daily.isOpen;
    this.addPage(view.accToggle, ProxyLimitChargeAccumulate, [view.accToggle_RedDot, accumulated.kind.dot]);
    this.addPage(view.dailyToggle, ProxyLimitChargeDaily, [view.dailyToggle_RedDot, daily.kind.dot]);
  }
}

export class ProxyLimitCharge extends proxyOf({
  view: LimitChargeView,
  controller: LimitChargeController,
  prefab: "uiprefab/activity/LimitChargeView",
  close: "destroyRelease",
}) {}
export class ProxyLimitChargeAccumulate extends proxyOf({
  view: LimitChargeAccumulateView,
  controller: LimitChargeAccumulateController,
  prefab: "uiprefab/activity/LimitChargeAccumulateView",
  isPage: true,
  close: "destroyRelease",
}) {}
export class ProxyLimitChargeDaily extends proxyOf({
  view: LimitChargeDailyView,
  controller: LimitChargeDailyController,
  prefab: "uiprefab/activity/LimitChargeDailyView",
  isPage: true,
  close: "destroyRelease",
}) {}
