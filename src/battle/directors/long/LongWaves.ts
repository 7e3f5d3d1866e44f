/*
 * Prepares a long battle and runs its single wave, first as groups of monsters and then as the
 * boss. OnReady builds the scene and both teams, lifts the black screen and lets the party in;
 * OnPlaying then hands over to tryStartWave, which resets the wave's state and orders either the
 * groups or the boss. Deaths feed two counters, one for the kill report and one for the share of
 * the wave, and isWon tells the subclass when the field is cleared. The loop mark is stored here
 * and copied into the shared hook info, from which the next setup takes it.
 */
import type { Tollgate } from "../../../config/records/stages.ts";
import { vec3 } from "../../../engine/base/math.ts";
import { BattleEvent } from "../../../framework/events/BattleEvent.ts";
import { Logger } from "../../../framework/log/Logger.ts";
import { models } from "../../../framework/models/ModelManager.ts";
import { vemo } from "../../../framework/vemo.ts";
import { PlayerHelper } from "../../../game/common/PlayerHelper.ts";
import { BattleConst } from "../../manager/BattleConst.ts";
import { BattleMapManager } from "../../manager/BattleMapManager.ts";
import { battleType, SoliderTeamType, VideoResult } from "../../manager/battleKinds.ts";
import type { ClientVideo } from "../../manager/records.ts";
import { KillReport } from "../../maps/KillReport.ts";
import { getpreloadAssetByTollgateAsync, getTotalMonsterCountByWaveData } from "../../rules/waveTables.ts";
import { SoliderBehaviourFsmStateName } from "../../units/ISolider.ts";
import type { MonsterSolider } from "../../units/MonsterSolider.ts";
import { showInOutAsync } from "../../view/entrances/showInOut.ts";
import { SelfSlowLeft, WallSprint } from "../../view/entrances/sprint.ts";
import { BattleHudManager } from "../../view/hud/BattleHudManager.ts";
import { SoliderPoolType } from "../../world/SoliderPool.ts";
import type { Announcements } from "../directorEvents.ts";
import type { LineOrder } from "../SoliderMgr.ts";
import { type Stage, StageDirector } from "../stages/StageDirector.ts";
import { cover, dropBossBoxes } from "./longShows.ts";

const { A, B, M } = SoliderTeamType;
/** A player who stands at this one walks in. */
const FIRST_TOLLGATE_ID = 1010101;
const BEFORE_WALK_IN = { name: "LONG_SHOWIN_DELAY", seconds: 0.1 };

/** The first half of the long battle's director: the preparation, the one wave in its groups, and the boss. */
export abstract class LongWaves extends StageDirector {
  protected override readonly announces: Announcements = {
    started: BattleEvent.Long_BattleStarted,
    timeUpdate: BattleEvent.Long_BattleTimeLimitUpdate,
    timeOut: BattleEvent.Long_BattleTimeOut,
    paused: BattleEvent.Long_BattlePaused,
    stopped: BattleEvent.Long_BattleStopped,
  };
  /**
   * Asks for the tollgate's id when it needs it, since none is set yet when this field is made;
   * without a tollgate the id is 0.
   */
  protected readonly kills = new KillReport("LONGBATTLE_COLLKILL_TIMER", () => this.tollgate?.id ?? 0);
  /** The next battle begins with the party's walk in. */
  protected INOUT_SHOW = false;
  /** The boss is asked for. `_isLoadedBoss` says that its line has started. */
  protected _waitLoadBossWave = false;
  private _waveMaxMonsterCount = 0;
  private _waveKilledMonsterCount = 0;
  /**
   * The mark as it was set. Read it through _isLoop, which also applies the limit for the first
   * tollgates.
   */
  private storedLoop = false;

  protected get tollgate(): Tollgate | undefined {
    return this.currentbattleVideo?.tollgate;
  }

  /** The first tollgates never loop, whatever is stored. */
  protected get _isLoop(): boolean {
    // Without a tollgate there is nothing to compare, and the stored mark counts as it is.
    const isCantLoop = this.tollgate && this.tollgate.id <= BattleConst.TOLLGATE_FORCE_RESTART_ID;
    return this.storedLoop && !isCantLoop;
  }
  protected set _isLoop(loops: boolean) {
    this.storedLoop = loops;
    // The copy in the model outlives this battle, and OnSetup starts from it.
    const info = models.HookModel.hookInfoResult;
    if (info) info.repeatIt = loops;
    Logger.logModel("更新 hookInfoResult 循环标记");
    vemo.message.dispatchEvent(BattleEvent.Long_BattleTollgateLoopUIUpdate, loops);
  }

  /** Every death counts, the hero's too. */
  protected get killedPercent(): number {
    const { _waveKilledMonsterCount: killed, _waveMaxMonsterCount: all } = this;
    // With 3 deaths in a wave of 7 this gives 42. All 7 and the hero would make 114, hence the cap
    // at 100. An empty wave gives 0 and avoids a division by zero.
    return all > 0 ? Math.min(100, Math.floor((100 * killed) / all)) : 0;
  }

