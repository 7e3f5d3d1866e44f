/*
 * Shows the player's employer and one retainer at a time, and opens the other retainer windows.
 * Server answers reach it as events, on which it redraws the employer, the retainer or both from
 * the model. The index of the chosen retainer lives in the model, and showRetainer keeps it within
 * the list. Teasing plays an effect and a timed reaction picture, with a pause between two
 * teasings.
 */
import { putHero } from "../../../battle/view/figure/putHero.ts";
import { ProxyChangeInpute } from "../../../framework/dialogs/ChangeInpute.ts";
import {
  Button,
  DateHelper,
  GameEvent,
  Label,
  models,
  Node,
  proxyOf,
  RedDef,
  ResHelper,
  Sprite,
  say,
  TipsManager,
  UIController,
  viewOf,
} from "../../../game/kit.ts";
import type { HomeSlavePlayerDto } from "../../../net/messages/index.ts";
import { ProxyHomeSlaveOtherPlayerDetail } from "./details/HomeSlaveOtherPlayerDetailWindow.ts";
import { ProxyHomeSlavePlayerDetail } from "./details/HomeSlavePlayerDetailWindow.ts";
import { ProxyHomeSlaveRecord } from "./HomeSlaveRecordWindow.ts";
import { ProxyHomeSlaveReward } from "./HomeSlaveRewardWindow.ts";
import { ProxyHomeSlaveSearchSlave } from "./search/HomeSlaveSearchSlaveWindow.ts";

export class HomeSlaveView extends viewOf("HomeSlaveView", {
  employerNameLabel: Label,
  slaveRemarkLabel: Label,
  slaveNameLabel: Label,
  employBtn: Button,
  editBtn: Button,
  goArrestBtn: Button,
  exitBtn: Button,
  rightArrowBtn: Button,
  leftArrowBtn: Button,
  slaveMgrBtn: Button,
  tickleBtn: Button,
  throwBtn: Button,
  hitBtn: Button,
  battleRecordBtn: Button,
  rewardBtn: Button,
  slaveNameBg: Node,
  animBtnLayout: Node,
  rewardRedDot: Node,
  playerBg: Node,
  tickleEffBg: Node,
  throwEffBg: Node,
  hitEffBg: Node,
  emoSprite: Sprite,
}) {}

/** The retainer reacts when the effect has reached him, so many seconds after it began. */
const interactions = [
  { name: "tickle", kind: 1, delay: 1 },
  { name: "throw", kind: 2, delay: 0.2 },
  { name: "hit", kind: 3, delay: 0.8 },
] as const;
/**
 * How long the reaction picture stays, in seconds, as scheduleOnce takes them.
 */
const REACTION_SECONDS = 1.5;
/**
 * In milliseconds, unlike the delays above. It equals the longest reaction: 1 + 1.5 seconds for
 * the tickle.
 */
const INTERACTION_PAUSE = 2500;

