/*
 * Lets the player register for the multi boss, shows the phase of the round and takes him into the
 * lobby or the fight. UpdateButton draws the whole state from familyBossData and runs at opening,
 * on the model's events and after the window's own steps. Entering goes through a five-second
 * countdown, held in entryTime and a named timer, and then through the model's enter request. A
 * second timer counts down the gathering and hands back to UpdateButton when it runs out.
 */
import { putModel } from "../../../battle/view/putModel.ts";
import { BBattleMgr } from "../../../battle/world/BBattleMgr.ts";
import { FamilyMultiBossState } from "../../../battle/world/mapKinds.ts";
import { CopyTagEnum } from "../../../config/openEnums.ts";
import { ProxyTips2 } from "../../../framework/dialogs/Tips2.ts";
import {
  Button,
  DataCache,
  DateHelper,
  GameEvent,
  Label,
  models,
  Node,
  proxyOf,
  RedDef,
  Sprite,
  TipsManager,
  texts,
  UIController,
  viewOf,
} from "../../../game/kit.ts";
import { ProxyFamilyMultiBossRank } from "../bosses/BossRankWindow.ts";
import { dateText } from "../bosses/bossTexts.ts";
import { isBetweenRounds, FamilyMultiBossStatus as Status } from "./FamilyMultiBossData.ts";
import { ProxyFamilyMultiBossReward } from "./FamilyMultiBossRewardWindow.ts";

const Text = {
  registerUntil: 900005633,
  notEarned: 900005634,
  earned: 900005635,
  rules: 900005636,
  registeredAlready: 900005646,
  enter: 900005647,
  entering: 900005648,
  fighting: 900005649,
  fought: 900005650,
  registered: 900005651,
  toGo: 900005652,
  hasLost: 900005653,
  hasFought: 900005663,
};
const ENTRY_MS = 5000;
const ENTRY_TIMER = "FamilyMultiBossController_Enter";
const GATHERING_TIMER = "FamilyMultiBossController_Batting";

export class FamilyMultiBossView extends viewOf("FamilyMultiBossView", {
  BlockBg: Button,
  closeBtn: Button,
  tipsBtn: Button,
  bossSprite: Sprite,
  rankBtn: Button,
  boxBtn: Button,
  registerButton: Button,
  registerRedNode: Node,
  registeredButton: Button,
  registeredRedNode: Node,
  enterButton: Button,
  enterLabel: Label,
  enterRedNode: Node,
  difficultLabel: Label,
  peopleLabel: Label,
  timeLabel: Label,
  iconSprite: Sprite,
  countLabel: Label,
}) {}

