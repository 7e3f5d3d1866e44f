import { ProxyTips } from "../../framework/dialogs/Tips.ts";
import { BattleEvent } from "../../framework/events/BattleEvent.ts";
import { MessageEventData } from "../../framework/events/EventDispatcher.ts";
import type { EventListener } from "../../framework/events/MessageManager.ts";
import { LayerType } from "../../framework/layers/ViewParams.ts";
import { Logger } from "../../framework/log/Logger.ts";
import { say } from "../../framework/text/say.ts";
import type { BaseTimerTask } from "../../framework/timers/TimerTask.ts";
import { VTimer } from "../../framework/timers/VTimer.ts";
import { vemo } from "../../framework/vemo.ts";
import { BattleMapManager } from "../manager/BattleMapManager.ts";
import { type battleType, SoliderTeamType, VideoResult } from "../manager/battleKinds.ts";
import { battleParts } from "../manager/battleParts.ts";
import { clearInOutTween, showInOutAsync } from "../view/entrances/showInOut.ts";
import { BattleHudManager } from "../view/hud/BattleHudManager.ts";
import { CommonBattleDirector } from "./CommonBattleDirector.ts";
import type { Announcements } from "./directorEvents.ts";
import type { SoliderMgr } from "./SoliderMgr.ts";

const CHECK_SECONDS = { usual: 1, forced: 0.5 };
const FADE_SECONDS = { preparing: 0.2, curtain: 0.5, stopping: 1 };

/** A named wait on real time. */
export interface Delay {
  readonly name: string;
  readonly seconds: number;
}

/** What the game's directors have in common: listeners, the result check's flags, delays, pause, the stop and the error dialog. */
export abstract class FightDirector extends CommonBattleDirector {
  protected abstract readonly announces: Announcements;
  /** What the log puts before "战斗" when it tells of a pause, a stop or an error. */
  protected readonly logPrefix: string = "";
  protected readonly logOfResume: string = "战斗继续";

  /** Somebody has died since the last look at the field. */
  protected _checkBattleResultFlag = false;
  private forced = false;
  private initedEvent = false;
  protected readonly events = new MessageEventData();
  private readonly _CdTask = new Set<BaseTimerTask>();
  /** The end of a pause doesn't free those who wait for their entrance. */
  private unitsHeld = false;

  constructor() {
    super();
    this.registerEvent();
  }

  /** From the play to the disposal. */
  get units(): SoliderMgr {
    return this.soliderManager!;
  }

  // Listeners

  override registerEvent(): void {
    if (this.initedEvent) return;
    this.initedEvent = true;
    this.listen();
  }

  clearEvent(): void {
    this.initedEvent = false;
    this.events.clear();
  }

  /** First called by the constructor, when a subclass has no fields yet. */
  protected listen(): void {
    this.hear(BattleEvent.BattleSoliderDeadEvent, this.OnSoliderDeadHandler);
  }

  /** Every other fight raises the same events, so they reach a director only while it has a battle. */
  protected hear<E extends string>(event: E, listener: EventListener<E, this>): void {
    const whilePlaying: EventListener<E, this> = (...heard) => {
      if (this.currentbattleVideo) listener.apply(this, heard);
    };
    this.events.on(event, whilePlaying, this);
  }

  protected OnSoliderDeadHandler(): void {
    this._checkBattleResultFlag = true;
  }

  protected announce(moment: keyof Announcements, data?: unknown): void {
    const event = this.announces[moment];
    if (event) vemo.message.dispatchEvent(event, data);
  }

  protected blackScreen(covers: boolean, seconds: number): void {
    this.announce("blackScreen", [covers, seconds]);
  }

  // The preparation

  protected override OnBeforePlay(): void {
    super.OnBeforePlay();
    this._checkBattleResultFlag = this.forced = this.unitsHeld = false;
  }

  /** Covers the field and changes the place. True when that is another one, whose music is then due. */
  protected setScene(sceneMapId: number | undefined): boolean {
    Logger.logBattle("战斗准备中");
    this.blackScreen(true, FADE_SECONDS.preparing);
    return sceneMapId !== undefined && BattleMapManager.instance.ChangeMap(sceneMapId);
  }

  /** Everybody stands still until `enter` is over, and each hero gets his wall. */
  protected holdBehindWalls(noCollision = false): Promise<void> {
    this.unitsHeld = true;
    this.units.stopAllSolider(true);
    BattleHudManager.instance.TryRemoveAllWall();
    return this.step(this.units.tryAddWallToAllHeroAsync(undefined, noCollision));
  }

  /** Uncovers the field and plays the entrance. */
  protected enter(kind: battleType, isNewPlace: boolean, walksIn: boolean, restSeconds?: number): Promise<void> {
    if (isNewPlace) BattleMapManager.instance.PlayMapMusic();
    this.blackScreen(false, FADE_SECONDS.curtain);
    this.announce("started");
    return this.step(showInOutAsync(kind, walksIn, false, null, restSeconds));
  }

