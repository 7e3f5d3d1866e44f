/*
 * Lets the player page through owned mounts, compare what each would earn, and park one in the
 * space given to `initData`. The selected index is kept in the shared model, where the arrows, the
 * list rows and the row highlight all use it. Changing it does not redraw by itself: `initView`
 * runs when `HomeParkManageParkChangeSelect` is heard. Starting goes through checks, a possible
 * question about reduced income and a possible fee dialog before the request is sent.
 */
import { HomeParkAdornEffectEnum as Effect } from "../../../../config/openEnums.ts";
import type { Mount } from "../../../../config/records/mounts.ts";
import { ownedMounts, showEncounters } from "../../../../game/common/gear/mountChoice.ts";
import { putMount } from "../../../../game/common/gear/putMount.ts";
import {
  Button,
  DateHelper,
  GameEvent,
  globalParam,
  Label,
  models,
  Node,
  ProxyTips,
  proxyOf,
  ResHelper,
  Sprite,
  say,
  TipsManager,
  texts,
  UIController,
  VirtualList,
  viewOf,
} from "../../../../game/kit.ts";
import { asPercent, HOUR_MS, MINUTE_MS } from "../parkRules.ts";
import { ProxyHomeParkPayProtectionMoney } from "./HomeParkPayProtectionMoneyWindow.ts";
import { plainRate } from "./parkedMount.ts";

/**
 * Pairs each bonus label with the effect whose total it shows. `as const` keeps the field names
 * literal, so that `view[field]` in `showBonuses` is typed as a label.
 */
const BONUSES = [
  ["coinAddLabel", Effect.PARK_COIN],
  ["refitAddLabel", Effect.PARK_REFIT_POINT],
  ["rewardAddLabel", Effect.PARK_REWARD_RATE],
] as const;

export class HomeParkManageParkItem extends viewOf("HomeParkManageParkItem", {
  borderSprite: Sprite,
  iconSprite: Sprite,
  selectNode: Node,
  hasParkNode: Node,
}) {}

/** Only mounts that the player has are listed. */
class HomeParkManageParkItemController extends UIController<HomeParkManageParkItem> {
  static override readonly View = HomeParkManageParkItem;

  /**
   * The highlight compares the row's index with the model's, so a row is right only until the
   * selection changes; `initView` fills the list again to move the highlight.
   */
  initData(index: number, mount: Mount): void {
    const model = models.HomeParkModel;
    this.setPicture("borderSprite", ResHelper.getBorderPath(mount.quality));
    this.setPicture("iconSprite", ResHelper.getItemPath(mount.icon));
    this.view.hasParkNode.active = model.getMountParkedInfo(mount.id) !== undefined;
    this.view.selectNode.active = index === model.manageParkCurSelectIndex;
  }
}

export class HomeParkManageParkView extends viewOf("HomeParkManageParkView", {
  closeBtn: Button,
  nameLabel: Label,
  mountBg: Node,
  leftArrowBtn: Button,
  rightArrowBtn: Button,
  mountListView: VirtualList,
  rewardListView: VirtualList,
  rewardDesc: Label,
  rewardSprite: Sprite,
  rewardAddLabel: Label,
  coinSpeedLabel: Label,
  coinAddLabel: Label,
  refitSpeedLabel: Label,
  refitAddLabel: Label,
  parkTime: Label,
  startParkBtn: Button,
  btnLabel: Label,
  cdNode: Node,
  cdTimeLabel: Label,
}) {}

/** Chooses the mount for an empty space of the viewed car park. */
export class HomeParkManageParkController extends UIController<HomeParkManageParkView> {
  private readonly model = models.HomeParkModel;
  /**
   * Holds the id of the space, not of a car park: `askAboutFee` sends it as `spaceId`. It is 0
   * until `initData` runs.
   */
  private parkId = 0;
  private mountList: readonly Mount[] = [];

