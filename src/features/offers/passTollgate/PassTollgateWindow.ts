import { RewardStatusType } from "../../../config/openEnums.ts";
import type { PassTollgateGift } from "../../../config/records/offers.ts";
import { claimFields, showClaim, showReward } from "../../../game/common/offers/claims.ts";
import { PackItemController } from "../../../game/common/offers/PackItem.ts";
import { frameFields, PagedFrame } from "../../../game/common/offers/PagedFrame.ts";
import { showTimeLeft } from "../../../game/common/offers/showTimeLeft.ts";
import {
  GameEvent,
  Label,
  models,
  Node,
  ProgressBar,
  PropItem2Controller,
  proxyOf,
  RedDef,
  Toggle,
  UIController,
  VirtualList,
  vemo,
  viewOf,
} from "../../../game/kit.ts";
import { clearText } from "../shared.ts";
import type {} from "./PassTollgateModel.ts";

export class PassTollgateGiftItem extends viewOf("PassTollgateGiftItem", {
  ...claimFields,
  descLabel: Label,
  propItem: Node,
  progressBar: ProgressBar,
  progressLabel: Label,
}) {}

export class PassTollgateGiftItemController extends UIController<PassTollgateGiftItem> {
  static override readonly View = PassTollgateGiftItem;
  private giftId = 0;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("rewardButton", () => models.PassTollgateModel.C2SPassTollgateReceive(this.giftId));
  }

  UpdateItem(gift: PassTollgateGift): void {
    const { view } = this;
    const status = models.PassTollgateModel.CheckStatus(gift);
    this.giftId = gift.id;
    view.descLabel.string = clearText(gift.tollgateId);
    const passed = status === RewardStatusType.NO_RECEIVE ? 0 : 1;
    view.progressBar.progress = passed;
    view.progressLabel.string = `${passed}/1`;
    showClaim(view, status);
    showReward(this.nested("propItem", PropItem2Controller), gift.reward, status === RewardStatusType.CAN_RECEIVE);
  }
}

export const rushPageFields = { timeLabel: Label, listView: VirtualList };
export class PassTollgateGiftView extends viewOf("PassTollgateGiftView", rushPageFields) {}
export class PassTollgateSupplyView extends viewOf("PassTollgateSupplyView", rushPageFields) {}

export class PassTollgateGiftController extends UIController<PassTollgateGiftView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.hear(GameEvent.PassTollgateGiftChange, this.UpdateView);
    this.UpdateView();
  }

  private UpdateView(): void {
    const { activity, gifts } = models.PassTollgateModel;
    showTimeLeft(this, "timeLabel", activity);
    this.fillList("listView", gifts, PassTollgateGiftItemController, (row, gift) => row.UpdateItem(gift));
  }
}

function tellBought(): void {
  vemo.message.dispatchEvent(GameEvent.PassTollgateSupplyChange);
  vemo.message.dispatchEvent(GameEvent.LimitSprintChange);
}

export class PassTollgateSupplyController extends UIController<PassTollgateSupplyView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.hear(GameEvent.PassTollgateSupplyChange, this.UpdateView);
    this.hear(GameEvent.ShopInfoUpdate, this.UpdateView);
    this.UpdateView();
  }

  private UpdateView(): void {
    const { activity, supplies } = models.PassTollgateModel;
    showTimeLeft(this, "timeLabel", activity);
    this.fillList("listView", supplies, PackItemController, (row, goods) => row.UpdateItem(goods, tellBought));
  }
}

export class PassTollgateView extends viewOf("PassTollgateView", {
  ...frameFields,
  giftToggle: Toggle,
  giftToggle_RedDot: Node,
  supplyToggle: Toggle,
}) {}

export class PassTollgateController extends PagedFrame<PassTollgateView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    const { view } = this;
    this.addPage(view.giftToggle, ProxyPassTollgateGift, [view.giftToggle_RedDot, RedDef.Red_Pass_Tollgate_Gift_Tab]);
    this.addPage(view.supplyToggle, ProxyPassTollgateSupply);
  }
}

export class ProxyPassTollgate extends proxyOf({
  view: PassTollgateView,
  controller: PassTollgateController,
  prefab: "uiprefab/activity/PassTollgateView",
}) {}
export class ProxyPassTollgateGift extends proxyOf({
  view: PassTollgateGiftView,
  controller: PassTollgateGiftController,
  prefab: "uiprefab/activity/PassTollgateGiftView",
  isPage: true,
}) {}
export class ProxyPassTollgateSupply extends proxyOf({
  view: PassTollgateSupplyView,
  controller: PassTollgateSupplyController,
  prefab: "uiprefab/activity/PassTollgateSupplyView",
  isPage: true,
}) {}
