import type { WaveData } from "../../../config/records/beans.ts";
import type { SpawnConfig } from "../../../config/records/stages.ts";
import { vec3 } from "../../../engine/base/math.ts";
import { BattleEvent } from "../../../framework/events/BattleEvent.ts";
import { Logger } from "../../../framework/log/Logger.ts";
import { SoliderTeamType, VideoResult } from "../../manager/battleKinds.ts";
import type { ClientVideo } from "../../manager/records.ts";
import { getpreloadAssetByCopyTollgateAsync } from "../../rules/waveTables.ts";
import { SoliderBehaviourFsmStateName } from "../../units/ISolider.ts";
import type { MonsterSolider } from "../../units/MonsterSolider.ts";
import { SoliderPoolType } from "../../world/SoliderPool.ts";
import { announcementsOf } from "../directorEvents.ts";
import { FightDirector } from "../FightDirector.ts";
import { beforeTheWall } from "../plots/unitTracks.ts";

/** Where a fight against monsters takes place, and who comes. */
export interface Stage {
  readonly sceneMapId: number;
  readonly sceneMapId_ref?: { readonly monsterSpawnPos_ref?: SpawnConfig | undefined } | undefined;
  readonly monsterDatas: readonly WaveData[];
}

/** The player's side against monsters that come in spawn lines: the copies, the tower and the bosses. */
export abstract class StageDirector extends FightDirector {
  protected readonly announces = announcementsOf("COPY");
  protected _isLoadedBoss = false;
  protected _isKilledBoss = false;

  protected abstract stageOf(record: ClientVideo): Stage | undefined;
  /** How the side comes onto the field. */
  protected readonly arrival: { readonly hidden?: boolean; readonly walksIn?: boolean } = {};
  /** Whether the log says which line holds a result back. */
  protected readonly namesBusyLines: boolean = true;

  protected override listen(): void {
    super.listen();
    this.hear(BattleEvent.BOSSDeadEvent, this.OnBossDeadHandler);
  }

  protected OnBossDeadHandler(_event: string, _boss: MonsterSolider): void {
    this._isKilledBoss = this._checkBattleResultFlag = true;
  }

  /** A record without a stage gets as far as the start, which reports it. */
  protected override async OnReady(record: ClientVideo): Promise<void> {
    const stage = this.stageOf(record);
    const isNewPlace = this.setScene(stage?.sceneMapId);
    await this.step(this.units.addTeamAsync(SoliderTeamType.A, record.aTeamUnits, { active: !this.arrival.hidden }));
    await this.prepareField();
    if (stage) await this.step(getpreloadAssetByCopyTollgateAsync(stage));
    await this.enter(record.battleType, isNewPlace, this.arrival.walksIn ?? false);
    this.releaseUnits();
  }

  /** The side stands. */
  protected async prepareField(): Promise<void> {
    await this.holdBehindWalls();
    await this.step(this.units.soliderPool?.Cache(SoliderPoolType.SpineNode, 1));
  }

  protected spawn(record: ClientVideo, waveIndex: number, showHpBar: boolean): void {
    const stage = this.stageOf(record);
    this.units.LoadLine_SpawnWaveMonsterByIndex(stage?.monsterDatas, waveIndex, {
      kind: record.battleType,
      defaultSpawnConfig: stage?.sceneMapId_ref?.monsterSpawnPos_ref,
      spawnOptions: { showHpBar, showUnderCircle: true, showBossEff: true },
      onSpawned: (monster) => this.onOneMonsterLoadedCallback(monster),
    });
  }

  protected onOneMonsterLoadedCallback(monster: MonsterSolider): void {
    if (monster.isBOSS) this._isLoadedBoss = true;
    this.OnMonsterLoaded(monster);
  }

  /** It goes for the player's hero, wherever he will be. */
  protected OnMonsterLoaded(monster: MonsterSolider): void {
    monster.setBehaviourFsmState(SoliderBehaviourFsmStateName.UpdateMoveTo, {
      movementTargetPos: this.units.SelfHero?.node.worldPosition ?? vec3(),
      stopDis: monster.atkRange > 0 ? monster.atkRange : beforeTheWall(),
    });
  }

  /** Other monsters don't count. */
  protected override isWon(): boolean {
    const bossStands = this._isLoadedBoss && !this._isKilledBoss;
    if (bossStands) Logger.logBattle(`战斗结果检测-未结束 ${this._isLoadedBoss} ${this._isKilledBoss}`);
    return !bossStands;
  }

  /** A result isn't taken while more are to come. A lost side or a dead boss ends the lines, or that wait would be pointless. */
  protected waitsForLines(result: VideoResult): boolean {
    const line = this.units.MonsterLoadLines.find(({ isValid, isPause }) => isValid || isPause);
    if (!line) return false;
    if (this.namesBusyLines)
      Logger.logBattle(`刷怪工作线[${line.uid}]${line.isValid ? "未完成" : "暂停中"},忽略战斗结果`);
    this._forceCheckBattleResultFlag = true;
    const isSettled = result === VideoResult.Bteam || (this._isLoadedBoss && this._isKilledBoss);
    if (line.isValid && isSettled) this.units.stopAllMonsterLoadLine();
    return true;
  }

  protected waitsForMonsters(): boolean {
    const loading = this.units.LoadingMonstersUid;
    if (loading.size === 0) return false;
    Logger.logBattle2([...loading].join(), "还有怪物未加载完毕,忽略战斗结果");
    this._forceCheckBattleResultFlag = true;
    return true;
  }

  protected fellMonsters(): void {
    this.units.allMonster2Die(0.5);
  }

  protected override OnGameOver(): void {
    Logger.logBattle("战斗结束");
    this.units.stopAllMonsterLoadLine();
    this.units.removeMonsters();
    this.report();
  }

  protected abstract report(): void;
}
