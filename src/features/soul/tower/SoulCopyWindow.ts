/*
 * Shows the tower around the next floor and starts its fights. The next floor is derived from
 * SoulModel at each reading, so the window keeps no progress of its own and redraws from the model
 * when a fight has finished. A challenge first has to get past the end of the tower, then a
 * missing key and its confirmation; the battle begins from the answer to the request.
 */
import { BBattleMgr } from "../../../battle/world/BBattleMgr.ts";
import { CopyTypeEnum } from "../../../config/openEnums.ts";
import { isSkippedToday, skipToday } from "../../../framework/dialogs/notAgainToday.ts";
import { ProxyTips2 } from "../../../framework/dialogs/Tips2.ts";
import { ProxySpeedUpTip } from "../../../game/common/offers/SpeedUpTipWindow.ts";
import {
  Button,
  DataCache,
  GameEvent,
  GeneralItemId as Id,
  Label,
  models,
  Node,
  NumberHelper,
  PlayerHelper,
  PropItem2Controller,
  proxyOf,
  RedDef,
  Sprite,
  say,
  showCurrencies,
  showPrice,
  TipsManager,
  texts,
  UIController,
  VirtualList,
  viewOf,
} from "../../../game/kit.ts";
import { getTowerList, TOP_OF_THE_TOWER, tierState } from "./floors.ts";
import { SoulCopyItemController, SoulCopyTierItemController } from "./SoulCopyItem.ts";
import { ProxySoulRank } from "./SoulRankWindow.ts";
import "../../copy/CopyEnterHelper.ts";

const RULES = 900001455;
const NO_DIAMONDS = 900010029;
const CONFIRMATION_KEY = "SoulCopyKeyBuy";

export class SoulCopy extends viewOf("SoulCopy", {
  closeBtn: Button,
  tipBtn: Button,
  rankBtn: Button,
  rewardBtn: Button,
  rewardBtn_redDot: Node,
  currencyLayout: Node,
  recoverTimeLabel: Label,
  copyListView: VirtualList,
  soulTierListView: VirtualList,
  fightingLabel: Label,
  rewardsListView: VirtualList,
  challengeBtn: Button,
  currencyIcon: Sprite,
  currencyLabel: Label,
}) {}

/** The front of the tower. It stays open under a fight, and shows the next floor when that is over. */
export class SoulCopyController extends UIController<SoulCopy> {
  private readonly model = models.SoulModel;
  private readonly challengeNeedItem = DataCache.tables.TbCopyType.get(CopyTypeEnum.SOULTOWER)?.item;

  /**
   * A towerId of 7 makes 8 the next floor. Before any info has come, this gives floor 1.
   */
  private get nextFloor(): number {
    return (this.model.soulInfo?.towerId ?? 0) + 1;
  }

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("closeBtn", "Close");
    this.tap("tipBtn", () => ProxyTips2.OpenRules(RULES));
    // The board is requested first and the rank window opened from the answer, because that window
    // draws what RankModel holds.
    this.tap("rankBtn", () => models.RankModel.onSoulTowerReq(this.ifOpen(() => ProxySoulRank.Open())));
    this.tap("rewardBtn", () => this.model.onSoulDailyRewardReq(this.ifOpen(() => this.showDailyReward())));
    this.tap("challengeBtn", "onChallengeBtnHandler");
    this.hear(GameEvent.SoulChallengeFinish, this.onInitView);
    this.hear(GameEvent.SoulInfoUpdate, this.showDailyReward);
    this.redMark("rewardBtn_redDot", RedDef.Red_Soul_Copy_Daily_Reward);
    showCurrencies(this, "currencyLayout", [Id.DIAMOND, Id.SOUL_KEY]);
    showPrice(this, "currencyLabel", this.challengeNeedItem, { icon: "currencyIcon" });
    this.hear(GameEvent.BackpackItemRecoverUpdate, this.onSoulKeyTime);
    this.hear(GameEvent.BackpackDataUpdate, this.onSoulKeyTime);
    // The events above report changes, so the first drawing has to be done here.
    this.onSoulKeyTime();
    this.onInitView();
  }

  onChallengeBtnHandler(): void {
    if (!DataCache.tables.TbSoulTower.get(this.nextFloor)) return TipsManager.toastText(TOP_OF_THE_TOWER);
    // With a key in hand the fight is requested at once; what follows is for a player without one.
    if (PlayerHelper.checkEnough(Id.SOUL_KEY, 1)) return this.challenge();
    const key = DataCache.tables.TbGeneralItem.get(Id.SOUL_KEY);
    const price = key?.price?.buy;
    // Whether the diamonds reach is for the server to say.
    if (!price || !PlayerHelper.checkEnough(price.itemId, 1)) return TipsManager.toastText(NO_DIAMONDS);
    if (isSkippedToday(CONFIRMATION_KEY)) return this.challenge();
    const purchase = say("购买%s个%s", this.challengeNeedItem?.itemCount ?? 1, texts.get(key.nameId));
    // The challenge waits in the callback, so a question left unanswered sends nothing. A wish not
    // to be asked again is noted first, and later challenges on that day skip the question.
    ProxySpeedUpTip.Open((question) =>
      question.onData(Number(price.itemCount), purchase, (noPrompt) => {
        if (noPrompt) skipToday(CONFIRMATION_KEY);
        this.challenge();
      }),
    );
  }

  /** The key is spent with the answer, so the fight begins even when the window has gone by then. */
  private challenge(): void {
    // Read once, as the getter would name a later floor if the progress moved before the answer
    // came.
    const floor = this.nextFloor;
    this.model.onSoulChallengeReq(floor, () => BBattleMgr.instance.CopyEnterHelper?.ToSoulTower(floor));
  }

  private onInitView(): void {
    const { nextFloor } = this;
    const row = DataCache.tables.TbSoulTower.get(nextFloor);
    // Past the last floor there is no row: a text replaces the score, the reward list is empty and
    // the floor list is filled with the cap.
    this.view.fightingLabel.string = row ? NumberHelper.getNumFormat(row.scoreShow) : texts.get(TOP_OF_THE_TOWER);
    this.fillList("rewardsListView", row?.firstReward ?? [], PropItem2Controller, (cell, reward) =>
      cell.onSetData(reward, undefined, true),
    );
    this.fillList("copyListView", getTowerList(nextFloor), SoulCopyItemController, (cell, floor) =>
      cell.onInitView(floor, nextFloor),
    );
    const tier = this.model.soulRewardTower;
    // The marks count down: with a tier of 10, index 0 is mark 10 and index 9 is mark 1.
    this.fillList("soulTierListView", tier, SoulCopyTierItemController, (cell, index) =>
      cell.onInitView(tier - index, tierState(tier - index, nextFloor, tier)),
    );
    this.showDailyReward();
  }

  private onSoulKeyTime(): void {
    // Emptied first, so that no old time is left standing if no countdown starts.
    this.view.recoverTimeLabel.string = "";
    this.showCountdown("recoverTimeLabel", this.model.nextKeyTime, { endText: "" });
  }

  private showDailyReward(): void {
    this.view.rewardBtn.node.active = this.model.hasDailyReward;
  }
}

export class ProxySoulCopy extends proxyOf({
  view: SoulCopy,
  controller: SoulCopyController,
  prefab: "uiprefab/SoulCopy",
}) {}