/** The retainers' yard: one of them stands there, and can be teased. */
export class HomeSlaveController extends UIController<HomeSlaveView> {
  /**
   * The retainer last drawn, or undefined when there is none. Only showRetainer sets it, and the
   * remark dialog reads it.
   */
  private curSelectSlaveInfo: HomeSlavePlayerDto | undefined;
  private lastInteraction = 0;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    // The full answer touches both halves of the window; the two narrower events below redraw one
    // half each.
    this.hear(GameEvent.HomeSlaveInfoReqBack, () => {
      this.showEmployer();
      this.showRetainer();
    });
    this.hear(GameEvent.HomeSlaveUpdateSlaveInfo, this.showRetainer);
    this.hear(GameEvent.HomeSlaveUpdateEmployerInfo, this.showEmployer);
    this.redMark("rewardRedDot", RedDef.Home_Slave_Reward);
    this.tap("exitBtn", "Close");
    this.tap("employBtn", () => this.openEmployer());
    this.tap("editBtn", () => this.editRemark());
    this.tap("leftArrowBtn", () => this.step(-1));
    this.tap("rightArrowBtn", () => this.step(1));
    this.tap("slaveMgrBtn", () => ProxyHomeSlavePlayerDetail.Open((details) => details.initData(models.LoginModel.id)));
    this.tap("battleRecordBtn", () => ProxyHomeSlaveRecord.Open());
    this.tap("rewardBtn", () => ProxyHomeSlaveReward.Open());
    this.tap("goArrestBtn", () => ProxyHomeSlaveSearchSlave.Open());
    // Button names are built from the interaction, so "tickle" needs a tickleBtn, and also a
    // tickleEffBg for its effect.
    for (const interaction of interactions) this.tap(`${interaction.name}Btn`, () => this.interact(interaction));
    // No callback is given: the window is drawn by the events heard above, so the listeners have
    // to be in place before this request.
    this.askUntilAnswered(() => models.HomeSlaveModel.homeSlaveInfoReq());
  }

  private showEmployer(): void {
    // A missing or zero masterId means no employer, whatever name came with it.
    const { masterId, masterName = "" } = models.HomeSlaveModel.homeSlaveInfo ?? {};
    this.view.employerNameLabel.string = masterId ? masterName : say("无雇主");
  }

  private openEmployer(): void {
    const masterId = models.HomeSlaveModel.homeSlaveInfo?.masterId;
    if (masterId) ProxyHomeSlaveOtherPlayerDetail.Open((details) => details.initData(masterId));
    else TipsManager.toast(say("暂无雇主"));
  }

  /**
   * The index is moved without a check, since showRetainer brings it back into range: with three
   * retainers a step from 2 gives 3, which becomes 2 again.
   */
  private step(by: number): void {
    models.HomeSlaveModel.curSelectSlaveIndex += by;
    this.showRetainer();
  }

  private showRetainer(): void {
    const { view } = this;
    const model = models.HomeSlaveModel;
    // Before the first answer nothing is known. Going on would claim that there are no retainers
    // and set the stored index to 0.
    if (!model.homeSlaveInfo) return;
    const { slaves = [] } = model.homeSlaveInfo;
    // Index 5 with three retainers becomes 2. With none, the upper bound is -1 and the outer max
    // gives 0, where the list holds undefined.
    const index = Math.max(0, Math.min(model.curSelectSlaveIndex, slaves.length - 1));
    const slave = slaves[index];
    // Written back so that the next step starts from the retainer really shown, even after the
    // list has become shorter.
    model.curSelectSlaveIndex = index;
    this.curSelectSlaveInfo = slave;
    view.animBtnLayout.active = view.slaveNameBg.active = !!slave;
    view.goArrestBtn.node.active = !slave;
    view.leftArrowBtn.node.active = index > 0;
    // With an empty list this asks 0 < -1, so both arrows are hidden.
    view.rightArrowBtn.node.active = index < slaves.length - 1;
    view.slaveRemarkLabel.string = slave ? slave.remark || say("随从") : say("暂无随从");
    view.slaveNameLabel.string = slave?.playerName ?? "";
    // Keeps two cases apart: no retainer passes undefined, while a retainer without figure data
    // passes an empty object and is still put there.
    putHero(this, view.playerBg, slave && (slave.figureInfo ?? {}));
  }

  private editRemark(): void {
    ProxyChangeInpute.Open((dialog) => {
      // The dialog and this window can be closed independently before the answer, so each callback
      // is tied to its own window.
      const close = dialog.ifOpen(() => ProxyChangeInpute.Close());
      const redraw = this.ifOpen(() => this.showRetainer());
      dialog.initView((remark) => {
        // Read when the remark is confirmed, not when the dialog opens. Without a retainer nothing
        // is sent and the dialog is not closed from here.
        const playerId = this.curSelectSlaveInfo?.playerId;
        if (!playerId) return;
        models.HomeSlaveModel.changeRemarkReq({ playerId, remark }, () => {
          TipsManager.toast(say("成功修改备注"));
          redraw();
          close();
        });
      }, say("请输入随从的备注"));
    });
  }

  private interact({ name, kind, delay }: (typeof interactions)[number]): void {
    const now = DateHelper.getTime();
    if (now - this.lastInteraction < INTERACTION_PAUSE) return TipsManager.toast(say("互动冷却中,请稍后再试"));
    // Noted for accepted taps only, so tapping during the pause does not make it longer.
    this.lastInteraction = now;
    const reaction = this.view.emoSprite.node;
    // The delays count from the moment the effect is shown, not from the tap. For the hit the
    // picture appears after 0.8 seconds and goes after 2.3.
    const onShown = (): void => {
      this.setPicture("emoSprite", ResHelper.getHomeSlaveAtlasPath(`ui_eff_HomeSlave_0${kind}_2`));
      this.scheduleOnce(() => (reaction.active = true), delay);
      this.scheduleOnce(() => (reaction.active = false), delay + REACTION_SECONDS);
    };
    // The kind picks both resources: for the throw, kind 2, the effect ends in 02_1 and the
    // reaction picture in 02_2.
    this.putEffect(`${name}EffBg`, `effect/ui_eff_HomeSlave_0${kind}_1`, { loop: false, onShown });
  }
}

export class ProxyHomeSlave extends proxyOf({
  view: HomeSlaveView,
  controller: HomeSlaveController,
  prefab: "uiprefab/HomeSlaveView",
}) {}
