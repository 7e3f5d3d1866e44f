/*
 * Runs the gachapon's main window, from which the player draws and opens the option, mission and
 * shop windows. A draw passes from the tap through a coin check to the request; its answer either
 * starts the wheel's light or skips it. Both ways end in showReward, which reveals the winnings
 * held by the model. The window starts and skips the light through events and learns of its end
 * the same way, so no result should be shown before that point.
 */
import { LuckyGachaponEnum as Kind } from "../../../config/openEnums.ts";
import { ProxyTips2 } from "../../../framework/dialogs/Tips2.ts";
import {
  Button,
  DataCache,
  GameEvent,
  GeneralItemId,
  Label,
  models,
  Node,
  PlayerHelper,
  proxyOf,
  RedDef,
  Sprite,
  showCurrencies,
  showPrice,
  UIController,
  VirtualList,
  vemo,
  viewOf,
} from "../../../game/kit.ts";
import { marqueeFields, WinnerMarquee } from "../shared/WinnerMarquee.ts";
import { LuckyGachaponAccumulateItemController } from "./LuckyGachaponAccumulateItem.ts";
import { LuckyGachaponMainController } from "./LuckyGachaponMainPage.ts";
import { ProxyLuckyGachaponMission } from "./LuckyGachaponMissionWindow.ts";
import { ProxyLuckyGachaponOptional } from "./LuckyGachaponOptionalWindow.ts";
import { ProxyLuckyGachaponShop } from "./LuckyGachaponShopWindow.ts";
import { showRemainTime } from "./remainTime.ts";

const RULES = 900005501;
const COIN = GeneralItemId.LUCKY_GACHAPON_COIN;

export class LuckyGachaponView extends viewOf("LuckyGachaponView", {
  ...marqueeFields,
  bigGiftBtn: Button,
  optionalIcon: Sprite,
  remainCountLine: Node,
  remainCountLabel: Label,
  accumulateLabel: Label,
  accumulateList: VirtualList,
  getOneBtn: Button,
  costOneLabel: Label,
  getTenBtn: Button,
  costTenLabel: Label,
  remainTime: Label,
  tipsBtn: Button,
  mainView: Node,
  taskBtn: Button,
  missionRedDot: Node,
  giftBtn: Button,
  exitBtn: Button,
  /** Covers the window while the light runs. */
  blockInputBtn: Button,
  currencyLayout: Node,
}) {}

