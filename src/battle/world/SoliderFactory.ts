import { DataCache } from "../../config/DataCache.ts";
import { SpawnType } from "../../config/openEnums.ts";
import type { SpawnConfig } from "../../config/records/stages.ts";
import type { MonsterGroup } from "../../config/records/units.ts";
import { type Vec2, type Vec3, vec3 } from "../../engine/base/math.ts";
import { vemo } from "../../framework/vemo.ts";
import { BattleTimer } from "../manager/BattleTimer.ts";
import type { MonsterSoliderData } from "../manager/records.ts";
import { GetMonsterData } from "../manager/unitRecords.ts";
import { GetFormulaProperty } from "../rules/monsterProperties.ts";

export interface LineListener {
  onSpawn(record: MonsterSoliderData, position: Vec3): void;
  /** The delay has passed. */
  onStart(line: SoliderFactory): void;
  /** The last monster is handed out. */
  onFinish(line: SoliderFactory): void;
}

/** A spawn line: it waits for its group's delay, then hands the monsters out one by one, spread over the group's time. */
export class SoliderFactory {
  /** Undefined before the load, false once the line has finished. */
  isValid: boolean | undefined;
  isStartLine = false;
  isPause = false;

  private listener: LineListener | undefined;
  private records: MonsterSoliderData[] = [];
  private places: readonly Vec2[] = [];
  private readonly delayTask: string;
  private readonly spreadTask: string;

  constructor(
    readonly uid: number,
    listener: LineListener,
  ) {
    this.listener = listener;
    this.delayTask = `MLL_${uid}_DELAYLOAD`;
    this.spreadTask = `MLL_${uid}_LoadAfterDelay`;
  }

  /** The monsters that are still to be handed out. */
  get waiting(): number {
    return this.records.length;
  }

  /** A line without delay starts within this call, and may finish within it. */
  Load(group: MonsterGroup, defaultSpawnConfig?: SpawnConfig): void {
    if (this.isValid === false) return vemo.log.logBattleError("禁止重复启动刷怪工作线");
    vemo.log.logBattle(`(新)刷怪工作线[${this.uid}]-开始工作`);
    this.isValid = true;
    this.records = monstersOf(group);
    vemo.log.logBattle2(this.records, `(新)刷怪工作线[${this.uid}]-士兵数据`);
    this.places = placesOf(group.monsterSpawnPos_ref ?? defaultSpawnConfig);
    for (const [index, record] of this.records.entries()) record.counterIndex = index % this.places.length;
    BattleTimer.instance.SetCd(this.delayTask, group.del, null, () => this.start(group.time));
  }

  Pause(on: boolean): void {
    this.isPause = on;
    const timer = BattleTimer.instance;
    for (const task of [timer.GetCd(this.delayTask), timer.GetTimer(this.spreadTask)]) if (task) task.isPause = on;
  }

  /** May come at any moment, also from within the line's own reports. */
  Dispose(): void {
    this.listener = undefined;
    this.records = [];
    BattleTimer.instance.CancelCd(this.delayTask);
    BattleTimer.instance.CancelTimer(this.spreadTask);
  }

  private start(seconds: number): void {
    this.listener?.onStart(this);
    this.isStartLine = true;
    this.handOut();
    if (this.records.length === 0) return;
    BattleTimer.instance.SetTimer(this.spreadTask, () => this.handOut(), seconds / this.records.length);
    this.Pause(this.isPause);
  }

  private handOut(): void {
    const record = this.records.shift();
    if (record) {
      const { x, y } = this.places[record.counterIndex ?? 0]!;
      this.listener?.onSpawn(record, vec3(x, y));
    }
    if (this.records.length > 0 || !this.listener) return;
    vemo.log.logBattle(`（新）刷怪工作线[${this.uid}]-完成工作`);
    BattleTimer.instance.CancelTimer(this.spreadTask);
    this.listener.onFinish(this);
    this.isValid = false;
  }
}

/** A record for each of the group's monsters. */
export function monstersOf({ mons, fomulaBase, fomulaId_ref }: MonsterGroup): MonsterSoliderData[] {
  return mons.flatMap(({ m: id, c: count, p: propertyId }) => {
    const monster = DataCache.tables.TbMonster.get(id);
    if (!monster) {
      vemo.log.logBattleError(`发生错误,请检查,Monster配置表中不存在该Id[${id}],来自battle.MonsterData`);
      return [];
    }
    const formulaProperties = GetFormulaProperty(monster, fomulaBase, fomulaId_ref);
    return Array.from({ length: count }, () => GetMonsterData(id, propertyId, formulaProperties) ?? []).flat();
  });
}

/** Only assigned places count here: neither the circles of a layout nor the offset of its centre. */
function placesOf(layout: SpawnConfig | undefined): readonly Vec2[] {
  const assigned = layout?.monsterSpawnType === SpawnType.ASSIGN_POSITION ? layout.monsterSpawnPosition : [];
  return assigned.length > 0 ? assigned : [vec3()];
}
