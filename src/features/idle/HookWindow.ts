import { SdkManager } from "../../boot/sdk/SdkManager.ts";
import { AdProfitEnum } from "../../config/enums.ts";
import { SubscribeEnum } from "../../config/openEnums.ts";
import { ProxyTips2 } from "../../framework/dialogs/Tips2.ts";
import { UINodeHelper } from "../../framework/nodes/UINodeHelper.ts";
import { AdBtnController } from "../../game/common/ads/AdButton.ts";
import {
  Button,
  DataCache,
  DateHelper,
  GameEvent,
  GeneralItemId,
  type ItemAmount,
  itemAmounts,
  Label,
  LayerType,
  models,
  Node,
  PlayerHelper,
  PropItemController,
  ProxyRewards,
  proxyOf,
  texts,
  UIController,
  UITweenType,
  VirtualList,
  viewOf,
} from "../../game/kit.ts";
import { ProxyHookSpeedUp } from "./HookSpeedUpWindow.ts";

export enum HookViewType {
  Offline = 1,
  Online,
}

/** The two modes: their texts, and where their rates, rewards and claims are found. */
const modes = {
  [HookViewType.Offline]: {
    title: 900000802,
    away: 900000803,
    tips: 900000807,
    rates: "hookOffl",
    rewards: "offlineRewards",
    claim: "onOfflineRewardReq",
  },
  [HookViewType.Online]: {
    title: 900000800,
    away: 900000801,
    tips: 900000806,
    rates: "hookOnl",
    rewards: "onlineRewards",
    claim: "onOnlineRewardReq",
  },
} as const;

/** The two items that have a place of their own; all others go into the list. */
const headlines = [
  { itemId: GeneralItemId.COIN, amount: "goldLabel", rate: "goldUnitLabel", rateText: 900000808 },
  { itemId: GeneralItemId.RADISH, amount: "boxLabel", rate: "boxUnitLabel", rateText: 900000809 },
] as const;

const CLOCK = "onlineTimeTask";

export class HookView extends viewOf("HookView", {
  blockBg: Node,
  closeHint: Node,
  titleLab: Label,
  tipsBtn: Button,
  typeLabel: Label,
  timeLabel: Label,
  goldLabel: Label,
  goldUnitLabel: Label,
  boxLabel: Label,
  boxUnitLabel: Label,
  adBtn: Node,
  startBtn: Button,
  rewardListView: VirtualList,
}) {}

/** What has accrued while the player was away, or here. The offline window goes only by its claim. */
export class HookController extends UIController<HookView> {
  viewType = HookViewType.Offline;
  private readonly model = models.HookModel;
  /** As of the last fill: the model's record may have been replaced since. */
  private shown: readonly ItemAmount[] = [];

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("blockBg", "onCloseView");
    this.tap("tipsBtn", "onTipsBtnHandler");
    this.tap("startBtn", "onStartBtnHandler");
    // The answer to a claim may be lost, and a second night adds to the first.
    this.hear(GameEvent.HookInfoUpdate, this.onReward);
  }

  onOpenView(type = HookViewType.Offline): void {
    this.viewType = type;
    this.view.titleLab.string = texts.get(modes[type].title);
    this.view.typeLabel.string = texts.get(modes[type].away);
    this.view.closeHint.active = this.isOnline;
    this.ClearTimer(CLOCK);
    if (this.isOnline) this.startClock();
    else offerReminder();
    this.nested("adBtn", AdBtnController).onInitView(AdProfitEnum.HOOK_REWARD);
    this.onReward();
  }

  onReward(): void {
    const { view, model } = this;
    const mode = modes[this.viewType];
    const info = model.hookInfoResult;
    const rates = DataCache.tables.TbTollgate.get(model.getHookTollgateId())?.[mode.rates] ?? [];
    const rewards = info?.[mode.rewards];
    this.shown = itemAmounts(rewards);
    this.showTime(this.isOnline ? model.onlineTime : 60 * (info?.offlineStatTime ?? 0));
    UINodeHelper.setGray(view.startBtn.node, !this.canClaim);
    for (const { itemId, amount, rate, rateText } of headlines) {
      const aMinute = rates.find(({ item }) => item.itemId === itemId)?.item.itemCount ?? 0;
      view[rate].string = texts.fill(rateText, PlayerHelper.getNumFormat(aMinute));
      view[amount].string = PlayerHelper.getNumFormat(rewards?.get(itemId) ?? 0);
    }
    const further = this.shown.filter((item) => !headlines.some(({ itemId }) => itemId === item.itemId));
    this.fillList("rewardListView", further, PropItemController, (cell, item) => cell.onSetData(item, undefined, true));
  }

  onStartBtnHandler(): void {
    if (!this.canClaim) return;
    const { shown } = this;
    const close = this.ifOpen(() => this.Close());
    this.model[modes[this.viewType].claim](() => {
      ProxyRewards.Show(shown);
      close();
    });
  }

  onTipsBtnHandler(): void {
    ProxyTips2.OpenAbovePopUp(texts.get(modes[this.viewType].tips));
  }

  onCloseView(): void {
    if (this.isOnline) this.Close();
  }

  private get isOnline(): boolean {
    return this.viewType === HookViewType.Online;
  }

  /** An empty offline window is claimed too, or nothing would close it. */
  private get canClaim(): boolean {
    return !this.isOnline || this.shown.length > 0;
  }

  private startClock(): void {
    const { model } = this;
    if (model.onlineTime >= model.maxHookTime) return;
    const fullMinutes = (): number => Math.floor(model.onlineTime / 60);
    let filledAt = fullMinutes();
    this.SetTimer(CLOCK, () => {
      this.showTime(model.onlineTime);
      if (model.onlineTime >= model.maxHookTime) this.ClearTimer(CLOCK);
      // This timer runs on frames and the model's on the host's clock, so it may step over the very second.
      if (fullMinutes() <= filledAt) return;
      filledAt = fullMinutes();
      model.onOpenOnlineRewardReq(
        this.ifOpen(() => this.onReward()),
        null,
        false,
      );
    });
  }

  private showTime(seconds: number): void {
    this.view.timeLabel.string = DateHelper.secondsFormatHours(seconds);
  }
}

/** The platform asks whether it may send a message when the pockets are full again. */
function offerReminder(): void {
  const message = DataCache.tables.TbSubscribeConfig.get(SubscribeEnum.HOOK_FULL);
  if (message) SdkManager.instance.onSubscribeMessage(SubscribeEnum.HOOK_FULL, message.templateId);
}

export class ProxyHook extends proxyOf({
  view: HookView,
  controller: HookController,
  prefab: "uiprefab/HookView",
  layer: LayerType.PopUp,
  tween: UITweenType.scale,
}) {
  static readonly HookSpeedUpPATH = ProxyHookSpeedUp.PATH;
  static readonly OpenSpeedUp = ProxyHookSpeedUp.Open.bind(ProxyHookSpeedUp);
  static readonly OpenSpeedUpAsync = ProxyHookSpeedUp.OpenAsync.bind(ProxyHookSpeedUp);
  static readonly CloseSpeedUp = ProxyHookSpeedUp.Close;
}
