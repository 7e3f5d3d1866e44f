import { DataCache } from "../../config/DataCache.ts";
import { BattleEvent } from "../../framework/events/BattleEvent.ts";
import { BaseProcedure } from "./BaseProcedure.ts";

/** The running game. */
export class ProcedureCheckGame extends BaseProcedure {
  readonly p_name = "[流程N]-ProcedureCheckGame";
  protected override readonly dash = " ";

  protected play(): void {
    // By then the battle has read its tables.
    this.on(BattleEvent.HU_BattleStarted, () => {
      this.off(BattleEvent.HU_BattleStarted);
      DataCache.TryReleaseZip();
    });
  }
}
