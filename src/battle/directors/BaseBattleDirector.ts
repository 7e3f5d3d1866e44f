import type { Node } from "../../engine/core/Node.ts";
import { Logger } from "../../framework/log/Logger.ts";
import type { CdTask } from "../../framework/timers/TimerTask.ts";
import { VTimer } from "../../framework/timers/VTimer.ts";
import { SoliderTeamType, VideoResult } from "../manager/battleKinds.ts";
import type { DirectorParam } from "../manager/battleParts.ts";
import type { ClientVideo } from "../manager/records.ts";
import { TimeLimited } from "../manager/TimeLimited.ts";

export enum DirectorState {
  Stoped = 0,
  /** Asked for while the director was busy, and carried out at its next checkpoint. */
  WaitStop,
  Paused,
  WaitPause,
  Playing,
  /** The old battle is being stopped for a newer record. */
  WaitPlaying,
}

const { Stoped, WaitStop, Paused, WaitPause, Playing, WaitPlaying } = DirectorState;
const PAUSE_POLL = { name: "BATTLE_WAITPAUSE", seconds: 0.5 };
/** Longer than any entry. A step that takes longer was abandoned, or waits for a load that never answers. */
const STOP_PATIENCE = { name: "BATTLE_WAITSTOP", seconds: 8 };

/** What the preparation of a stopped battle waits for. Nothing holds on to it, so it is simply collected. */
const never = (): Promise<never> => new Promise(() => {});

/**
 * Plays one battle record at a time. It decides when each hook runs, and the hooks decide the battle's course. While a battle
 * is prepared the director is busy, and stops and pauses wait for the next checkpoint.
 */
export abstract class BaseBattleDirector extends TimeLimited {
  protected _directorRoot!: Node;
  protected _soliderRoot!: Node;
  state: DirectorState = Stoped;
  isBusy = false;
  private _waitForceChangebattleReport: { record: ClientVideo; param: DirectorParam } | undefined;
  private _waitStopCallback: (() => void) | undefined;
  /** It stays after the battle's end, until the stop. */
  currentbattleVideo: ClientVideo | undefined;
  protected readonly _TimeLimitCdTaskName = "BATTLE_TIMELIMITCDNAME";
  protected _defaultCheckResultInv = 1;
  protected readonly _CheckResultTimerTaskName = "BATTLE_CHECKRESULTTIMERNAME";
  protected _ServerResult = VideoResult.None;
  protected _ClientResult = VideoResult.None;
  protected _director_param: DirectorParam;

  /** Stands for the present playback, or teardown. What was begun for another one goes no further. */
  private run = {};
  private phase: "none" | "preparing" | "opening" | "tearingDown" = "none";
  private resumed: Promise<void> | undefined;
  private patience: CdTask | undefined;
  private onCutShort: (() => void) | undefined;

  Setup(directorRoot: Node, soliderRoot: Node): void {
    this._directorRoot = directorRoot;
    this._soliderRoot = soliderRoot;
    this.OnSetup();
  }

  Dispose(): void {
    this.endRun();
    this.state = Stoped;
    this._director_param = this._waitForceChangebattleReport = this._waitStopCallback = undefined;
    this._ServerResult = this._ClientResult = VideoResult.None;
    this.OnDispose();
  }

  /** Called before every `Play`. */
  registerEvent(): void {}

  /** Settles when the opening is over or was cut short. */
  Play(record: ClientVideo, param?: DirectorParam): Promise<void> {
    if (this.state !== Stoped || this.phase === "tearingDown") {
      this.switchTo(record, param);
      return Promise.resolve();
    }
    this.endRun();
    this.OnBeforePlay();
    this._director_param = param;
    this.state = Playing;
    this.isBusy = true;
    this.phase = "preparing";
    this.currentbattleVideo = record;
    this._ServerResult = verdictOf(record);
    this._ClientResult = VideoResult.None;
    this._TimeLimitTimeOver = false;
    return new Promise((resolve) => {
      this.onCutShort = resolve;
      void this.open(record).then(resolve);
    });
  }