  protected stageOf({ tollgate }: ClientVideo): Stage | undefined {
    return tollgate && { sceneMapId: tollgate.map, sceneMapId_ref: tollgate.map_ref, monsterDatas: tollgate.mons };
  }

  protected override blackScreen(open: boolean, dur: number): void {
    cover({ open, dur, effect: false, tips: "" });
  }

  // The preparation

  protected override OnSetup(): void {
    const info = models.HookModel.hookInfoResult;
    // Goes through the setter, so the model and the loop display agree with the director from the
    // start.
    this._isLoop = info?.repeatIt ?? false;
    this.INOUT_SHOW = info?.tollgateId === FIRST_TOLLGATE_ID;
  }

  protected override OnBeforePlay(): void {
    super.OnBeforePlay();
    // Left over from the last battle, these flags would let isWon judge the new one by the old
    // boss.
    this._isLoadedBoss = this._isKilledBoss = this._waitLoadBossWave = false;
    this._waveKilledMonsterCount = 0;
  }

  protected override async OnReady({ tollgate, aTeamUnits, bTeamUnits }: ClientVideo): Promise<void> {
    const { units } = this;
    const background = BattleMapManager.instance;
    BattleHudManager.instance.clearGround();
    // Remembers whether the map changed, so that the music of the same map is not started again
    // below.
    const isNewPlace = this.setScene(tollgate?.map);
    // Before a walk in the own team is added inactive, so it does not stand there before its
    // entrance.
    await this.step(units.addTeamAsync(A, aTeamUnits, { active: !this.INOUT_SHOW }));
    await this.step(units.addTeamAsync(B, bTeamUnits));
    await this.holdBehindWalls();
    await this.step(units.soliderPool?.Cache(SoliderPoolType.SeqframeNode, 10));
    await this.step(units.soliderPool?.Cache(SoliderPoolType.SpineNode, 2));
    if (tollgate) {
      await this.step(getpreloadAssetByTollgateAsync(tollgate));
      vemo.message.dispatchEvent(BattleEvent.Long_BattleTollgateUIUpdate, PlayerHelper.getTollgateName(tollgate));
      vemo.message.dispatchEvent(BattleEvent.Long_BattleTollgateLoopUIUpdate, this._isLoop);
    }
    if (isNewPlace) background.PlayMapMusic();
    // The screen clears only after teams, pools and the tollgate's assets are there.
    this.blackScreen(false, 0.5);
    this.announce("started");
    if (this.INOUT_SHOW) await this.step(new Promise<void>((resolve) => this.after(BEFORE_WALK_IN, resolve)));
    this.releaseUnits();
    await this.step(showInOutAsync(battleType.LONG, this.INOUT_SHOW, false, cover));
    // A walk in is used up by one battle; a fallen boss or the first tollgate asks for it again.
    this.INOUT_SHOW = false;

    const wall = units.SelfHero && BattleHudManager.instance.GetWall(units.SelfHero);
    // A missing wall is only logged, and the battle goes on without its movement.
    if (wall) wall.playMove();
    else Logger.logBattleError(`无找到城墙 ${units.SelfHero?.uid}`);
    background.PlayRoll();
    // Comes last, when the entrance is over, and tells listeners whether this battle loops.
    vemo.message.dispatchEvent(BattleEvent.Long_ActionStarted, this._isLoop);
  }

  protected override OnPlaying({ waveIndex }: ClientVideo): string | undefined {
    // A record with waveIndex -1 goes straight to the boss, and 0 begins with the groups.
    return this.tryStartWave(waveIndex < 0);
  }

  // Waves

  /** A text is an error. */
  tryStartWave(bossWave: boolean): string | undefined {
    const { currentbattleVideo: record, tollgate } = this;
    // No check may fall between the old wave and the new one, where the field is empty. The timer
    // starts again once the new wave has been ordered.
    this.CancelCheckResultTimer();
    if (!record || !tollgate) {
      Logger.logBattleError2(record, "此Video非关卡战斗");
      return "此Video非关卡战斗";
    }
    const { id, mons, bosstime } = tollgate;
    if (!bossWave && !record.isLoop)
      vemo.message.dispatchEvent(BattleEvent.Long_TollgateStartedTips, PlayerHelper.getTollgateName(tollgate));
    // A tollgate must have exactly one wave, and this is tested before any state is touched.
    if (mons.length !== 1) {
      Logger.logBattleError(`该关卡波次数据长度[${mons.length}]异常,请检查Tollgate ${id}`);
      return "无该波次数据";
    }
    this.blackScreen(false, 1);
    const info = models.HookModel.hookInfoResult;
    if (info) info.waveInd = 0;
    Logger.logModel("更新 hookInfoResult 波次索引");
    // Set before the spawning, because onResult uses it to ignore a victory until the boss's line
    // has started.
    this._waitLoadBossWave = bossWave;
    this._isLoadedBoss = this._isKilledBoss = false;
    this._ClientResult = VideoResult.None;
    record.btTimeLimit = bosstime;
    this.kills.start();
    // Both counts start afresh together, as killedPercent divides one by the other.
    this._waveKilledMonsterCount = 0;
    this._waveMaxMonsterCount = getTotalMonsterCountByWaveData(mons[0]);
    const groups = mons[0]?.group.length ?? 0;
    announceGroups(0, groups);
    if (bossWave) this.spawnBoss(tollgate);
    else this.spawnGroups(tollgate, groups);
    this.TryStartCheckResultTimer();
    return undefined;
  }

