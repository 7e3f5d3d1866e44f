/*
 * Presents one occupied space and offers to rob it, to ask for help in world chat, or to go there
 * when opened from chat. `fill` is the centre: it rereads the space from the model, stores it for
 * the button handlers, and starts the displays that depend on time. Park events and finished
 * countdowns lead back to it, so the window follows changes until the space has no record and it
 * closes.
 */
import {
  ChatChannel,
  ChatSupportKey,
  ChatSupportType,
  HomeParkAdornEffectEnum as Effect,
} from "../../../../config/openEnums.ts";
import { StringUtil } from "../../../../framework/text/StringUtil.ts";
import { AvatarFrameController } from "../../../../game/common/looks/AvatarFrame.ts";
import {
  Button,
  DateHelper,
  FunctionManager,
  FunctionOpenEnum,
  GameEvent,
  globalParam,
  Label,
  models,
  Node,
  ProxyTips,
  proxyOf,
  say,
  TipsManager,
  UIController,
  vemo,
  viewOf,
} from "../../../../game/kit.ts";
import type { HomeParkSpaceDto } from "../../../../net/messages/index.ts";
import { ProxyChat } from "../../../chat/ChatWindow.ts";
import { offerTip } from "../../shared/buff.ts";
import { ProxyHomePark } from "../HomeParkWindow.ts";
import { MINUTE_MS } from "../parkRules.ts";
import { healthFields, income, protectionFields, showHealth, showParkedTime, showProtection } from "./parkedMount.ts";

const format = DateHelper.secondsFormatHoursOrMinutes;

export class HomeParkOtherRewardView extends viewOf("HomeParkOtherRewardView", {
  ...healthFields,
  ...protectionFields,
  maskBg: Button,
  rewardNameLabel: Label,
  coinSpeedLabel: Label,
  coinAccumLabel: Label,
  debuffBtn: Button,
  debuffTimeLabel: Label,
  debuffTipsBg: Button,
  avatarFrame: Node,
  nameLabel: Label,
  powerLabel: Label,
  familyLabel: Label,
  timeLabel: Label,
  helpBtn: Button,
  goBtn: Button,
  battleBtn: Button,
  failTimeBg: Node,
  failTimeLabel: Label,
}) {}

/** Somebody else's mount on the viewed car park: what it has earned, who defends it, and the way to rob it. */
export class HomeParkOtherRewardController extends UIController<HomeParkOtherRewardView> {
  private readonly model = models.HomeParkModel;
  /**
   * The record last taken from the model. It starts as an empty object so that handlers can read
   * fields before `initData` without a check for undefined.
   */
  private space: HomeParkSpaceDto = {};

