/*
 * Shows the world boss window and starts the fight from it. On showing, the stage markers are laid
 * out first, which also fixes the damage that counts as a full bar. UpdateView then draws the
 * leader, the state's skill, the player's own row, the bar and the challenge button from the
 * shared model, and it runs again on each status event. The challenge checks opening and tries
 * afresh, asks the server to begin, and enters the battle only in the answer. Tapping a stage
 * marker opens the gift window for that stage.
 */
import { PassiveSkillItemController } from "../../../battle/view/panels/PassiveSkillItem.ts";
import { BBattleMgr } from "../../../battle/world/BBattleMgr.ts";
import { ProxyTips2 } from "../../../framework/dialogs/Tips2.ts";
import { EvalMathHelper } from "../../../framework/text/EvalMathHelper.ts";
import { AvatarFrameController } from "../../../game/common/looks/AvatarFrame.ts";
import { openPlayerCard } from "../../../game/common/openPlayerCard.ts";
import {
  Button,
  DataCache,
  DateHelper,
  GameEvent,
  Label,
  models,
  Node,
  NumberHelper,
  ProgressBar,
  PropItem2Controller,
  ProxyTips,
  proxyOf,
  say,
  TipsManager,
  texts,
  UIController,
  VirtualList,
  viewOf,
} from "../../../game/kit.ts";
import type { CopyMultiBossDto } from "../../../net/messages/copies.ts";
import { worldBossType } from "./CopyMultiBossData.ts";
import { ProxyCopyMultiBossGift } from "./CopyMultiBossGiftWindow.ts";
import { damageText, ProxyCopyMultiBossRank } from "./CopyMultiBossRankWindow.ts";
import { rankText } from "./CopyMultiBossRewardWindow.ts";
import { leaderFields, showLeader } from "./showLeader.ts";

const Text = { rules: 900005609, stages: 900005612, asleep: 900005615, noTries: 900005617 };
const STATE_DETAILS_OFFSET = { x: -100, y: 20 };

/**
 * With a limit of 3 and a battleCount of 1 this gives 2. A missing battleCount means that no try
 * is used, and without a world boss type the limit counts as 0.
 */
const triesLeft = ({ battleCount = 0 }: CopyMultiBossDto): number => (worldBossType()?.recoverLimit ?? 0) - battleCount;

/** The text that says why there can be no fight now. */
function obstacleOf(info: CopyMultiBossDto): number | undefined {
  // Being closed comes before a lack of tries, so a closed boss shows its own text even to a
  // player who has none left. No text at all means that the fight may begin.
  if (info.activityStatus !== "OPEN") return Text.asleep;
  return triesLeft(info) > 0 ? undefined : Text.noTries;
}

export class StageMarker extends viewOf("copyMultiBoss/StageMarker", { damageLabel: Label }) {}

class StageMarkerController extends UIController<StageMarker> {
  static override readonly View = StageMarker;

  stageId = 0;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap(this.node, () => ProxyCopyMultiBossGift.Open((gift) => gift.UpdateView(this.stageId)));
  }
}

export class CopyMultiBossView extends viewOf("CopyMultiBossView", {
  ...leaderFields,
  SpineNodeBtn: Button,
  skillNode: Node,
  Rank: Label,
  PlayerNameLabel: Label,
  LevelLabel: Label,
  hurtValueLabel: Label,
  avatarFrame: Node,
  progressBar: ProgressBar,
  giftContentNode: Node,
  firstRewardListView: VirtualList,
  challengeButton: Button,
  challenge_redDot: Node,
  challengeRedLabel: Label,
  closeBtn: Button,
  tipsBtn: Button,
  boxBtn: Button,
  rankBtn: Button,
}) {}

/** The world boss's door: who leads, how the player stands, and the challenge. All rewards come by mail. */
export class CopyMultiBossController extends UIController<CopyMultiBossView> {
  /** The damage of the last stage, which fills the bar. */
  private fullDamage = 0;