  /** Of several stops that wait for the same teardown, the last callback runs. */
  Stop(callback?: () => void, stateAfter = Stoped): void {
    if (!this.currentbattleVideo && this.phase !== "tearingDown") {
      Logger.logBattleError("触发停止战斗-当前没有战斗信息");
      return callback?.();
    }
    this._waitStopCallback = callback ?? this._waitStopCallback;
    if (this.isBusy) {
      this.state = WaitStop;
      this.patience ??= VTimer.instance.SetCd(STOP_PATIENCE.name, STOP_PATIENCE.seconds, null, () =>
        this.CheckStopInBusy(),
      );
      return Logger.logBattle("BattleDirector 停止-繁忙");
    }
    this.state = stateAfter;
    if (this.phase !== "tearingDown") this.tearDown();
  }

  Pause(cancelCheck = true): boolean {
    if (this.isEnding) return false;
    if (!this.currentbattleVideo) return refuse("触发暂停战斗-当前没有战斗信息");
    if (this.isBusy) {
      this.state = WaitPause;
      Logger.logBattle("BattleDirector 暂停-繁忙");
      return false;
    }
    if (this.isDecided) return refuse(`${this.decided},无法暂停 [当前状态${this.state}]`);
    if (cancelCheck) this.CancelCheckResultTimer();
    this.PauseTimeLimitCooldown();
    this.state = Paused;
    this.OnPause();
    return true;
  }

  Continue(): boolean {
    if (this.isEnding) return false;
    if (!this.currentbattleVideo) return refuse("触发继续战斗-当前没有战斗信息");
    if (this.isDecided) return refuse(`${this.decided},无法恢复战斗 [当前状态${this.state}]`);
    this.state = Playing;
    this.isBusy = this.phase !== "none";
    // Half a field must not be judged.
    if (this.phase !== "preparing") this.TryStartCheckResultTimer();
    this.ContinueTimeLimitCooldown();
    this.OnContinue();
    return true;
  }

  /** The client's outcome stands, whatever the server's was. */
  InvokGameOver(): void {
    if (this._ClientResult !== this._ServerResult)
      Logger.logBattle(`注意！战斗结果前后端不一致! [客户端${this._ClientResult}] [服务端${this._ServerResult}]`);
    this.CancelCheckResultTimer();
    this.CancelTimeLimitCooldown();
    if (!this.isEnding) this.state = Stoped;
    this.OnGameOver();
  }

  // Checkpoints

  /** Awaits one step of a preparation, and then the end of any pause. For a battle that was stopped it never settles. */
  protected async step<T>(work: T | Promise<T>): Promise<T> {
    const { run } = this;
    const result = await work;
    while (run === this.run && !this.CheckStopInBusy()) {
      if (this.state !== Paused) return result;
      await this.waitPause();
    }
    return never();
  }

  /** Carries out a stop or pause that has waited. True when the battle is stopped. */
  CheckStopInBusy(): boolean {
    if (this.state === WaitStop) {
      Logger.logBattle("触发-繁忙中停止战斗");
      this.isBusy = false;
      this.Stop();
      return true;
    }
    if (this.state === WaitPause) {
      Logger.logBattle("触发-繁忙中暂停战斗");
      this.isBusy = false;
      this.Pause();
    }
    return !this.currentbattleVideo;
  }

  /** For a battle that is stopped meanwhile it never settles. */
  waitPause(): Promise<void> {
    if (this.state !== Paused) return Promise.resolve();
    this.resumed ??= new Promise((resolve) => {
      const poll = (): void => {
        Logger.logBattle("战斗异步暂停中...");
        if (this.state === Paused) return;
        this.stopPolling();
        resolve();
      };
      VTimer.instance.SetTimer(PAUSE_POLL.name, poll, PAUSE_POLL.seconds);
    });
    return this.resumed;
  }

  // The time limit, on battle time

  /** Without seconds the record's limit counts. Unless forced, a running countdown is left alone. */
  TryStartTimeLimitCooldown(force = true, seconds = 0, total = seconds): void {
    if (!force && this.isTimeLimitRunning) return;
    const given = seconds > 0;
    const limit = given ? seconds : (this.currentbattleVideo?.btTimeLimit ?? 0);
    if (!(limit > 0)) return;
    this.startTimeLimit(limit, given ? total : limit);
    Logger.logBattle(`${given ? "开始指定倒计时" : "开始关卡倒计时"}:${limit}`);
  }

  // The result check, on real time

  /** A given interval becomes the default. */
  TryStartCheckResultTimer(interval = this._defaultCheckResultInv): void {
    if (this.isDecided) return Logger.logBattle(`${this.decided},无法开启胜负检查`);
    this._defaultCheckResultInv = interval;
    VTimer.instance.SetTimer(this._CheckResultTimerTaskName, () => this.OnCheckBattleResult(), interval);
  }

