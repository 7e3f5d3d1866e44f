import { CopyTimeLimitEnum } from "../../../config/openEnums.ts";
import { BattleEvent } from "../../../framework/events/BattleEvent.ts";
import { Logger } from "../../../framework/log/Logger.ts";
import { vemo } from "../../../framework/vemo.ts";
import { VideoResult } from "../../manager/battleKinds.ts";
import type { ClientVideo } from "../../manager/records.ts";
import { WHOLE_PROGRESS } from "../../maps/copies/copyEvents.ts";
import { DirectorState } from "../BaseBattleDirector.ts";
import { type Stage, StageDirector } from "./StageDirector.ts";

export interface WaveStage extends Stage {
  readonly id: number;
  readonly timeLimitType: CopyTimeLimitEnum;
  readonly timeLimitParam: readonly number[];
}

/** How one director's cycle of waves differs from the others'. */
export interface WaveRules {
  /** How the log and the error dialog call the stage, and how the complaints about its limits do. */
  readonly title: string;
  readonly limitTitle?: string;
  /** The time runs on while a result waits for monsters that are still loading. */
  readonly timesLoading?: boolean;
  /** Otherwise the survivors of a won wave stay, except after the last. */
  readonly clearsEveryWave?: boolean;
  /** `COPY_WaveIndexEnd` follows every decided wave. */
  readonly announcesWaveEnd?: boolean;
}

const DELAYS = {
  nextWave: { name: "COMMON_COPY_SHOWWIN_DELAY_1", seconds: 2 },
  win: { name: "COMMON_COPY_SHOWWIN_DELAY_1", seconds: 1 },
  lose: { name: "COMMON_COPY_SHOWLOSE_DELAY_1", seconds: 0.5 },
};

/** Wave after wave, each with a time limit of its own. */
export abstract class WaveDirector extends StageDirector {
  protected abstract readonly rules: WaveRules;
  protected _currentWaveIndex = 0;
  private _isLastWave = false;
  /** `over` until the next wave is asked for, `due` while that waits for the end of a pause. */
  private wave: "none" | "fought" | "over" | "due" = "none";
  /** The player's switch, which he may also flip before his hero has entered. */
  private castsByItself = true;

  protected override stageOf(record: ClientVideo): WaveStage | undefined {
    return record.copyTollgate;
  }

  protected override listen(): void {
    super.listen();
    this.hear(BattleEvent.SoliderAutoSkillEvent3, (_event, [on]) => this.onSoliderAutoSkillEventHandler(on));
  }

  private onSoliderAutoSkillEventHandler(on: boolean): void {
    this.castsByItself = on;
    const hero = this.units.SelfHero;
    const isFighting = this.state !== DirectorState.Stoped && this._ClientResult === VideoResult.None;
    if (isFighting && hero?.isAlive) hero.AutoSkill = on;
  }

  protected override OnBeforePlay(): void {
    super.OnBeforePlay();
    this.wave = "none";
    this.castsByItself = true;
  }

  protected override OnPlaying(): string | undefined {
    if (!this.castsByItself) this.onSoliderAutoSkillEventHandler(false);
    return this.TryToWaveIndex(0);
  }

  /** A text is an error. */
  TryToWaveIndex(index: number): string | undefined {
    const { title } = this.rules;
    const record = this.currentbattleVideo;
    const stage = record && this.stageOf(record);
    Logger.logBattle(`尝试进入指定波次:${index}`);
    this.CancelCheckResultTimer();
    if (index < 0) {
      Logger.logBattleError2(record, `${title}战斗目标波次错误[${index}],数据:`);
      return `${title}战斗目标波次索引错误${index}`;
    }
    if (!stage) return `此Video非${title}战斗`;
    if (index >= stage.monsterDatas.length) {
      Logger.logBattleError2(record, `${title}战斗目标波次索引错误:${index}`);
      return "无该波次数据";
    }
    this._currentWaveIndex = index - 1;
    this.TryNextWave();
    return undefined;
  }

  protected TryNextWave(): void {
    const record = this.currentbattleVideo;
    const stage = record && this.stageOf(record);
    if (!stage) return;
    this.wave = "due";
    // Its time would run while nobody can fight.
    if (this.state === DirectorState.Paused) return;
    this.wave = "none";
    const index = ++this._currentWaveIndex;
    const count = stage.monsterDatas.length;
    if (index >= count) return Logger.logBattleError(`TryNextWave ${this.rules.title}战斗索引已超 [${index}]`);
    vemo.message.dispatchEvent(BattleEvent.COPY_WaveIndexStart, [index, count]);
    if (record !== this.currentbattleVideo) return;
    Logger.logBattle(`进入${this.rules.title}关卡[${stage.id}]的 波次${index}`);
    this._isLastWave = index === count - 1;
    this.StartWave(record, stage);
  }

  private StartWave(record: ClientVideo, stage: WaveStage): void {
    this.blackScreen(false, 1);
    this.wave = "fought";
    this._isLoadedBoss = this._isKilledBoss = false;
    record.btTimeLimit = this.limitOf(stage) ?? 0;
    this.spawn(record, this._currentWaveIndex, true);
    this.restartResultCheck();
    this.TryStartTimeLimitCooldown(true);
  }

  private limitOf({ id, timeLimitType, timeLimitParam, monsterDatas }: WaveStage): number | undefined {
    const isByWave = timeLimitType === CopyTimeLimitEnum.WAVE;
    if (isByWave && timeLimitParam.length === monsterDatas.length) return timeLimitParam[this._currentWaveIndex];
    const fault = isByWave ? "限时参数的数量与怪物波次数量不一致" : "不支持处波次限时以外的限时模式";
    Logger.logBattleError(`[${id}] ${this.rules.limitTitle ?? this.rules.title}2${fault}`);
    return timeLimitParam[0];
  }

  protected override OnContinue(): void {
    super.OnContinue();
    if (this.wave === "due") this.TryNextWave();
  }

  /** The end of a pause starts the check also between two waves. */
  protected override OnCheckBattleResult(): void {
    if (this.wave === "fought") super.OnCheckBattleResult();
  }

  protected override onResult(result: VideoResult): void {
    const { rules, currentbattleVideo: record } = this;
    if (this.waitsForLines(result)) return;
    if (!rules.timesLoading) this.CancelTimeLimitCooldown();
    if (this.waitsForMonsters()) return;
    this.CancelTimeLimitCooldown();
    this.CancelCheckResultTimer();
    this.wave = "over";
    const isWon = result === VideoResult.Ateam;
    if (isWon && (this._isLastWave || rules.clearsEveryWave)) this.fellMonsters();
    if (rules.announcesWaveEnd) this.announceWaveEnd();
    if (record !== this.currentbattleVideo) return;
    if (!isWon || this._isLastWave) return this.decide(result, DELAYS);
    Logger.logBattle("前往下一波");
    this.betweenWaves();
  }

  /** Ends in `TryNextWave`. */
  protected betweenWaves(): void {
    this.after(DELAYS.nextWave, () => this.TryNextWave());
  }

  protected announceWaveEnd(): void {
    vemo.message.dispatchEvent(BattleEvent.COPY_WaveIndexEnd, this._currentWaveIndex);
  }

  protected get progress(): number {
    return WHOLE_PROGRESS;
  }

  protected report(): void {
    const { _ClientResult: result, progress } = this;
    vemo.message.dispatchEvent(BattleEvent.COPY_BattleResultEvent, { result, progress });
  }
}
