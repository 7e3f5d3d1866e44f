/*
 * Shows the earnings of one of two tabs, online or offline, and lets the player collect them.
 * Everything is drawn from the model for the chosen tab, and drawing also decides whether
 * collecting is allowed. A named timer keeps the time label going; on the online tab a change of
 * the whole minute asks the model for new amounts, and their arrival draws the window again.
 */
import { ProxyTips2 } from "../../../framework/dialogs/Tips2.ts";
import { VTimer } from "../../../framework/timers/VTimer.ts";
import {
  Button,
  DateHelper,
  GameEvent,
  globalParam,
  GeneralItemId as Id,
  itemAmounts,
  Label,
  models,
  Node,
  PropItem2Controller,
  proxyOf,
  RedDef,
  say,
  Toggle,
  UIController,
  VirtualList,
  viewOf,
} from "../../../game/kit.ts";
import { HOUR } from "./playerEntry.ts";

const RULES = 900005710;
/**
 * Setting and cancelling go by this name, so both must use the same one.
 */
const TIMER = "HomeSlaveRewardController.accumulate";

/** The server's 32-bit numbers come with a tail: 0.7 as 0.699999988. */
const withoutTail = (float: number): number => Number(float.toPrecision(7));

export class HomeSlaveRewardView extends viewOf("HomeSlaveRewardView", {
  maskBg: Button,
  tipsBtn: Button,
  receiveBtn: Button,
  onlineToggle: Toggle,
  offlineToggle: Toggle,
  onlineToggle_RedDot: Node,
  offlineToggle_RedDot: Node,
  receiveBtnRedDot: Node,
  listView: VirtualList,
  coinAccumLabel: Label,
  coinSpeedLabel: Label,
  boxAccumLabel: Label,
  boxSpeedLabel: Label,
  timeDescLabel: Label,
  timeLabel: Label,
}) {}

/** What the retainers have earned while the player was in the game, and while he was away. */
export class HomeSlaveRewardController extends UIController<HomeSlaveRewardView> {
  private isOnline = true;
  /**
   * Set by each draw from the coins of the shown tab, and read when the receive button is tapped.
   */
  private canReceive = false;
  /** The whole minutes of online time at which the amounts were last asked for. */
  private lastUpdateTime = 0;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("maskBg", "Close");
    this.tap("tipsBtn", () => ProxyTips2.OpenRules(RULES));
    this.tap("receiveBtn", () => this.receive());
    this.tap("onlineToggle", () => this.select(true));
    this.tap("offlineToggle", () => this.select(false));
    this.redMark("onlineToggle_RedDot", RedDef.Home_Slave_Reward_OnlineTab);
    this.redMark("offlineToggle_RedDot", RedDef.Home_Slave_Reward_OfflineTab);
    this.hear(GameEvent.CaughtUp, this.draw);
    // The timer belongs to a shared instance and not to this window, so it would go on calling
    // showTime after the window is gone.
    this.onDispose(() => VTimer.instance.CancelTimer(TIMER));
    this.askUntilAnswered(() => models.HomeSlaveModel.rewardLabelReq(this.ifOpen(() => this.draw())));
  }

  /**
   * Draws before scrolling, so that the check and the scroll meet the new tab's list; an empty
   * list is not scrolled.
   */
  private select(isOnline: boolean): void {
    this.isOnline = isOnline;
    this.draw();
    if (this.view.listView.numItems > 0) this.view.listView.scrollTo(0);
  }

  /**
   * The check stands here as well as in the grey look of the button: without coins on the shown
   * tab nothing is sent, even if other finds are listed.
   */
  private receive(): void {
    if (this.canReceive)
      models.HomeSlaveModel.receiveRewardReq(
        this.isOnline,
        this.ifOpen(() => this.draw()),
      );
  }

  private draw(): void {
    const { view, isOnline } = this;
    const {
      intervalCountMap: rates,
      rewardMap: amounts,
      radomRewardMap: finds,
    } = models.HomeSlaveModel.rewardOf(isOnline) ?? {};
    const coins = amounts?.get(Id.COIN) ?? 0n;
    this.canReceive = coins > 0n;
    this.setGray("receiveBtn", !this.canReceive);
    // The mark follows the tab: online gives Home_Slave_Reward_OnlineTab_ReceiveBtn. These names
    // are built, so a search for the full key will not lead here.
    this.redMark("receiveBtnRedDot", RedDef[`Home_Slave_Reward_${isOnline ? "Online" : "Offline"}Tab_ReceiveBtn`]);
    view.timeDescLabel.string = isOnline ? say("收集时间：") : say("离线时间：");
    view.coinSpeedLabel.string = say("%s/m", withoutTail(rates?.get(Id.COIN) ?? 0));
    // The rate is per minute, the label per hour. The tail must go before rounding down: 60 ×
    // 0.699999988 is 41.99999928, which would show 41, but seven digits make it 42.
    view.boxSpeedLabel.string = `${Math.floor(withoutTail(60 * (rates?.get(Id.RADISH) ?? 0)))}/h`;
    view.coinAccumLabel.string = `${coins}`;
    view.boxAccumLabel.string = `${amounts?.get(Id.RADISH) ?? 0}`;
    this.fillList("listView", itemAmounts(finds), PropItem2Controller, (cell, find) => cell.onSetData(find));
    // The timer is set before the time is shown, because showTime may cancel it at once, for the
    // offline tab or a full time. The other way round it would keep running for nothing.
    VTimer.instance.SetTimer(TIMER, () => this.showTime());
    this.showTime();
  }

  /** Only the online time goes on, and only up to its cap. Each new minute of it brings new amounts. */
  private showTime(): void {
    const { isOnline } = this;
    const model = models.HomeSlaveModel;
    const limit = globalParam()[isOnline ? "homeSlaveRewardOnlineLimit" : "homeSlaveRewardOfflineLimit"] * HOUR;
    // The cap is in milliseconds, as the times are: 8 hours would be 28,800,000. Because the time
    // is cut to the cap, the equality below is enough to tell that it is full.
    const time = Math.max(0, Math.min(limit, isOnline ? model.getOnlineAccumuTime() : model.getOfflineAccumuTime()));
    const isFull = time === limit;
    this.view.timeLabel.string =
      DateHelper.secondsFormatHoursOrMinutes(Math.floor(time / 1000)) + (isFull ? say("(已达上限)") : "");
    // Nothing moves any more in these cases. The next draw sets the timer again, so going back to
    // the online tab starts it anew.
    if (isFull || !isOnline) VTimer.instance.CancelTimer(TIMER);
    // 179,999 ms is still minute 2, and 180,000 ms is minute 3. At the cap this check still runs,
    // so the last minute brings its amounts too.
    const minutes = Math.floor(time / 60_000);
    if (!isOnline || minutes === this.lastUpdateTime) return;
    // Noted before asking: the answer draws, and drawing comes back here. With the minute already
    // stored that second call stops above instead of asking again.
    this.lastUpdateTime = minutes;
    models.HomeSlaveModel.followRewards(this.ifOpen(() => this.draw()));
  }
}

export class ProxyHomeSlaveReward extends proxyOf({
  view: HomeSlaveRewardView,
  controller: HomeSlaveRewardController,
  prefab: "uiprefab/HomeSlaveRewardView",
}) {}