  protected releaseUnits(): void {
    this.unitsHeld = false;
    this.units.stopAllSolider(false);
  }

  protected override OnReadyCompleted(): void {
    Logger.logBattle2(this.currentbattleVideo, "战斗准备完成");
  }

  // The result

  /** Every tick looks at the field, and they come twice as often. */
  protected get _forceCheckBattleResultFlag(): boolean {
    return this.forced;
  }
  protected set _forceCheckBattleResultFlag(on: boolean) {
    if (on === this.forced) return;
    this.forced = on;
    this.SetCheckResultTimerInv(on ? CHECK_SECONDS.forced : CHECK_SECONDS.usual);
  }

  protected restartResultCheck(): void {
    this.CancelCheckResultTimer();
    this.TryStartCheckResultTimer();
  }

  protected override OnCheckBattleResult(): void {
    if (!this.currentbattleVideo) return Logger.logBattleError("检查战斗结果时战斗信息不存在");
    if (!this.forced) {
      if (!this._checkBattleResultFlag) return;
      this._checkBattleResultFlag = false;
    }
    const result = this.TryGetResult();
    if (result !== VideoResult.None) this.onResult(result);
  }

  TryGetResult(): VideoResult {
    const defeat = this._TimeLimitTimeOver ? "-超时而失败" : this.defeat();
    if (defeat !== undefined) {
      Logger.logBattle(`战斗结果检测-A队失败${defeat}`);
      return VideoResult.Bteam;
    }
    if (!this.isWon()) return VideoResult.None;
    Logger.logBattle("战斗结果检测-A队胜利");
    return VideoResult.Ateam;
  }

  /** When the player's side has lost, what the log adds to that. */
  protected defeat(): string | undefined {
    return this.units.isExistLifeSolider(SoliderTeamType.A) ? undefined : "";
  }
  protected isWon(): boolean {
    return !this.units.isExistLifeSolider(SoliderTeamType.B);
  }
  /** The check has found a winner. */
  protected onResult(_result: VideoResult): void {}

  /** The battle is decided, and over after the delay. */
  protected decide(result: VideoResult, delays: { readonly win: Delay; readonly lose: Delay }): void {
    this.CancelTimeLimitCooldown();
    this.CancelCheckResultTimer();
    this._ClientResult = result;
    this._forceCheckBattleResultFlag = this._TimeLimitTimeOver = false;
    this.after(result === VideoResult.Ateam ? delays.win : delays.lose, () => this.InvokGameOver());
  }

  // Delays. None outlives the battle.

  protected after({ name, seconds }: Delay, then: () => void): void {
    this.keep(VTimer.instance.SetCd(name, seconds, null, then));
  }

  protected keep(task: BaseTimerTask | undefined): void {
    if (task) this._CdTask.add(task);
  }

  protected clearTasks(): void {
    for (const task of this._CdTask) task.isVaild = false;
    this._CdTask.clear();
  }

  // Time, pause and end

  protected override OnTimeUpdate(remaining: number, total: number): void {
    this.announce("timeUpdate", [remaining, total]);
  }

  protected override OnTimeout(): void {
    Logger.logBattle("战斗超时");
    this.announce("timeOut");
    this._forceCheckBattleResultFlag = true;
  }

  protected override OnPause(): void {
    Logger.logBattle(`${this.logPrefix}战斗暂停`);
    this.freeze(true);
    this.announce("paused");
  }

  protected override OnContinue(): void {
    Logger.logBattle(`${this.logPrefix}${this.logOfResume}`);
    this.freeze(false);
  }

  protected override OnStop(callback: () => void): void {
    super.OnStop(callback);
    Logger.logBattle(`${this.logPrefix}战斗停止`);
    this.clearTasks();
    clearInOutTween();
    BattleHudManager.instance.clearGround();
    BattleHudManager.instance.TryRemoveAllWall();
    battleParts.shots?.ClearAllItems();
    this.blackScreen(true, FADE_SECONDS.stopping);
    this.units.stopAllMonsterLoadLine();
    this.units.removeAllSolider(callback);
    this.onCleared();
  }

  /** The last step of a stop. */
  protected onCleared(): void {
    this.announce("stopped");
  }

  protected override OnDispose(): void {
    super.OnDispose();
    Logger.logBattle("战斗销毁");
    this.clearEvent();
    this.clearTasks();
    clearInOutTween();
  }

  protected override OnError(message: string): void {
    Logger.logBattleError2(message, `${this.logPrefix}战斗错误`);
    const failed = this.currentbattleVideo;
    const dialog = {
      titleText: say("提示"),
      contentText: say(message),
      sureBtnText: say("战斗已停止"),
      backgroundClose: false,
      sureCallBack: () => {
        if (this.currentbattleVideo === failed) this.Stop();
      },
    };
    ProxyTips.Open((tips) => tips.onSetData(dialog), null, LayerType.System);
  }

  private freeze(on: boolean): void {
    this.units.isPausedState = on;
    this.units.stopAllSolider(on || this.unitsHeld);
    this.units.pasuAllMonsterLoadLine(on);
  }
}