  /**
   * Undefined when the list is empty or the index lies outside it, so callers must handle having
   * no mount.
   */
  private get curSelectMountInfo(): Mount | undefined {
    return this.mountList[this.model.manageParkCurSelectIndex];
  }

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("closeBtn", "Close");
    this.tap("leftArrowBtn", () => this.turnTo(this.model.manageParkCurSelectIndex - 1));
    this.tap("rightArrowBtn", () => this.turnTo(this.model.manageParkCurSelectIndex + 1));
    this.tap("startParkBtn", "onStartParkBtnHandler");
    this.hear(GameEvent.HomeParkManageParkChangeSelect, this.initView);
    // Somebody else may take the space meanwhile.
    for (const event of [GameEvent.HomeParkInfoReqBack, GameEvent.HomeParkUpdateSelfParked])
      this.hear(event, () => this.model.getInfoByParkid(this.parkId) && this.Close());
  }

  /**
   * The list has to be set before `turnTo`, which checks the index against it. The index comes
   * from the model and may be left from a longer list, in which case it falls back to 0.
   */
  initData(spaceId: number): void {
    this.parkId = spaceId;
    this.mountList = ownedMounts(models.MountModel);
    this.turnTo(this.model.manageParkCurSelectIndex);
  }

  /**
   * An index with no mount behind it, such as -1 or the list's length, becomes 0. The scroll
   * target is two rows earlier, to keep some preceding rows in sight: index 5 scrolls to 3, while
   * index 1 is held at 0.
   */
  private turnTo(index: number): void {
    this.model.manageParkCurSelectIndex = this.mountList[index] ? index : 0;
    this.view.mountListView.scrollTo(Math.max(0, this.model.manageParkCurSelectIndex - 2));
  }

  /**
   * Redraws everything that depends on the selection. With no mount the id is 0 and the name is
   * empty. Parked time is rounded down, so 119,000 ms reads as 1 minute. The arrows disappear at
   * the ends: with three mounts, index 2 hides the right one.
   */
  private initView(): void {
    const { view, model, mountList, curSelectMountInfo: mount } = this;
    const index = model.manageParkCurSelectIndex;
    const mountId = mount?.id ?? 0;
    view.nameLabel.string = mount ? texts.get(mount.nameId) : "";
    view.coinSpeedLabel.string = `${plainRate(mountId, Effect.PARK_COIN)}/min`;
    view.refitSpeedLabel.string = `${plainRate(mountId, Effect.PARK_REFIT_POINT)}/min`;
    view.btnLabel.string = model.getMountParkedInfo(mountId) ? say("停车中...") : say("开始停车");
    view.parkTime.string = say("%s分钟", Math.floor(model.getMountParkTime(mountId) / MINUTE_MS));
    view.leftArrowBtn.node.active = index > 0;
    view.rightArrowBtn.node.active = index < mountList.length - 1;
    this.showBonuses();
    this.showCooldown();
    putMount(this, view.mountBg, mountId);
    showEncounters(this, view.rewardListView, mount);
    this.fillList(
      "mountListView",
      mountList,
      HomeParkManageParkItemController,
      (cell, row, at) => cell.initData(at, row),
      {
        // `index` is the selection at the time of this redraw, so tapping the row already selected
        // changes nothing.
        onTap(_row, at) {
          if (at !== index) model.manageParkCurSelectIndex = at;
        },
      },
    );
  }

  /**
   * A bonus that is missing or not above zero hides its label. Totals are in ten-thousandths, so
   * 1500 is shown as "+15%".
   */
  private showBonuses(): void {
    const { view } = this;
    const bonuses = this.model.getParkAddInfo();
    for (const [field, effect] of BONUSES) {
      view[field].node.active = (bonuses.get(effect) ?? 0) > 0;
      view[field].string = `+${asPercent(bonuses.get(effect))}`;
    }
    // The bracket is closed by the mark that follows the bonus.
    view.rewardSprite.node.active = view.rewardAddLabel.node.active;
    view.rewardDesc.string = view.rewardAddLabel.node.active ? say("奇遇奖励预览(") : say("奇遇奖励预览");
  }

  /**
   * During a cooldown the countdown takes the place of the start button; otherwise the button
   * appears if a mount is selected. When there is nothing to wait for, `waits && end` passes
   * `false` instead of a past time.
   */
  private showCooldown(): void {
    const end = this.model.cooldownEnd();
    const waits = end > DateHelper.getTime();
    this.view.cdNode.active = waits;
    this.view.startParkBtn.node.active = !waits && this.curSelectMountInfo !== undefined;
    this.showCountdown("cdTimeLabel", waits && end, {
      format: DateHelper.secondsFormatHoursOrMinutes,
      // Runs the whole check again, so the button returns once the end has passed, without a
      // redraw of the window.
      onEnd: () => this.showCooldown(),
    });
  }

  /**
   * Refusals come first, so no question is asked about a mount that is already parked or when the
   * limit is reached. `homeParkRewardHalf` is in hours and is converted for comparison with the
   * parked milliseconds: a value of 12 gives 43,200,000. Reaching exactly that time already asks
   * for confirmation.
   */
  onStartParkBtnHandler(): void {
    const { model, curSelectMountInfo: mount } = this;
    if (!mount) return;
    const { homeParkLimit, homeParkRewardHalf } = globalParam();
    if (model.getMountParkedInfo(mount.id)) return TipsManager.toast(say("车辆已经停靠"));
    if (model.getMyParkedCount() >= homeParkLimit) return TipsManager.toast(say("停车数量已达上限"));
    if (model.getMountParkTime(mount.id) < homeParkRewardHalf * HOUR_MS) this.askAboutFee(mount.id);
    else
      ProxyTips.Ask(
        say("停车12小时后,收益减半,不会触发奇遇"),
        this.ifOpen(() => this.askAboutFee(mount.id)),
      );
  }

  /**
   * A nonzero `managementPercent` opens the fee dialog, which receives `park` as its callback and
   * supplies both flags. With zero or no percentage the request goes out at once with both false.
   * The window's closing is handed to the request as a callback rather than done here.
   */
  private askAboutFee(mountId: number): void {
    const { model, parkId: spaceId } = this;
    const { playerId: targetPlayerId, publicId } = model.getBattlePlayerIdAndPublicId();
    const close = this.ifOpen(() => this.Close());
    const park = (payManagement: boolean, replaceDefence: boolean): void =>
      model.homeParkInParkReq({ mountId, targetPlayerId, publicId, spaceId, payManagement, replaceDefence }, close);
    if (model.otherBriefInfo?.managementPercent)
      ProxyHomeParkPayProtectionMoney.Open((dialog) => dialog.setCallBack(park));
    else park(false, false);
  }
}

export class ProxyHomeParkManagePark extends proxyOf({
  view: HomeParkManageParkView,
  controller: HomeParkManageParkController,
  prefab: "uiprefab/HomeParkManageParkView",
  close: "destroyRelease",
}) {}
