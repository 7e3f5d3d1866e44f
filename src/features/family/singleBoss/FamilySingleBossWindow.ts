/*
 * Runs the lobby from which the player challenges the single boss, alone or with one assistant.
 * Showing it drops an earlier assistant and draws all parts; after that the parts redraw on their
 * own game events, mostly from the model's familyBossData. The assistant window stores its choice
 * there as assistId, and its event brings the choice back here. A challenge goes from the tap
 * through a question or the assistant's battle data to the server, and the battle is entered only
 * once it is granted.
 */
import { putModel } from "../../../battle/view/putModel.ts";
import { BBattleMgr } from "../../../battle/world/BBattleMgr.ts";
import { skipToday } from "../../../framework/dialogs/notAgainToday.ts";
import { ProxyTips2 } from "../../../framework/dialogs/Tips2.ts";
import { StringUtil } from "../../../framework/text/StringUtil.ts";
import { AvatarFrameController } from "../../../game/common/looks/AvatarFrame.ts";
import { SELECTSUBTYPE } from "../../../game/common/ranks/rankKinds.ts";
import { placeText, valueText } from "../../../game/common/ranks/rankRows.ts";
import {
  Button,
  DataCache,
  DateHelper,
  GameEvent,
  Label,
  models,
  Node,
  ProxyTips,
  proxyOf,
  RedDef,
  RedDotManager,
  Sprite,
  say,
  TipsManager,
  texts,
  UIController,
  viewOf,
} from "../../../game/kit.ts";
import type { BattlePlayerResult } from "../../../net/messages/battle.ts";
import { ProxyFamilySingleBossRank } from "../bosses/BossRankWindow.ts";
import { ProxyFamilySingleBossAssist } from "./FamilySingleBossAssistWindow.ts";
import { ProxyFamilySingleBossBox } from "./FamilySingleBossBoxWindow.ts";

const Text = { rules: 900002402, place: 900002410, recovery: 900002412, noChallenge: 900002431, alone: 900002434 };
const ALONE_KEY = "FamilySingleBossController_ProxyTips";

/**
 * The model's CheckRed puts the count into this red dot, already 0 on the day of joining or while
 * the feature is closed. Label, dot and challenge button all read it here, so they agree.
 */
const challengesLeft = (): number => RedDotManager.instance.GetRedDotNum(RedDef.Red_Family_SingleBoss_ChallengeCount);

export class FamilySingleBossView extends viewOf("FamilySingleBossView", {
  BlockBg: Button,
  closeBtn: Button,
  tipsBtn: Button,
  bossSprite: Sprite,
  Rank: Label,
  avatarFrame: Node,
  hurtValueLabel: Label,
  PlayerNameLabel: Label,
  LevelLabel: Label,
  boxBtn: Button,
  box_redDot: Node,
  rankBtn: Button,
  challengeButton: Button,
  challenge_redDot: Node,
  challengeRedLabel: Label,
  recoverLabel: Label,
  addBtn: Button,
  parterNode: Node,
  parterFrame: Node,
  fightingLabel: Label,
}) {}