  /**
   * The value 0 means that no space has been set. The event handlers test it, since a `fill` at
   * that point could find no record and close the window.
   */
  private get spaceId(): number {
    return this.space.id ?? 0;
  }

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    const { view } = this;
    this.tap("maskBg", "Close");
    this.tap("helpBtn", "onHelpBtnHandler");
    this.tap("battleBtn", "onBattleBtnHandler");
    this.tap("goBtn", "onGoBtnHandler");
    offerTip(this, view.debuffBtn, view.debuffTipsBg.node);
    offerTip(this, view.protectBuffBtn, view.expTipsBg.node);
    // It stays open through the fight, which changes all that it shows.
    for (const event of [GameEvent.HomeParkInfoReqBack, GameEvent.HomeParkUpdateSelfParked])
      this.hear(event, () => this.spaceId && this.fill());
  }

  /**
   * The go and help buttons exclude each other, depending on where the window was opened from.
   * From the given record, `fill` needs just the id, because it replaces the record with the
   * model's.
   */
  initData(space: HomeParkSpaceDto, isFromChat = false): void {
    this.space = space;
    this.view.goBtn.node.active = isFromChat;
    this.view.helpBtn.node.active = !isFromChat;
    this.fill();
  }

  /**
   * The new record must be stored before `showDebuff` and `showPenalty`, which read `this.space`.
   * The name belongs to the parked player, whereas power, family and frame belong to the defender,
   * who may be someone else.
   */
  private fill(): void {
    const { view } = this;
    const space = this.model.getInfoByParkid(this.spaceId);
    if (!space) return this.Close();
    this.space = space;
    const { mountId = 0, parkPlayer, defencePlayer } = space;
    view.nameLabel.string = parkPlayer?.userName ?? "";
    view.rewardNameLabel.string = say("%s的停车收益", view.nameLabel.string);
    view.powerLabel.string = StringUtil.numberToThousand(Number(defencePlayer?.fightPower ?? 0n));
    view.familyLabel.string = space.defenceFamilyName || say("暂未加入家族");
    this.nested("avatarFrame", AvatarFrameController).onAvatarFrame(defencePlayer?.avatarFrameId);
    showHealth(view, space);
    // What depends on the parked minutes is set inside the callback. Without minutes `income`
    // gives the rate; with them, the amount accumulated.
    showParkedTime(this, space.parkBeginTime ?? 0n, (minutes) => {
      showProtection(view, minutes, space.robProtectMin);
      view.coinSpeedLabel.string = say("%s/m", income(mountId, Effect.PARK_COIN));
      view.coinAccumLabel.string = `${income(mountId, Effect.PARK_COIN, minutes)}`;
    });
    this.showDebuff();
    this.showPenalty();
  }

  /** The time until the defender loses the next layer. */
  private showDebuff(): void {
    // `next` is `false` without layers, which hides the button and leaves no end time to count to.
    // Otherwise it is the last recovery plus the interval in minutes: an interval of 30 puts it
    // 1,800,000 ms later.
    const { debuffLayer = 0, lastDebuffRecoverTime = 0n } = this.space;
    const next = debuffLayer > 0 && Number(lastDebuffRecoverTime) + globalParam().homeParkDefenceRecover * MINUTE_MS;
    this.view.debuffBtn.node.active = next !== false;
    this.showCountdown("debuffTimeLabel", next, {
      format,
      // The reload has to come before `fill`, which then starts a new countdown if a layer
      // remains.
      onEnd: () => this.model.reloadViewed(this.ifOpen(() => this.fill())),
    });
  }

  /** The wait after the player's last rob. */
  private showPenalty(): void {
    // The button is also barred when the space's `playerId` is the player's own, but the timer
    // shows just for a wait. A missing start time counts as 0.
    const end = Number(this.model.homeParkInfo?.debuffBeginTime ?? 0n) + globalParam().homeParkRobPunish * MINUTE_MS;
    const waits = end > DateHelper.getTime();
    const barred = waits || this.space.playerId === models.LoginModel.id;
    this.view.failTimeBg.active = waits;
    this.setGray("battleBtn", barred, { deaf: true });
    // The first call updates the button from local data straight away; the request then refreshes
    // the model, and `fill` redraws from the result.
    const onEnd = (): void => {
      this.showPenalty();
      this.model.homeParkInfoReq(this.ifOpen(() => this.fill()));
    };
    this.showCountdown("failTimeLabel", waits && end, { format, onEnd });
  }

  /**
   * The link carries the space together with the player id and public id of its car park, all as
   * strings. A refusal leaves the window open.
   */
  onHelpBtnHandler(): void {
    if (!this.model.checkIsCanShowHelpOrRob(this.spaceId)) return TipsManager.toast(say("对方已缴纳管理费,无法摇人"));
    const { playerId, publicId } = this.model.getBattlePlayerIdAndPublicId();
    const params = new Map([
      [ChatSupportKey.PARK_SPACE, `${this.spaceId}`],
      [ChatSupportKey.PARK_PLAYER, `${playerId}`],
      [ChatSupportKey.PARK_PUBLIC, `${publicId}`],
    ]);
    models.ChatModel.SendSupportLink(ChatChannel.WORLD, ChatSupportType.HOME_PARK, params);
    this.Close();
  }

  /**
   * Protection is judged by whether its button is showing, so this relies on `fill` having run.
   * The request includes the `hp` of the stored record. Any debuff layer on the player asks for
   * confirmation first; zero or a missing value starts the fight directly.
   */
  onBattleBtnHandler(): void {
    const { model, spaceId } = this;
    const { robedIds = [], hp = 0n } = this.space;
    if (!model.checkIsCanShowHelpOrRob(spaceId)) return TipsManager.toast(say("对方已缴纳管理费,无法掠夺"));
    if (this.view.protectBuffBtn.node.active) return TipsManager.toast(say("停车保护中"));
    if (robedIds.includes(models.LoginModel.id)) return TipsManager.toast(say("不可重复抢夺相同目标！"));
    const { playerId: parkPlayerId, publicId } = model.getBattlePlayerIdAndPublicId();
    const rob = (): void => model.homeParkBattleBeginReq({ parkPlayerId, publicId, spaceId, hp });
    if (model.homeParkInfo?.debuffLayer)
      ProxyTips.Ask(say("连续掠夺战斗，掠夺时生命、攻击、防御会衰减，是否确认掠夺"), rob);
    else rob();
  }

  /**
   * The function check comes before closing, so a refusal keeps this window. If the park window is
   * not open, it is opened and `JumpToHome` is dispatched from its callback; if it is already
   * open, closing the chat and jumping is enough.
   */
  onGoBtnHandler(): void {
    if (!FunctionManager.instance.checkFunctionOpen(FunctionOpenEnum.HOME_PARK, true)) return;
    const { model } = this;
    this.Close();
    if (!ProxyHomePark.IsOpened()) return ProxyHomePark.Open(() => vemo.message.dispatchEvent(GameEvent.JumpToHome));
    ProxyChat.Close();
    model.jumpToViewed();
  }
}

export class ProxyHomeParkOtherReward extends proxyOf({
  view: HomeParkOtherRewardView,
  controller: HomeParkOtherRewardController,
  prefab: "uiprefab/HomeParkOtherRewardView",
  close: "destroyRelease",
}) {}
