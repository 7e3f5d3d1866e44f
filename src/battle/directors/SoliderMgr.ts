import { DataCache } from "../../config/DataCache.ts";
import type { WaveData } from "../../config/records/beans.ts";
import type { SpawnConfig } from "../../config/records/stages.ts";
import type { MonsterGroup } from "../../config/records/units.ts";
import type { Vec2 } from "../../engine/base/math.ts";
import { Logger } from "../../framework/log/Logger.ts";
import { VTimer } from "../../framework/timers/VTimer.ts";
import { type battleType, SoliderTeamType } from "../manager/battleKinds.ts";
import type { MonsterSoliderData } from "../manager/records.ts";
import { newLoadLineUid, newSoliderUid } from "../manager/uids.ts";
import type { MonsterSolider } from "../units/MonsterSolider.ts";
import type { SpawnOptions } from "../world/SoliderPool.ts";
import { DirectorTeams } from "./DirectorTeams.ts";
import { MonsterLoadLine2 } from "./MonsterLoadLine2.ts";

/** What a director says about a wave, and hears of it. */
export interface LineOrder {
  readonly kind: battleType;
  /** The layout for groups that have none of their own. */
  readonly defaultSpawnConfig?: SpawnConfig;
  readonly spawnOptions?: SpawnOptions;
  readonly onStart?: (line: MonsterLoadLine2) => void;
  readonly onFinish?: (line: MonsterLoadLine2) => void;
  /** A monster is registered and has started. */
  readonly onSpawned?: (monster: MonsterSolider) => void;
}

const SKIP = { name: "DELAY_JUMPLOADLINE", seconds: 1 };

/** The units of one director's battles. This last layer brings the waves of monsters, and clears the field. */
export class SoliderMgr extends DirectorTeams {
  static readonly NewSoliderUid = newSoliderUid;
  static readonly NewUid = newLoadLineUid;

  /** The lines that haven't finished. */
  readonly MonsterLoadLines: MonsterLoadLine2[] = [];
  /** The monsters that a line has handed over and that aren't there yet. */
  readonly LoadingMonstersUid = new Set<bigint>();
  /** Monsters that arrive meanwhile start paused. */
  isPausedState = false;

  /** The removals that wait for those monsters. */
  private readonly removals: (() => void)[] = [];

  override Dispose(): void {
    this.clearPassiveGlobalProperty();
    this.clearPassivePartnerGlobalProperty();
    this.isPausedState = false;
    this.stopAllMonsterLoadLine();
    this.removeAllSolider();
    super.Dispose();
  }

  /** Whoever is still on the way never arrives. The report waits until the pool has answered for every monster of a line. */
  removeAllSolider(onDone: () => void = () => {}): void {
    this.turnAwayArrivals();
    for (const team of [SoliderTeamType.A, SoliderTeamType.B, SoliderTeamType.M]) this.removeTeam(team);
    VTimer.instance.CancelCd(SKIP.name);
    if (this.LoadingMonstersUid.size > 0) this.removals.push(onDone);
    else onDone();
  }

  // Waves. Both starters tell how many groups they have found.

  LoadLine_SpawnWaveMonsterAll(waves: readonly WaveData[] | undefined, order: LineOrder): number {
    if (!waves) Logger.logBattleError("LoadLine_SpawnWaveMonsterAll error !");
    const groups = (waves ?? []).flatMap(({ spliceNum, group: ids }) =>
      ids.flatMap((id) => {
        const group = DataCache.getMonsterGroup(spliceNum, id);
        if (!group) Logger.logBattleError(`LoadLine_SpawnWaveMonster not found MonsterGroup by id :${id}`);
        return group ?? [];
      }),
    );
    this.refreshMonsterGroups(groups, order);
    return groups.length;
  }

  LoadLine_SpawnWaveMonsterByIndex(waves: readonly WaveData[] | undefined, index: number, order: LineOrder): number {
    const wave = waves?.[index];
    if (wave) return this.LoadLine_SpawnWaveMonsterAll([wave], order);
    Logger.logBattleError2({ waves, index }, "LoadLine_SpawnWaveMonsterByIndex error !");
    return 0;
  }

  refreshMonsterGroups(groups: readonly MonsterGroup[] | undefined, order: LineOrder): void {
    if (!groups) return Logger.logBattleError("RefreshMonsterGroups error !");
    // All are listed before one loads: the first may finish within its load.
    const lines = groups.map((group) => ({ group, line: this.addLine(order) }));
    for (const { group, line } of lines) if (line.isValid !== false) line.load(group, order.defaultSpawnConfig);
  }

  stopAllMonsterLoadLine(): void {
    for (const line of this.MonsterLoadLines.splice(0)) line.dispose();
  }

  pasuAllMonsterLoadLine(paused: boolean): void {
    for (const line of this.MonsterLoadLines) line.Pause(paused);
  }

  /** Nobody is kept waiting on an empty field. */
  tryCheckAndjump2NearLoadlineDelayTime(): void {
    const timer = VTimer.instance;
    if (!timer.GetCd(SKIP.name)?.isVaild) timer.SetCd(SKIP.name, SKIP.seconds, null, () => this.skipToNearestLine());
  }

  protected onMonsterRemoved(): void {
    if (this.soliderPool) this.tryCheckAndjump2NearLoadlineDelayTime();
  }

  private skipToNearestLine(): void {
    const lines = this.MonsterLoadLines.filter(({ isValid }) => isValid);
    if (this.monsters.size > 0 || this.LoadingMonstersUid.size > 0 || lines.some((line) => line.isStartLine)) return;
    const delays = lines.flatMap((line) => {
      const delay = line.getDelayTask();
      if (!delay?.isVaild) Logger.logBattleError("延迟工作线的延时计时器不存在");
      return delay?.isVaild ? delay : [];
    });
    const skipped = Math.min(...delays.map(({ remainTime }) => remainTime));
    for (const delay of delays) {
      delay.remainTime -= skipped;
      Logger.logBattle(`${delay.taskName} 延迟缩短${skipped}`);
    }
  }

  private addLine(order: LineOrder): MonsterLoadLine2 {
    const line = new MonsterLoadLine2(SoliderMgr.NewUid(), order.kind, {
      onSpawn: (record, position) => this.bringMonster(record, position, order),
      onStart: () => order.onStart?.(line),
      onFinish: () => {
        this.MonsterLoadLines.splice(this.MonsterLoadLines.indexOf(line), 1);
        this.tryCheckAndjump2NearLoadlineDelayTime();
        order.onFinish?.(line);
      },
    });
    this.MonsterLoadLines.push(line);
    return line;
  }

  private bringMonster(record: MonsterSoliderData, position: Vec2, { spawnOptions, onSpawned }: LineOrder): void {
    this.LoadingMonstersUid.add(record.uid);
    this.addMonster(record, { position, spawnOptions }, (monster) => {
      if (monster) this.tryChangePropertyByPassiveGlobal(monster);
      this.LoadingMonstersUid.delete(record.uid);
      if (this.removals.length > 0) this.goOnRemoving();
      if (!monster?.inBattle) return;
      if (this.isPausedState) monster.isPause = true;
      monster.Letsgo();
      onSpawned?.(monster);
    });
  }

  private goOnRemoving(): void {
    const { size } = this.LoadingMonstersUid;
    if (size > 0) return Logger.logBattle2(size, "清除怪物时等待怪物加载中");
    this.removeMonsters();
    for (const onDone of this.removals.splice(0)) onDone();
  }
}