export class FamilyMultiBossController extends UIController<FamilyMultiBossView> {
  private readonly model = models.FamilyMultiBossModel;
  /** The server time at which the entry's countdown ends. */
  private entryTime: number | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("BlockBg", "Close");
    this.tap("closeBtn", "Close");
    this.tap("tipsBtn", () => ProxyTips2.OpenRules(Text.rules));
    this.tap("boxBtn", () => ProxyFamilyMultiBossReward.Open());
    this.tap("rankBtn", () => this.model.C2SFamilyMultiBossRank(this.ifOpen(() => ProxyFamilyMultiBossRank.Open())));
    this.tap("registerButton", () => this.register());
    this.tap("registeredButton", () => TipsManager.toastText(Text.registeredAlready));
    this.tap("enterButton", "onEnterButtonHandler");
    // One dot serves all three buttons, of which UpdateButton shows at most one at a time.
    for (const dot of ["registerRedNode", "registeredRedNode", "enterRedNode"] as const)
      this.redMark(dot, RedDef.Red_Family_MultiBoss_Register);
    this.hear(GameEvent.FamilyMultiBossActivityOpenChanged, this.UpdateButton);
    this.hear(GameEvent.FamilyMultiBossInfoUpdate, this.UpdateButton);
  }

  override OnStartShow(): void {
    super.OnStartShow();
    // The boss's figure comes from row 1 whatever the level; the reward in UpdateButton is read
    // from the level's own row.
    const boss = DataCache.tables.TbFamilyMultiBoss.get(1);
    if (!boss) return;
    putModel(this, this.view.bossSprite, boss.modelId);
    this.UpdateButton();
  }

  /** At a tap, and after each second of its countdown. */
  onEnterButtonHandler(): void {
    const data = this.model.familyBossData;
    // Registers first and then comes back here. That can't go round in circles, because register()
    // calls back only once the player is on the list.
    if (!data.IsBossRegister()) return this.register(() => this.onEnterButtonHandler());
    const status = data.GetBossTimeStatus();
    if (status === Status.BATTING_FAIL) return TipsManager.toastText(Text.hasLost);
    if (status === Status.BATTING_WAIT) return TipsManager.toastText(Text.hasFought);
    const now = DateHelper.getTime();
    // Set by the first tap only, so further taps and the timer's own calls count towards the same
    // end.
    this.entryTime ??= now + ENTRY_MS;
    // With 3.4 seconds left the label says 4 and the timer waits 0.4; with exactly 3 left the
    // remainder is 0, and it waits a full second.
    const left = (this.entryTime - now) / 1000;
    if (left > 0) {
      this.view.enterLabel.string = texts.fill(Text.entering, Math.ceil(left));
      // Until the number changes: whole seconds would drift, and skip or repeat one.
      const rest = left % 1 || 1;
      return this.SetCd(ENTRY_TIMER, rest, undefined, () => this.onEnterButtonHandler(), rest);
    }
    // Must come before UpdateButton, which leaves the enter label alone as long as entryTime is
    // set.
    this.endCountdown();
    this.UpdateButton();
    // The status was read afresh in this call, so a gathering that ends during the countdown leads
    // straight into the fight.
    this.enter(status === Status.BATTING);
  }

  /**
   * Clears both halves of the countdown: the timer, so that no call follows, and the time, so that
   * the next tap starts a new five seconds.
   */
  private endCountdown(): void {
    this.entryTime = undefined;
    this.ClearTimer(ENTRY_TIMER);
  }

  private enter(isFighting: boolean): void {
    this.model.C2SFamilyMultiBossEnter(
      this.ifOpen(() => {
        // Runs after the server's answer, when the model already knows who is in the lobby.
        const door = BBattleMgr.instance.CopyEnterHelper;
        if (isFighting) door?.ToFamilyMB(FamilyMultiBossState.Battle, CopyTagEnum.FAMILY_MUlTI_BOSS_BATTLE);
        else door?.ToFamilyMB(FamilyMultiBossState.Ready, CopyTagEnum.FAMILY_MUlTI_BOSS_READY);
        this.Close();
      }),
    );
  }

  private register(onRegistered?: () => void): void {
    // Without an info there is no list to enter the player in, and the registration would be lost
    // on this side.
    if (!this.model.familyBossData.infoResult) return;
    this.model.C2SFamilyMultiBossRegister(
      this.ifOpen(() => {
        this.UpdateButton();
        // The callback also comes when the server has recorded nothing; then neither the message
        // nor the next step may follow.
        if (!this.model.familyBossData.IsBossRegister()) return;
        TipsManager.toastText(Text.registered);
        onRegistered?.();
      }),
    );
  }

  private UpdateButton(): void {
    const { view } = this;
    const data = this.model.familyBossData;
    const { infoResult: info, level } = data;
    // Undefined while no info has arrived or the activity is unknown, which hides all three
    // buttons.
    const status = info && data.GetBossTimeStatus();
    const [, end] = data.GetBossTime();
    const registers = isBetweenRounds(status);
    const hasFought = status === Status.BATTING_WAIT || status === Status.BATTING_FAIL;
    view.registerButton.node.active = registers && !data.IsBossRegister();
    view.registeredButton.node.active = registers && data.IsBossRegister();
    view.enterButton.node.active = status !== undefined && !registers;
    // Stopped on each redraw, so that a countdown from the gathering can't write over the text of
    // a later phase. UpdateBattingTime starts it again if needed.
    this.ClearTimer(GATHERING_TIMER);
    // After the round, the countdown would register the player for the next one.
    if (registers) this.endCountdown();
    if (!info) return;

    // News come during the countdown, too.
    if (this.entryTime === undefined) view.enterLabel.string = texts.get(hasFought ? Text.fought : Text.enter);
    // The end time is that of the present phase: the close of registration here, the end of the
    // gathering in the next case. A fight shows no time.
    if (registers) view.timeLabel.string = texts.get(Text.registerUntil) + dateText(end);
    else if (status === Status.WAIT_BATTLE) this.UpdateBattingTime(end);
    else if (status !== undefined) view.timeLabel.string = texts.get(Text.fighting);
    view.difficultLabel.string = String(level);
    view.peopleLabel.string = String(info.registerPlayer?.length ?? 0);

    // Only the first base reward is shown. If the level's row or the item is missing, icon and
    // count stay as they are.
    const reward = DataCache.tables.TbFamilyMultiBoss.get(level)?.baseReward[0];
    const item = reward && DataCache.tables.TbGeneralItem.get(reward.itemId);
    if (!item) return;
    this.setPicture("iconSprite", item.icon);
    view.countLabel.string = `${reward.itemCount} ${texts.get(info.baseReward ? Text.earned : Text.notEarned)}`;
  }

  /**
   * Writes the time left at once and then at each tick of the timer.
   */
  private UpdateBattingTime(end: number): void {
    const showTimeLeft = (): boolean => {
      // Rounded down: 61,500 ms show as 61 seconds, and less than 1,000 ms count as over.
      const seconds = Math.floor((end - DateHelper.getTime()) / 1000);
      if (seconds > 0) this.view.timeLabel.string = DateHelper.secondsFormatMinutes(seconds) + texts.get(Text.toGo);
      return seconds > 0;
    };
    // At zero UpdateButton stops this timer and reads the phase again. If the phase is still the
    // gathering, the first check fails and no new timer starts, so the two don't keep calling each
    // other.
    if (showTimeLeft()) this.SetTimer(GATHERING_TIMER, () => showTimeLeft() || this.UpdateButton());
  }
}

export class ProxyFamilyMultiBoss extends proxyOf({
  view: FamilyMultiBossView,
  controller: FamilyMultiBossController,
  prefab: "uiprefab/FamilyMultiBoss/FamilyMultiBossView",
}) {}