export class LuckyGachaponController extends UIController<LuckyGachaponView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    const model = models.LuckyGachaponModel;
    this.tap("bigGiftBtn", () => ProxyLuckyGachaponOptional.Open());
    this.tap("getOneBtn", () => this.luckyGachaponDrawReqInterface(1));
    this.tap("getTenBtn", () => this.luckyGachaponDrawReqInterface(10));
    this.tap("tipsBtn", "onTipsBtnHandler");
    this.tap("taskBtn", () => ProxyLuckyGachaponMission.Open());
    this.tap("giftBtn", () => ProxyLuckyGachaponShop.Open());
    this.tap("exitBtn", "onExitBtnHandler");
    // The cover takes taps only while it is active, so a tap anywhere during the light cuts it
    // short.
    this.tap("blockInputBtn", () => this.skip());
    this.redMark("missionRedDot", RedDef.Red_LuckyGachapon_Mission);
    this.hear(GameEvent.LuckyGachaponAnimationComplete, this.showReward);
    this.hear(GameEvent.LuckyGachaponGetAccumulateSuccess, this.updateView);
    this.hear(GameEvent.LuckyGachaponMissionStatusUpdate, this.updateView);
    this.hear(GameEvent.LuckyGachaponOptionalSelect, this.showOption);
    // A window closed in the middle of the light no longer reaches showReward, so the winnings are
    // revealed on disposal instead.
    this.onDispose(() => model.winnings.reveal());

    this.askUntilAnswered(() => model.luckyGachaponOpenReq(), { afterBreaks: true });
    model.markOpened();
    this.initView();
  }

  onTipsBtnHandler(): void {
    ProxyTips2.OpenRules(RULES);
  }

  onExitBtnHandler(): void {
    // Counterpart of the open request sent in OnRegisterEvent; it goes out before the window
    // closes.
    models.LuckyGachaponModel.luckyGachaponCloseReq();
    this.Close();
  }

  private initView(): void {
    const model = models.LuckyGachaponModel;
    this.putChild("mainView", LuckyGachaponMainController, (wheel) => wheel.initData());
    // Offers the choice only where there is one: a single option, or no first row at all, hides
    // the button.
    this.view.bigGiftBtn.node.active = (model.rewardCfg[0]?.selectRewards.length ?? 0) > 1;
    new WinnerMarquee(this, () => model.getNewMarquee());
    showRemainTime(this, this.view.remainTime);
    showCurrencies(this, "currencyLayout", [COIN]);
    showPrice(this, "costOneLabel", { itemId: COIN, itemCount: 1 });
    showPrice(this, "costTenLabel", { itemId: COIN, itemCount: 10 });
    this.showOption();
    this.updateView();
  }

  /**
   * Redraws what draws and claims can change. Runs on opening, after each answered draw, after an
   * accumulated reward is claimed and when a mission changes its status.
   */
  private updateView(): void {
    const model = models.LuckyGachaponModel;
    const { drawsToGuarantee, accumulateCount, countRewardCfg } = model;
    // The countdown to the guarantee is shown as long as a reward of either limited kind is left.
    this.view.remainCountLine.active = model.isLeft(Kind.LIMIT_COUNT) || model.isLeft(Kind.LIMIT_COUNT_1);
    this.view.remainCountLabel.string = `${drawsToGuarantee}`;
    this.view.accumulateLabel.string = `${accumulateCount}`;
    this.fillList("accumulateList", countRewardCfg, LuckyGachaponAccumulateItemController, (cell, row) =>
      cell.initData(row),
    );
  }

  private showOption(): void {
    const { bigPrize } = models.LuckyGachaponModel;
    this.setPicture("optionalIcon", bigPrize && DataCache.tables.TbGeneralItem.get(bigPrize.itemId)?.icon);
  }

  /**
   * One draw costs one coin, so count is both the number of draws and the price, in step with the
   * 1 and 10 shown by initView. Too few coins lead to the shop and no request is sent.
   */
  private luckyGachaponDrawReqInterface(count: number): void {
    if (!PlayerHelper.checkEnough(COIN, count)) return ProxyLuckyGachaponShop.Open();
    const model = models.LuckyGachaponModel;
    // The answer may come after the window is gone. There is no light to wait for then, so the
    // winnings are revealed at once.
    model.luckyGachaponDrawReq(count, () => (this.isValid ? this.playDraw(count) : model.winnings.reveal()));
  }

  private playDraw(count: number): void {
    if (models.LuckyGachaponModel.isSkipAnimation) this.skip();
    else {
      // Put up before the event: if the light ended while the event was still being handled,
      // showReward would take the cover off first and a later line would leave it on for good.
      this.view.blockInputBtn.node.active = true;
      vemo.message.dispatchEvent(GameEvent.LuckyGachaponStartAnimation, count);
    }
    // Lets the slots renew their remaining counts right after the answer, without waiting for the
    // light to end.
    vemo.message.dispatchEvent(GameEvent.LuckyGachaponDrawBack);
    this.updateView();
  }

  /**
   * Serves both a tap on the cover and the setting that leaves out the animation. The wheel is
   * told first, then the reward is shown.
   */
  private skip(): void {
    vemo.message.dispatchEvent(GameEvent.LuckyGachaponSkipAnimation);
    this.showReward();
  }

  /**
   * The common end of a finished, an interrupted and a skipped light. The cover has to go here, or
   * the window would stay blocked.
   */
  private showReward(): void {
    this.view.blockInputBtn.node.active = false;
    models.LuckyGachaponModel.winnings.reveal();
  }
}

export class ProxyLuckyGachapon extends proxyOf({
  view: LuckyGachaponView,
  controller: LuckyGachaponController,
  prefab: "uiprefab/LuckyGachaponView",
  close: "destroyRelease",
}) {}
