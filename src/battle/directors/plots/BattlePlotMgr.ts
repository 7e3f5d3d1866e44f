import { DataCache } from "../../../config/DataCache.ts";
import type { WaveData } from "../../../config/records/beans.ts";
import {
  type BaseTrack,
  type BattlePlot,
  EndConditionEnemyClear,
  EndConditionSoliderDie,
} from "../../../config/records/plots.ts";
import { Queue } from "../../../framework/collections/Queue.ts";
import { BattleEvent } from "../../../framework/events/BattleEvent.ts";
import { MessageEventData } from "../../../framework/events/EventDispatcher.ts";
import { Logger } from "../../../framework/log/Logger.ts";
import type { CdTask } from "../../../framework/timers/TimerTask.ts";
import { BattleTimer } from "../../manager/BattleTimer.ts";
import { SoliderTeamType } from "../../manager/battleKinds.ts";
import type { BaseSolider } from "../../units/BaseSolider.ts";
import type { SoliderMgr } from "../SoliderMgr.ts";
import { playTrack } from "./tracks.ts";

/** So no track starts in the frame in which its node does. */
const EARLIEST_START = 0.1;

/**
 * Plays plots: a queue of nodes, each a timeline of tracks that run side by side. It holds the node's clock while something
 * loads or is read, and never moves on by itself: its director asks `isNodeOver` and calls `tryNext`.
 */
export class BattlePlotMgr {
  /** It stays until the next node starts. */
  curPlot: BattlePlot | undefined;
  /** Every track of the node has reported. */
  isComplete = false;
  /** The stage's waves, which tracks name by their index. */
  aboutWaveDatas: readonly WaveData[] | undefined;
  /** The reports of the wave tracks that wait for their first monster. */
  readonly waitingWaves = new Set<() => void>();

  private _SoliderMgr: SoliderMgr | undefined;
  private readonly _plotQueue = new Queue<BattlePlot | undefined>();
  private _CdTask: CdTask[] = [];
  /** What the node waits for. An entry outlives its node. */
  private _busyFlag: string[] = [];
  private readonly _deaedFlag = new Set<number>();
  /** Stands for one playing of a node: a late report of the one before counts for nothing. */
  private playing = {};
  private readonly events = new MessageEventData();

  get isDisposed(): boolean {
    return !this._SoliderMgr;
  }

  /** By its end condition. A death ends it whether or not its tracks are through. */
  get isNodeOver(): boolean {
    const condition = this.curPlot?.endCon;
    const units = this._SoliderMgr;
    if (condition instanceof EndConditionSoliderDie) return this.isDead(condition.flag);
    if (!this.isComplete || !(condition instanceof EndConditionEnemyClear) || !units) return this.isComplete;
    const coming = units.MonsterLoadLines.length + units.LoadingMonstersUid.size;
    return coming === 0 && !units.isExistLifeSolider(SoliderTeamType.M);
  }

  Setup(soliderMgr: SoliderMgr): void {
    this._SoliderMgr = soliderMgr;
    this.events.on(BattleEvent.BattleSoliderDeadEvent, (_event, { flag }: BaseSolider) => {
      if (flag > 0) this._deaedFlag.add(flag);
    });
  }

  Dispose(): void {
    this._SoliderMgr = undefined;
    this.playing = {};
    this._plotQueue.clear();
    this.clearTasks();
    this._busyFlag = [];
    this._deaedFlag.clear();
    this.waitingWaves.clear();
    this.events.clear();
  }

  addPlotsById(ids: readonly number[]): void {
    for (const id of ids) {
      const node = DataCache.tables.TbBattlePlot.get(id);
      if (node) this._plotQueue.enqueue(node);
      else Logger.logBattleError(`发现不存在的剧情编号${id}`);
    }
  }

  addPlots(nodes: readonly (BattlePlot | undefined)[]): void {
    for (const node of nodes) this._plotQueue.enqueue(node);
  }

  /** False when the plot is over. */
  tryNext(): boolean {
    while (!this._plotQueue.isEmpty()) {
      const node = this._plotQueue.dequeue();
      if (node) {
        this.play(node);
        return true;
      }
      Logger.logBattleError("剧情节点数据为空");
    }
    Logger.logBattleError("已无可用剧情节点");
    return false;
  }

  /** The tracks of the node before that haven't started never do. What they have begun goes on. */
  play(node: BattlePlot): void {
    const { id, tracks } = node;
    Logger.logBattle(`开始节点[${id}]`);
    const playing = {};
    this.playing = playing;
    this.curPlot = node;
    this.isComplete = tracks.length === 0;
    this.clearTasks();
    this._deaedFlag.clear();
    const open = new Set(tracks.keys());
    for (const [index, track] of tracks.entries()) {
      this.schedule(`TRACK_${id}_${index}`, track, () => {
        if (playing !== this.playing || !open.delete(index)) return;
        Logger.logBattle(`节点[${id}] 轨道完成 ${tracks.length - open.size}/${tracks.length}`);
        if (open.size > 0) return;
        Logger.logBattle(`节点完毕 [${id}]`);
        this.isComplete = true;
      });
    }
  }

  /** Whether damage has killed the unit with that flag since the node began. */
  isDead(flag: number): boolean {
    return this._deaedFlag.has(flag);
  }

  addloadingFlag(text: string): void {
    this._busyFlag.push(text);
    this.pauseTasks(true);
  }

  removeLoadingFlag(text: string): boolean {
    const index = this._busyFlag.indexOf(text);
    if (index < 0) {
      Logger.logBattleError(`移除不存在的加载标记 ${text}`);
      return false;
    }
    this._busyFlag.splice(index, 1);
    if (this._busyFlag.length === 0) this.pauseTasks(false);
    return true;
  }

  pauseTasks(paused: boolean): void {
    for (const task of this._CdTask) if (task.isVaild) task.isPause = paused;
  }

  clearTasks(): void {
    for (const task of this._CdTask) task.isVaild = false;
    this._CdTask = [];
  }

  private schedule(name: string, track: BaseTrack, done: () => void): void {
    this.after(`${name}_STARTCD`, track.startTime > 0 ? track.startTime : EARLIEST_START, () => {
      const wait = (seconds: number): void => this.after(`${name}_TrackWaitting`, seconds, done);
      if (this._SoliderMgr) playTrack(track, { plot: this, units: this._SoliderMgr, done, wait });
    });
  }

  private after(name: string, seconds: number, then: () => void): void {
    const task = BattleTimer.instance.SetCd(name, seconds, null, then);
    if (!task) return;
    task.isPause = this._busyFlag.length > 0;
    this._CdTask.push(task);
  }
}
