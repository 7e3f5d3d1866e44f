import { WarnType } from "../../config/openEnums.ts";
import type { SpawnConfig } from "../../config/records/stages.ts";
import type { MonsterGroup } from "../../config/records/units.ts";
import type { Vec2 } from "../../engine/base/math.ts";
import { BattleEvent } from "../../framework/events/BattleEvent.ts";
import { Logger } from "../../framework/log/Logger.ts";
import type { BaseTimerTask, CdTask } from "../../framework/timers/TimerTask.ts";
import { vemo } from "../../framework/vemo.ts";
import { BattleConst } from "../manager/BattleConst.ts";
import { BattleTimer } from "../manager/BattleTimer.ts";
import { battleType } from "../manager/battleKinds.ts";
import type { MonsterSoliderData } from "../manager/records.ts";
import { monstersOf } from "../world/SoliderFactory.ts";
import { spawnPositions } from "./spawnLayouts.ts";

interface LoadLineListener {
  onSpawn(record: MonsterSoliderData, position: Vec2): void;
  /** The delay has passed. */
  onStart(): void;
  onFinish(): void;
}

const WARNING_SECONDS = 1;

/**
 * A director's spawn line, on battle time. Unlike a map's, it lets an interval pass before its first monster and after its last,
 * and knows every kind of layout.
 */
export class MonsterLoadLine2 {
  /** Undefined before the load, false once the line has finished or was disposed. */
  isValid: boolean | undefined;
  isPause = false;
  isStartLine = false;

  private records: MonsterSoliderData[] = [];
  private positions: Vec2[] = [];
  /** Its waits follow each other, so there is one at a time. */
  private task: BaseTimerTask | undefined;

  constructor(
    readonly uid: number,
    readonly kind: battleType,
    private readonly listener: LoadLineListener,
  ) {}

  /** The monsters that are still to be handed over. */
  get waiting(): number {
    return this.records.length;
  }

  getDelayTaskName(): string {
    return this.taskName("DELAYLOAD");
  }
  getDelayTask(): CdTask | undefined {
    return BattleTimer.instance.GetCd(this.getDelayTaskName());
  }

  /** A line without delay starts within this call. */
  load(group: MonsterGroup, defaultLayout?: SpawnConfig): void {
    if (this.isValid === false) return Logger.logBattleError("禁止重复启动刷怪工作线");
    this.isValid = true;
    Logger.logBattle2(group, `(新)刷怪工作线[${this.uid}]-开始工作`);
    this.records = monstersOf(group);
    this.positions = spawnPositions(group.monsterSpawnPos_ref ?? defaultLayout, this.records.length, this.uid);
    this.wait("DELAYLOAD", group.del, () => this.start(group));
  }

  Pause(paused: boolean): void {
    this.isPause = paused;
    if (this.task) this.task.isPause = paused;
  }

  /** Ends it without a report, also from within one. */
  dispose(): void {
    this.isValid = this.isPause = false;
    this.records = [];
    if (this.task) this.task.isVaild = false;
    this.task = undefined;
  }

  private start({ war, time }: MonsterGroup): void {
    this.listener.onStart();
    this.isStartLine = true;
    if (this.records.length === 0) return this.finish();
    if (this.kind !== battleType.LONG) return this.spread(time);
    // On the main line the wall's sprint is nearly over before anybody comes.
    this.wait("WAITCAR", (BattleConst.WALL_SPRINT_TIME * 2) / 3, () => {
      if (war === WarnType.NORMAL) return this.spread(time);
      vemo.message.dispatchEvent(BattleEvent.Long_MonsterGroupWarnEvent, war);
      this.wait("WAITWARR", WARNING_SECONDS, () => this.spread(time));
    });
  }

  private spread(seconds: number): void {
    const interval = seconds / this.records.length;
    this.keep(BattleTimer.instance.SetTimer(this.taskName("SPAWNINVTIMER"), () => this.handOver(), interval));
  }

  private handOver(): void {
    const record = this.records.shift();
    if (record) this.listener.onSpawn(record, this.positions.shift()!);
    else this.finish();
  }

  private finish(): void {
    if (!this.isValid) return;
    Logger.logBattle(`（新）刷怪工作线[${this.uid}]-完成工作`);
    this.dispose();
    this.listener.onFinish();
  }

  private wait(name: string, seconds: number, then: () => void): void {
    if (this.isValid) this.keep(BattleTimer.instance.SetCd(this.taskName(name), seconds, null, then));
  }

  /** A wait of no length has no task, and what followed it has set its own by now. */
  private keep(task: BaseTimerTask | undefined): void {
    if (!task) return;
    this.task = task;
    task.isPause = this.isPause;
  }

  private taskName(name: string): string {
    return `MLL_${this.uid}_${name}`;
  }
}