  private get data() {
    return models.CopyMultiBossModel.bossData;
  }

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.hear(GameEvent.CopyMultiBossStatusChange, this.UpdateView);
    this.tap("challengeButton", "onChallengeButtonHandler");
    this.tap("closeBtn", "Close");
    this.tap("rankBtn", () => ProxyCopyMultiBossRank.Open());
    this.tap("SpineNodeBtn", () => openPlayerCard(this.data.bossInfoDto?.topPlayer?.briefPlayer));
    this.tap("boxBtn", () => ProxyTips2.OpenWithData({ contentText: texts.get(Text.stages) }));
    this.tap("tipsBtn", () =>
      ProxyTips.Open((dialog) => dialog.onSetData({ contentText: texts.get(Text.rules), sureCallBack: () => {} })),
    );
  }

  override OnStartShow(): void {
    super.OnStartShow();
    // Must run before UpdateView, which divides by the full damage computed here; in the other
    // order the bar would stay at 0 on the first showing.
    this.putStages();
    const daily = worldBossType()?.dailyReward ?? [];
    this.fillList("firstRewardListView", daily, PropItem2Controller, (cell, reward) => cell.onSetData(reward));
    this.UpdateView();
  }

  UpdateView(): void {
    const { view, fullDamage } = this;
    const info = this.data.bossInfoDto;
    if (!info) return;
    showLeader(this, view);
    this.showState(info);
    this.showOwnRow();
    // Rounded down to whole percents: 2,599 damage of 10,000 gives 25, and the bar stands at 0.25.
    // A full damage of 0 leaves the bar empty instead of dividing by zero.
    const percent = fullDamage > 0 ? Math.floor((100 * Number(info.damage ?? 0n)) / fullDamage) : 0;
    // Damage beyond the last stage would go over 1, so it stops at a full bar.
    view.progressBar.progress = Math.min(1, percent / 100);
    view.challenge_redDot.active = triesLeft(info) > 0;
    view.challengeRedLabel.string = String(triesLeft(info));
    this.setGray("challengeButton", obstacleOf(info) !== undefined);
  }

  onChallengeButtonHandler(): void {
    const info = this.data.bossInfoDto;
    if (!info) return;
    const obstacle = obstacleOf(info);
    if (obstacle) return TipsManager.toastText(obstacle);
    // The try is spent, so the fight begins even if the window has closed meanwhile.
    const close = this.ifOpen(() => this.Close());
    models.CopyMultiBossModel.C2SCopyMultiBossBattleBegin(() => {
      BBattleMgr.instance.CopyEnterHelper?.ToMultiBoss(this.data.bossBeginDto?.memberList ?? []);
      close();
    });
  }

  private putStages(): void {
    const DAY = DateHelper.GetOpenServerDay();
    const stages = DataCache.tables.TbCopyMultiBossProgress.getDataList().map(({ id, damage }) => ({
      id,
      threshold: EvalMathHelper.expressionCalc(damage, { DAY }),
    }));
    // The leading 0 keeps the maximum at 0 for an empty table, where Math.max alone would give
    // -Infinity.
    const full = Math.max(0, ...stages.map(({ threshold }) => threshold));
    this.fullDamage = full;
    const { width, anchorX } = this.view.giftContentNode.transform!;
    this.fillChildren("giftContentNode", full > 0 ? stages : [], StageMarkerController, (marker, { id, threshold }) => {
      marker.stageId = id;
      marker.view.damageLabel.string = NumberHelper.getNumFormat(threshold);
      // Places the marker by its share of the node's width, measured from the anchor: with width
      // 600 and anchorX 0.5, half the full damage lands at 0 and the full damage at 300.
      marker.node.setPosition((threshold / full - anchorX) * width, 0);
    });
  }

  private showState({ stateId = 0 }: CopyMultiBossDto): void {
    const id = DataCache.tables.TbCopyMultiBossState.get(stateId)?.passiveSkills[0];
    if (!id) return;
    const icon = this.nested("skillNode", PassiveSkillItemController);
    icon.onSetData({ id }, () => icon.showItemDataDetails(STATE_DETAILS_OFFSET));
  }

  private showOwnRow(): void {
    const { view } = this;
    const { bossRankDto, tempRank } = this.data;
    if (!bossRankDto) return;
    const { selfRank } = bossRankDto;
    // Without an entry of the player's own, undefined goes to rankText. If the entry's rank is 0
    // or missing, the rank that finishWorldBoss worked out locally stands in.
    view.Rank.string = rankText(selfRank && ((selfRank.rank ?? 0) > 0 ? selfRank.rank : tempRank));
    view.PlayerNameLabel.string = models.LoginModel.userName;
    view.LevelLabel.string = say("LV.%s", models.LoginModel.playerLevel);
    view.hurtValueLabel.string = damageText(selfRank);
    this.nested("avatarFrame", AvatarFrameController);
  }
}

export class ProxyCopyMultiBoss extends proxyOf({
  view: CopyMultiBossView,
  controller: CopyMultiBossController,
  prefab: "uiprefab/copyMultiBoss/CopyMultiBossView",
}) {}