  private spawnGroups(tollgate: Tollgate, groups: number): void {
    const { units } = this;
    let started = 0;
    const onStart = (): void => {
      announceGroups(++started, groups);
      // In the loop no boss follows, so the sprint at the wall comes with the last group, for
      // example at 3 of 3.
      if (this._isLoop && started === groups) this.keep(WallSprint(false, units.SelfHero));
    };
    // Looped waves follow each other without a new preparation, so his life has to be refilled
    // here.
    if (this._isLoop) units.SelfHero?.ResetHp();
    units.LoadLine_SpawnWaveMonsterByIndex(tollgate.mons, 0, this.lineOrder(tollgate, onStart));
  }

  private spawnBoss(tollgate: Tollgate): void {
    const hero = this.units.SelfHero;
    // Without a hero this is logged, and the boss is still ordered.
    if (!hero) Logger.logBattleError("主角恢复血量失败");
    hero?.ResetHp();
    hero?.stopCds();
    const order = this.lineOrder(tollgate, () => this.onBossLineStarted());
    // The boss is wrapped in a list of his own, because the loader takes a list of waves.
    this.units.LoadLine_SpawnWaveMonsterAll([tollgate.boss], order);
  }

  private onBossLineStarted(): void {
    // The order may start more than one line, but the arrival is announced and shown once.
    if (!this._isLoadedBoss) {
      const seconds = BattleConst.WALL_SPRINT_TIME_BOSS;
      // From here on isWon asks for the boss's death and no longer for an empty field.
      this._isLoadedBoss = true;
      vemo.message.dispatchEvent(BattleEvent.Boss_CommingEvent);
      this.keep(WallSprint(true, this.units.SelfHero, { seconds, stopAfter: true }));
      // The slowing takes two halves of the sprint's time, so both end together.
      SelfSlowLeft(seconds / 2, seconds / 2);
    }
    this.TryStartTimeLimitCooldown(false);
  }

  private lineOrder({ map_ref }: Tollgate, onStart: () => void): LineOrder {
    return {
      kind: battleType.LONG,
      defaultSpawnConfig: map_ref?.monsterSpawnPos_ref,
      spawnOptions: { showHpBar: true, showUnderCircle: true, showBossEff: true },
      onStart,
      onSpawned: (monster) => this.OnMonsterLoaded(monster),
    };
  }

  /** It follows the hero when he is pulled back. */
  protected override OnMonsterLoaded(monster: MonsterSolider): void {
    // Hands over the position of the hero's node as the target. A negative attack range counts as
    // 0, and without a hero the monster heads for the origin.
    monster.setBehaviourFsmState(SoliderBehaviourFsmStateName.UpdateMoveTo, {
      movementTargetPos: this.units.SelfHero?.node.worldPosition ?? vec3(),
      stopDis: Math.max(0, monster.atkRange),
    });
  }

  // Deaths

  protected override OnSoliderDeadHandler(): void {
    super.OnSoliderDeadHandler();
    // This count belongs to the kill report, while the next one belongs to the wave and starts
    // again with it.
    this.kills._waitSendKilledMonsterCount++;
    this._waveKilledMonsterCount++;
  }

  protected override OnBossDeadHandler(event: string, boss: MonsterSolider): void {
    if (this._isKilledBoss) Logger.logBattleError("被重复通知BOSS死亡");
    super.OnBossDeadHandler(event, boss);
    dropBossBoxes(boss);
  }

  protected override isWon(): boolean {
    if (this.units.isExistLifeSolider(B)) return false;
    // A boss must have been reported dead. Without a loaded boss it is enough that no monster
    // lives, which is also true in the gap before he comes; onResult ignores that case.
    return this._isLoadedBoss ? this._isKilledBoss : !this.units.isExistLifeSolider(M);
  }
}

function announceGroups(started: number, groups: number): void {
  // Sends the pair behind a text such as 1/3; a new wave begins by announcing 0.
  vemo.message.dispatchEvent(BattleEvent.Long_BattleWaveMonsterGroupStartedInfoUpdate, [started, groups]);
}
