import { QZBattleEvent } from "../../../framework/events/BattleEvent.ts";
import type { CopyData } from "./CopyData.ts";
import { CopyMap } from "./CopyMap.ts";

/** A fight of several waves. It is judged whenever a unit has left the field, so the last to fall is seen falling. */
export abstract class WaveMap<Data extends CopyData> extends CopyMap<Data> {
  /** From a cleared wave to the next one's arrival. A summon whose life ends meanwhile must not clear it again. */
  private betweenWaves = false;

  override Dispose(): void {
    this.betweenWaves = false;
    super.Dispose();
  }

  protected override listen(): void {
    this.events.on(QZBattleEvent.OnSoliderRemoveFromMgr, this.OnSoliderRemoveFromMgr, this);
  }

  /** A wave but the last is cleared. Sooner or later this leads to `bringWave`. */
  protected abstract onWaveCleared(): void;

  protected bringWave(): void {
    this.betweenWaves = false;
    this.CrateMonsterFactory();
  }

  private OnSoliderRemoveFromMgr(): void {
    if (!this._startAuto || this._isCopyFinish) return;
    if (this.IsFail()) return this.DoFail();
    if (this.betweenWaves || !this.IsSuccess()) return;
    if (this.data.CheckIsLastWave()) return this.DoSuccess();
    this.betweenWaves = true;
    this.onWaveCleared();
  }
}