export class FamilySingleBossController extends UIController<FamilySingleBossView> {
  private readonly model = models.FamilySingleBossModel;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("BlockBg", "Close");
    this.tap("closeBtn", "Close");
    this.tap("tipsBtn", () => ProxyTips2.OpenRules(Text.rules));
    this.tap("boxBtn", () => ProxyFamilySingleBossBox.Open());
    // The board opens from the callback, when the model has already stored the ranking that was
    // asked for.
    this.tap("rankBtn", () =>
      this.model.C2SFamilySingleBossRankList(this.ifOpen(() => ProxyFamilySingleBossRank.Open())),
    );
    this.tap("addBtn", () => this.pickAssistant());
    this.tap("challengeButton", () => this.challenge());
    this.redMark("box_redDot", RedDef.Red_Family_SingleBoss_Box);
    this.hear(GameEvent.OnRedDotNumUpdate, this.showChallenges);
    this.hear(GameEvent.FamilySingelBossAssistUpdate, this.showAssistant);
    this.hear(GameEvent.FamilySingelBossChallengeFinish, this.draw);
    this.hear(GameEvent.FamilySingelBossRecoverUpdate, this.showRecovery);
  }

  override OnStartShow(): void {
    super.OnStartShow();
    // An assistant counts for one visit only. This comes before draw, which would otherwise show
    // the earlier choice.
    this.model.familyBossData.assistId = undefined;
    this.draw();
    this.showChallenges();
  }

  private draw(): void {
    // Without this table entry nothing is drawn, neither the assistant nor the recovery time.
    const boss = DataCache.tables.TbFamilySingleBoss.get(1);
    if (!boss) return;
    const { view } = this;
    const { myRank = {} } = this.model.familyBossData;
    const { rank = 0 } = myRank;
    putModel(this, view.bossSprite, boss.modelId);
    // Places count from 1, so a rank of 0 or none at all gets the text for having no place.
    view.Rank.string = rank > 0 ? texts.fill(Text.place, rank) : placeText();
    view.PlayerNameLabel.string = models.LoginModel.userName;
    view.LevelLabel.string = say("LV.%s", models.LoginModel.playerLevel);
    view.hurtValueLabel.string = valueText(myRank, SELECTSUBTYPE.FAMILY_SINGLE_BOSS);
    this.nested("avatarFrame", AvatarFrameController);
    this.showAssistant();
    this.showRecovery();
  }

  private showAssistant(): void {
    const { view } = this;
    const { assistId } = this.model.familyBossData;
    view.parterNode.active = assistId !== undefined;
    // The add button and the assistant's frame exclude each other; a tap on the frame also opens
    // the choice again.
    view.addBtn.node.active = assistId === undefined;
    const member = assistId && models.FamilyModel.familyData.myFamilyMemberDic.get(assistId);
    if (!member) return;
    this.nested("parterFrame", AvatarFrameController).onInitView(undefined, member.avatarFrameId, () =>
      this.pickAssistant(),
    );
    view.fightingLabel.string = StringUtil.numberToThousand(Number(member.fightPower ?? 0));
  }

  private showRecovery(): void {
    const { recoverLabel } = this.view;
    const left = this.model.familyBossData.recoverEnd - DateHelper.getTime();
    // Times are in milliseconds and whole seconds are shown: 61500 left reads as 61 seconds. At
    // 1000 or less the label disappears, so the last figure is 1 and never 0. The model's event,
    // sent every second during recovery, keeps it running.
    recoverLabel.node.active = left > 1000;
    if (left > 1000)
      recoverLabel.string = texts.fill(
        Text.recovery,
        DateHelper.secondsFormatDayHourMinuteNumber(Math.floor(left / 1000)),
      );
  }

  private showChallenges(): void {
    this.view.challenge_redDot.active = challengesLeft() > 0;
    this.view.challengeRedLabel.string = String(challengesLeft());
  }

  private pickAssistant(): void {
    // The member list is fetched first, because the assistant window sorts its candidates once,
    // from the assist counts and fight power known at that moment.
    models.FamilyModel.C2SFamilyMyMemberList(this.ifOpen(() => ProxyFamilySingleBossAssist.Open()));
  }

  private challenge(): void {
    const { assistId } = this.model.familyBossData;
    // The count is checked first, so a player without challenges is neither asked about going
    // alone nor causes a request. With an assistant, his battle data must arrive before the
    // challenge is sent, because the battle is entered with it.
    if (challengesLeft() <= 0) TipsManager.toastText(Text.noChallenge);
    else if (!assistId) this.askToGoAlone(this.ifOpen(() => this.fight([])));
    else
      models.ArenaModel.battlePlayerByIdReq(
        assistId,
        this.ifOpen((assistant) => this.fight([assistId], assistant)),
      );
  }

  private askToGoAlone(go: () => void): void {
    ProxyTips.Open(
      (dialog) => {
        // With no dialog to fill there is no question to put, and the challenge goes ahead at
        // once.
        if (!dialog) return go();
        const sureCallBack = (): void => {
          // The tick is stored only on confirming; who cancels is asked again next time.
          if (dialog.view.noPrompt.isChecked) skipToday(ALONE_KEY);
          go();
        };
        dialog.onSetData({ contentText: texts.get(Text.alone), sureCallBack, cancelCallBack: () => {} });
      },
      undefined,
      undefined,
      ALONE_KEY,
    );
  }

  /** A granted challenge is fought, also when the lobby has been closed meanwhile: the assistant is busy until its end. */
  private fight(assistIds: bigint[], assistant?: BattlePlayerResult): void {
    this.model.C2SFamilySingleBossChallenge(assistIds, () => {
      // Set before the battle is entered. For a fight alone this is undefined, which also clears
      // the assistant of an earlier fight.
      models.CopyModel.AssisData = assistant;
      BBattleMgr.instance.CopyEnterHelper?.ToFamilySingleBoss(assistant);
      ProxyFamilySingleBoss.Close();
    });
  }
}

export class ProxyFamilySingleBoss extends proxyOf({
  view: FamilySingleBossView,
  controller: FamilySingleBossController,
  prefab: "uiprefab/FamilySingleBoss/FamilySingleBossView",
}) {}