  SetCheckResultTimerInv(interval: number): void {
    const check = VTimer.instance.GetTimer(this._CheckResultTimerTaskName);
    if (check) check.updateFrequence = interval;
  }
  CancelCheckResultTimer(): void {
    VTimer.instance.CancelTimer(this._CheckResultTimerTaskName);
  }

  // Hooks

  protected OnCheckBattleResult(): void {}
  protected OnSetup(): void {}
  protected OnBeforePlay(): void {}
  /** Brings the field into place, with `step` around whatever it awaits. */
  protected OnReady(_record: ClientVideo): Promise<void> | void {}
  protected OnReadyCompleted(): void {}
  /** Begins the fight. A text is an error. */
  protected OnPlaying(_record: ClientVideo): Promise<string | undefined> | string | undefined {
    return undefined;
  }
  protected OnPause(): void {}
  protected OnContinue(): void {}
  protected OnGameOver(): void {}
  /** Whoever clears the field calls back when it is empty. */
  protected OnStop(_callback: () => void): void {}
  protected OnDispose(): void {}
  protected OnError(_message: string): void {}

  private get isDecided(): boolean {
    return this._ClientResult !== VideoResult.None;
  }
  private get decided(): string {
    return `BattleDirector 已有战斗结果[${this._ClientResult}]`;
  }
  /** Neither a pause nor a resume may drop a stop or a switch. */
  private get isEnding(): boolean {
    return this.state === WaitStop || this.phase === "tearingDown";
  }

  private async open(record: ClientVideo): Promise<void> {
    const { run } = this;
    try {
      await this.step(this.OnReady(record));
      this.OnReadyCompleted();
      this.phase = "opening";
      const message = await this.OnPlaying(record);
      if (message && run === this.run) this.OnError(message);
    } catch (error) {
      // A director that stayed busy could never be stopped.
      if (run === this.run) this.OnError(String(error));
    }
    if (run !== this.run) return;
    await this.step(undefined);
    // What was asked since the last checkpoint has no later one.
    if (run !== this.run || this.CheckStopInBusy()) return;
    this.isBusy = false;
    this.phase = "none";
  }

  private switchTo(record: ClientVideo, param: DirectorParam): void {
    this._waitForceChangebattleReport = { record, param };
    Logger.logBattle2(record, `上一场战斗未结束[${this.state}],但最新战斗报告即将强制播放`);
    if (this.state === WaitPlaying) return;
    Logger.logBattle("处理战斗切换中");
    this.Stop(() => this.playWaiting(), WaitPlaying);
  }

  private playWaiting(): void {
    const waiting = this._waitForceChangebattleReport;
    if (!waiting) return Logger.logBattleError("切换战斗错误");
    Logger.logBattle("最新战斗报告开始强制播放");
    this.state = Stoped;
    void this.Play(waiting.record, waiting.param);
  }

  /** The callback waits for the end of `OnStop` too: it may dispose the director, or begin the next battle. */
  private tearDown(): void {
    this.endRun();
    this.phase = "tearingDown";
    const { run } = this;
    let awaited = 2;
    const arrive = (): void => {
      if (--awaited > 0 || run !== this.run || this.phase !== "tearingDown") return;
      const callback = this._waitStopCallback;
      this._waitStopCallback = undefined;
      this.phase = "none";
      callback?.();
    };
    this.OnStop(arrive);
    arrive();
  }

  private endRun(): void {
    this.run = {};
    this.phase = "none";
    this.isBusy = false;
    this.currentbattleVideo = undefined;
    this.CancelCheckResultTimer();
    this.CancelTimeLimitCooldown();
    if (this.resumed) this.stopPolling();
    if (this.patience) VTimer.instance.CancelCd(STOP_PATIENCE.name);
    this.patience = undefined;
    this.onCutShort?.();
  }

  private stopPolling(): void {
    VTimer.instance.CancelTimer(PAUSE_POLL.name);
    this.resumed = undefined;
  }
}

function verdictOf({ winTeam }: ClientVideo): VideoResult {
  if (winTeam === undefined) return VideoResult.None;
  return winTeam === SoliderTeamType.A ? VideoResult.Ateam : VideoResult.Bteam;
}

function refuse(reason: string): false {
  Logger.logBattleError(reason);
  return false;
}
