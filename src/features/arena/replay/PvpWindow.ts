/*
 * Lies over the replayed fight and drives its start. Once asked to, it counts 3-2-1, starts the
 * skip timer and dispatches PVP_BattleStarted, on which the map begins its time limit and the
 * replay. The map sends the remaining time back through events, and a tap on the unlocked skip
 * button dispatches PVP_BattleBreak, which makes the map finish the fight.
 */
import { BattleTimer } from "../../../battle/manager/BattleTimer.ts";
import { battleType } from "../../../battle/manager/battleKinds.ts";
import { showBattleOn } from "../../../battle/view/panels/battleCanvas.ts";
import { countDown } from "../../../battle/view/panels/countDown.ts";
import { showTimeBar } from "../../../battle/view/panels/showTimeBar.ts";
import { BattleSkillBoxController } from "../../../battle/view/skillBar/BattleSkillBox.ts";
import { BBattleMgr } from "../../../battle/world/BBattleMgr.ts";
import { MapEnum, MapEvent } from "../../../battle/world/mapKinds.ts";
import { BattleEvent } from "../../../framework/events/BattleEvent.ts";
import {
  Button,
  Color,
  Label,
  Node,
  ProgressBar,
  proxyOf,
  Sprite,
  say,
  UIController,
  vemo,
  viewOf,
} from "../../../game/kit.ts";

const SKIP_TIMER = "_cacelPvpTimerName";
const SKIP_SECONDS = 15;

export class PvpView extends viewOf("PvpView", {
  mapCanvas: Sprite,
  soliderCanvas: Sprite,
  TimeLimitProgress: ProgressBar,
  TimeLimitText: Label,
  TollgateCircleFlag: Node,
  sureBtn: Button,
  time: Label,
  skillContent: Node,
  preBattle321: Node,
}) {}

/** What lies over a fight between players: the 3-2-1 that starts it, its time limit, the skills, and the button to skip it. */
export class PvpController extends UIController<PvpView> {
  private isCounting = false;
  private maySkip = false;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.hear(MapEvent.OnLoaded, this.showBattle);
    this.hear(BattleEvent.ToBattleCdStart, this.ForceToBattleCdStart);
    this.hear(BattleEvent.PVP_BattleTimeLimitUpdate, (_event, [left, total]) => this.showTimeLimit(left, total));
    this.hear(BattleEvent.PVP_BattleTimeOut, () => (this.view.TimeLimitProgress.node.active = false));
    // Taps during the wait do nothing, whatever the button looks like, because maySkip is checked
    // here too.
    this.tap("sureBtn", () => this.maySkip && vemo.message.dispatchEvent(BattleEvent.PVP_BattleBreak));
    this.putChild("skillContent", BattleSkillBoxController, (bar) => bar.SetData(battleType.PVP, true));
    // The timer belongs to a shared instance, not to this window, so it must be cancelled or it
    // would go on calling a closed view.
    this.onDispose(() => BattleTimer.instance.CancelCd(SKIP_TIMER));
  }

  override OnStartShow(): void {
    super.OnStartShow();
    const { view } = this;
    view.TimeLimitProgress.node.active = false;
    // Shows the full 15s on a grey button. The count itself begins after the 3-2-1.
    this.showSkipWait(SKIP_SECONDS);
    this.animate(view.TollgateCircleFlag).by(1, { angle: -360 }).repeatForever().start();
    // The map may have loaded before this window opened, in which case OnLoaded won't come again
    // for it.
    this.showBattle();
  }

  /** Once, however often it is asked for. */
  ForceToBattleCdStart(): void {
    if (this.isCounting) return;
    this.isCounting = true;
    countDown(this, this.view.preBattle321, () => this.startFight());
  }

  private startFight(): void {
    // The default of 0 serves the timer's final call, which passes no time and so unlocks the
    // button.
    const show = (left = 0): void => this.showSkipWait(left);
    BattleTimer.instance.SetCd(SKIP_TIMER, SKIP_SECONDS, show, () => show());
    vemo.message.dispatchEvent(BattleEvent.PVP_BattleStarted);
  }

  private showSkipWait(seconds: number): void {
    const { time } = this.view;
    // Rounding up keeps a number on the button until the wait is over: 14.2 reads 15s, 0.3 reads
    // 1s, and 0 turns into the skip text and enables the tap.
    this.maySkip = seconds <= 0;
    this.setGray("sureBtn", !this.maySkip);
    time.string = this.maySkip ? say("跳过战斗") : `${Math.ceil(seconds)}s`;
    if (this.maySkip) time.color = Color.white;
  }

  private showTimeLimit(left: number, total: number): void {
    showTimeBar(this.view, left, total);
  }

  private showBattle(): void {
    // Runs on each map load as well, so the window closes itself when the battle has moved to
    // another map.
    if (!BBattleMgr.instance.IsMap(MapEnum.PVP)) return this.Close();
    showBattleOn({ mapSp: this.view.mapCanvas, soliderSp: this.view.soliderCanvas });
  }
}

export class ProxyPvp extends proxyOf({
  view: PvpView,
  controller: PvpController,
  prefab: "uiprefab/pvp/PvpView",
  close: "destroyRelease",
  isOutcome: true,
}) {}
