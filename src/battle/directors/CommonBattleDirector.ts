import type { Node } from "../../engine/core/Node.ts";
import { BattleMapManager } from "../manager/BattleMapManager.ts";
import type { BattleDirector } from "../manager/battleParts.ts";
import { logRecordDamage } from "../rules/damageLog.ts";
import { BaseBattleDirector } from "./BaseBattleDirector.ts";
import { BattlePlotMgr } from "./plots/BattlePlotMgr.ts";
import { SoliderMgr } from "./SoliderMgr.ts";

/** The base of every concrete director: it owns the units and the plot of its battles, and tidies the background. */
export abstract class CommonBattleDirector extends BaseBattleDirector implements BattleDirector {
  private _soliderManager: SoliderMgr | undefined;
  private _BattlePlotManager: BattlePlotMgr | undefined;

  /** Absent between a disposal and the next battle. */
  get soliderManager(): SoliderMgr | undefined {
    return this._soliderManager;
  }
  /** Absent between a stop and the next battle. */
  get battlePlotManager(): BattlePlotMgr | undefined {
    return this._BattlePlotManager;
  }

  init(): void {
    if (!this._soliderManager) {
      this._soliderManager = new SoliderMgr();
      this._soliderManager.Setup(this._soliderRoot);
    }
    if (!this._BattlePlotManager) {
      this._BattlePlotManager = new BattlePlotMgr();
      this._BattlePlotManager.Setup(this._soliderManager);
    }
  }

  override Setup(directorRoot: Node, soliderRoot: Node): void {
    super.Setup(directorRoot, soliderRoot);
    this.init();
  }

  protected override OnBeforePlay(): void {
    this.init();
    const units = this._soliderManager!;
    units.clearPassiveGlobalProperty();
    units.clearPassivePartnerGlobalProperty();
    // The record before may have been replaced while it was paused.
    units.isPausedState = false;
  }

  /** An override goes on to remove the units, and hands the callback to that. */
  protected override OnStop(_callback: () => void): void {
    this.tidy();
    logRecordDamage();
  }

  protected override OnDispose(): void {
    this.tidy();
    this._soliderManager?.Dispose();
    this._soliderManager = undefined;
  }

  private tidy(): void {
    this._BattlePlotManager?.Dispose();
    this._BattlePlotManager = undefined;
    BattleMapManager.instance.restRoll();
  }
}
